// Dialog: builds and shows a message dialog with up to three buttons, numbered from 1, left to right.
//
//   Dialog::Notice("確認", text).BlueTitle().Show();
//   Dialog::Confirm("確認", text, {*this, [this] { Reload(); }}).Show();
//   if (co_await Dialog("確認", text).Button("いいえ", Dialog::white).Button("はい", Dialog::pink).Ask() == 2) Buy();
#pragma once

#include "engine/task.h"
#include "framework/windows/error_win_info.h"

class [[nodiscard]] Dialog {
 public:
  using enum WinButtonColor;

  Dialog(std::string_view title, std::string_view text);  // an empty title hides the ribbon

  // The usual sets of buttons. The back key presses the first.
  static Dialog Notice(std::string_view title, std::string_view text, Callback<> onClose = {});  // a white "閉じる"
  static Dialog Alert(std::string_view title, std::string_view text, Callback<> onOk = {});      // a pink "OK"
  static Dialog Confirm(std::string_view title, std::string_view text, Callback<> onOk = {});    // "キャンセル", "OK"

  // Adds the next button. Its label is white on blue and pink, black on orange and white.
  Dialog& Button(std::string_view label, WinButtonColor colour, Callback<> action = {});
  // These two change the button that was added last.
  Dialog& Sound(Manager::CommonSE sound);  // by default the usual sound of the button's colour
  Dialog& Masked(bool isMasked = true);    // greyed out

  Dialog& ClosesWith(int button);           // the back key presses this button
  Dialog& OrTapBeside(bool closes = true);  // a tap beside the dialog presses it, too
  Dialog& BlueTitle();                      // by default the ribbon is pink
  Dialog& Code(std::string_view errorNum);  // shown below the text; open dialogs with the same code are merged
  Dialog& DottedLine(float y);              // draws a dotted line across the dialog, at this height

  void Show() const;
  Task<int> Ask() const;  // shows it and returns the pressed button; cancelled when the title closes it
  const ErrorWinInfo& Info() const { return info; }  // for the rare fields that have no function here

 private:
  DialogButton& Last() { return info.buttons.at(size_t(buttonCount - 1)); }

  ErrorWinInfo info;
  int buttonCount = 0;
};
