// BackupWindow: the window at Home in which the player sets a password. With it and the backup id, they can move the
// account to another device.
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
  void SetResettingLayout();  // for a player who has set a password before, and now replaces it
  // Returns true if the text is no valid password, after telling the player why. A valid one consists of `low` to
  // `limit` letters and digits.
  static bool CheckWord(std::string_view text, size_t low, size_t limit);
  void EndTransferSetting(const std::string& password);

  Ref<Object> backIdPos, backIdTextPos, passwordPos;
  Ref<Text> backupIdText, passwordText;
  Ref<InputField> passwordInputField;
};

// Shows the backup id and the password once more, for the player to write down.
class BackupCompleteWindow : public Component {
 public:
  void Open(const std::string& backupId, const std::string& password, Callback<> whenOpen);
  void OnOkButton();

  static void Describe(Description& d);

 private:
  Ref<Z8Window> thisWindow;
  Ref<Text> backupIdText, passwordText;
};
