/*
 * Plays the animations and sounds of a battle stage. Waits run inside coroutines or delayed
 * tweens, so an effect can still be going on after the call that started it has returned. That is
 * why the experience effect and the cut-in have a Hide, which kills the tweens on the moving
 * object before it turns the component off. The cut-in also keeps a handle to its closing routine,
 * which outlives Play.
 */
#include "events/duo_battle/duo_battle_effects.h"

#include "core/random.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "figures/mini/skill_cut_in_renderer.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace DuoBattle {

static const KnownComponent<DuoBattleDisaster> knownDisaster;
static const KnownComponent<DuoBattleDamageEffect> knownDamage;
static const KnownComponent<DuoBattleExpEffect> knownExp;
static const KnownComponent<DuoBattleSkillCutIn> knownCutIn;

// ---- the disaster

std::string DuoBattleDisaster::FileOf(const DuoBattleDisasterInfo& info) {
  return fmt::format("mission_yakusai_{}_1", info.ModelNo);
}

void DuoBattleDisaster::Initialize(const DuoBattleDisasterInfo& info) {
  constexpr Vec3 disasterScale{12, 12, 12};
  DestroyChildren(*disasterParent);
  // Lose shrinks the parent to nothing, so the next disaster would stay invisible without this
  // reset.
  disasterParent->SetLocalScale(1);
  loseEffect->SetActive(false);
  disaster = ResourceManager::Instance()->InstantiateMiniKyaraDirect(FileOf(info), disasterParent.Get(), disasterScale,
                                                                     {}, false);
}

// Lets the disaster sink down and vanish.
void DuoBattleDisaster::Lose() {
  constexpr double sinking = 0.6, vanishing = 0.3;
  disaster->PlayAnimation(MiniKyaraAnimation::lose);
  loseEffect->SetActive(true);
  // The figure keeps its size for 0.6 seconds and then shrinks for 0.3, so it is gone 0.9 seconds
  // after the call.
  ScaleTo(*disasterParent, 0, vanishing).SetDelay(sinking).SetEase(Ease::InBack);
}

void DuoBattleDisaster::Describe(Description& d) {
  d.Members<&DuoBattleDisaster::disasterParent, &DuoBattleDisaster::loseEffect>();
}

// ---- hits

void DuoBattleDamageEffect::PlayEffect(std::string_view seName) { StartTask(PlayHits(std::string(seName))); }

// Takes the name by value: the coroutine runs on after PlayEffect has returned, when the caller's
// view may point at text that no longer exists.
Task<> DuoBattleDamageEffect::PlayHits(std::string seName) {
  constexpr double interval = 0.1, length = 1.2;
  // Loops over a copy, so a change to placesX during a wait can't invalidate the loop.
  for (const float x : std::vector(placesX)) {
    Object& hit = Instantiate(TemplateNamed("DuoBattleHit"), &object);
    hit.SetAnchoredPosition({x + Random::Shared().Float(-spread, spread), Random::Shared().Float(-spread, spread)});
    Destroy(hit, length);
    AudioManager::Instance()->PlaySe(seName);
    co_await Seconds(interval);
  }
}

void DuoBattleDamageEffect::Describe(Description& d) {
  d.Members<&DuoBattleDamageEffect::placesX, &DuoBattleDamageEffect::spread>();
}

// ---- experience

static Vec2 OnCurve(std::array<Vec2, 4> points, float share) {
  // Finds a point on a cubic Bézier curve by blending neighbours until one point is left. With
  // share 0.5 and the points below, x goes from 0, 300, 250, 230 to 150, 275, 240, then to 212.5,
  // 257.5 and finally to 235.
  for (size_t left = points.size() - 1; left > 0; --left)
    for (size_t i = 0; i < left; ++i) points[i] = Mix(points[i], points[i + 1], share);
  return points[0];
}

constexpr Vec2 startPoint{0, -255}, controlPointA{300, -100}, controlPointB{250, 490}, endPoint{230, 590};

