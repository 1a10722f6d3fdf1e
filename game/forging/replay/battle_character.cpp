/*
 * Puts one fighter of a replay on its place: the figure, the particles of its attacks and the
 * marks of its buffs and debuffs. CreateCharacter empties the place, loads the figure and prepares
 * one set of effects for normal attacks and one for skills; Attack only replays them, so it needs
 * a finished CreateCharacter. A new mark is announced by a large picture and waits hidden until
 * that ends; afterwards Progress counts it down in turns or actions. FinalizeCharacter stops the
 * running tasks and clears figure, particles and marks, so that the same place can take the next
 * fighter.
 */
#include "forging/replay/battle_character.h"

#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace Forging {

static const KnownComponent<ForgingBattleStatusIcon> knownIcon;
static const KnownComponent<ForgingBattleCharacterStatus> knownStatus;
static const KnownComponent<ForgingBattleCharacter> knownView;

// ---- effects of attacks

AttackEffects AttackEffects::Of(MissionCharaId form, bool isSkill) {
  const auto& row = Store().mission_character_table->GetInfo(form);
  // An empty ending gives an empty name, for which MakeEffects later creates nothing.
  const auto nameOf = [&](Rarity rarity, bool isCharge) {
    const std::string_view ending = MiniCharaUtil::TeamAttackEnding(row.chara_id, rarity, isCharge);
    return ending.empty() ? ""
                          : fmt::format("{}_team_attack_{}", MiniCharaUtil::GetCharaPrefixName(row.chara_id), ending);
  };
  if (!row.small_attack_par.empty()) {
    using enum MiniCharaUtil::ParticleResourceType;
    return {MiniCharaUtil::GetTeamAttackParticleName(row.chara_id, TeamAttackCharge, form),
            MiniCharaUtil::GetTeamAttackParticleName(row.chara_id, TeamAttackMove, form),
            isSkill ? "anv_team_attack_forging" : ""};
  }
  // Without effects of its own, a form borrows by rarity: a skill has its own rarity's charge and
  // the ssr shot, a normal attack the r shot, with a charge only from sr upwards.
  if (isSkill) return {nameOf(row.rarity, true), nameOf(Rarity::ssr, false)};
  return {row.rarity >= Rarity::sr ? nameOf(Rarity::r, true) : "", nameOf(Rarity::r, false)};
}

// ---- the marks on a fighter

StatusType StatusOf(BattleLog::BuffTarget target, bool isBuff) {
  // Expects targets from 1 to 3. Target 2 gives 2 - 1 = 1, SkillActivateRateBuff, for a buff and 1
  // + 3 = 4, SkillActivateRateDebuff, for a debuff.
  return StatusType(int(target) - 1 + (isBuff ? 0 : int(StatusType::StatusDebuff)));
}

// Buffs and debuffs stand in the same order, three apart, so the remainder finds the kind: 4 % 3 =
// 1 gives forging_battle_icon_prob_down.
std::string IconOf(StatusType type) {
  constexpr std::string_view kinds[] = {"status", "prob", "effectvalue"};
  return fmt::format("forging_battle_icon_{}_{}", kinds[size_t(type) % 3], IsBuff(type) ? "up" : "down");
}

void ForgingBattleStatusIcon::Show(StatusType type) {
  statusIcon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(IconOf(type)));
}

void ForgingBattleStatusIcon::Blink() { FadeTo(*statusIcon, 0.25f, 0.3).SetLoops(-1, Loop::BackAndForth); }

void ForgingBattleStatusIcon::Describe(Description& d) { d.Members<&ForgingBattleStatusIcon::statusIcon>(); }

void ForgingBattleCharacterStatus::AddStatus(StatusType type, Lasts lasts, int count) {
  constexpr std::string_view captions[] = {"ステータス", "スキル発動率", "スキル効果"};
  highlightIcon->object.SetActive(true);
  highlightIcon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(IconOf(type)));
  // This ends the previous highlight, which reveals waiting icons and switches the effects off. So
  // the new effect, pulse and icon have to come after it.
  ShowCaption(fmt::format("{}\n{}", captions[size_t(type) % 3], IsBuff(type) ? "アップ" : "ダウン"), IsBuff(type));
  (IsBuff(type) ? buffEffect : debuffEffect)->SetActive(true);
  // Up and back takes 0.25 + 2 * 0.5 = 1.25 seconds, within the 1.5 that Highlight lasts.
  FadeTo(*(IsBuff(type) ? buffOverlay : debuffOverlay), 0.3f, 0.5).SetDelay(0.25).SetLoops(2, Loop::BackAndForth);
  ForgingBattleStatusIcon& icon = Instantiate<ForgingBattleStatusIcon>(gridTransform.Get());
  icon.Show(type);
  icon.object.SetActive(false);  // hidden until its large picture has disappeared
  standing.push_back({lasts, count, icon});
}

