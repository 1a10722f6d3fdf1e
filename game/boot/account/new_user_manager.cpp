/*
 * Leads the player through a chain of windows, each opened by the handler that closes the one
 * before: terms, names and birthday, gender, summary. The input fields and dropdowns hold the
 * answers themselves, and the getters read them afresh, so the title can ask for them after the
 * last window. Returning players leave the chain after the terms, once their consent has been
 * posted. curtainTapAction changes along the way, so that a tap outside the window matches the
 * step on screen or does nothing.
 */
#include "boot/account/new_user_manager.h"

#include "boot/account/agreement_window.h"
#include "boot/title/title_scene_controller.h"
#include "core/text.h"
#include "data/player/text_limits.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/input_field.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/web/z8_web_view.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/error_manager.h"
#include "resources/word_checker.h"
#include "util/servers/build_settings.h"
#include "util/storage/of_account.h"

using namespace Manager;

static const KnownComponent<NewUserManager> knownNewUserManager;

// Entry 0 reads "1", so a dropdown's index is one less than the number it shows. Month(), Day()
// and the code that restores a birthday convert between the two.
static std::vector<std::string> Numbers(int last) {
  std::vector<std::string> numbers;
  for (int i = 1; i <= last; ++i) numbers.push_back(std::to_string(i));
  return numbers;
}

namespace {

// Month and day count from 1 here, as on the calendar, not from 0 like the dropdown entries.
struct Written {
  std::string lastName, firstName, nickname;
  int month = 0, day = 0, gender = 0;
};
// Restores the answers if the registration fails and the title reloads.
Util::OfAccount<std::optional<Written>> lastTry;

}  // namespace

// The months must be there first, because the list of days is built from the selected month.
void NewUserManager::OnCreate() {
  monthDorpdown->SetOptions(Numbers(12));
  OnChangeBirthdayMonthValue();
}

void NewUserManager::Open(bool isCreateUser) {
  isClickable = false;
  // Open runs again when sending the consent calls for a retry. Without Clear, the handlers of
  // earlier calls would stay on the button and run as well.
  termsServiceOkButton->OnClick.Clear();
  termsServiceOkButton->OnClick.Add(*this,
                                    [=, this] { isCreateUser ? OnClickKiyakuOKButton() : OnClickKiyakuOKButton2(); });
  SetUsable(*termsServiceOkButton, false);  // until the page has loaded
  object.SetActive(true);
  kiyakuWin->Open([this] { OpenTermsPage(); });
  curtainTapAction = [this] { OnClickKiyakuCancelButton(); };
}

void NewUserManager::Close() { object.SetActive(false); }

void NewUserManager::OnTapCurtain() {
  if (curtainTapAction) curtainTapAction();
}

// ---- the terms

void NewUserManager::OpenTermsPage() {
  const Callback<> offerConsent{*this, [this] { SetUsable(*termsServiceOkButton, true); }};
  kiyakuWebview->Open(AgreementWindow::AddressOf(AgreementWindow::terms), {.onSettled = offerConsent});
}

void NewUserManager::CloseTerms(std::function<void()> then) {
  // The page is closed before the window that holds it. `then` goes to the window's Close and may
  // be empty, as it is when the names follow.
  kiyakuWebview->Close();
  kiyakuWin->Close(std::move(then));
}

void NewUserManager::OnClickKiyakuCancelButton() {
  CloseTerms([this] { Close(); });
}

void NewUserManager::OnClickKiyakuOKButton() {
  const DateTime today = DateTime::Now();
  // Without an earlier try, the fields start empty with today's date. IsBirthdayToday relies on
  // this start to spot a date that was left alone.
  const Written written = lastTry->value_or(Written{.month = today.Month(), .day = today.Day(), .gender = gender_id});
  seiInput->SetText(written.lastName);
  meiInput->SetText(written.firstName);
  nicknameInput->SetText(written.nickname);
  // The 7th of March is held as 3 and 7 and selects the entries 2 and 6.
  monthDorpdown->SetValue(written.month - 1);
  dayDropdown->SetValue(written.day - 1);
  gender_id = written.gender;
  // From here until the summary opens, a tap outside the window does nothing, so it can't throw
  // away what has been typed.
  curtainTapAction = nullptr;
  CloseTerms({});
  nameInputWin->Open();
}

void NewUserManager::OnClickKiyakuOKButton2() {
  // exchange returns the old value: the first tap gets false and goes on, a second one gets true
  // and stops here. Open sets the flag back to false.
  if (std::exchange(isClickable, true)) return;
  const Callback<> close = {*this, [this] {
                              OnClickKiyakuCancelButton();
                              Title::TitleSceneController::Instance()->CheckShowAf();
                            }};
  // The last callback starts over with the terms page. That also resets isClickable, without which
  // the OK button would stay dead on the second attempt.
  ApiManager::Instance()->Post(AcceptServiceTermAPI(), close, close, false, {*this, [this] { Open(false); }});
}

// ---- names and birthday

std::string NewUserManager::LastName() const { return seiInput->GetText(); }
std::string NewUserManager::FirstName() const { return meiInput->GetText(); }
std::string NewUserManager::Nickname() const { return nicknameInput->GetText(); }
int NewUserManager::Month() const { return monthDorpdown->Value() + 1; }
int NewUserManager::Day() const { return dayDropdown->Value() + 1; }

void NewUserManager::OnClickDefaultButton() {
  seiInput->SetText(Util::BuildSetting("DEFAULT_LAST_NAME"));
  meiInput->SetText(Util::BuildSetting("DEFAULT_FIRST_NAME"));
}

