/*
 * Collects the record of a dialog step by step: the setters change `info` and return the same
 * object, so that calls chain. Show hands the record to ErrorManager as it is, while Ask gives a
 * copy to AwaitAnswer, which wraps the callbacks so that a press also wakes the waiting coroutine.
 * Sound and Masked need a Button call before them, since they change the last button.
 */
#include "framework/windows/dialog.h"

#include "engine/answer.h"
#include "resources/error_manager.h"

namespace {

Task<int> AwaitAnswer(ErrorWinInfo info, int buttonCount) {
  const Answer<int> answer;
  for (int number = 1; number <= buttonCount; ++number) {
    DialogButton& button = info.buttons[size_t(number - 1)];
    // ErrorWindow::FillButton switches off a masked button by its empty action, so wrapping it
    // here would make it pressable.
    if (button.isMasked && !button.action) continue;
    button.action = Unowned{[own = button.action, answer, number] {
      Guard(nullptr, own);
      answer.Give(number);
    }};
  }
  // Buttons count from 1, so 0 is free to mean that none was pressed. It becomes Cancelled below,
  // and the code after the caller's co_await doesn't run.
  info.funcUnanswered = Unowned{[answer] { answer.Give(0); }};
  Manager::ErrorManager::Instance()->InstanceWindow(info);
  const int button = co_await answer;
  if (button == 0) throw Cancelled();
  co_return button;
}

}  // namespace

Dialog::Dialog(std::string_view title, std::string_view text) {
  info.titleText = title;
  info.wintext = text;
}

Dialog Dialog::Notice(std::string_view title, std::string_view text, Callback<> onClose) {
  return Dialog(title, text).Button("閉じる", white, std::move(onClose)).ClosesWith(1);
}

Dialog Dialog::Alert(std::string_view title, std::string_view text, Callback<> onOk) {
  return Dialog(title, text).Button("OK", pink, std::move(onOk)).ClosesWith(1);
}

Dialog Dialog::Confirm(std::string_view title, std::string_view text, Callback<> onOk) {
  // Button 1 has no action, so the back key closes the dialog without running onOk.
  return Dialog(title, text).Button("キャンセル", blue).Button("OK", pink, std::move(onOk)).ClosesWith(1);
}

Dialog& Dialog::Button(std::string_view label, WinButtonColor colour, Callback<> action) {
  const bool isDark = colour == blue || colour == pink;
  // The old count is the index: the first call fills buttons[0], which is number 1. A fourth call
  // throws, because at() checks the range.
  info.buttons.at(size_t(buttonCount++)) = {
      .label = std::string(label),
      .colour = colour,
      .labelColour = isDark ? WinButtonTextColor::white : WinButtonTextColor::black,
      .action = std::move(action)};
  return *this;
}

Dialog& Dialog::Sound(Manager::CommonSE sound) {
  Last().sound = sound;
  return *this;
}

Dialog& Dialog::Masked(bool isMasked) {
  Last().isMasked = isMasked;
  return *this;
}

Dialog& Dialog::ClosesWith(int button) {
  info.closeFuncNo = button;
  return *this;
}

Dialog& Dialog::OrTapBeside(bool closes) {
  info.IsCurtainActive = closes;
  return *this;
}

Dialog& Dialog::BlueTitle() {
  info.WinTitleColor = WinTitleBackColor::blue;
  return *this;
}

Dialog& Dialog::Code(std::string_view errorNum) {
  info.errorNum = errorNum;
  return *this;
}

Dialog& Dialog::DottedLine(float y) {
  info.isDotLine = true;
  info.dotLineY = y;
  return *this;
}

void Dialog::Show() const { Manager::ErrorManager::Instance()->InstanceWindow(info); }

Task<int> Dialog::Ask() const { return AwaitAnswer(info, buttonCount); }
