/*
 * Gives developers a panel over a running live stream. CreateDebugUI connects it to the
 * CommentController, whose stream supplies the times for the clock and the notes. The sliders work
 * on the shared vibration settings themselves, so a change takes effect outside the panel too.
 * Opening or closing the panel, or its vibration view, copies those settings back into the sliders
 * and labels.
 */
#include "minigames/af2025/live/debug_controller.h"

#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/slider.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/live/comment_controller.h"
#include "util/servers/environment.h"

namespace AF2025 {

using namespace AF2025Util;

// The order must match vibrationSliders, vibrationTexts and the names in SlideHeartTouchVibration,
// because one index is used for all of them.
static float* const vibration[] = {&HeartTouchVibrationIntensity, &HeartTouchVibrationDuration,
                                   &HeartTouchVibrationSharpness};

DebugController* DebugController::CreateDebugUI(Object& parent, CommentController& comments) {
  if (!Util::IsDebug()) return nullptr;
  DebugController& tools = Instantiate<DebugController>(&parent);
  tools.comments = comments;
  return &tools;
}

void DebugController::TouchDebugButton() {
  panel->SetActive(!panel->IsActive());
  UpdateDebugMenuHeartTouchInfo();
}

void DebugController::OnUpdate() {
  if (panel->IsActive()) timeText->SetText(fmt::format("ストーリー経過時間:{:.3f}s", comments->Stream().StoryTime()));
}

// ---- notes

Object& DebugController::AddMemo(const std::string& text) {
  DebugMemo& memo = Instantiate<DebugMemo>(&*memoList);
  memo.text->SetText(text);
  // The layout is brought up to date first, so that the scroll position applies to a list that
  // already contains the new note.
  LayoutNow();
  memoScroll->SetVerticalPosition(0);
  return memo.object;
}

// Adds two notes, whose difference is the lag between the clocks: 33.000 and 30.000 mean that the
// comments are 3 s behind. They aren't kept in memoTimeObjects, so TouchMemoClean leaves them in
// the list.
void DebugController::ShowChoiceTime() {
  AddMemo(fmt::format("選択肢開始 : {:.3f}s", comments->Stream().StoryTime()));
  AddMemo(fmt::format("ラグ補正（Client用）: {:.3f}s", comments->Stream().GetStoryTimeWithLag()));
}

void DebugController::ShowChoiceIndexMemo(int index) { AddMemo(fmt::format("{}を選択した", index)); }

void DebugController::TouchMemoTime() {
  // Numbers follow the count of kept notes, so they start at 1 again after TouchMemoClean.
  const size_t number = memoTimeObjects.size() + 1;
  memoTimeObjects.emplace_back(AddMemo(fmt::format("メモ{} : {:.3f}s", number, comments->Stream().StoryTime())));
}

void DebugController::TouchMemoClean() {
  // The exchange empties the member before the loop destroys the notes, so no reference to a
  // destroyed note stays behind.
  for (const Ref<Object>& memo : std::exchange(memoTimeObjects, {})) Destroy(*memo);
}

// ---- the vibration of a heart

void DebugController::UpdateDebugMenuHeartTouchInfo() {
  for (size_t i = 0; i < std::size(vibration); ++i) {
    vibrationSliders[i]->SetValue(*vibration[i]);
    // Reads the value back from the slider and writes the label, so setting, slider and text
    // agree.
    SlideHeartTouchVibration(int(i));
  }
  hapticButtonText->SetText(hapticView->IsActive() ? "振動調整UI非表示" : "振動調整UI表示");
}

void DebugController::TouchHapticViewButton() {
  // Switched before the update, because the button's label depends on the view's new state.
  hapticView->SetActive(!hapticView->IsActive());
  UpdateDebugMenuHeartTouchInfo();
}

// `which` must be 0 to 2; it indexes the arrays without a check.
void DebugController::SlideHeartTouchVibration(int which) {
  constexpr std::string_view names[] = {"振動の強さ（0～1）： ", "振動時間（0～0.1s）： ", "IOS専用鋭さ（0～1）： "};
  *vibration[which] = vibrationSliders[which]->Value();
  vibrationTexts[which]->SetText(fmt::format("{}{:.3f}", names[which], *vibration[which]));
}

void DebugMemo::Describe(Description& d) { d.Members<&DebugMemo::text>(); }

void DebugController::Describe(Description& d) {
  using T = DebugController;
  d.Members<&T::panel, &T::memoList, &T::hapticView, &T::timeText, &T::hapticButtonText, &T::memoScroll,
            &T::vibrationSliders, &T::vibrationTexts>();
  d.Members<&T::TouchDebugButton, &T::TouchMemoTime, &T::TouchMemoClean, &T::TouchHapticViewButton,
            &T::SlideHeartTouchVibration>();
}

}  // namespace AF2025
