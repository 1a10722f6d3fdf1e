/*
 * Opens an error window saying that the browser can't be used, and gives the caller's callback to
 * its button and to the back key.
 */
#include "home/dedo_id_hand_over_web_view.h"

#include "framework/not_yet.h"
#include "resources/error_manager.h"

static const KnownComponent<dedo::DedoIdHandOverWebView> known;

void dedo::DedoIdHandOverWebView::Open(Callback<> notSuppportCallback) {
  NotYet("the hand-over page of the account service");  // until then every browser counts as unsupported
  ErrorWinInfo info;
  info.titleText = "確認";
  info.wintext =
      "<size=19>お使いのブラウザではご利用いただけません。\n"
      "ブラウザアプリをインストールして再度開いてください。</size>";
  info.Button1Text = "閉じる";
  info.Button1Color = WinButtonColor::white;
  info.Button1TextColor = WinButtonTextColor::black;
  // Runs from right to left: the callback is moved into funcBackKey and then copied to func1, so
  // both hold it.
  info.func1 = info.funcBackKey = std::move(notSuppportCallback);
  info.IsCloseBackKey = info.IsCurtainActive = true;
  info.BackKeySE = Manager::CommonSE::cancel;
  Manager::ErrorManager::Instance()->InstanceWindow(info);
}
