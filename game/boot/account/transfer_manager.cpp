/*
 * Takes the player from either way of identifying an account to the same ending. The backup id and
 * password are checked and posted here, while the account service runs in its own web view. Both
 * then arrive in TransferAPICallback, which requests the title's data, shows the success window it
 * was given and finally reloads the title.
 */
#include "boot/account/transfer_manager.h"

#include "boot/services/crash_report_manager.h"
#include "daily/account_link/dedo_id_web_views.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "framework/windows/z8_window.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/scene_manager.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<TransferManager> knownTransferManager;

void TransferManager::Open(std::function<void()> closeAction) {
  Begin(std::move(closeAction));
  ShowInput();
}

// ---- backup id and password

void TransferManager::ShowInput() {
  // The action passed along does the same as the window's cancel button.
  Show(*win, [this] { Finish(); });
}

void TransferManager::ShowError(std::string_view attention) {
  errorWin_attention->SetText(std::string(attention));
  // Leaving the error leads back to the input window, not out of the dialog.
  Show(*errorWin, [this] { ShowInput(); });
}

void TransferManager::OnClickInputOKButton() {
  const std::string &id = idInput->GetText(), &password = passwordInput->GetText();
  // The id is checked first, so if both fields are empty, the player is asked for the id. Nothing
  // is sent until both are filled in.
  if (id.empty()) return ShowError("バックアップIDを入力してください");
  if (password.empty()) return ShowError("パスワードを入力してください");
  ApiManager::Instance()->Post(TransferExecApi(id, password, Util::DIDGenerate()),
                               {*this, [this] { TransferAPICallback(*successWin); }});
}

// ---- the maker's account service

void TransferManager::OpenDedoIdWebView() {
  // Set before the view opens, so that it is in place whenever the service reports success. The
  // view passes its own success window, which is shown instead of successWin.
  dedoIdWebView->OnSuccessProcess = [this](Z8Window& success) { TransferAPICallback(success); };
  dedoIdWebView->Open({});
}

void TransferManager::OnOpenOfficialX() { Device().OpenUrl(Util::BuildSetting("OFFICIAL_SOCIAL_URL")); }

// ---- the account has been transferred

void TransferManager::TransferAPICallback(Z8Window& success) {
  CrashReportManager::SetCrashReportUserId();
  // The reply may come after this method has returned, so the callback holds the window in a Ref
  // of its own. Leaving that window by the action given to Show reloads the title too, just like
  // its OK button.
  ApiManager::Instance()->Post(
      TitleAPI(), {*this, [this, window = Ref(success)] { Show(*window, [this] { OnClickSuccessOKButton(); }); }});
}

// Reloads the title, which was built for the previous account.
void TransferManager::OnClickSuccessOKButton() { SceneManager::Instance()->LoadScene("Title"); }

void TransferManager::Describe(Description& d) {
  using T = TransferManager;
  d.Members<&T::win, &T::errorWin, &T::successWin, &T::idInput, &T::passwordInput, &T::errorWin_attention,
            &T::dedoIdWebView>();
  d.Members<&T::OnClickInputOKButton, &T::OnClickInputCancelButton, &T::OnClickErrorOKButton,
            &T::OnClickSuccessOKButton, &T::OpenDedoIdWebView, &T::OnOpenOfficialX>();
}
