/*
 * Guards the deletion of an account with a typed phrase and a second window. Open clears the
 * field, DeleteWindow leads to the confirmation and DeleteAction posts the request; the last two
 * test the phrase themselves and do nothing if it does not match. After the reply the local data
 * are erased, a title request is posted, and a notice leads back to the title scene.
 */
#include "boot/account/account_delete.h"

#include "engine/description.h"
#include "engine/object.h"
#include "engine/widgets/input_field.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/scene_manager.h"
#include "util/storage/user_data.h"

using namespace Manager;

namespace Title {

static const KnownComponent<AccountDelete> knownAccountDelete;

void AccountDelete::Open(std::function<void()> closeAction) {
  Begin(std::move(closeAction));
  agreeInputField->SetText("");
  // Brings the cover back over the OK button, now that the field is empty.
  OnChangeInput();
  Show(*agreeWindow, [this] { Close(); });
}

bool AccountDelete::IsInputtedAccountDelete() const { return agreeInputField->GetText() == ACCOUNT_DELETE_STRING; }

void AccountDelete::OnChangeInput() { agreeGrayout->SetActive(!IsInputtedAccountDelete()); }

void AccountDelete::DeleteWindow() {
  if (IsInputtedAccountDelete()) Show(*deleteWindow, [this] { Close(); });
}

// ---- the deletion; its steps continue even if the dialog is closed meanwhile

// Reloads the title, which was built for the deleted account.
static void ShowAccountDeletingAlert() {
  Dialog::Notice("確認", "アカウントの削除が完了しました。", ToScene("Title")).BlueTitle().Show();
}

static void DeleteComplete() {
  Util::DeleteLocalUserData();
  ApiManager::Instance()->Post(TitleAPI(), ShowAccountDeletingAlert);
}

void AccountDelete::DeleteAction() {
  if (!IsInputtedAccountDelete()) return;
  Close();
  // The callback is a free function that holds nothing of the dialog, which is already closing.
  ApiManager::Instance()->Post(AccountDeleteAPI(), DeleteComplete);
}

void AccountDelete::Describe(Description& d) {
  using T = AccountDelete;
  d.Members<&T::agreeWindow, &T::deleteWindow, &T::agreeInputField, &T::agreeGrayout>();
  d.Members<&T::Close, &T::DeleteWindow, &T::DeleteAction, &T::OnChangeInput>();
}

}  // namespace Title
