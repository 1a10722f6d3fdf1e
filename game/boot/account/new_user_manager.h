// NewUserManager: what the title asks before the first log-in: consent to the terms, names, birthday and gender. It
// also asks returning players to accept changed terms.
#pragma once

#include <array>

#include "engine/object.h"

class Dropdown;
class InputField;
class Text;
class Z8Button;
class Z8WebView;
class Z8Window;

class NewUserManager : public Component {
 public:
  void Open(bool isCreateUser);  // isCreateUser: asks for all of it; otherwise only for consent to the changed terms

  // The player's answers.
  std::string LastName() const;
  std::string FirstName() const;
  std::string Nickname() const;
  int Month() const;
  int Day() const;
  int GenderId() const { return gender_id; }

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void Close();
  void OnTapCurtain();

  // ---- the terms
  void OpenTermsPage();
  void CloseTerms(std::function<void()> then);
  void OnClickKiyakuOKButton();   // a new player agrees: continues with the names
  void OnClickKiyakuOKButton2();  // a returning player agrees: reports it to the server
  void OnClickKiyakuCancelButton();

  // ---- names and birthday
  void OnClickDefaultButton();  // fills in the usual family name and given name
  void OnChangeBirthdayMonthValue();
  void OnClickNameInputOKButton();
  bool IsBirthdayToday() const;
  bool HasLongName() const;
  bool HasUnfitName() const;

  // ---- gender, and the summary to confirm
  void OpenGenderChoice();
  void isGenderChoiceCheck(bool isFemale);
  void OnClickGenderChoiceOKButton();
  void OnClickConfirmOKButton();
  void OnClickConfirmCancelButton();

  Ref<Z8Window> kiyakuWin, nameInputWin, genderChoiceWin, confirmWin;
  Ref<Z8WebView> kiyakuWebview;
  Ref<Z8Button> termsServiceOkButton;
  Ref<InputField> seiInput, meiInput, nicknameInput;  // family name, given name, user name
  Ref<Dropdown> monthDorpdown, dayDropdown;
  std::array<Ref<Object>, 2> choiceFrame, choiceIcon;  // mark the choice: woman, man
  Ref<Text> nameConfirmText, nicknameConfirmText, birthdayConfirmText, genderConfirmText;

  std::function<void()> curtainTapAction;  // what a tap outside the open window does
  int gender_id = 2;                       // 1: man, 2: woman
  bool isClickable = false;                // true once the consent has been sent, so that a second tap does nothing
};
