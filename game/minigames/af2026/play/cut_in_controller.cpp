/*
 * Animates the start caption and a second text, finishImage, which serves both as the countdown
 * and as the closing message. Show does the common animation, and its tasks end once the caption
 * is hidden.
 */
#include "minigames/af2026/play/cut_in_controller.h"

#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "minigames/af2026/af2026_util.h"

namespace AF2026 {

using namespace AF2026Util;

static const KnownComponent<CutInController> knownCutInController;

void CutInController::ResetActive() {
  StopAll();
  startImage->object.SetActive(false);
  CancelFinishCutIns();
}

// Shrinks the caption to its normal size, shows it for a while and fades it out.
Task<> CutInController::Show(Ref<Text> caption, double seconds) {
  constexpr float cutInScale = 1.2f;
  constexpr double scaleDuration = 0.2, fadeDuration = 0.2;
  caption->object.SetActive(true);
  caption->SetAlpha(1);
  caption->object.SetLocalScale(cutInScale);
  co_await ScaleTo(caption->object, 1, scaleDuration);
  co_await Seconds(seconds);
  const Tween fade = FadeTo(*caption, 0, fadeDuration);
  fade.SetUnscaled();
  co_await fade;
  caption->object.SetActive(false);
}

// Takes 0.2 + 0.2 + 0.8 + 0.2 = 1.4 seconds: the delay, shrinking, waiting and fading.
Task<> CutInController::PlayStartCutIn() {
  constexpr double beforeStartDelay = 0.2, startWaitDuration = 0.8;
  co_await Seconds(beforeStartDelay);
  PlaySe(SE_START_EFFECT_SE);
  co_await Show(startImage, startWaitDuration);
}

void CutInController::ShowCountdown(int seconds) {
  // The manager calls this in each frame of the countdown, so an unchanged number returns early.
  if (std::exchange(countdown, seconds) == seconds) return;
  finishImage->object.SetActive(true);
  finishImage->object.SetLocalScale(1);
  // An earlier Show has left the text at alpha 0.
  finishImage->SetAlpha(1);
  finishImage->SetText(std::to_string(seconds));
}

void CutInController::CancelFinishCutIns() {
  // With 0 stored, a new countdown that begins at the same number as the last one is shown again.
  countdown = 0;
  finishImage->object.SetActive(false);
}

Task<> CutInController::PlayFinishCutIn() {
  constexpr double finishWaitDuration = 1;
  finishImage->SetText("おしまい！");
  PlaySe(SE_FINISH_EFFECT_SE);
  co_await Show(finishImage, finishWaitDuration);
}

void CutInController::Describe(Description& d) {
  d.Members<&CutInController::startImage, &CutInController::finishImage>();
}

}  // namespace AF2026
