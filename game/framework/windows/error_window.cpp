/*
 * Turns an ErrorWinInfo into a dialog on the screen and sees to it that its records are answered
 * once. SetWindow fills the texts, buttons, back key and size, then opens the window. Buttons,
 * back key, curtain and StrictClose all end in Close, which destroys the object when the window
 * has closed. TakeShown hands out the records a single time, so either a button's actions run or
 * funcUnanswered does; OnDestroy calls Dismiss for a dialog that goes without an answer.
 */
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
#include "util/object_log.h"

using Manager::CommonSE;
using Manager::ErrorManager;

static const KnownComponent<ErrorWindow> knownErrorWindow;

constexpr float depth = -200;  // in front of the windows of the scenes
constexpr float height_normal = 350, height_limit = 1040, error_plus_heigth = 50;
constexpr float lineHeight = 48;  // added for every line beyond the second
constexpr Vec2 description_no_code_pos{0, -218}, descriptionWithoutTitle{0, -200};
constexpr Vec2 twoLineLabel{0, 1.5f}, roomForLabel{166, 56};
constexpr float largestLabel = 26, smallestLabel = 18;
constexpr Vec2 roomForTitle{360, 60};  // the front of the title's ribbon
constexpr float largestTitle = 32, smallestTitle = 22;

ErrorWinInfo ErrorWinInfo::Defaults() {
  ErrorWinInfo info;
  // The buttons have no labels yet and stay hidden. closeFuncNo is still 0, so a tap beside the
  // dialog does nothing until the caller sets it or IsCloseBackKey.
  info.buttons = {
      {{.colour = WinButtonColor::blue}, {.colour = WinButtonColor::pink}, {.colour = WinButtonColor::orange}}};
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
    Dismiss();  // otherwise no later dialog with this number would ever open
    constexpr std::string_view ownFailure = "23984";
    // Ends a possible loop: if the dialog that reports this failure can't be filled either, no
    // further one is requested.
    if (info.errorNum != ownFailure) ErrorManager::Instance()->FatalError(ownFailure, "", false);
    throw;
  }
  OpenWindow();
}

void ErrorWindow::OpenWindow() { window->Open(); }

void ErrorWindow::Fill(const ErrorWinInfo& info) {
  // Must come first: Dismiss needs the record if a later step throws, and Resize reads it.
  shown = info;
  FillText(info);
  for (size_t i = 0; i < buttons.size(); ++i) FillButton(i, info.buttons[i]);
  if (info.buttons[0].label.contains('\n')) ButtonsTexts[0]->object.SetAnchoredPosition(twoLineLabel);
  BindBackKey(info);
  dotLine->object.SetActive(info.isDotLine);
  // A button without a label is hidden, so this is true only if all three are visible.
  Resize(std::ranges::none_of(info.buttons, &std::string::empty, &DialogButton::label));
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
  // Set after the position for a missing number, so it wins if both are missing: y is then -200,
  // not -218.
  if (info.titleText.empty()) description->object.SetAnchoredPosition(descriptionWithoutTitle);
}

void ErrorWindow::FillButton(size_t num, const DialogButton& button) {
  buttons[num]->object.SetActive(!button.label.empty());
  buttons[num]->object.Get<Z8Button>()->SetOn(!button.isMasked || button.action);
  // The colour's value is the index, so the sprites must be listed in the order blue, pink,
  // orange, white.
  buttons[num]->SetSprite(ButtonSprite[size_t(button.colour)]);
  ButtonsTexts[num]->SetText(button.label);
  FitText(*ButtonsTexts[num], roomForLabel, largestLabel, smallestLabel);
  ButtonsTexts[num]->SetColour(GetButtonTextColor(button.labelColour));
  const bool isWhite = button.labelColour == WinButtonTextColor::white;
  ButtonsTexts[num]->object.Get<Outline>()->SetOn(isWhite);  // an outline would smudge black labels
  ButtonsMasks[num]->SetActive(button.isMasked);
  button_se[num] = button.sound == CommonSE::none ? GetButtonSEByColor(button.colour) : button.sound;
}

