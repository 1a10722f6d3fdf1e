// The dialogs in which the player changes their names, their comment and their gender.
#pragma once

#include "engine/component.h"
#include "resources/word_checker.h"
#include "util/ids.h"

class InputField;
class Z8Window;
namespace Manager {
struct PlayerMainInfo;
}

// A dialog that destroys itself when it has closed.
class ProfileDialog : public Component {
 public:
  void Close();
  static void Describe(Description& d);

 protected:
  void Open(Callback<> onSaved = {});
  // Sends the profile with this change; then onSaved runs and the dialog closes. The store takes the change from the
  // reply, so one that is refused leaves no trace.
  void Save(const std::function<void(Manager::PlayerMainInfo&)>& change);

  Ref<Z8Window> z8Window;

 private:
  Callback<> onSaved;
};

class EditProfileWindow : public ProfileDialog {
 public:
  enum class Kind { name, nickname, hitokoto };
  void Init(Kind editType, Callback<> closeAction);

  static bool LooksLikeTelNumber(std::string_view text);
  static void Describe(Description& d);

 private:
  void OnDefaultButton();
  void OnCloseButton();
  void ConfirmNames();
  void ConfirmText(std::string Manager::PlayerMainInfo::* field, const std::string& text, WordChecker::TextType type);
  bool CheckWord(std::string_view text, WordChecker::TextType textType) const;  // true, with a dialog: it is refused

  Ref<Text> titleText;
  std::array<Ref<Object>, 3> pages;  // by kind
  Ref<InputField> lastNameInputField, firstNameInputField, nickNameInputField, commentInputField;
  Kind kind{};
};

class GenderChangeWindow : public ProfileDialog {
 public:
  void Init(Callback<> closeCallback);
  static void Describe(Description& d);

 private:
  void SettingGender(int genderId);
  void OnOKButton();

  std::array<Ref<Object>, 2> settingFrames;
  Manager::GenderId settingGenderId{};
};
