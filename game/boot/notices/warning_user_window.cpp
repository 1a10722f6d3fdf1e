/*
 * Warns a player whose account is marked, and holds up the log-in until they answer.
 * CheckWarningUserCode tells its caller whether the window took over; if it did, OnCloseButton
 * picks the way on, with IsGoTitle deciding between the title's remaining steps and Home.
 */
#include "boot/notices/warning_user_window.h"

#include "boot/support/inquiry_window.h"
#include "boot/title/title_scene_controller.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "resources/scene_manager.h"

using namespace Manager;

static const KnownComponent<WarningUserWindow> knownWarningUserWindow;

bool WarningUserWindow::CheckWarningUserCode() {
  if (!Store().main_info->IsWarningUser()) return false;
  Open("警告",
       "利用規約に違反した行為を確認しております。\n \n"
       "一定期間後にアカウントを停止いたしますので\nお心当たりがない場合は、\n「お問い合わせ」よりご連絡ください。");
  return true;
}

void WarningUserWindow::Open(const std::string& title, const std::string& description) {
  titleText->SetText(title);
  descriptionText->SetText(description);
  // Activated before the window opens; OnCloseButton turns it off again, so the same object can be
  // opened repeatedly.
  object.SetActive(true);
  z8Window->Open();
}

// Whether the tutorial, an April game or an anniversary comes before Home.
bool WarningUserWindow::IsGoTitle() {
  // True doesn't load the title: it makes OnCloseButton hand control back to the title's
  // controller, which goes on with the log-in.
  if (!TutorialUtil::TutorialEnd() || Title::TitleSceneController::Instance()->IsForceAFMinigame()) return true;
  const auto& bonus = Store().anniv_logbo_info;
  // Without bonus data the answer is false, and the player goes straight to Home.
  return bonus && bonus->IsAnniversaryLogbo();
}

void WarningUserWindow::OnCloseButton(bool isBackground) {
  // The next step is handed to Close instead of running at once. With isBackground true it only
  // hides the object, so no scene is loaded and the log-in doesn't go on.
  z8Window->Close([this, isBackground] {
    object.SetActive(false);
    if (isBackground) return;
    if (IsGoTitle())
      Title::TitleSceneController::Instance()->NextFuncLoginAPICallback();
    else
      SceneManager::Instance()->LoadScene("Home");
  });
}

void WarningUserWindow::OnClickInquiryButton() {
  // The form becomes a child of this object, so the warning has to stay active while the form is
  // in use.
  Instantiate<InquiryWindow>(&object).Open(InquiryWindow::AddressOf(InquiryWindow::Form::Trouble));
}

void WarningUserWindow::Describe(Description& d) {
  using T = WarningUserWindow;
  d.Members<&T::z8Window, &T::titleText, &T::descriptionText>();
  d.Members<&T::OnCloseButton, &T::OnClickInquiryButton>();
}
