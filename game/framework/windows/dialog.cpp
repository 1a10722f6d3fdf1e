#include "framework/windows/dialog.h"

#include "engine/answer.h"
#include "resources/error_manager.h"

namespace {

struct ButtonFields {
  std::string& label;
  WinButtonColor& colour;
  WinButtonTextColor& labelColour;
  Manager::CommonSE& sound;
  bool& isMasked;
  Callback<>& action;
};

ButtonFields ButtonOf(ErrorWinInfo& i, int number) {
  switch (number) {
    case 1:
      return {i.Button1Text, i.Button1Color, i.Button1TextColor, i.Button1SE, i.showButton1Mask, i.func1};
    case 2:
      return {i.Button2Text, i.Button2Color, i.Button2TextColor, i.Button2SE, i.showButton2Mask, i.func2};
    case 3:
      return {i.Button3Text, i.Button3Color, i.Button3TextColor, i.Button3SE, i.showButton3Mask, i.func3};
    default:
      throw std::out_of_range("a dialog has the buttons 1 to 3");
  }
}

Task<int> AwaitAnswer(ErrorWinInfo info, int buttonCount) {
  const Answer<int> answer;
  for (int number = 1; number <= buttonCount; ++number) {
    const ButtonFields button = ButtonOf(info, number);
    if (button.isMasked && !button.action) continue;
    button.action = Unowned{[own = button.action, answer, number] {
      Guard(nullptr, own);
      answer.Give(number);
    }};
  }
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
  return Dialog(title, text).Button("キャンセル", blue).Button("OK", pink, std::move(onOk)).ClosesWith(1);
}

Dialog& Dialog::Button(std::string_view label, WinButtonColor colour, Callback<> action) {
  const ButtonFields button = ButtonOf(info, ++buttonCount);
  button.label = label;
  button.colour = colour;
  button.labelColour = colour == blue || colour == pink ? WinButtonTextColor::white : WinButtonTextColor::black;
  button.action = std::move(action);
  return *this;
}

Dialog& Dialog::Sound(Manager::CommonSE sound) {
  ButtonOf(info, buttonCount).sound = sound;
  return *this;
}

Dialog& Dialog::Masked(bool isMasked) {
  ButtonOf(info, buttonCount).isMasked = isMasked;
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
