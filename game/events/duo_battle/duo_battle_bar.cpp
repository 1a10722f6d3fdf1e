/*
 * Runs the duo battle's game of timing, in which two arrows sweep across a bar from opposite ends
 * until the player taps. Prepare lays out the segments, puts the arrows at the ends and hides the
 * bar; Fade then shows it, and AwaitInteractiveGauge plays a round and returns the result. The
 * result is judged by the layout that Prepare has stored, so each round needs a Prepare first.
 */
#include "events/duo_battle/duo_battle_bar.h"

#include "engine/draw/image.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/duo_dialogue/touch_screen.h"

using namespace Manager;

namespace DuoBattle {

static const KnownComponent<DuoBattleMiniGameBar> knownDuoBattleMiniGameBar;

static void SetX(Object& object, float x) { object.SetAnchoredPosition({x, object.AnchoredPosition().y}); }

static Task<> ShowArrow(Ref<Image> image, CharaId id) {
  const std::string name = fmt::format("devereru_bar_{}", int(id));
  if (Asset<Sprite> sprite = co_await ResourceManager::Instance()->GetSpriteAsync(name)) image->SetSprite(sprite);
}

Task<> DuoBattleMiniGameBar::LoadResource(CharaId leftId, CharaId rightId) {
  co_await ShowArrow(leftArrowImage, leftId);
  co_await ShowArrow(rightArrowImage, rightId);
}

void DuoBattleMiniGameBar::Prepare(const BarLayout& bar, int barSpeed) {
  layout = bar;
  sweepSeconds = SweepSeconds(barSpeed);
  for (size_t i = 0; i < segments.size(); ++i) {
    Object& segment = segments[i]->object;
    segment.SetSize({bar[i].length, segment.Size().y});
    // Results count from 1 and the sprites from 0, so result 1 takes the first sprite.
    segments[i]->SetSprite(segmentSprites.at(size_t(bar[i].result) - 1));
  }
  SetX(*leftArrow, -arrowReach);
  SetX(*rightArrow, arrowReach);
  ShowTapText(false);
  ShowOnly(resultEffects, -1);
  Fade(0, 0);
}

void DuoBattleMiniGameBar::Fade(float alpha, double seconds) {
  // A fade that is still running would go on changing the alpha after this call.
  KillTweensOf(*barCanvasGroup);
  if (seconds == 0) return barCanvasGroup->SetAlpha(alpha);
  FadeTo(*barCanvasGroup, alpha, seconds);
}

void DuoBattleMiniGameBar::ShowTapText(bool isShown) {
  // The pulse repeats without end, so it has to be stopped here. It can stop at any size between
  // 0.8 and 1, hence the reset of the scale.
  KillTweensOf(*tapText);
  tapText->SetActive(isShown);
  tapText->SetLocalScale(1);
  if (isShown) ScaleTo(*tapText, 0.8f, 1).SetEase(Ease::InOutCubic).SetLoops(-1, Loop::BackAndForth);
}

// ---- the arrows

void DuoBattleMiniGameBar::MoveArrows() {
  // Both arrows take equally long and start as mirror images, so they meet in the middle of each
  // sweep. This holds only from the positions that Prepare sets.
  const auto sweep = [this](Object& arrow, float to) {
    MoveAnchoredXTo(arrow, to, sweepSeconds).SetEase(Ease::Linear).SetLoops(-1, Loop::BackAndForth);
  };
  sweep(*leftArrow, arrowReach);
  sweep(*rightArrow, -arrowReach);
}

Arrows DuoBattleMiniGameBar::StopArrows() {
  KillTweensOf(*leftArrow);
  KillTweensOf(*rightArrow);
  // The arrows are moved to the corrected positions, so that the player sees exactly what is
  // judged.
  const Arrows arrows = Centred({leftArrow->AnchoredPosition().x, rightArrow->AnchoredPosition().x});
  SetX(*leftArrow, arrows.left);
  SetX(*rightArrow, arrows.right);
  return arrows;
}

Task<MiniGameResult> DuoBattleMiniGameBar::AwaitInteractiveGauge(double pause) {
  ShowTapText(true);
  MoveArrows();
  // The arrows are already moving during the pause, but a touch is awaited only after it.
  if (pause > 0) co_await Seconds(pause);
  co_await touchScreen->AwaitTouch();
  const MiniGameResult result = Judge(layout, StopArrows());
  ShowTapText(false);
  PlayEffect(result);
  co_return result;
}

void DuoBattleMiniGameBar::PlayEffect(MiniGameResult result) {
  constexpr std::string_view sounds[] = {"devereru_duobattle_failure_se", "devereru_duobattle_success_se",
                                         "devereru_duobattle_greate_success_se"};
  // The result must be from 1 to 3, as 0 would wrap round to a huge index. A 3 plays the third
  // sound and shows the third effect.
  const size_t index = size_t(result) - 1;
  AudioManager::Instance()->PlaySe(sounds[index]);
  ShowOnly(resultEffects, int(index));
  // Hides the effect later without holding up the caller, who gets the result at once.
  DelayedCall(*this, 1, [this] { ShowOnly(resultEffects, -1); });
}

void DuoBattleMiniGameBar::Describe(Description& d) {
  using T = DuoBattleMiniGameBar;
  d.Members<&T::barCanvasGroup, &T::leftArrow, &T::rightArrow, &T::tapText, &T::leftArrowImage, &T::rightArrowImage,
            &T::segments, &T::segmentSprites, &T::resultEffects, &T::touchScreen>();
}

}  // namespace DuoBattle
