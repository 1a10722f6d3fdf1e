/*
 * Plays the celebration of a new rank in timed steps and ends it at a tap. InitRankUp fills in
 * ranks and gauges, hides what is to appear later and starts StartAnimation. That task keeps
 * sounds and movements in step, awaits ShowRanks and only then enables the button. OnOkButton
 * leads to CheckAnimationFinish, which fades the screen, runs the callback and leaves the object
 * to be destroyed later.
 */
#include "popup/windows/user_rank_up_controller.h"

#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/effects/film_frame.h"
#include "resources/audio_manager.h"
#include "util/conversions.h"

using namespace Manager;

namespace {

void ShowGauge(const StaminaGaugeValues& values, Image& bar, Image& overBar, Text& text) {
  bar.SetFillAmount(values.fill);
  overBar.SetFillAmount(values.overFill);
  text.SetText(values.text);
}

// Springs a flat number up, at first a little too high.
Sequence SpringUp(Text& number) {
  // Only the height changes, so the number must have been flattened to a height of 0 beforehand,
  // as InitRankUp does. It overshoots to 1.234 in 0.1 seconds and then settles at 1.
  return Sequence(number)
      .Append(ScaleTo(number.object, {1, 1.234f, 1}, 0.1))
      .Insert(0.11, ScaleTo(number.object, {1, 1, 1}, 4 * filmFrame));
}

}  // namespace

StaminaGaugeValues StaminaGaugeValues::Of(int value, int maximum, int cap, std::string_view overColour) {
  // The maximum itself still belongs to the first bar. With maximum 80 and cap 160, 50 fills it by
  // 50 of 80; 100 fills it whole and the second bar by 20 of 80.
  if (value <= maximum) return {Util::ShareOf(value, maximum), 0, fmt::format("{}/{}", value, maximum)};
  return {1, Util::ShareOf(value - maximum, cap - maximum),
          fmt::format("<color={}>{}</color>／{}", overColour, value, maximum)};
}

void UserRankUpController::InitRankUp(int before, int after, Callback<> callback) {
  closeCallback = std::move(callback);
  beforeLevelText->SetText(std::to_string(before));
  afterLevelText->SetText(std::to_string(after));
  ShowStamina();
  for (const Ref<Text>& number : {beforeLevelText, afterLevelText}) number->object.SetLocalScale({1, 0, 1});
  triangleText->SetAlpha(0);
  buttonAlpha->SetAlpha(0);
  // Making the button invisible isn't enough: it is also disabled, so that a tap can't end the
  // celebration before the ranks are shown.
  buttonAlpha->SetInteractable(false);
  StartTask(StartAnimation());
}

void UserRankUpController::ShowStamina() {
  const PlayerMainInfo& player = *Store().main_info;
  const GlobalInfo& global = *Store().global_info;
  // The second TP bar is full at twice the player's maximum, whereas both limits for MP come from
  // the global data.
  ShowGauge(StaminaGaugeValues::Of(player.tp, player.tp_max_val, 2 * player.tp_max_val, "#bdff20"), *tpBar1, *tpBar2,
            *tpText);
  ShowGauge(StaminaGaugeValues::Of(player.mp, global.Default_MP, global.MAX_MP, "#ff9920"), *mpBar1, *mpBar2, *mpText);
}

Task<> UserRankUpController::StartAnimation() {
  rankupAnimator->Play("glo_user_rankup");
  FadeTo(*tapScreenObj, 0.5f, 0.5);
  AudioManager::Instance()->PlaySe("user_rankup1_se");
  co_await Seconds(1.75);
  AudioManager::Instance()->PlaySe("user_rankup2_se");
  co_await Seconds(0.16);
  AudioManager::Instance()->PlaySe("user_rankup3_se");
  // Each turn takes 25 seconds at an even pace, so the repeats join smoothly. The turns repeat
  // without end and therefore aren't awaited.
  for (const Ref<Object>& circle : {mahoujinAlphaTrans, mahoujinAddTrans})
    RotateTo(*circle, -360.f, 25, Turn::Full).SetEase(Ease::Linear).SetLoops(-1);
  co_await Seconds(0.29);
  co_await ShowRanks();
  buttonAlpha->SetInteractable(true);
}

Task<> UserRankUpController::ShowRanks() {
  // The triangle fades in and slides while the old rank springs up. The new rank starts only when
  // this whole sequence is over.
  co_await SpringUp(*beforeLevelText)
      .Insert(0, FadeTo(*triangleText, 1, 8 * filmFrame))
      .Insert(7 * filmFrame, MoveXTo(triangleText->object, 0, 7 * filmFrame))
      .SetEase(Ease::OutCubic);
  co_await SpringUp(*afterLevelText).Insert(0.1, FadeTo(*buttonAlpha, 1, 4 * filmFrame));
}

void UserRankUpController::OnOkButton() {
  // A second tap would start the closing again and run the callback twice.
  buttonAlpha->SetInteractable(false);
  rankupAnimator->SetBool("end", true);
  StartTask(CheckAnimationFinish());
}

Task<> UserRankUpController::CheckAnimationFinish() {
  for (const Ref<Particles>& sparkles : kiraParticles) {
    sparkles->Stop();
    sparkles->object.SetActive(false);
  }
  FadeTo(*tapScreenObj, 0, 0.5);
  // Lasts as long as the fade above, so the image isn't switched off while still visible.
  co_await Seconds(0.5);
  tapScreenObj->object.SetActive(false);
  // The object stays for another 7 seconds, so it must stop taking taps before the callback lets
  // the game go on.
  group->SetTakesTaps(false);
  Destroy(object, 7);
  closeCallback();
}

void UserRankUpController::Describe(Description& d) {
  using T = UserRankUpController;
  d.Members<&T::rankupAnimator, &T::mahoujinAlphaTrans, &T::mahoujinAddTrans, &T::beforeLevelText, &T::afterLevelText,
            &T::triangleText, &T::tpText, &T::mpText, &T::tpBar1, &T::tpBar2, &T::mpBar1, &T::mpBar2, &T::group,
            &T::buttonAlpha, &T::tapScreenObj, &T::kiraParticles, &T::OnOkButton>();
}
