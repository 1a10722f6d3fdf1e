/*
 * Shows the particles, sparks and cut-in that go with a skill. Init has to come first, since it
 * sets the colours, name and picture for one skill and hides what was showing. The four effects
 * that change jewels share PlayAt, which runs the caller's action partway through, and their tasks
 * end when the particles are hidden. Burst works apart from them and makes a new object for each
 * call.
 */
#include "minigames/af2026/play/skill_effect.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "framework/objects.h"
#include "minigames/af2026/skill_colours.h"
#include "resources/show_sprite.h"

namespace AF2026 {

static const KnownComponent<SkillEffect> knownSkillEffect;

namespace {
// A skill's colours for the glow of a full gauge, the effect of using the skill, and its cut-in.
struct SkillTints {
  Colour full, use, cutIn;
};
}  // namespace
static const SkillTints& TintsOf(SkillType skill) {
  static constexpr SkillTints tints[] = {{OfCode(0xFF92D2), OfCode(0xFF53B8), OfCode(0xFF53B8)},
                                         {OfCode(0x5F9AFF), OfCode(0x2D6FFF), OfCode(0x5396FF)},
                                         {OfCode(0xFAC54A, 2 / 3.f), OfCode(0x9F740B), OfCode(0xFFDB53)},
                                         {OfCode(0x1CCC57), OfCode(0x2DCC40), OfCode(0x01B465)}};
  // Skills count from 1 and the rows stand in their order, so skill 3 takes index 2. A new skill
  // needs a row of its own here.
  return tints[int(skill) - 1];
}

void SkillEffect::Init(SkillType skill, Manager::CharaId charaId) {
  const SkillTints& tints = TintsOf(skill);
  StopAll();
  for (const auto& effect : {skillPointMaxParticle, skillUseParticle, skillJewelLevelUpParticle, skillRerollParticle,
                             skillShakeParticle, skillDeleteParticle})
    effect->object.SetActive(false);
  skillPointMaxParticle->startColour = Gradient(tints.full);
  skillUseParticle->startColour = Gradient(tints.use);
  // Each band keeps its own alpha, so differences in transparency between the bands survive the
  // new colour.
  for (const auto& band : cutInBands) band->SetColour(tints.cutIn.WithAlpha(band->Alpha()));
  skillCutIn->SetActive(false);
  // Bursts are created under this parent, so those left from before are removed together.
  DestroyChildren(*burstParent);
  skillName->SetText(std::string(AF2026Util::SkillName(skill)));
  ShowSprite(*charaImage, fmt::format("af2026_cutin_{}", int(charaId)));
}

void SkillEffect::SkillPointMaxEffect(bool isActive) { skillPointMaxParticle->object.SetActive(isActive); }

void SkillEffect::PlaySkillUseParticle() {
  skillUseParticle->object.SetActive(true);
  skillUseParticle->Play();
}

Task<> SkillEffect::PlayCutIn() {
  constexpr double SKILL_CUTIN_ANIMATION_TIME = 1.5, coming = 0.2;
  constexpr float from = -620, to = -170, drift = 40;
  skillCutIn->SetActive(true);
  skillCutIn->SetLocalScale({1, 0, 1});
  // Not awaited, so the band opens from zero height while the figure slides in. Both take 0.2
  // seconds.
  ScaleTo(*skillCutIn, 1, coming);
  cutInFigure->SetLocalPosition({from, cutInFigure->LocalPosition().y, 0});
  co_await MoveXTo(*cutInFigure, to, coming).SetEase(Ease::OutCubic);
  // The figure drifts on from -170 to -130 during the 1.5 - 2 * 0.2 = 1.1 seconds before the band
  // closes, so the whole cut-in lasts 1.5 seconds.
  MoveXTo(*cutInFigure, to + drift, SKILL_CUTIN_ANIMATION_TIME - 2 * coming);
  co_await Seconds(SKILL_CUTIN_ANIMATION_TIME - 2 * coming);
  co_await ScaleTo(*skillCutIn, {1, 0, 1}, coming);
  skillCutIn->SetActive(false);
}

// Here delay and length both count from the start of the particles, so delay must not exceed
// length. A level-up acts after 0.6 seconds and hides its particles 0.5 seconds later, at 1.1.
Task<> SkillEffect::PlayAt(Ref<Particles> effect, Vec2 place, double delay, double length,
                           std::function<void()> action) {
  effect->object.SetLocalPosition(place);
  effect->object.SetActive(true);
  effect->Play();
  co_await Seconds(delay);
  action();
  co_await Seconds(length - delay);
  effect->object.SetActive(false);
}

Task<> SkillEffect::PlayJewelLevelUpEffect(Vec2 jewel, std::function<void()> levelUpAction) {
  constexpr double levelUpDelayTime = 0.6, length = 1.1;
  return PlayAt(skillJewelLevelUpParticle, jewel, levelUpDelayTime, length, std::move(levelUpAction));
}

Task<> SkillEffect::PlayRerollEffect(Vec2 jewel, std::function<void()> rerollAction) {
  constexpr double rerollDelayTime = 0.5, length = 1;
  return PlayAt(skillRerollParticle, jewel, rerollDelayTime, length, std::move(rerollAction));
}

Task<> SkillEffect::PlaySkillShakeEffect(double seconds, std::function<void()> shakeAction) {
  constexpr double shakeDelayTime = 0.23;
  // The caller's seconds count from the action, not from the start: 2 seconds of shaking make an
  // effect of 2.23.
  return PlayAt(skillShakeParticle, {}, shakeDelayTime, shakeDelayTime + seconds, std::move(shakeAction));
}

Task<> SkillEffect::PlayDeleteJewelEffect(std::function<std::vector<Vec2>()> deleteAction) {
  constexpr double deleteDelayTime = 1, length = 1.6;
  constexpr float burst = 60;
  return PlayAt(skillDeleteParticle, {}, deleteDelayTime, length, [this, deleteAction = std::move(deleteAction)] {
    // The action must return the places itself, because the jewels are already deleted when the
    // sparks appear.
    for (const Vec2 place : deleteAction()) Burst(place, SkillColour(SkillType::DeleteRandomJewel), burst);
  });
}

void SkillEffect::Burst(Vec2 place, Colour colour, float size) {
  constexpr float usual = 60;
  Object& burst = Instantiate(*burstTemplate, burstParent.Get());
  burst.SetLocalPosition(place);
  // Small jewels still get visible sparks: a radius of 30 would give 0.5 and is raised to 0.6,
  // while 90 gives 1.5.
  burst.SetLocalScale(std::max(0.6f, size / usual));
  burst.Get<Particles>()->startColour = Gradient(colour);
}

void SkillEffect::Describe(Description& d) {
  using T = SkillEffect;
  d.Members<&T::skillPointMaxParticle, &T::skillUseParticle, &T::skillJewelLevelUpParticle, &T::skillRerollParticle,
            &T::skillShakeParticle, &T::skillDeleteParticle, &T::skillCutIn, &T::cutInFigure, &T::burstTemplate,
            &T::burstParent, &T::cutInBands, &T::charaImage, &T::skillName>();
}

}  // namespace AF2026
