/*
 * Sets the password that goes with the player's backup ID, and shows both once the server has
 * replied. OkButton checks the input and posts it; the reply runs EndTransferSetting, which
 * records that a password has been set and opens the second window. That record makes the next
 * Init choose the layout for setting a new password.
 */
#include "boot/account/backup_window.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "engine/description.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/word_checker.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<BackupWindow> knownBackupWindow;
static const KnownComponent<BackupCompleteWindow> knownComplete;

static const std::string& BackupId() { return Store().main_info->transfer_id; }

void BackupWindow::Init() {
  backupIdText->SetText(BackupId());
  passwordInputField->SetText("");
  // EndTransferSetting stores the 1; without a stored value the first-time layout stays.
  if (Util::LoadInt(Util::PPKeys::TRANSFER_SETTING, 0) == 1) SetResettingLayout();
}

void BackupWindow::SetResettingLayout() {
  constexpr Vec2 resettingBackID{-256, 152.5f}, resettingBackIdText{114, 150.75f}, resettingPassword{-256, 69.8f},
      resettingPasswordText{114, 66.80096f};
  passwordText->SetText("パスワード再設定");
  backIdPos->SetAnchoredPosition(resettingBackID);
  backIdTextPos->SetAnchoredPosition(resettingBackIdText);
  passwordPos->SetAnchoredPosition(resettingPassword);
  passwordInputField->object.SetAnchoredPosition(resettingPasswordText);
}

// ---- a new password

static bool IsLetterOrDigit(char character) { return std::isalnum(static_cast<unsigned char>(character)) != 0; }

// Returns true if the password is refused, after an alert has said why. With limits 8 and 16,
// abc123 fails for its length and pass-word1 for its hyphen.
bool BackupWindow::CheckWord(std::string_view text, size_t low, size_t limit) {
  const size_t length = Strings::Length(text);
  const bool hasLength = length >= low && length <= limit;
  if (hasLength && std::ranges::all_of(text, IsLetterOrDigit)) return false;
  const char* const objection =
      hasLength ? "パスワードは英数字で入力してください" : "パスワードは8~16文字以内で入力してください";
  Dialog::Alert("確認", objection).Show();
  return true;
}

void BackupWindow::OkButton() {
  const std::string password = passwordInputField->GetText();
  // The second check is skipped if the first objects, so its alert does not come on top.
  if (WordChecker::CheckAlertWords(password, WordChecker::TextType::Password) || CheckWord(password, 8, 16)) return;
  // The lambda keeps its own copy of the password, as the local one is gone when the reply
  // arrives.
  ApiManager::Instance()->Post(TransferSetApi(password), {*this, [this, password] { EndTransferSetting(password); }});
}

void BackupWindow::EndTransferSetting(const std::string& password) {
  Util::SaveInt(Util::PPKeys::TRANSFER_SETTING, 1);
  Util::Save();
  // Created beside this window, not inside it, because this window closes once the new one is
  // open.
  Instantiate<BackupCompleteWindow>(object.Parent()).Open(BackupId(), password, {*this, [this] { Close(); }});
}

void BackupCompleteWindow::Open(const std::string& backupId, const std::string& password, Callback<> whenOpen) {
  backupIdText->SetText(backupId);
  passwordText->SetText(password);
  thisWindow->Open(std::move(whenOpen));
}

void BackupCompleteWindow::OnOkButton() { CloseAndDestroy(*thisWindow, object); }

void BackupWindow::Describe(Description& d) {
  using T = BackupWindow;
  HomeGameWindow::Describe(d);
  d.Members<&T::backIdPos, &T::backIdTextPos, &T::passwordPos, &T::backupIdText, &T::passwordText,
            &T::passwordInputField>();
  d.Members<&T::OkButton>();
}

void BackupCompleteWindow::Describe(Description& d) {
  using T = BackupCompleteWindow;
  d.Members<&T::thisWindow, &T::backupIdText, &T::passwordText>();
  d.Members<&T::OnOkButton>();
}