void NewUserManager::OnChangeBirthdayMonthValue() {
  // February has 29 days because the player isn't asked for a year, and someone born on the 29th
  // must be able to say so.
  constexpr int days[] = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
  dayDropdown->SetOptions(Numbers(days[monthDorpdown->Value()]));
}

bool NewUserManager::IsBirthdayToday() const {
  const DateTime today = DateTime::Now();
  return Month() == today.Month() && Day() == today.Day();
}

// Returns true if at least one of the three is too long, after telling the player. One message
// covers both limits.
bool NewUserManager::HasLongName() const {
  if (Strings::Length(LastName()) <= longestName && Strings::Length(FirstName()) <= longestName &&
      Strings::Length(Nickname()) <= longestNickname)
    return false;
  // The text spells out the limits as 12 and 5, so it has to be edited along with longestNickname
  // and longestName.
  ErrorManager::Instance()->InstanceWindow({.buttons = {{{.label = "OK", .colour = WinButtonColor::pink}}},
                                            .wintext = "ユーザーネームは12文字以内\n姓名は5文字以内で入力してください",
                                            .titleText = "確認",
                                            .closeFuncNo = 1});
  return true;
}

bool NewUserManager::HasUnfitName() const {
  using WordChecker::CheckAlertWords, WordChecker::TextType;
  // Stops at the first name that is refused, so the player deals with one name at a time.
  return CheckAlertWords(LastName(), TextType::LastName) || CheckAlertWords(FirstName(), TextType::FirstName) ||
         CheckAlertWords(Nickname(), TextType::NickName);
}

void NewUserManager::OnClickNameInputOKButton() {
  // Returning here leaves the window open with its text, ready to be corrected.
  if (HasLongName() || HasUnfitName()) return;
  if (!IsBirthdayToday()) return OpenGenderChoice();
  // The dropdowns start at today's date, so a hasty player may have left them there by mistake.
  Dialog("確認", "誕生日は今日ですか？")
      .Button("選び直す", Dialog::white)
      .Button("はい", Dialog::pink, {*this, [this] { OpenGenderChoice(); }})
      .ClosesWith(1)
      .Show();
}

void NewUserManager::OpenGenderChoice() {
  // Fills in the summary before its window opens. Cancelling the summary leads back to the names,
  // so a corrected answer passes through here again and the texts stay in step with the fields.
  nameConfirmText->SetText(fmt::format("{}  {}", LastName(), FirstName()));
  nicknameConfirmText->SetText(Nickname());
  birthdayConfirmText->SetText(fmt::format("{}月{}日", Month(), Day()));
  nameInputWin->Close();
  genderChoiceWin->Open();
  isGenderChoiceCheck(gender_id == 2);  // keeps the earlier choice when the player has come back to correct something
}

// ---- gender, and all of it once more

void NewUserManager::isGenderChoiceCheck(bool isFemale) {
  // Also called by OpenGenderChoice, so the summary has a gender text even if the player accepts
  // the preset choice without touching it.
  gender_id = isFemale ? 2 : 1;
  genderConfirmText->SetText(isFemale ? "女性" : "男性");
  for (size_t i = 0; i < choiceFrame.size(); ++i) {
    // Index 0 stands for the woman, 1 for the man. For a man, isFemale is false: i = 0 compares
    // false with true and is hidden, i = 1 compares false with false and is shown.
    const bool isChosen = isFemale == (i == 0);
    choiceFrame[i]->SetActive(isChosen);
    choiceIcon[i]->SetActive(isChosen);
  }
}

void NewUserManager::OnClickGenderChoiceOKButton() {
  genderChoiceWin->Close();
  confirmWin->Open();
  // In the summary, a tap outside counts as its cancel button.
  curtainTapAction = [this] { OnClickConfirmCancelButton(); };
}

// Goes back to the names rather than to the gender, so that each answer can be corrected on the
// way forward again.
void NewUserManager::OnClickConfirmCancelButton() {
  confirmWin->Close();
  nameInputWin->Open();
  curtainTapAction = nullptr;
}

// The answers are put aside before the registration starts, since a reload of the title would lose
// those in the fields. CreateNewUser is called at once and doesn't wait for the window to finish
// closing.
void NewUserManager::OnClickConfirmOKButton() {
  *lastTry = Written{LastName(), FirstName(), Nickname(), Month(), Day(), gender_id};
  confirmWin->Close([this] { Close(); });
  Title::TitleSceneController::Instance()->CreateNewUser();
}

void NewUserManager::Describe(Description& d) {
  using T = NewUserManager;
  d.Members<&T::kiyakuWin, &T::kiyakuWebview, &T::termsServiceOkButton, &T::nameInputWin, &T::seiInput, &T::meiInput,
            &T::nicknameInput, &T::monthDorpdown, &T::dayDropdown, &T::genderChoiceWin, &T::choiceFrame, &T::choiceIcon,
            &T::confirmWin, &T::nameConfirmText, &T::nicknameConfirmText, &T::birthdayConfirmText,
            &T::genderConfirmText>();

  // The two handlers for agreeing to the terms aren't listed here: Open attaches the fitting one
  // to the button in code.
  d.Members<&T::OnTapCurtain, &T::OnClickKiyakuCancelButton, &T::OnClickDefaultButton, &T::OnChangeBirthdayMonthValue,
            &T::OnClickNameInputOKButton, &T::isGenderChoiceCheck, &T::OnClickGenderChoiceOKButton,
            &T::OnClickConfirmOKButton, &T::OnClickConfirmCancelButton>();
}