Task<> DuoBattleExpEffect::Play(MiniGameResult result) {
  constexpr std::string_view sounds[] = {"devereru_duobattle_failure_exp_se", "devereru_duobattle_success_exp_se",
                                         "devereru_duobattle_greate_success_exp_se"};
  // Results count from 1, so failure gives 0 and great success 2. A result of 0 would read before
  // the start of sounds.
  const int index = int(result) - 1;
  object.SetActive(true);
  expMoveTransform->SetActive(false);
  ShowOnly(expEffects, index);
  ShowOnly(expEffectMoves, index);
  AudioManager::Instance()->PlaySe(sounds[index]);
  co_await Seconds(1);
  ShowOnly(expEffects, -1);
  expMoveTransform->SetAnchoredPosition(startPoint);
  expMoveTransform->SetActive(true);
  co_await TweenValue(*expMoveTransform, 0.f, 1.f, 0.58, [this](float share) {
    expMoveTransform->SetAnchoredPosition(OnCurve({startPoint, controlPointA, controlPointB, endPoint}, share));
  }).SetEase(Ease::OutQuad);
  // The picture stays for another half second, but Play doesn't wait for that, so the caller can
  // start counting as soon as the experience arrives.
  DelayedCall(*this, 0.5, [this] { Hide(); });
}

void DuoBattleExpEffect::Hide() {
  KillTweensOf(*expMoveTransform);
  object.SetActive(false);
}

void DuoBattleExpEffect::Describe(Description& d) {
  using T = DuoBattleExpEffect;
  d.Members<&T::expEffects, &T::expEffectMoves, &T::expMoveTransform>();
}

// ---- the cut-in

constexpr double openingSeconds = 1. / 6;

Task<> DuoBattleSkillCutIn::Initialize(MissionCharaId leftId, MissionCharaId rightId) {
  left = Instantiate<MiniCharaSkillCutInRenderer>(&object);
  right = Instantiate<MiniCharaSkillCutInRenderer>(&object);
  rawImageLeftChara->SetTexture(co_await left->Initialize(leftId));
  rawImageRightChara->SetTexture(co_await right->Initialize(rightId));
  Hide();
}

void DuoBattleSkillCutIn::Resize(float height, double seconds) {
  KillTweensOf(*band);
  ResizeTo(*band, {band->Size().x, height}, seconds).SetEase(Ease::InQuad);
}

Task<> DuoBattleSkillCutIn::Play() {
  constexpr double length = 2.5;
  object.SetActive(true);
  AudioManager::Instance()->PlaySe("mission_skillcutin1_se");
  Resize(openHeight, openingSeconds);
  left->PlayAnimation(true);
  right->PlayAnimation(true);
  closing = StartRoutine(Close());
  // Returns after 2.5 seconds, while Close starts to shut the band at about 2.93 and is done at
  // 3.1.
  co_await Seconds(length);
}

// When the cut-in has closed, hides the figures so that they aren't drawn any more.
Task<> DuoBattleSkillCutIn::Close() {
  constexpr double untilClosing = 88. / 30;
  co_await Seconds(untilClosing);
  Resize(0, openingSeconds);
  co_await Seconds(openingSeconds);
  for (const auto& renderer : {left, right}) renderer->Hide();
}

void DuoBattleSkillCutIn::Hide() {
  // The routine has to stop first, or it could start a new resize after the band has been reset.
  closing.Stop();
  KillTweensOf(*band);
  band->SetSize({band->Size().x, 0});
  // The renderers don't exist until Initialize has created them; the check lets Hide run earlier.
  for (const auto& renderer : {left, right})
    if (renderer) renderer->Hide();
  object.SetActive(false);
}

void DuoBattleSkillCutIn::Describe(Description& d) {
  using T = DuoBattleSkillCutIn;
  d.Members<&T::band, &T::rawImageLeftChara, &T::rawImageRightChara, &T::openHeight>();
}

}  // namespace DuoBattle
