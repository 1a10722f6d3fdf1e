// TitleMenuManager: the title's menu, with what a player can do before the log-in: take an account over to this device,
// delete it, make room on the device, write to the makers, read the terms.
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

  void OpenTransfer();  // also without the menu
  void OnClickTransferButton();
  void OnClickCacheDelButton();
  void OnClickInquiryButton();
  void OnClickAgreementButton();
  void OnClickTwitterButton();
  void OpenAccountDelete();

  void OnTapCurtain();
  void SetcurtainTapAction(std::function<void()> action);  // what a tap beside the open dialog does; none: nothing

  static void Describe(Description& d);

 private:
  std::function<void()> Finish();  // for the dialogs to call when they have closed

  Ref<Object> dialogs;  // holds all of them, and their curtain; hidden while none is open
  Ref<Z8Button> curtainButton;
  Ref<Z8Window> menuWindow;
  Ref<Object> titleMenuButtonGrayout;  // lies over the deletion while there is no account
  Ref<TransferManager> transferManager;
  Ref<CacheDeleteManager> cacheDelManager;
  Ref<InquiryManager> inquiryManager;
  Ref<Title::AccountDelete> accountDelete;
  std::function<void()> curtainTapAction;
};
