// Title::AccountDelete: deletes the player's account after they have typed a phrase and confirmed once more.
#pragma once

#include "boot/title/title_dialog.h"

class InputField;
class Object;

namespace Title {

class AccountDelete : public TitleDialog {
 public:
  static constexpr std::string_view ACCOUNT_DELETE_STRING = "アカウント削除";  // the phrase that the player must type

  void Open(std::function<void()> closeAction);
  void Close() { Finish(); }

  void DeleteWindow();  // opens the final confirmation
  void DeleteAction();
  void OnChangeInput();

  static void Describe(Description& d);

 private:
  bool IsInputtedAccountDelete() const;

  Ref<Z8Window> agreeWindow, deleteWindow;
  Ref<InputField> agreeInputField;
  Ref<Object> agreeGrayout;  // covers the first window's OK button until the phrase is typed
};

}  // namespace Title
