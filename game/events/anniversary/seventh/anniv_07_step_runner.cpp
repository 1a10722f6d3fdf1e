/*
 * Runs one step of a group: it waits for the step's trigger, places the character, then runs the
 * movement, voice and effect side by side. Runners of a group watch each other through Progress
 * and IsFinished, which an awaited runner updates while a waiting one checks them.
 */
#include "events/anniversary/seventh/anniv_07_step_runner.h"

#include "engine/answer.h"
#include "resources/audio_manager.h"

using Manager::AudioManager;

namespace Anniv07LoginBonus {

Task<> Anniv07StepRunner::RunAsync() {
  co_await WaitStartAsync();
  slot->WarpTo(step.WarpPosition);
  slot->SetVisible(true);
  if (!step.SeName.empty()) AudioManager::Instance()->PlaySe(step.SeName);
  slot->PlayMiniKyaraMotion(step.MiniKyaraMotion);
  std::vector<Task<>> branches;
  branches.push_back(PlayMoveAsync());
  branches.push_back(PlayVoiceAsync());
  branches.push_back(PlayEffectAsync());
  // The step lasts as long as its longest branch. IsFinished is set after this, so a step with
  // AfterStep also waits for a delayed effect or an awaited voice of the earlier one.
  co_await All(std::move(branches));
  if (step.IsHideAtEnd) slot->SetVisible(false);
  Progress = 1;
  IsFinished = true;
}

Task<> Anniv07StepRunner::WaitStartAsync() {
  if (step.StartTrigger != Anniv07StartTrigger::Immediate) {
    const Anniv07StepRunner& awaited = group.at(size_t(step.WaitStepIndex));
    // A step without a movement stays at progress 0 until RunAsync sets 1 at its end, so for such
    // a step AtStepProgress works much like AfterStep.
    co_await Until([this, &awaited] {
      return step.StartTrigger == Anniv07StartTrigger::AfterStep ? awaited.IsFinished
                                                                 : awaited.Progress >= step.WaitProgress;
    });
  }
  if (step.DelaySeconds > 0) co_await Seconds(step.DelaySeconds);
}

Task<> Anniv07StepRunner::PlayMoveAsync() {
  const auto onProgress = [this](float progress) { Progress = progress; };
  if (step.MoveToPosition != Anniv07SlotPosition::Keep)
    co_await slot->MoveToAsync(step.MoveToPosition, step.MoveSeconds, step.ScaleRate, onProgress);
  else if (step.Motion)
    co_await slot->PlayMotionAsync(*step.Motion, onProgress, step.IsHideAtEnd);
}

Task<> Anniv07StepRunner::PlayVoiceAsync() {
  if (step.VoiceName.empty()) co_return;
  const Signal ended;  // also given if the voice can't be played
  // The same callback is passed twice. The signal is captured by value, so the callback can still
  // use it after this function has returned without waiting.
  const Callback<> end = Unowned{[ended] { ended.Give(); }};
  AudioManager::Instance()->PlayVoice(step.VoiceName, {}, end, end);
  if (step.IsWaitVoiceEnd) co_await ended;
}

Task<> Anniv07StepRunner::PlayEffectAsync() {
  if (step.EffectType == Anniv07EffectType::None) co_return;
  if (step.EffectDelaySeconds > 0) co_await Seconds(step.EffectDelaySeconds);
  slot->PlayEffect(step.EffectType);
}

}  // namespace Anniv07LoginBonus
