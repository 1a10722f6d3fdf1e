// BackupWindow: home's window in which the player sets the password that takes the account to another device.
#pragma once

#include "framework/windows/home_game_window.h"

class InputField;
class Object;
class Text;

class BackupWindow : public HomeGameWindow {
 public:
  void OkButton();

  static void Describe(Description& d);

 private:
  void Init() override;
  void SetResettingLayout();
  static bool CheckWord(std::string_view text, size_t low, size_t limit);  // true: refused, with a dialog
  void EndTransferSetting(const std::string& password);

  Ref<Object> backIdPos, backIdTextPos, passwordPos;
  Ref<Text> backupIdText, passwordText;
  Ref<InputField> passwordInputField;
};

// Shows id and password once more, to be noted down.
class BackupCompleteWindow : public Component {
 public:
  void Open(const std::string& backupId, const std::string& password, Callback<> whenOpen);
  void OnOkButton();

  static void Describe(Description& d);

 private:
  Ref<Z8Window> thisWindow;
  Ref<Text> backupIdText, passwordText;
};