void ErrorWindow::Resize(bool hasAllButtons) {
  Object& frame = *description->object.Parent();
  if (hasAllButtons) {
    // Three buttons get a narrower row, scaled to 0.86, and a frame 700 wide.
    buttonGroup->SetSpacing(15.5f);
    buttonGroup->object.SetLocalScale({0.86f, 0.86f, 1});
    frame.SetSize({700, frame.Size().y});
  }
  const auto lines = std::ranges::count(shown.wintext, '\n') + 1;
  // Five lines with an error number give 48 * 3 + 50 = 194, so the frame becomes 544 high. Two
  // lines without a number give 0, and the frame keeps the height it has. Only line breaks in the
  // text are counted, not lines that the text wraps by itself. From 17 lines on, the limit of 1040
  // applies.
  const float more =
      lineHeight * float(std::max<ptrdiff_t>(lines - 2, 0)) + (shown.errorNum.empty() ? 0 : error_plus_heigth);
  if (more > 0) frame.SetSize({frame.Size().x, std::min(height_normal + more, height_limit)});
}

void ErrorWindow::BindBackKey(const ErrorWinInfo& info) {
  using enum BackKeyManager::PosType;
  backKeyButton->object.SetActive(info.IsCloseBackKey);
  backKeyButton->OnClick.Add(*this, [this] { BackKey(); });
  // The key gets a button of its own here, whose click leads to CloseBackKeyWindow, so none of the
  // dialog's three buttons is pressed.
  if (info.IsCloseBackKey) return backKeyButton->object.Add<BackKeyBinding>().SetType(OverSceneAndOutside);
  // closeFuncNo counts from 1, so 2 binds buttons[1]. With 0 the first button still gets the
  // binding, but marked with SetNotingHappens.
  const bool pressesButton = info.closeFuncNo >= 1 && info.closeFuncNo <= 3;
  auto& binding = buttons[pressesButton ? info.closeFuncNo - 1 : 0]->object.Add<BackKeyBinding>();
  binding.SetType(OverScene);
  if (!pressesButton) binding.SetNotingHappens();
}

// ---- closing: the first way that is taken counts

void ErrorWindow::CloseWindow(int num) {
  if (std::exchange(isPush, true)) return;
  Close(button_se[num], [this, num] {
    // Runs when the window has closed, not at the tap. In a merged dialog, one press answers each
    // record with its own action for the same button. If the object is destroyed earlier, Dismiss
    // has taken the records and this loop finds none.
    for (const ErrorWinInfo& info : TakeShown())
      if (const auto& action = info.buttons[size_t(num)].action) Guard(&object, action);
  });
}

void ErrorWindow::CloseBackKeyWindow() {
  if (std::exchange(isPush, true)) return;
  // No button was pressed, so funcUnanswered of the records runs now. funcBackKey follows when the
  // window has closed, and only the one in `shown` runs, not those of merged records.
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
    // Relies on OnDestroy coming later than `then`: if it ran within Destroy, its Dismiss would
    // take the records before the button's actions could run.
    Destroy(object);
    if (then) then();
  });
}

void ErrorWindow::Dismiss() {
  for (const ErrorWinInfo& info : TakeShown())
    if (info.funcUnanswered) Guard(&object, info.funcUnanswered);
}

// Called before the callbacks run: one of them may open the next dialog with the same number, which must not be merged
// into this one.
std::vector<ErrorWinInfo> ErrorWindow::TakeShown() {
  // The empty result is what makes the Dismiss in OnDestroy harmless after a button has been
  // answered.
  if (std::exchange(isTaken, true)) return {};
  const auto& errors = ErrorManager::Instance();
  const auto merged = errors ? errors->TakeMerged(shown.errorNum) : std::vector<ErrorWinInfo>();
  // Without a manager, or if it has no records for this number, the dialog answers for its own
  // record.
  return merged.empty() ? std::vector{shown} : merged;
}

void ErrorWindow::OnClickCurtin() {
  if (!shown.IsCurtainActive) return;
  // Comes before closeFuncNo, as in BindBackKey, so that a tap beside the dialog does the same as
  // the back key.
  if (shown.IsCloseBackKey) return CloseBackKeyWindow();
  if (shown.closeFuncNo >= 1 && shown.closeFuncNo <= 3) CloseWindow(shown.closeFuncNo - 1);
}

Task<> ErrorWindow::UntilNoneIsOpen() {
  // Waits one frame before the first look, so that dialogs opened during the current frame are
  // found, too.
  do co_await NextFrame();
  while (World::Current().Overlay().GetInChildren<ErrorWindow>());
}

// ---- looks and sounds

CommonSE ErrorWindow::GetButtonSEByColor(WinButtonColor colour) {
  // In the order of WinButtonColor; a new colour needs an entry here, or the index runs past the
  // end.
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
