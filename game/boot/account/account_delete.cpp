#include "boot/account/account_delete.h"

#include "engine/description.h"
#include "engine/object.h"
#include "engine/widgets/input_field.h"
#include "framework/z8_window.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "util/user_data.h"

using namespace Manager;

namespace Title {

static const KnownComponent<AccountDelete> known;

void AccountDelete::Open(std::function<void()> closeAction) {
  Begin(std::move(closeAction));
  agreeInputField->SetText("");
  OnChangeInput();
  Show(*agreeWindow, [this] { Close(); });
}

bool AccountDelete::IsInputtedAccountDelete() const { return agreeInputField->GetText() == ACCOUNT_DELETE_STRING; }

void AccountDelete::OnChangeInput() { agreeGrayout->SetActive(!IsInputtedAccountDelete()); }

void AccountDelete::DeleteWindow() {
  if (IsInputtedAccountDelete()) Show(*deleteWindow, [this] { Close(); });
}

// ---- the deletion. Once the server has deleted the account, all that follows happens whatever becomes of the dialog

static void ShowAccountDeletingAlert() {
  ErrorWinInfo info;
  info.titleText = "確認";
  info.WinTitleColor = WinTitleBackColor::blue;
  info.wintext = "アカウントの削除が完了しました。";
  info.Button1Text = "閉じる";
  info.Button1Color = WinButtonColor::white;
  info.Button1TextColor = WinButtonTextColor::black;
  info.closeFuncNo = 1;
  ErrorManager::Instance()->InstanceWindow(info);
}

static void DeleteComplete() {
  Util::DeleteLocalUserData();
  ApiManager::Instance()->Post(TitleAPI(), ShowAccountDeletingAlert);
}

void AccountDelete::DeleteAction() {
  if (!IsInputtedAccountDelete()) return;
  Close();
  ApiManager::Instance()->Post(AccountDeleteAPI(), DeleteComplete);
}

void AccountDelete::Describe(Description& d) {
  d.Field("agreeWindow", &AccountDelete::agreeWindow);
  d.Field("deleteWindow", &AccountDelete::deleteWindow);
  d.Field("agreeInputField", &AccountDelete::agreeInputField);
  d.Field("agreeGrayout", &AccountDelete::agreeGrayout);
  d.Operation("Close", &AccountDelete::Close);
  d.Operation("DeleteWindow", &AccountDelete::DeleteWindow);
  d.Operation("DeleteAction", &AccountDelete::DeleteAction);
  d.Operation("OnChangeInput", &AccountDelete::OnChangeInput);
}

}  // namespace Title
