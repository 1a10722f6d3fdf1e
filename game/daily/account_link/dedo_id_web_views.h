// Linking the account to the maker's service, and handing one over from there. Both need a browser's tab; where there
// is none, a dialog says so.
#pragma once

#include "daily/account_link/dedo_id_page.h"
#include "engine/component.h"

class Z8Window;

namespace dedo {

using Dedo::DedoID::Link::LinkResult;
using Dedo::DedoID::Link::PageType;

class DedoIdWebViewBase : public Component {
 public:
  void Open(Callback<> notSuppportCallback);  // the callback runs when the player has closed that dialog
  static void Describe(Description& d);

 protected:
  explicit DedoIdWebViewBase(PageType pageType) : pageType(pageType) {}
  virtual void WebViewCallbackResult(const LinkResult& result) = 0;

  Ref<Z8Window> successWin, errorWin;

 private:
  const PageType pageType;
};

class DedoIdLinkWebView : public DedoIdWebViewBase {
 public:
  DedoIdLinkWebView() : DedoIdWebViewBase(PageType::Link) {}
  void LinkedWindowOpen();
  void BackupWindowOpen();  // leads to the ordinary transfer of the account
  void OnCloseWindow();

  Callback<> NormalBackupWindowOpen;
  static void Describe(Description& d);

 private:
  void DedoIDLinkOpen() { Open({}); }
  void WebViewCallbackResult(const LinkResult& result) override;

  Ref<Z8Window> thisWindow, linkedWin;
};

class DedoIdHandOverWebView : public DedoIdWebViewBase {
 public:
  DedoIdHandOverWebView() : DedoIdWebViewBase(PageType::Handover) {}
  // Runs when the account has been taken over. It has to open successWin, the window that says so.
  std::function<void(Z8Window& successWin)> OnSuccessProcess;
  static void Describe(Description& d);

 private:
  void WebViewCallbackResult(const LinkResult& result) override;
  void CloseErrors();

  Ref<Z8Window> noLinkErrorWin;
};

}  // namespace dedo
