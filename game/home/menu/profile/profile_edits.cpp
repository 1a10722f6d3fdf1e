/*
 * Lets the player edit names, nickname, comment and gender in dialogs that share one way of
 * saving. A dialog's Init fills its controls from the player's data and opens the window; the
 * confirming button then compares the input with that data. Unchanged input just closes the
 * dialog, without a request or the callback. Changed input goes to ProfileDialog::Save, which
 * posts an edited copy of the player's data and, when the request finishes, runs the callback and
 * closes.
 */
#include "home/menu/profile/profile_edits.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/player/text_limits.h"
#include "engine/text/unicode.h"
#include "engine/widgets/input_field.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/profile_api.h"
#include "util/servers/build_settings.h"

using namespace Manager;
using WordChecker::TextType;

static PlayerMainInfo& Player() { return *Store().main_info; }

// ---- ProfileDialog

void ProfileDialog::Open(Callback<> callback) {
  onSaved = std::move(callback);
  z8Window->Open();
}

void ProfileDialog::Close() { CloseAndDestroy(*z8Window, object); }

// The change is applied to a copy, so the store's data isn't touched here if the request fails. It
// runs before Save returns, which is why callers may capture local variables by reference.
void ProfileDialog::Save(const std::function<void(PlayerMainInfo&)>& change) {
  PlayerMainInfo changed = Player();
  change(changed);
  const auto finish = [this] {
    // Must come before Close, which destroys the dialog and the callback with it.
    onSaved();
    Close();
  };
  ApiManager::Instance()->Post(ProfileUpdateApi(changed), {*this, finish});
}

void ProfileDialog::Describe(Description& d) { d.Members<&ProfileDialog::z8Window, &ProfileDialog::Close>(); }

// ---- EditProfileWindow

constexpr struct {
  // The rows are indexed by Kind and must follow its order. The titles and the alerts in CheckWord
  // spell out the limits as text, so a changed limit has to be changed there too.
  std::string_view title;
  size_t limit;
} editKinds[] = {{"名前編集 <size=24>(各最大5文字)</size>", longestName},
                 {"ユーザーネーム編集 <size=24>(最大12文字)</size>", longestNickname},
                 {"ひとこと編集 <size=24>(最大30文字)</size>", longestComment}};

void EditProfileWindow::Init(Kind editType, Callback<> closeAction) {
  kind = editType;
  titleText->SetText(std::string(editKinds[size_t(kind)].title));
  // Shows one page and hides none, so the pages must start hidden and a window serves a single
  // kind.
  pages[size_t(kind)]->SetActive(true);
  // Fills the fields of every page, but OnCloseButton reads only those of the current kind.
  lastNameInputField->SetText(Player().LastName);
  firstNameInputField->SetText(Player().FirstName);
  nickNameInputField->SetText(Player().NickName);
  commentInputField->SetText(Player().comment);
  Open(std::move(closeAction));
}

// Only fills in the fields. The default names are checked and saved like typed ones, when the
// player confirms.
void EditProfileWindow::OnDefaultButton() {
  lastNameInputField->SetText(Util::BuildSetting("DEFAULT_LAST_NAME"));
  firstNameInputField->SetText(Util::BuildSetting("DEFAULT_FIRST_NAME"));
}

// Confirms the input. The window stays open if a check rejects the text.
void EditProfileWindow::OnCloseButton() {
  switch (kind) {
    case Kind::name:
      return ConfirmNames();
    case Kind::nickname:
      return ConfirmText(&PlayerMainInfo::NickName, nickNameInputField->GetText(), TextType::NickName);
    case Kind::hitokoto:
      return ConfirmText(&PlayerMainInfo::comment, commentInputField->GetText(), TextType::Hitokoto);
  }
}

void EditProfileWindow::ConfirmNames() {
  const std::string &last = lastNameInputField->GetText(), &first = firstNameInputField->GetText();
  // CheckWord returns true for a rejected text. The first name is checked only if the last name
  // passes, so a single tap never reports both.
  if (CheckWord(last, TextType::LastName) || CheckWord(first, TextType::FirstName)) return;
  if (last == Player().LastName && first == Player().FirstName) return Close();
  Save([&](PlayerMainInfo& player) {
    player.LastName = last;
    player.FirstName = first;
  });
}

// The pointer to a member lets the nickname and the comment share these steps. Unlike the names,
// they are also checked for something like a phone number.
void EditProfileWindow::ConfirmText(std::string PlayerMainInfo::* field, const std::string& text, TextType type) {
  if (CheckWord(text, type)) return;
  if (LooksLikeTelNumber(text)) return Dialog::Alert("確認", "適切でない言葉が含まれています").Show();
  if (text == Player().*field) return Close();
  Save([&](PlayerMainInfo& player) { player.*field = text; });
}

// Returns true if the text must not be saved. A text of exactly the limit's length is still
// accepted and goes on to the word check; a longer one gets an alert here and skips that check.
bool EditProfileWindow::CheckWord(std::string_view text, TextType textType) const {
  if (Strings::Length(text) <= editKinds[size_t(kind)].limit) return WordChecker::CheckAlertWords(text, textType);
  Dialog::Alert("確認", kind == Kind::hitokoto ? "ひとことは30文字以内で入力してください"
                                               : "ユーザーネームは12文字以内\n姓名は5文字以内で入力してください")
      .Show();
  return true;
}

// Counts digits anywhere in the text, so separators don't hide a number: 090-1234 has seven digits
// and is rejected, while 123456 has six and passes.
bool EditProfileWindow::LooksLikeTelNumber(std::string_view text) {
  constexpr int mostNumbers = 6;
  int numbers = 0;
  for (const std::string_view character : Strings::Characters(text))
    numbers += Unicode::IsNumber(Strings::CodeOf(character));
  return numbers > mostNumbers;
}

void EditProfileWindow::Describe(Description& d) {
  using T = EditProfileWindow;
  ProfileDialog::Describe(d);
  d.Members<&T::titleText, &T::pages, &T::lastNameInputField, &T::firstNameInputField, &T::nickNameInputField,
            &T::commentInputField, &T::OnDefaultButton, &T::OnCloseButton>();
}

// ---- GenderChangeWindow

void GenderChangeWindow::Init(Callback<> closeCallback) {
  SettingGender(int(Player().gender_id));
  Open(std::move(closeCallback));
}

// Only remembers and highlights the choice; nothing is sent until OnOKButton. Gender ids start at
// 1 and the frames at 0, so id 2 highlights frame 1.
void GenderChangeWindow::SettingGender(int genderId) {
  settingGenderId = GenderId(genderId);
  ShowOnly(settingFrames, genderId - 1);
}

void GenderChangeWindow::OnOKButton() {
  if (settingGenderId == Player().gender_id) return Close();
  Save([this](PlayerMainInfo& player) { player.gender_id = settingGenderId; });
}

void GenderChangeWindow::Describe(Description& d) {
  using T = GenderChangeWindow;
  ProfileDialog::Describe(d);
  d.Members<&T::settingFrames, &T::SettingGender, &T::OnOKButton>();
}
