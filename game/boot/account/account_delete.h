// Title::AccountDelete: deletes the player's account, once they have written that they want it, and said so again.
#pragma once

#include "boot/title/title_dialog.h"

class InputField;
class Object;

namespace Title {

class AccountDelete : public TitleDialog {
 public:
  static constexpr std::string_view ACCOUNT_DELETE_STRING = "アカウント削除";  // what the player has to write

  void Open(std::function<void()> closeAction);
  void Close() { Finish(); }

  void DeleteWindow();  // asks for the last time
  void DeleteAction();
  void OnChangeInput();

  static void Describe(Description& d);

 private:
  bool IsInputtedAccountDelete() const;

  Ref<Z8Window> agreeWindow, deleteWindow;
  Ref<InputField> agreeInputField;
  Ref<Object> agreeGrayout;  // lies over the first OK until the phrase is there
};

}  // namespace Title
