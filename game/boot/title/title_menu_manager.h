// TitleMenuManager: the title's menu, with what a player can do before the log-in: move an account to this device,
// delete the account, delete downloaded files, contact support, read the terms.
#pragma once

#include "engine/object.h"

class CacheDeleteManager;
class InquiryManager;
class TransferManager;
class Z8Button;
class Z8Window;
namespace Title {
class AccountDelete;
}

class TitleMenuManager : public Component {
 public:
  void OpenMenu();
  void CloseMenu();

  void OpenTransfer();  // can also be called while the menu is closed
  void OnClickTransferButton();
  void OnClickCacheDelButton();
  void OnClickInquiryButton();
  void OnClickAgreementButton();
  void OnClickTwitterButton();
  void OpenAccountDelete();

  void OnTapCurtain();
  // What a tap outside the open dialog does; an empty function does nothing.
  void SetcurtainTapAction(std::function<void()> action);

  static void Describe(Description& d);

 private:
  std::function<void()> Finish();  // returns a function that each dialog calls when it has closed

  Ref<Object> dialogs;  // the parent of all dialogs and their curtain; hidden while none is open
  Ref<Z8Button> curtainButton;
  Ref<Z8Window> menuWindow;
  Ref<Object> titleMenuButtonGrayout;  // covers the button that deletes the account, if this device has none
  Ref<TransferManager> transferManager;
  Ref<CacheDeleteManager> cacheDelManager;
  Ref<InquiryManager> inquiryManager;
  Ref<Title::AccountDelete> accountDelete;
  std::function<void()> curtainTapAction;
};
