/*
 * Takes one member of the player's camp through the playback: it builds the figure and its
 * effects, moves them over the field and stages each blow. Initialize comes first, since it stores
 * the playback and the place by which Own and Rival find their data; InitAttackParticle must
 * follow before ActionBattle. Effects are created once and used again for later blows, so a blow
 * first puts its shots back to their starts. A blow then plans its steps through playback->At and
 * tells the gauge when a hit counts.
 */
#include "mission/battle/mission_mini_chara.h"

#include "battle/digit_row.h"
#include "battle/disaster_cut_in_data.h"
#include "data/data_manager.h"
#include "data/voices/voice_tables.h"
#include "engine/motion/flourishes.h"
#include "engine/particles/particles.h"
#include "engine/widgets/canvas.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "mission/battle/mission_gauge_view.h"
#include "resources/resource_manager.h"

namespace Mission {

using namespace MiniCharaUtil;
using enum ParticleResourceType;

static const KnownComponent<MissionMiniChara> knownMissionMiniChara;
static const KnownComponent<MissionMiniCharaSerif> knownSerif;

// A figure is 15 units high; the master data gives the starting points of attacks in world units.
static constexpr float figureScale = 11.8f, worldUnit = 128;
static constexpr Vec2 body{0, 85};
// This is both the way an own shot flies and the distance by which a rival's shot starts further
// right. A full flight over it takes attackSeconds, so 800 units in 2/3 of a second make 1200
// units per second.
static constexpr float attackWidth = 800;
static constexpr double attackSeconds = 2.0 / 3;

// ---- shots

void Shot::Prepare(Particles* source, Object& parent, int order, Vec2 from, bool isMirrored) {
  effect = InstantiateParticleNotDestroy(source, parent, order, 0);
  // The start is kept even if there is no effect, because the blows still work out their timing
  // from it. Without an effect the shot is inert: Return and FlyTo then move nothing.
  start = from;
  if (!effect) return;
  // A negative width turns the effect around, so that a rival's shot points to the left.
  effect->object.SetLocalScale({isMirrored ? -figureScale : figureScale, figureScale, figureScale});
  effect->object.SetLocalPosition(from);
}

// The flight has to end before the position is set, or it would go on carrying the effect away
// from the start.
void Shot::Return() {
  flight.Complete();
  if (effect) effect->object.SetLocalPosition(start);
}

void Shot::FlyTo(Vec2 target, double seconds, bool hidesAtEnd) {
  if (!effect) return;
  flight = MoveTo(effect->object, target, seconds).SetEase(Ease::Linear);
  if (hidesAtEnd) flight.OnComplete([shown = effect] { StopParticle(shown); });
}

// ---- the fighter

void MissionMiniChara::Initialize(const Playback& shown, int fighterPlace, Vec2 position, int order) {
  // Only the address is kept, so the playback must outlive the fighter and stay where it is.
  playback = &shown;
  place = fighterPlace;
  sortOrder = order;
  object.SetName(fmt::format("Fighter{}", place));
  object.SetLocalPosition(position);
  serifCanvas->SetActive(false);
  // The bubble lies above the smoke and buffs, which are drawn at sortOrder + 60.
  serifCanvas->Get<Canvas>()->SetOrder(sortOrder + 99);
  constexpr Vec2 besideHead{88, -80};  // below the gauge in the corner, for the fighters who stand highest
  if (OrderOf(place) == 2)
    for (const Ref<MissionMiniCharaSerif>& serif : serifArray) serif->object.SetAnchoredPosition(besideHead);
  // A place without a character stays empty: no figure and no skill effects are made, and the
  // methods that play them have to cope with that.
  if (Own().missionCharaId == MissionCharaId::none) return;
  miniChara = Manager::ResourceManager::Instance()->InstantiateMiniKyaraDirect(Own().missionCharaId, modelParent.Get(),
                                                                               {figureScale, figureScale, 1}, {}, true);
  if (miniChara) miniChara->SetOrderInLayer(sortOrder, "Default");

  const int groups = miniChara ? miniChara->SortingGroupNum() : 0;
  for (const BuffType type : Own().buffParticle) {
    // The value of a type less one is its index, so buffParticle must be in the order of BuffType.
    // A type that is listed twice gets one effect.
    if (type == BuffType::None || skillBuffParticleDic.contains(type)) continue;
    skillBuffParticleDic[type] = PlaceEffect(buffParticle[size_t(type) - 1], *particleParent, sortOrder + 60, {0, 100});
  }
  // One aura serves all the buffs of the fighter, and without buffs there is none.
  if (!skillBuffParticleDic.empty()) auraParticle = PlaceEffect(buffAura, *particleParent, sortOrder + 60, {0, 60});
  if (place == 0 || !Own().isActivateSkill) return;
  skillBeforehandParticle = InstantiateParticleNotDestroy(
      GetResourceParticle(Own().charaId, TeamSkillStart, Own().missionCharaId), *particleParent, sortOrder, groups);
  if (!skillBeforehandParticle) return;
  skillBeforehandParticle->object.SetLocalPosition(body);
  skillBeforehandParticle->object.SetLocalScale(figureScale);
}

// Needs the place and playback from Initialize. The smoke and the number are made even for an
// empty place; the shots are not.
void MissionMiniChara::InitAttackParticle(float beyond) {
  toThirdwidth = beyond;
  smokeParticle = PlaceEffect(smoke, *particleParent, sortOrder + 60, body);
  // The number is set once here, so each attack of this fighter shows the same third of its power.
  attackPowerNum->SetNumber(Own().Power() / 3);
  attackPowerNum->object.SetActive(false);
  if (Own().missionCharaId == MissionCharaId::none) return;
  const auto effect = [](const MissionCharacterInfo& fighter, ParticleResourceType type) {
    return GetResourceParticle(fighter.charaId, type, fighter.missionCharaId);
  };
  // The master data's x of 0.5 becomes 0.5 * 128 = 64 units on the field.
  const auto start = [](const MissionCharacterInfo& fighter) {
    return (GetAttackParticlePos(fighter.missionCharaId) * worldUnit).Flat();
  };
  ownShot.Prepare(effect(Own(), TeamAttackMove), *particleParent, sortOrder, start(Own()), false);
  attackChargeParticle = InstantiateParticleNotDestroy(effect(Own(), TeamAttackCharge), *particleParent, sortOrder, 0);
  // The charging effect sits where the shot waits, so the shot must have been prepared before.
  // Looping is switched off in all its parts, so that it runs once for each shot.
  if (attackChargeParticle) {
    attackChargeParticle->object.SetLocalPosition(ownShot.start);
    attackChargeParticle->object.SetLocalScale(figureScale);
    for (Particles* part : attackChargeParticle->object.GetAllInChildren<Particles>()) part->loop = false;
  }
  // Against a disaster its small attack takes the place of the rival's shot, which then has no
  // effect. Without staging there is no attack effect either.
  if (playback->battle.IsDisaster()) {
    const DisasterCutInData* staging = playback->battle.DisasterStaging();
    disasterAttackParticle = InstantiateParticleNotDestroy(
        staging ? GetParticleResource(staging->smallAttackParticleName) : nullptr, *particleParent, sortOrder, 0);
    if (disasterAttackParticle) disasterAttackParticle->object.SetLocalScale(figureScale);
  } else if (Rival().missionCharaId != MissionCharaId::none) {
    // The rival's start is read from the same data as an own one and then moved right by the full
    // width: an x of 40 becomes 840.
    rivalShot.Prepare(effect(Rival(), TeamAttackMove), *particleParent, sortOrder,
                      start(Rival()) + Vec2{attackWidth, 0}, true);
  }
}

void MissionMiniChara::Play(MiniKyaraAnimation animation) {
  if (miniChara) miniChara->PlayAnimation(animation);
}

void MissionMiniChara::Run(bool isRunning) {
  if (!miniChara) return;
  isRunning ? miniChara->PlayAnimation(MiniKyaraAnimation::run) : miniChara->StopAnimation(MiniKyaraAnimation::run);
}

// ---- moves

void MissionMiniChara::MoveInBaseCamp() {
  constexpr float width = 600;
  // The members take different times for the same way, between 500 and 750 units per second, so
  // they don't arrive in step. The leader takes exactly one second.
  const double seconds = place == 0 ? 1 : Random::Shared().Float(0.8f, 1.2f);
  Run(true);
  MoveXTo(object, object.LocalPosition().x + width, seconds).SetEase(Ease::Linear).OnComplete([this] { Run(false); });
}

void MissionMiniChara::MoveOutBaseCamp() {
  // Both targets are measured from this first x: the figure steps back 40 units, pauses, then runs
  // 740 units to x + 700.
  const float x = object.LocalPosition().x;
  Run(true);
  Sequence(object)
      .Append(MoveXTo(object, x - 40, 10 * filmFrame).SetEase(Ease::Linear))
      .Wait(2 * filmFrame)
      .Append(MoveXTo(object, x + 700, 10 * filmFrame).SetEase(Ease::Linear))
      .OnComplete([this] {
        // Members keep running and stay visible, ready for MoveInBattlefield. The leader stops and
        // is hidden; SkipToResult has to show it again.
        if (place > 0) return;
        Run(false);
        object.SetActive(false);
      });
}

void MissionMiniChara::MoveInBattlefield(Vec2 from, Vec2 to) {
  object.SetLocalPosition(from);
  Run(true);
  MoveTo(object, to, 0.5).SetEase(Ease::Linear).OnComplete([this] { Run(false); });
}

void MissionMiniChara::ActionLeaderSkill() { Play(MiniKyaraAnimation::attack); }

void MissionMiniChara::Finish(bool isWin) {
  // Each member reacts up to 0.4 seconds late, so that the camp doesn't move as one; the leader
  // reacts at once.
  playback->At(place == 0 ? 0 : Random::Shared().Float(0, 0.4f),
               [this, isWin] { Play(isWin ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose); });
}

// ---- the effects of skills

void MissionMiniChara::PlaySkillBuffParticle(BuffType type) {
  const auto found = skillBuffParticleDic.find(type);
  // A type for which no effect was placed passes silently, without the sound.
  if (type == BuffType::None || found == skillBuffParticleDic.end()) return;
  PlaySE("mission_buff_se");
  PlayParticle(found->second);
  // The first buff starts the aura, and later ones leave it running instead of starting it anew.
  if (auraParticle && !auraParticle->object.IsActiveSelf()) PlayParticle(auraParticle);
}

void MissionMiniChara::PlaySkillBeforehandParticle() { PlayParticle(skillBeforehandParticle); }

void MissionMiniChara::StopEffects() {
  StopParticle(auraParticle);
  StopParticle(attackChargeParticle);
}

// ---- blows

void MissionMiniChara::ActionBattle(BattleActionType action) {
  // An empty place strikes no blow, and so adds nothing to the gauge either.
  if (Own().missionCharaId == MissionCharaId::none) return;
  const bool isDisaster = playback->battle.IsDisaster();
  if (action == BattleActionType::Attack) Attack();
  if (action == BattleActionType::Defense) isDisaster ? DefenceAtDisaster() : Defence();
  if (action == BattleActionType::Offset) isDisaster ? OffsetAtDisaster() : Offset();
}

void MissionMiniChara::PlaceSmoke(Vec2 position) {
  if (smokeParticle) smokeParticle->object.SetLocalPosition(position);
}

// The smoke appears where PlaceSmoke last put it, so a blow has to place it before its hit is due.
void MissionMiniChara::Hit(std::string_view sound, bool isCredited) {
  PlaySE(sound);
  PlayParticle(smokeParticle);
  if (isCredited) playback->gauge->AddTrainingBarSmallAttack(place, CampType::Rival);
}

static bool Stays(const MissionCharacterInfo& fighter) {
  return GetAttackParticleMoveType(fighter.missionCharaId) == NormalAttackMoveType::Stop;
}

// The point lies 250 to 300 units beyond the third member: with a toThirdwidth of 200 its x is
// between 450 and 500. Each call draws anew, so a blow that needs the point more than once must
// keep it.
static Vec2 ImpactPoint(float toThirdwidth) { return {toThirdwidth + float(Random::Shared().Int(250, 300)), body.y}; }

// First the charging effect begins, then the shot leaves.
void MissionMiniChara::Shoot(double begins, double flies, Vec2 target, double seconds) {
  // Times count from this call. The shot becomes visible together with the charging at `begins`
  // and waits at its start until `flies`. If the target is the start itself, the flight only
  // measures the time until the effect is hidden.
  Play(MiniKyaraAnimation::attack);
  StopParticle(attackChargeParticle);
  playback->At(begins, [this] {
    PlaySE("mission_attack_se");
    PlayParticle(attackChargeParticle);
    PlayParticle(ownShot.effect);
  });
  playback->At(flies, [this, target, seconds] { ownShot.FlyTo(target, seconds, true); });
}

void MissionMiniChara::Attack() {
  const Vec2 timing = GetAttackParticleTiming(Own().missionCharaId);
  const bool stays = Stays(Own());
  ownShot.Return();
  attackPowerNum->object.SetLocalPosition(ImpactPoint(toThirdwidth));
  // An effect that stays gets its own start as target and is hidden after two seconds; the others
  // cross the full width.
  Shoot(timing.x, stays ? 2.0 / 3 : timing.y, ownShot.start + Vec2{stays ? 0 : attackWidth, 0},
        stays ? 2 : attackSeconds);
  // The number pops up and the gauge grows halfway through a flight. With a timing.y of 0.5 the
  // shot leaves at 0.5, the number shows at 0.83 and the shot is gone at 1.17.
  playback->At(stays ? 1 : timing.y + 1.0 / 3, [this] {
    attackPowerNum->PopUp();
    playback->gauge->AddTrainingBarSmallAttack(place, CampType::Own);
  });
}

static constexpr float besideMember = 580;  // where a rival's effect stands if it doesn't fly

void MissionMiniChara::Defence() {
  static constexpr Vec2 chest{20, 85};
  const bool stays = Stays(Rival());
  rivalShot.Return();
  PlaceSmoke(chest);
  PlayParticle(rivalShot.effect);
  // FlyTo doesn't hide the effect here, because the hit below stops it.
  playback->At(stays ? 2.0 / 3 : 0, [this, stays] {
    rivalShot.FlyTo(stays ? Vec2{besideMember, rivalShot.start.y} : chest, stays ? 2 : attackSeconds, false);
  });
  // The flinch comes 1/3 of a second before the hit. A flying shot arrives at 2/3, so the flinch
  // is at 1/3 and the hit at 2/3; for an effect that stays they are at 1.5 and 1.83.
  const double damage = stays ? 1.5 : 1.0 / 3;
  playback->At(damage, [this] { Play(MiniKyaraAnimation::damage); });
  playback->At(damage + 1.0 / 3, [this] {
    Hit("mission_hit_se", true);
    StopParticle(rivalShot.effect);
  });
}

// The effects of both fighters meet and disappear.
void MissionMiniChara::Offset() {
  const Vec2 timing = GetAttackParticleTiming(Own().missionCharaId), impact = ImpactPoint(toThirdwidth);
  const bool stays = Stays(Own()), rivalStays = Stays(Rival());
  // Both shots may still be under way from an earlier blow, so they are brought back and stopped
  // before either starts again.
  for (Shot* shot : {&ownShot, &rivalShot}) {
    shot->Return();
    StopParticle(shot->effect);
  }
  PlaceSmoke(impact);
  // The own shot's part of the full width; the rival's shot has the rest. From 50 to an impact at
  // 530 it is 480 / 800 = 0.6, which gives flights of 0.4 and 0.27 seconds.
  const double way = (impact.x - ownShot.start.x) / attackWidth;
  const double flies = stays ? 2.0 / 3 : timing.y, flight = stays ? 2 : way * attackSeconds;
  Shoot(timing.x, flies, stays ? ownShot.start : impact, flight);
  PlayParticle(rivalShot.effect);
  const double rivalFlight = rivalStays ? 2 : (1 - way) * attackSeconds;
  // The rival's shot leaves late enough to arrive together with the own one. With a timing.y of
  // 0.5 and the flights of 0.4 and 0.27, the own shot arrives at 0.9, so the rival's leaves at
  // 0.63.
  playback->At(rivalStays ? 2.0 / 3 : flies + flight - rivalFlight, [this, impact, rivalStays, rivalFlight] {
    rivalShot.FlyTo(rivalStays ? Vec2{besideMember, rivalShot.start.y} : impact, rivalFlight, true);
  });
  playback->At(stays ? 1.5 : flies + flight, [this] { Hit("mission_fail_se", true); });
}

void MissionMiniChara::DefenceAtDisaster() {
  PlaceSmoke({20, 85});
  PlayParticle(disasterAttackParticle);
  // The disaster's effect doesn't fly, so these times are fixed and don't depend on the move type
  // of a rival.
  playback->At(0.1, [this] { Play(MiniKyaraAnimation::damage); });
  playback->At(13 * filmFrame, [this] { Hit("mission_hit_se", true); });
}

void MissionMiniChara::OffsetAtDisaster() {
  const Vec2 timing = GetAttackParticleTiming(Own().missionCharaId), impact = ImpactPoint(toThirdwidth);
  const bool stays = Stays(Own());
  ownShot.Return();
  StopParticle(ownShot.effect);
  PlaceSmoke(impact);
  // The flight takes its share of attackSeconds as in Offset, but an effect that stays lasts one
  // second here instead of two.
  const double flies = stays ? 2.0 / 3 : timing.y;
  const double flight = stays ? 1 : (impact.x - ownShot.start.x) / attackWidth * attackSeconds;
  Shoot(timing.x, flies, stays ? ownShot.start : impact, flight);
  PlayParticle(disasterAttackParticle);
  // The disaster's effect starts again just before the shot arrives and is stopped on impact, so
  // that the two seem to cancel out.
  playback->At(flies + flight - 0.1, [this] { PlayParticle(disasterAttackParticle); });
  playback->At(flies + flight, [this] {
    StopParticle(disasterAttackParticle);
    Hit("mission_fail_se", false);
  });
}

// ---- the bubble

void MissionMiniChara::SetEnableSerif(bool isEnabled) { serifCanvas->SetActive(isEnabled && miniChara); }

void MissionMiniChara::OnClickSerifButton() {
  // The bubbles take turns: a, b, c becomes b, c, a and b speaks, while a can go on fading. There
  // must be at least one bubble.
  std::ranges::rotate(serifArray, serifArray.begin() + 1);
  // With quick taps this bubble may still be busy with its last line, so that is finished first.
  // Then it is moved in front of the others.
  serifArray.front()->Complete();
  serifArray.front()->object.SetAsLast();
  serifArray.front()->Animate(Own().charaId);
}

void MissionMiniCharaSerif::Animate(CharaId speaker) {
  const auto line =
      Manager::Store().character_voice_table->GetInfo(speaker, Manager::VoiceType::mission_training, false);
  serifText->SetText(line.text);
  // The last showing left the box at full size and the group transparent, so both are reset before
  // the bubble grows, waits and fades.
  serifBox->SetLocalScale(0);
  group->SetAlpha(1);
  object.SetActive(true);
  sequence =
      Sequence(object).Append(ScaleTo(*serifBox, 1, 7 * filmFrame)).Wait(0.6).Append(FadeTo(*group, 0, 5 * filmFrame));
}

// ---- the end

void MissionMiniChara::SetFigureShown(bool isShown) {
  if (miniChara) miniChara->object.SetActive(isShown);
}

void MissionMiniChara::SetRandomIdle() {
  if (miniChara) miniChara->SetMotionTime(Z8MiniKyara::anim_idle, Random::Shared().Float(0, 0.4f));
}

void MissionMiniChara::SkipToResult(Vec2 position) {
  // Moves still under way must end first, or they would carry the figure away from the position
  // set below.
  KillTweensOf(object);
  // The shots, smoke, buffs and aura are all children of this object, so hiding it hides them
  // together.
  particleParent->SetActive(false);
  attackPowerNum->object.SetActive(false);
  SetEnableSerif(false);
  SetFigureShown(true);
  object.SetActive(true);
  object.SetLocalPosition(position);
  Run(false);
}

void MissionMiniCharaSerif::Describe(Description& d) {
  using T = MissionMiniCharaSerif;
  d.Members<&T::serifBox, &T::group, &T::serifText>();
}

void MissionMiniChara::Describe(Description& d) {
  using T = MissionMiniChara;
  d.Members<&T::modelParent, &T::particleParent, &T::serifCanvas, &T::attackPowerNum, &T::buffParticle, &T::buffAura,
            &T::smoke, &T::serifArray, &T::OnClickSerifButton>();
}

}  // namespace Mission
