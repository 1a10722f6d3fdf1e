#include "framework/windows/error_window.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/layout.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/control_sound.h"
#include "framework/controls/fit_text.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "resources/error_manager.h"

using Manager::CommonSE;
using Manager::ErrorManager;

static const KnownComponent<ErrorWindow> knownErrorWindow;

constexpr float depth = -200;  // before the windows of the scenes
constexpr float height_normal = 350, height_limit = 1040, error_plus_heigth = 50;
constexpr float lineHeight = 48;  // of every line beyond the second
constexpr Vec2 description_no_code_pos{0, -218}, descriptionWithoutTitle{0, -200};
constexpr Vec2 twoLineLabel{0, 1.5f}, roomForLabel{166, 56};
constexpr float largestLabel = 26, smallestLabel = 18;
constexpr Vec2 roomForTitle{360, 60};  // the ribbon's front
constexpr float largestTitle = 32, smallestTitle = 22;

ErrorWinInfo ErrorWinInfo::Defaults() {
  ErrorWinInfo info;
  info.Button1Color = WinButtonColor::blue;
  info.Button2Color = WinButtonColor::pink;
  info.Button3Color = WinButtonColor::orange;
  info.wintext = "エラーが発生しました\nもう一度試してください";
  info.titleText = "エラー";
  info.IsCurtainActive = true;
  return info;
}

void ErrorWindow::Initialize() { object.SetLocalPosition({0, 0, depth}); }

void ErrorWindow::SetSortingOrder(int order) { canvas->SetOrder(order); }

// ---- opening

void ErrorWindow::SetWindow(const ErrorWinInfo& info) {
  try {
    Fill(info);
  } catch (const std::exception& error) {
    Debug::LogException(error, &object);
    Destroy(object);
    Dismiss();  // or no later dialog with this number would ever open
    constexpr std::string_view ownFailure = "23984";
    if (info.errorNum != ownFailure) ErrorManager::Instance()->FatalError(ownFailure, "", false);
    throw;
  }
  OpenWindow();
}

void ErrorWindow::OpenWindow() { window->Open(); }

void ErrorWindow::Fill(const ErrorWinInfo& info) {
  shown = info;
  FillText(info);
  FillButton(0, info.Button1Text, info.Button1TextColor, info.Button1Color, info.Button1SE, info.showButton1Mask);
  FillButton(1, info.Button2Text, info.Button2TextColor, info.Button2Color, info.Button2SE, info.showButton2Mask);
  FillButton(2, info.Button3Text, info.Button3TextColor, info.Button3Color, info.Button3SE, info.showButton3Mask);
  // What is greyed out either tells why, or takes no taps.
  for (int i = 0; const bool isUsable : {!info.showButton1Mask || info.func1, !info.showButton2Mask || info.func2,
                                         !info.showButton3Mask || info.func3})
    buttons[i++]->object.Get<Z8Button>()->SetOn(isUsable);
  if (info.Button1Text.contains('\n')) ButtonsTexts[0]->object.SetAnchoredPosition(twoLineLabel);
  BindBackKey(info);
  dotLine->object.SetActive(info.isDotLine);
  Resize(!info.Button1Text.empty() && !info.Button2Text.empty() && !info.Button3Text.empty());
  const Vec3 line = dotLine->object.LocalPosition();
  dotLine->object.SetLocalPosition({line.x, info.dotLineY, line.z});
}

void ErrorWindow::FillText(const ErrorWinInfo& info) {
  description->SetText(info.wintext);
  errCodeText->SetText("エラーコード: " + info.errorNum);
  errCodeText->object.SetActive(!info.errorNum.empty());
  if (info.errorNum.empty()) description->object.SetAnchoredPosition(description_no_code_pos);
  title_text->SetText(info.titleText);
  FitText(*title_text, roomForTitle, largestTitle, smallestTitle);
  title_back_img->SetSprite(TitleBackSprite[size_t(info.WinTitleColor)]);
  title_back_img->object.SetActive(!info.titleText.empty());
  if (info.titleText.empty()) description->object.SetAnchoredPosition(descriptionWithoutTitle);
}

void ErrorWindow::FillButton(int num, std::string_view label, WinButtonTextColor textColour, WinButtonColor colour,
                             CommonSE sound, bool isMasked) {
  buttons[num]->object.SetActive(!label.empty());
  buttons[num]->SetSprite(ButtonSprite[size_t(colour)]);
  ButtonsTexts[num]->SetText(std::string(label));
  FitText(*ButtonsTexts[num], roomForLabel, largestLabel, smallestLabel);
  ButtonsTexts[num]->SetColour(GetButtonTextColor(textColour));
  ButtonsTexts[num]->object.Get<Outline>()->SetOn(textColour == WinButtonTextColor::white);  // it would smudge black
  ButtonsMasks[num]->SetActive(isMasked);
  button_se[num] = sound == CommonSE::none ? GetButtonSEByColor(colour) : sound;
}