void ForgingBattleCharacterStatus::InvalidateStatus() {
  highlightIcon->object.SetActive(false);
  ShowCaption("効果なし", false);
}

void ForgingBattleCharacterStatus::ShowCaption(std::string text, bool isBuff) {
  constexpr Colour up{1, 0.42f, 0.55f}, down{0.36f, 0.5f, 0.9f};
  // The old task would otherwise go on and fade out the new caption. EndHighlight makes up for the
  // end that it no longer reaches.
  showing.Stop();
  EndHighlight();
  caption->SetText(std::move(text));
  caption->SetColour(isBuff ? up : down);
  showing = StartTask(Highlight(isBuff));
}

// The large picture rises for a buff and sinks for a debuff; then it drops to the row of icons.
Task<> ForgingBattleCharacterStatus::Highlight(bool isBuff) {
  constexpr float middle = 34, way = 40;
  Object& group = highlight->object;
  KillTweensOf(group);
  KillTweensOf(*highlight);
  // A buff starts at 34 - 40 = -6 and a debuff at 34 + 40 = 74; both rest at 34 and leave towards
  // -6.
  group.SetAnchoredPosition({0, isBuff ? middle - way : middle + way});
  MoveAnchoredYTo(group, middle, 0.25);
  co_await FadeTo(*highlight, 1, 0.25);
  co_await Seconds(1);
  MoveAnchoredYTo(group, middle - way, 0.25);
  co_await FadeTo(*highlight, 0, 0.25);
  EndHighlight();
}

void ForgingBattleCharacterStatus::EndHighlight() {
  for (const Standing& one : standing) one.icon->object.SetActive(true);
  for (const Ref<Object>& effect : {buffEffect, debuffEffect}) effect->SetActive(false);
  for (const Ref<Image>& overlay : {buffOverlay, debuffOverlay}) {
    // A pulse that is still delayed or running would raise the alpha again.
    KillTweensOf(*overlay);
    overlay->SetAlpha(0);
  }
}

void ForgingBattleCharacterStatus::Progress(Lasts unit) {
  // The predicate also counts down; erase_if applies it once to each mark. A count of 3 goes to 2,
  // to 1, where the icon blinks, and to 0, where it is removed. A count of 1 ends without
  // blinking.
  std::erase_if(standing, [unit](Standing& one) {
    if (one.lasts != unit) return false;
    --one.left;
    if (one.left == 1) one.icon->Blink();
    if (one.left > 0) return false;
    Destroy(one.icon->object);
    return true;
  });
}

void ForgingBattleCharacterStatus::DeleteAllStatus() {
  showing.Stop();
  // Cleared before EndHighlight, which would otherwise touch icons that are already destroyed.
  standing.clear();
  DestroyChildren(*gridTransform);
  KillTweensOf(*highlight);
  highlight->SetAlpha(0);
  EndHighlight();
}

void ForgingBattleCharacterStatus::Describe(Description& d) {
  using T = ForgingBattleCharacterStatus;
  d.Members<&T::gridTransform, &T::highlight, &T::highlightIcon, &T::caption, &T::buffEffect, &T::debuffEffect,
            &T::buffOverlay, &T::debuffOverlay>();
}

// ---- the fighter

Task<> ForgingBattleCharacter::CreateCharacter(Fighter newFighter, Side newSide) {
  constexpr float figureScale = 13, nearer = 1.1f, farther = 0.95f;
  // First, because it also resets the fighter that the next line sets.
  FinalizeCharacter();
  fighter = std::move(newFighter);
  side = newSide;
  const float turn = side == Side::Self ? 0 : 180;  // the rivals face the player's side
  parent->SetLocalRotation({0, turn, 0});
  particleParent->SetLocalRotation({0, turn, aim});
  const float scale = figureScale * (side == Side::Self ? nearer : farther);
  miniChara = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(fighter.form, parent,
                                                                              {scale, scale, scale}, {}, false);
  if (!miniChara) throw std::runtime_error(fmt::format("there is no figure of {}", int(fighter.form)));
  miniChara->SetOrderInLayer(order, "Default");
  attack = MakeEffects(false);
  skillAttack = MakeEffects(true);
}

