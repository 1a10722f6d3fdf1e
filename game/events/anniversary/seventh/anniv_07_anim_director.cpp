/*
 * Runs the show as coroutines around a single animation clip. Play stores the day's data and the
 * slots, starts the clip and then waits for `ended`, while the clip's own calls start the groups,
 * the taps and the rewards. Sequences that stop the clip go through HoldFor and RunHeld. They
 * share the clip's speed as their pause state and don't count holds, so two must not overlap: the
 * first to finish would resume the clip for both. EndDirection has to be called at some point,
 * because its tap is what lets Play return.
 */
#include "events/anniversary/seventh/anniv_07_anim_director.h"

#include "core/log.h"
#include "engine/description.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/object.h"
#include "engine/widgets/canvas_group.h"
#include "events/anniversary/anniversary_rewards.h"
#include "events/anniversary/seventh/anniv_07_reward_effects.h"
#include "framework/controls/until_tapped.h"
#include "framework/controls/z8_button.h"
#include "resources/audio_manager.h"

namespace Anniv07LoginBonus {

static const KnownComponent<Anniv07AnimDirector> knownAnniv07AnimDirector;

Task<> Anniv07AnimDirector::Play(Anniv07CountryData data, Slots characterSlots) {
  countryData = std::move(data);
  slots = std::move(characterSlots);
  Clip().SetSpeed(1);  // the template starts it paused
  co_await ended;
}

// ---- pausing the clip

Animator& Anniv07AnimDirector::Clip() const { return *object.Get<Animator>(); }

// Stops the clip before the task starts, so that the clip can't reach its next call while the
// sequence is still running.
void Anniv07AnimDirector::HoldFor(Task<> sequence) {
  Clip().SetSpeed(0);
  StartTask(RunHeld(std::move(sequence)));
}

Task<> Anniv07AnimDirector::RunHeld(Task<> sequence) {
  // An exception that got past this point would leave the clip at speed 0 for good. A groupIndex
  // out of range ends up here too when the group is held, since `at` throws.
  try {
    co_await sequence;
  } catch (const std::exception& error) {
    Log::Error("Anniv07AnimDirector::RunHeld {}", error.what());
  }
  Clip().SetSpeed(1);
}

// ---- groups of steps

void Anniv07AnimDirector::StartEntryGroup(int groupIndex) { HoldFor(RunGroupAsync(groupIndex, false)); }
void Anniv07AnimDirector::PlayEntryGroup(int groupIndex) { StartTask(RunGroupAsync(groupIndex, true)); }

// Shares ownership of the runners, because they must stay alive after RunGroupAsync has returned
// early.
static Task<> RunAll(std::shared_ptr<Anniv07StepRunner::Group> runners) {
  std::vector<Task<>> steps;
  for (Anniv07StepRunner& runner : *runners) steps.push_back(runner.RunAsync());
  co_await All(std::move(steps));
}

// Ends early, at the end of a step with IsResumeAnimatorAtEnd; the other steps then continue on their own.
Task<> Anniv07AnimDirector::RunGroupAsync(int groupIndex, bool isAwaitedWhole) {
  const std::vector<Anniv07Step> steps = countryData.Groups.at(size_t(groupIndex));
  // `at` checks each SlotIndex here, so the loop below can use []. Several steps may name the same
  // slot; it still gets one figure.
  for (const Anniv07Step& step : steps) slots.at(size_t(step.SlotIndex))->CreateMiniKyara();
  co_await NextFrame();
  const auto runners = std::make_shared<Anniv07StepRunner::Group>();
  for (const Anniv07Step& step : steps) runners->emplace_back(step, *runners, slots[size_t(step.SlotIndex)]);
  const auto resuming = std::ranges::find_if(steps, &Anniv07Step::IsResumeAnimatorAtEnd);
  if (isAwaitedWhole || resuming == steps.end()) {
    co_await RunAll(runners);
    co_return;
  }
  // Taken only once the vector is full, as a further emplace_back could move the runners and leave
  // this reference dangling.
  const Anniv07StepRunner& last = (*runners)[size_t(resuming - steps.begin())];
  StartChild(RunAll(runners));
  co_await Until([runners, &last] { return last.IsFinished; });
}

void Anniv07AnimDirector::PlayPose() {
  FadeTitle(true);
  for (const auto& slot : slots) {
    slot->WarpTo(Anniv07SlotPosition::Layout);
    slot->SetVisible(true);
    slot->PlayMiniKyaraMotion(MiniKyaraAnimation::win);
  }
}

// ---- taps

void Anniv07AnimDirector::WaitTap() { HoldFor(TapOnAsync()); }

Task<> Anniv07AnimDirector::TapOnAsync() {
  co_await UntilTapped(firstTapScreen);
  FadeTitle(false);
}

// Doesn't hold the clip, which plays on while the show waits for the tap.
void Anniv07AnimDirector::EndDirection() { StartTask(EndAsync()); }

Task<> Anniv07AnimDirector::EndAsync() {
  co_await UntilTapped(lastTapScreen);
  rewardEffectController->StopLoopEffects();
  ended.Give();
}

// ---- the rewards

void Anniv07AnimDirector::StartReward() { HoldFor(RewardSequenceAsync()); }

Task<> Anniv07AnimDirector::RewardSequenceAsync() {
  constexpr double panelSeconds = 0.5;  // after which the icons stand still
  FadeTitle(true);
  rewardController->PlayAnimation();
  co_await Seconds(panelSeconds);
  rewardEffectController->StartLoopEffects();
  // The clip resumes after the crackers, but the loop effects go on until EndAsync stops them.
  co_await rewardEffectController->PlayCrackerAsync();
}

// ---- the title and the rest of the stage

void Anniv07AnimDirector::FadeTitle(bool isShow) {
  constexpr double titleFadeSeconds = 0.4;
  // Ends a fade that is still running, which would otherwise work against the new one.
  KillTweensOf(*titleObject);
  FadeTo(*titleObject, isShow, titleFadeSeconds).SetEase(Ease::Linear);
}

void Anniv07AnimDirector::ShowFinalScene() {
  titleObject->object.SetActive(false);
  finalTitleObject->SetActive(true);
  finalBackgroundObject->SetActive(true);
}

void Anniv07AnimDirector::PlaySeByName(std::string seName) { Manager::AudioManager::Instance()->PlaySe(seName); }

void Anniv07AnimDirector::Describe(Description& d) {
  using T = Anniv07AnimDirector;
  d.Members<&T::firstTapScreen, &T::lastTapScreen, &T::rewardController, &T::rewardEffectController, &T::titleObject>();
  d.OptionalMembers<&T::finalTitleObject, &T::finalBackgroundObject>();
  d.Members<&T::StartEntryGroup, &T::PlayEntryGroup, &T::WaitTap, &T::ShowTitle, &T::HideTitle, &T::PlayPose,
            &T::StartReward, &T::EndDirection, &T::ShowFinalScene, &T::PlaySeByName>();
}

}  // namespace Anniv07LoginBonus
