/*
 * Draws a goal during the turns, in a part's result and in the goal's own result. The views decide
 * nothing about the goal: they are handed a GoalProgress and finished texts. One gauge serves all
 * three places, moved by MoveTo during the turns and set at once by Show in the two results.
 * ShowGoalResult fills its window before opening it, and holds its caller until the window and
 * then the tips are closed.
 */
#include "training/tutorial/goals/goal_views.h"

#include "data/data_manager.h"
#include "data/items/rewards.h"
#include "engine/answer.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/pictures.h"
#include "resources/audio_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/text.h"

namespace Ikusei {

static const BuiltInPictures pictures("goals");

// Goal descriptions and advice both pass through here, so they break by the same line length
// wherever they appear.
static std::string Wrapped(const std::string& text) {
  constexpr int AdviceTextNewLineCount = 20;
  return StringExtension::GetFormatSerifu(text, AdviceTextNewLineCount);
}

static void SetIcon(Image& image, CharaId character) {
  image.SetSprite(IkuseiUtil::GetFaceIcon(character, false, false));
}

// ---- the gauge

void GoalGauge::SetGoal(const std::string& goalDetailText) { goalText->SetText(Wrapped(goalDetailText)); }

// Sets everything but the bar's length, which Show sets at once and MoveTo animates. Colour and
// completion mark therefore switch immediately, even while the bar is still moving.
void GoalGauge::ShowLook(const GoalProgress& progress) {
  resultText->SetText(progress.GetProgressText());
  resultImage->SetColour(progress.IsComplete() ? clearColour : notClearColour);
  CompletedObject->SetActive(progress.IsComplete());
}

void GoalGauge::Show(const GoalProgress& progress) {
  ShowLook(progress);
  // The rate can exceed 1 when the goal is surpassed, so 1.3 is drawn as a full bar.
  resultImage->SetFillAmount(std::min(progress.GetAchiveGoalRate(), 1.f));
}

void GoalGauge::MoveTo(const GoalProgress& progress) {
  // Must come before ShowLook, which overwrites resultText. Otherwise both texts would carry the
  // new figure and there would be nothing to fade from.
  formerResultText->SetText(resultText->GetText());
  ShowLook(progress);
  // An earlier move would go on writing to the same bar and texts. The new one starts from
  // wherever the bar stands now, so an interrupted move doesn't jump.
  KillTweensOf(*this);
  const float from = resultImage->FillAmount(), to = std::min(progress.GetAchiveGoalRate(), 1.f);
  // The share runs from 0 to 1. For a bar going from 0.2 to 0.6, a share of 0.5 gives 0.4, with
  // the old and new figures both half transparent.
  TweenValue(*this, 0.f, 1.f, 0.1, [this, from, to](float share) {
    resultImage->SetFillAmount(std::lerp(from, to, share));
    resultText->SetAlpha(share);
    formerResultText->SetAlpha(1 - share);
  });
}

void GoalGauge::Describe(Description& d) {
  using T = GoalGauge;
  d.Members<&T::goalText, &T::resultText, &T::formerResultText, &T::resultImage, &T::CompletedObject, &T::clearColour,
            &T::notClearColour>();
}
static const KnownComponent<GoalGauge> knownGauge;

// ---- during the turns

void TutorialSpotAdviceView::Initialize(CharaId adviceCharacterIconId) { SetIcon(*adviceIcon, adviceCharacterIconId); }

// Empty advice hides the view at once, and hasAdvice then keeps Show and Advise from bringing back
// an empty bubble.
void TutorialSpotAdviceView::SetAdvice(const std::string& advice) {
  hasAdvice = !advice.empty();
  adviceText->SetText(Wrapped(advice));
  if (!hasAdvice) Hide();
}

void TutorialSpotAdviceView::Show() {
  if (!hasAdvice) return;
  KillTweensOf(*canvasGroup);
  object.SetActive(true);
  canvasGroup->SetAlpha(0);
}

void TutorialSpotAdviceView::Advise() {
  Show();
  // Show has already run, so advice that was read before stays in place, transparent and ready for
  // a tap.
  if (!hasAdvice || read.contains(adviceText->GetText())) return;
  canvasGroup->SetAlpha(1);
  Linger();
}

void TutorialSpotAdviceView::OnClickButton() {
  KillTweensOf(*canvasGroup);
  FadeTo(*canvasGroup, 1, 0.2);
  // At normal speed the fade-in ends after 0.2 seconds and the fade-out begins after 2, so the two
  // don't fight over the alpha.
  Linger();
}

void TutorialSpotAdviceView::Linger() {
  // The text is copied now because the widget may hold other advice when the fade ends. It is the
  // wrapped text, the same form that Advise looks up. Advice counts as read only when its fade-out
  // completes.
  const auto remember = [this, text = adviceText->GetText()] { read.insert(text); };
  FadeTo(*canvasGroup, 0, 0.2).SetDelay(2).SetUnscaled().OnComplete(remember);
}

void TutorialSpotAdviceView::Hide() {
  KillTweensOf(*canvasGroup);
  object.SetActive(false);
}

void TutorialSpotAdviceView::Describe(Description& d) {
  using T = TutorialSpotAdviceView;
  d.Members<&T::canvasGroup, &T::adviceText, &T::adviceIcon, &T::OnClickButton>();
}
static const KnownComponent<TutorialSpotAdviceView> knownAdvice;

void TutorialSpotView::Initialize(const std::string& goalDetailText, CharaId adviceCharacterIconId) {
  progressView->SetGoal(goalDetailText);
  adviceView->Initialize(adviceCharacterIconId);
}

void TutorialSpotView::SetProgress(const GoalProgress& progress) {
  const std::string value = progress.GetAchiveCurrentValueText();
  // Stores the new value and compares it with the one it replaces, so the gauge moves only when
  // the displayed value changes. Going from "3" to "3" does nothing, from "3" to "4" starts a
  // move.
  if (std::exchange(tempCurrentValue, value) != value) progressView->MoveTo(progress);
}

void TutorialSpotView::ShowAll() {
  object.SetActive(true);
  adviceView->Show();
}

void TutorialSpotView::HideAll() {
  object.SetActive(false);
  adviceView->Hide();
}

void TutorialSpotView::Describe(Description& d) {
  d.Members<&TutorialSpotView::progressView, &TutorialSpotView::adviceView>();
}

// ---- a part's result

void TutorialSpotResultEvolutionView::Fill(const std::string& characterName, const std::string& goalDetailText) {
  // The label's own text is the format string, and the result replaces it. Fill therefore works
  // once per window, which holds because WarnBeforeAwakening creates a new one each time.
  messageOne->SetText(fmt::format(fmt::runtime(messageOne->GetText()), characterName));
  messageTwo->SetText(fmt::format(fmt::runtime(messageTwo->GetText()), Wrapped(goalDetailText)));
}

void TutorialSpotResultEvolutionView::Describe(Description& d) {
  InstantWindow::Describe(d);
  d.Members<&TutorialSpotResultEvolutionView::messageOne, &TutorialSpotResultEvolutionView::messageTwo>();
}

void TutorialSpotPartResultView::InitializeTutorialSpot(const std::string& goalDetailText) {
  goalDetailTextString = goalDetailText;
  gauge->SetGoal(goalDetailText);
}

void TutorialSpotPartResultView::ShowTutorialSpot(const GoalProgress& progress) {
  // Kept for OnClickKakuseiButton, so this has to run before the button can be pressed. Until then
  // the goal counts as not reached.
  isComplete = progress.IsComplete();
  gauge->Show(progress);
}

void TutorialSpotPartResultView::OnClickKakuseiButton() {
  if (isComplete) return PartResultView::OnClickKakuseiButton();
  // The base class's handler doesn't run on this path, so the event is raised here.
  onClickPartResultButton.Raise();
  StartTask(WarnBeforeAwakening());
}

Task<> TutorialSpotPartResultView::WarnBeforeAwakening() {
  auto& warning = Instantiate<TutorialSpotResultEvolutionView>(&object);
  warning.Fill(mainCharaName, goalDetailTextString);
  // Any other answer raises nothing, and the player is back at the part's result.
  if (co_await warning.OpenAsync() == InstantWindow::ButtonType::Forward) onFinish.Raise(PartResultClickType::Kakusei);
}

void TutorialSpotPartResultView::Describe(Description& d) {
  PartResultView::Describe(d);
  d.Members<&TutorialSpotPartResultView::gauge>();
}

// ---- the goal's result

void TutorialSpotResultView::Fill(const GoalResult& result) {
  const bool isComplete = result.progress.IsComplete();
  gauge->SetGoal(result.goal.text);
  gauge->Show(result.progress);
  stampImage->SetSprite(isComplete ? clearStamp : notClearStamp);
  // A missed goal has its stamp from the start. For a reached one the image stays hidden until
  // Stamp brings it down.
  stampImage->object.SetActive(!isComplete);
  if (isComplete) StartTask(Stamp());
  ShowRewards(result.rewardGroupId);
  SetIcon(*characterIcon, result.adviceCharacterIconId);
  adviceText->SetText(Wrapped(result.adviceText));
}

// Fits the window's height to its content.
void TutorialSpotResultView::ShowRewards(Manager::RewardGroupId id) {
  if (id == Manager::RewardGroupId{}) {
    Object& frame = *rewardArea->Parent();
    // Takes the empty reward area out of the height: a frame 900 high with an area of 200 becomes
    // 660. The change is relative, so a second call would shrink the frame again.
    frame.SetSize(frame.Size() - Vec2{0, rewardArea->Size().y + 40});
    return rewardArea->SetActive(false);
  }
  Manager::DataManager& store = Manager::Store();
  store.GetRewardItemList(store.reward_group_table->GetInfo(id), RewardParent.Get());
}

Task<> TutorialSpotResultView::Stamp() {
  constexpr double DelayStampTime = 0.7;
  stampSkipButton->SetActive(true);
  // A tap on the skip button ends only this wait. Left alone, the stamp appears after 0.7 seconds
  // and, at normal speed, settles after 1.4, that is 0.7 + 0.3 + 0.4.
  co_await Until(
      [this, end = Time::UnscaledNow() + DelayStampTime] { return isStampSkipped || Time::UnscaledNow() >= end; });
  // Starts larger than its final size, so that the scaling below looks like a stamp coming down.
  stampImage->object.SetLocalScale({1.2f, 1.2f, 1.2f});
  stampImage->object.SetActive(true);
  Manager::AudioManager::Instance()->PlaySe("mission_stamp_se");
  co_await ScaleTo(stampImage->object, 1, 0.4).SetDelay(0.3);
  stampSkipButton->SetActive(false);
}

void TutorialSpotResultView::Describe(Description& d) {
  using T = TutorialSpotResultView;
  InstantWindow::Describe(d);
  d.Members<&T::gauge, &T::stampImage, &T::characterIcon, &T::clearStamp, &T::notClearStamp, &T::adviceText,
            &T::stampSkipButton, &T::rewardArea, &T::RewardParent, &T::SkipStamp>();
}

// The result is taken by value because the coroutine still reads it after the window has closed.
Task<> ShowGoalResult(Ref<Object> parent, GoalResult result) {
  using Manager::CommonSE;
  auto& window = Instantiate<TutorialSpotResultView>(parent.Get());
  window.Fill(result);
  co_await window.OpenAsync();
  if (result.goal.tips_file_name.empty()) co_return;
  // The slides report their end through a callback. The signal turns that into something this
  // coroutine can wait for.
  const Signal closed;
  Manager::Store().InitSlideController(result.goal.tips_file_name, Unowned{[closed] { closed.Give(); }}, false, true,
                                       CommonSE::tap, CommonSE::cancel);
  co_await closed;
}

}  // namespace Ikusei