ForgingBattleCharacter::Effects ForgingBattleCharacter::MakeEffects(bool isSkill) {
  const auto make = [this](const std::string& name, bool isCharge) -> Ref<Particles> {
    if (name.empty()) return {};
    const Asset<Object> effect = ResourceManager::Instance()->GetObjectDirect(name);
    Particles* const made =
        MiniCharaUtil::InstantiateParticleNotDestroy(effect ? effect->Get<Particles>() : nullptr, *particleParent,
                                                     miniChara->ActualSortOrder(), miniChara->SortingGroupNum());
    if (!made) return {};
    made->object.SetLocalScale(miniChara->object.LocalScale());
    // Charges play once; only the shot may loop, until Shoot stops it.
    for (Particles* part : made->object.GetAllInChildren<Particles>()) part->loop = part->loop && !isCharge;
    return *made;
  };
  const AttackEffects names = AttackEffects::Of(fighter.form, isSkill);
  const Effects effects{make(names.charge, true), make(names.move, false), make(names.anniversary, true)};
  if (effects.anniversary) {
    // This one keeps its own size instead of the figure's and plays 100 above the origin of its
    // parent.
    effects.anniversary->object.SetLocalScale({1, 1, 1});
    effects.anniversary->object.SetLocalPosition({0, 100, 0});
  }
  return effects;
}

void ForgingBattleCharacter::FinalizeCharacter() {
  // A running Shoot uses particles that are destroyed below.
  StopAll();
  DestroyChildren(*parent);
  DestroyChildren(*particleParent);
  status->DeleteAllStatus();
  fighter = {};
  hasShownSkill = false;
}

void ForgingBattleCharacter::Attack(bool isSkill) {
  miniChara->PlayAnimation(MiniKyaraAnimation::attack);
  AudioManager::Instance()->PlaySe(isSkill ? "mission_skill_attack_se" : "mission_attack_se");
  StartTask(Shoot(isSkill ? skillAttack : attack));
}

// The shot flies towards the other side; the effects of some forms stay where they are.
Task<> ForgingBattleCharacter::Shoot(Effects effects) {
  constexpr float distance = 800;
  constexpr double flight = 2. / 3, rest = 2;
  const MissionCharaId form = fighter.form;
  const auto [untilCharge, untilMove] = MiniCharaUtil::GetAttackParticleTiming(form);
  // Divided by the world scale, so that the offset is in local units: at a scale of 2 it is
  // halved.
  const Vec3 start = MiniCharaUtil::GetAttackParticlePos(form) * (1 / object.WorldScale().x);
  for (const Ref<Particles>& effect : {effects.charge, effects.move}) {
    MiniCharaUtil::StopParticle(effect);
    if (!effect) continue;
    // A flight from the last attack would pull the effect away from its start.
    KillTweensOf(effect->object);
    effect->object.SetLocalPosition(start);
  }
  MiniCharaUtil::StopParticle(effects.anniversary);
  co_await Seconds(untilCharge);
  for (const Ref<Particles>& effect : {effects.charge, effects.move, effects.anniversary})
    MiniCharaUtil::PlayParticle(effect);
  if (!effects.move) co_return;
  if (MiniCharaUtil::GetAttackParticleMoveType(form) == MiniCharaUtil::NormalAttackMoveType::Stop) {
    // Measured from the start of the attack, the effect stops after 2/3 + 2 seconds; the wait for
    // the charge is already part of that.
    co_await Seconds(flight + rest - untilCharge);
  } else {
    // The shot may be due before the charge is; then it leaves at once.
    co_await Seconds(std::max(0.f, untilMove - untilCharge));
    // Along the parent's own x axis, so the half turn given to rivals sends their shots the other
    // way.
    co_await MoveXTo(effects.move->object, start.x + distance, flight).SetEase(Ease::Linear);
  }
  MiniCharaUtil::StopParticle(effects.move);
}

void ForgingBattleCharacter::Play(MiniKyaraAnimation animation) { miniChara->PlayAnimation(animation); }

void ForgingBattleCharacter::PlaySkillVoice(BattleLog::ActionType action) const {
  // Indexed by ActionType, so the order must follow that enum.
  constexpr std::string_view kinds[] = {"", "attack", "buff", "debuff", "gauge"};
  const int chara = int(Store().mission_character_table->GetInfo(fighter.form).chara_id);
  AudioManager::Instance()->PlayVoice(fmt::format("voice_forging_skill_{}_{}", kinds[size_t(action)], chara));
}

void ForgingBattleCharacter::Describe(Description& d) {
  using T = ForgingBattleCharacter;
  d.Members<&T::parent, &T::particleParent, &T::status, &T::order, &T::aim>();
}

}  // namespace Forging