void ErrorWindow::Resize(bool hasAllButtons) {
  Object& frame = *description->object.Parent();
  if (hasAllButtons) {
    buttonGroup->SetSpacing(15.5f);
    buttonGroup->object.SetLocalScale({0.86f, 0.86f, 1});
    frame.SetSize({700, frame.Size().y});
  }
  const auto lines = std::ranges::count(shown.wintext, '\n') + 1;
  const float more =
      lineHeight * float(std::max<ptrdiff_t>(lines - 2, 0)) + (shown.errorNum.empty() ? 0 : error_plus_heigth);
  if (more > 0) frame.SetSize({frame.Size().x, std::min(height_normal + more, height_limit)});
}

void ErrorWindow::BindBackKey(const ErrorWinInfo& info) {
  using enum BackKeyManager::PosType;
  backKeyButton->object.SetActive(info.IsCloseBackKey);
  backKeyButton->OnClick.Add(*this, [this] { BackKey(); });
  if (info.IsCloseBackKey) return backKeyButton->object.Add<BackKeyBinding>().SetType(OverSceneAndOutside);
  const bool pressesButton = info.closeFuncNo >= 1 && info.closeFuncNo <= 3;
  auto& binding = buttons[pressesButton ? info.closeFuncNo - 1 : 0]->object.Add<BackKeyBinding>();
  binding.SetType(OverScene);
  if (!pressesButton) binding.SetNotingHappens();
}

// ---- closing: the first way that is taken counts

void ErrorWindow::CloseWindow(int num) {
  if (std::exchange(isPush, true)) return;
  Close(button_se[num], [this, num] {
    for (const ErrorWinInfo& info : TakeShown()) {
      const auto& action = num == 0 ? info.func1 : num == 1 ? info.func2 : info.func3;
      if (action) Guard(&object, action);
    }
  });
}

void ErrorWindow::CloseBackKeyWindow() {
  if (std::exchange(isPush, true)) return;
  Dismiss();
  Close(shown.BackKeySE, shown.funcBackKey);
}

void ErrorWindow::StrictClose() {
  Dismiss();
  Close(CommonSE::none, {});
}

void ErrorWindow::Close(CommonSE sound, std::function<void()> then) {
  PlayControlSound(sound);
  window->Close([this, then] {
    Destroy(object);
    if (then) then();
  });
}

void ErrorWindow::Dismiss() {
  for (const ErrorWinInfo& info : TakeShown())
    if (info.funcUnanswered) Guard(&object, info.funcUnanswered);
}

// A callback may open the next dialog with the same number: this one must have nothing to do with that.
std::vector<ErrorWinInfo> ErrorWindow::TakeShown() {
  if (std::exchange(isTaken, true)) return {};
  const auto& errors = ErrorManager::Instance();
  const auto merged = errors ? errors->TakeMerged(shown.errorNum) : std::vector<ErrorWinInfo>();
  return merged.empty() ? std::vector{shown} : merged;
}

void ErrorWindow::OnClickCurtin() {
  if (!shown.IsCurtainActive) return;
  if (shown.IsCloseBackKey) return CloseBackKeyWindow();
  if (shown.closeFuncNo >= 1 && shown.closeFuncNo <= 3) CloseWindow(shown.closeFuncNo - 1);
}

Task<> ErrorWindow::UntilNoneIsOpen() {
  do co_await NextFrame();
  while (World::Current().Overlay().GetInChildren<ErrorWindow>());
}

// ---- looks and sounds

CommonSE ErrorWindow::GetButtonSEByColor(WinButtonColor colour) {
  constexpr CommonSE sounds[] = {CommonSE::cancel, CommonSE::enter, CommonSE::tap, CommonSE::cancel};
  return sounds[size_t(colour)];
}

Colour ErrorWindow::GetButtonTextColor(WinButtonTextColor colour) {
  constexpr std::string_view codes[] = {"#ffffff", "#2f3549", "#45200a"};
  Colour result;
  ReadValue(codes[size_t(colour)], result);
  return result;
}

void ErrorWindow::Describe(Description& d) {
  using T = ErrorWindow;
  d.Members<&T::description, &T::errCodeText, &T::title_text, &T::title_back_img, &T::buttons, &T::ButtonsTexts,
            &T::ButtonSprite, &T::ButtonsMasks, &T::TitleBackSprite, &T::buttonGroup, &T::window, &T::canvas,
            &T::backKeyButton, &T::dotLine>();
  d.Members<&T::Button1, &T::Button2, &T::Button3, &T::OnClickCurtin>();
}
