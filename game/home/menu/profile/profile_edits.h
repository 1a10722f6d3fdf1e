// The dialogs in which players change their names, comment and gender.
#pragma once

#include "engine/component.h"
#include "resources/word_checker.h"
#include "util/ids.h"

class InputField;
class Z8Window;
namespace Manager {
struct PlayerMainInfo;
}

// The base class of dialogs that destroy themselves when they close.
class ProfileDialog : public Component {
 public:
  void Close();
  static void Describe(Description& d);

 protected:
  void Open(Callback<> onSaved = {});
  // Sends the profile with this change to the server. After a success, runs onSaved and closes the dialog. The store
  // changes only with the server's reply, so a refused change has no effect.
  void Save(const std::function<void(Manager::PlayerMainInfo&)>& change);

  Ref<Z8Window> z8Window;

 private:
  Callback<> onSaved;
};

class EditProfileWindow : public ProfileDialog {
 public:
  enum class Kind { name, nickname, hitokoto };
  void Init(Kind editType, Callback<> closeAction);  // closeAction: runs only after a change has been saved

  static bool LooksLikeTelNumber(std::string_view text);
  static void Describe(Description& d);

 private:
  void OnDefaultButton();
  void OnCloseButton();
  void ConfirmNames();
  void ConfirmText(std::string Manager::PlayerMainInfo::* field, const std::string& text, WordChecker::TextType type);
  // Shows a dialog and returns true if the text is refused.
  bool CheckWord(std::string_view text, WordChecker::TextType textType) const;

  Ref<Text> titleText;
  std::array<Ref<Object>, 3> pages;  // indexed by Kind
  Ref<InputField> lastNameInputField, firstNameInputField, nickNameInputField, commentInputField;
  Kind kind{};
};

class GenderChangeWindow : public ProfileDialog {
 public:
  void Init(Callback<> closeCallback);  // closeCallback: runs only after a change has been saved
  static void Describe(Description& d);

 private:
  void SettingGender(int genderId);
  void OnOKButton();

  std::array<Ref<Object>, 2> settingFrames;
  Manager::GenderId settingGenderId{};
};
