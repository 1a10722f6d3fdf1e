// NewUserManager: what the title asks before the first log-in: consent to the terms, names, birthday, gender. It also
// shows changed terms to players who are back.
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
  void Open(bool isCreateUser);  // false: only the changed terms

  // What the player has written.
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
  void OnClickKiyakuOKButton();
  void OnClickKiyakuOKButton2();
  void OnClickKiyakuCancelButton();

  // ---- names and birthday
  void OnClickDefaultButton();
  void OnChangeBirthdayMonthValue();
  void OnClickNameInputOKButton();
  bool IsBirthdayToday() const;
  bool HasLongName() const;
  bool HasUnfitName() const;

  // ---- gender, and all of it once more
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

  std::function<void()> curtainTapAction;  // what a tap beside the window does
  int gender_id = 2;
  bool isClickable = false;  // the consent is on its way to the server
};
