/*
 * Builds the Battle for the playback from the result in the store. CurrentBattle picks training or
 * disaster, and both number the places, fill the camps, apply the server's log and then plan the
 * actions. That order matters: ApplyEffectLog adds to the parameters that MakeFighter has set, and
 * marks the working skills and their buffs, which SetupAttackInfo turns into phases and times. The
 * queries at the top read the finished battle.
 */
#include "mission/battle/battle.h"

#include "battle/disaster_cut_in_data.h"
#include "core/shuffle.h"
#include "data/battle/forging_switches.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_skill_tables.h"
#include "data/stories/story_to_read_info.h"
#include "mission/battle/schedule.h"
#include "util/servers/environment.h"

namespace Mission {

using namespace Manager;
using HomeData::MissionResultInfo;

// ---- queries

static std::vector<const MissionCharacterInfo*> Active(const Camp& camp, auto isMeant) {
  // Place 0, the leader, is left out. The pointers lead into the camp itself, so they last only as
  // long as that Battle does.
  std::vector<const MissionCharacterInfo*> found;
  for (const MissionCharacterInfo& fighter : camp)
    if (fighter.place > 0 && fighter.isActivateSkill && isMeant(fighter)) found.push_back(&fighter);
  return found;
}

std::vector<const MissionCharacterInfo*> Battle::GetActivateSkillCharaInfoList(int phase) const {
  return Active(own, [phase](const MissionCharacterInfo& fighter) { return fighter.skillActivePhase == phase; });
}

std::vector<const MissionCharacterInfo*> Battle::GetActivateSkillCharaInfoList(PositionType position) const {
  return Active(own, [position](const MissionCharacterInfo& fighter) { return PositionOf(fighter.place) == position; });
}

// Exactly 30 percent already counts as the second form: with a maximum of 1000, 301 gives 30100 >
// 30000 and the first form, while 300 gives 30000 > 30000, which is false. Both products are 64
// bits wide, so large hit points don't overflow.
static DisasterFormType FormAt(int hp, int maxHp) {
  constexpr int64_t DisasterNextFormPercent = 30;
  return int64_t(hp) * 100 > maxHp * DisasterNextFormPercent ? DisasterFormType::First : DisasterFormType::Second;
}

// The hit points from before the battle are measured against the maximum in disasterAfter, the
// same one that DisasterAfterForm uses, so the two forms can be compared.
DisasterFormType Battle::DisasterCurrentForm() const { return FormAt(disaster.actual_hp, disasterAfter.max_hp); }

DisasterFormType Battle::DisasterAfterForm() const {
  return disasterAfter.actual_hp < 1 ? DisasterFormType::Third : FormAt(disasterAfter.actual_hp, disasterAfter.max_hp);
}

// Defeat is tested first, because Third also differs from the current form and would otherwise
// count as NextForm. With a maximum of 1000, going from 500 to 200 gives NextForm, from 250 to 100
// None, and from 250 to 0 KnockDown.
DisasterDisappearCutinType Battle::DisasterDisappearCutin() const {
  const DisasterFormType after = DisasterAfterForm();
  if (after == DisasterFormType::Third) return DisasterDisappearCutinType::KnockDown;
  return after == DisasterCurrentForm() ? DisasterDisappearCutinType::None : DisasterDisappearCutinType::NextForm;
}

const DisasterCutInData* Battle::DisasterStaging() const {
  return DisasterCutInData::Find(disasterAfter.yakusai_model_id, int(DisasterCurrentForm()));
}

// ---- the fighters

MissionCharacterInfo MakeFighter(const MyMiniInfo& card, int place) {
  const auto& row = Store().mission_character_table->GetInfo(card.card_id);
  // The leader and the members take their skill from different columns, and the level must come
  // from the matching one.
  const bool isLeader = place == 0;
  const auto skill = Store().mission_skill_table->GetSkillinfoByLevel(
      isLeader ? row.disaster_leader_skill_id : row.disaster_member_skill_id,
      isLeader ? card.disaster_leader_skill_lv : card.disaster_member_skill_lv);
  MissionCharacterInfo fighter{.place = place,
                               .missionCharaId = card.card_id,
                               .charaId = row.chara_id,
                               .skillName = skill.skill_name,
                               .skillName2Line = skill.name_2line};
  // The shorter list limits the copy, so a card with fewer bonuses leaves the remaining parameters
  // at their initial values.
  std::copy_n(card.commu_bonus.begin(), std::min(card.commu_bonus.size(), fighter.baseParams.size()),
              fighter.baseParams.begin());
  // All three start out equal. RaiseParameters later adds every change to finalParams, but to
  // effectedParams only those that don't come from the own party's skills.
  fighter.effectedParams = fighter.finalParams = fighter.baseParams;
  return fighter;
}

// Empty places need their number too, since MakeFighter runs only for occupied ones and the
// queries go by `place`.
void NumberPlaces(Camp& camp) {
  for (int place = 0; place < places; ++place) camp[place].place = place;
}

static bool IsPlace(int place) { return place >= 0 && place < places; }

// ---- the server's log

static void RaiseParameters(Battle& battle, const MissionResultInfo::EffectLog& entry, bool isOwnSkill) {
  // The three lists run in parallel, one entry per target. The shortest sets the count, so none is
  // read past its end.
  const size_t targets =
      std::min({entry.target_pos_ids.size(), entry.target_party.size(), entry.target_param_delta.size()});
  for (size_t i = 0; i < targets; ++i) {
    const int place = entry.target_pos_ids[i];
    if (!IsPlace(place)) continue;
    const bool isOwn = entry.target_party[i] == 0;
    MissionCharacterInfo& target = (isOwn ? battle.own : battle.rival)[place];
    const std::vector<int>& delta = entry.target_param_delta[i];
    for (size_t p = 0; p < std::min(delta.size(), target.finalParams.size()); ++p) {
      target.finalParams[p] += delta[p];
      // Starting from 100, a change of 20 from another source and one of 30 from an own skill give
      // finalParams 150 but effectedParams 120.
      if (!isOwnSkill) target.effectedParams[p] += delta[p];
    }
    // Only own skills are credited to their source. The sum of the changes goes to the target's
    // position, separately for each camp: changes of 10, 0 and 5 add 15 there.
    if (!isOwnSkill || !IsPlace(entry.source_id)) continue;
    MissionCharacterInfo& source = battle.own[entry.source_id];
    auto& reached = isOwn ? source.skillEffectParamToOwnCamp : source.skillEffectParamToRivalCamp;
    reached[size_t(PositionOf(place))] += std::accumulate(delta.begin(), delta.end(), 0);
  }
}

// Runs once for each log entry, so a skill with several entries collects several buffs. Only
// targets in the own camp (party 0) are noted, and their places are stored unchecked; ShowBuffs
// checks them before it uses them as an index.
static void NoteOwnSkill(MissionCharacterInfo& source, const MissionResultInfo::EffectLog& entry) {
  source.isActivateSkill = true;
  // The clamp keeps a number outside 0 to 5 from becoming a BuffType out of that range.
  SkillBuffInfo& buff = source.buffInfoList.emplace_back(BuffType(std::clamp(entry.target_value_type, 0, 5)));
  for (size_t i = 0; i < std::min(entry.target_pos_ids.size(), entry.target_party.size()); ++i)
    if (entry.target_party[i] == 0) buff.targetIdxList.push_back(entry.target_pos_ids[i]);
}

void ApplyEffectLog(Battle& battle, std::span<const MissionResultInfo::EffectLog> log) {
  constexpr int ParamUp = 1, OwnPartySkill = 4, RivalPartySkill = 5;
  // Both leaders count as active, whatever the log says.
  battle.own[0].isActivateSkill = battle.rival[0].isActivateSkill = true;
  for (const MissionResultInfo::EffectLog& entry : log) {
    // An entry of an own skill that isn't ParamUp still marks the skill as working and notes its
    // buff; it just changes no parameters.
    const bool isOwnSkill = entry.source_type == OwnPartySkill;
    if (isOwnSkill && IsPlace(entry.source_id)) NoteOwnSkill(battle.own[entry.source_id], entry);
    if (entry.target_value_type == ParamUp) RaiseParameters(battle, entry, isOwnSkill);
    if (entry.source_type == RivalPartySkill && IsPlace(entry.source_id))
      battle.rival[entry.source_id].isActivateSkill = true;
  }
  // Fighters marked here without a log entry have no noted buffs: they get a phase for their
  // skill, but light up nobody.
  if (Z8::IsShootin() || (isSuperKakuseiMode && Util::IsDebug()))
    for (MissionCharacterInfo& fighter : battle.own) fighter.isActivateSkill = true;
}

// ---- phases and buffs

// In each phase, each position shows one skill at most.
static void SetSkillActivatePhase(Battle& battle) {
  battle.lastCutInPhase = 0;
  for (const PositionType position : positions) {
    // The count starts again for each position and goes by place. If the second and third fighters
    // of a position have working skills, they get phases 1 and 2. The highest count becomes
    // lastCutInPhase: counts of 2, 0 and 3 give 3.
    int phase = 0;
    for (int place = FirstPlaceOf(position); place < FirstPlaceOf(position) + 3; ++place)
      if (battle.own[place].isActivateSkill) battle.own[place].skillActivePhase = ++phase;
    battle.lastCutInPhase = std::max(battle.lastCutInPhase, phase);
  }
}

static void ShowBuffs(Camp& camp, const MissionCharacterInfo& source, int phase) {
  for (const SkillBuffInfo& buff : source.buffInfoList)
    for (const int place : buff.targetIdxList)
      if (IsPlace(place)) {
        // Several buffs can reach the same fighter in one phase, but there is room for one, so
        // JudgePriorityBuff chooses between the one already there and the new one.
        BuffType& shown = camp[place].buffParticle[phase];
        shown = JudgePriorityBuff(shown, buff.type);
      }
}

// ---- who attacks when

using Pair = std::array<BattleActionType, 2>;
using Pattern = std::array<Pair, 3>;

// A pattern has one row for each of a position's three fighters, and a row holds that fighter's
// two actions in a phase.
static const Pattern& PatternOf(const Battle& battle, int own, int rival) {
  using enum BattleActionType;
  static constexpr Pattern overwhelmPattern = {{{Attack, Defense}, {Attack, Offset}, {Attack, Offset}}},
                           thrashedPattern = {{{Attack, Defense}, {Attack, Defense}, {Attack, Defense}}},
                           narrowMarginPattern = {{{Attack, Defense}, {Attack, Defense}, {Attack, Offset}}};
  // This must come before the comparison: DisasterBattle passes zeros as powers, and 0 <= 0 would
  // pick overwhelmPattern.
  if (battle.IsDisaster()) return narrowMarginPattern;
  // The limit itself counts: 150 against 100 is overwhelming, 100 against 150 is thrashed, and 120
  // against 100 is a narrow margin.
  if (float(rival) * 1.5f <= float(own)) return overwhelmPattern;
  return float(own) * 1.5f <= float(rival) ? thrashedPattern : narrowMarginPattern;
}

static std::array<int, 3> Shuffled(Random& random) {
  std::array<int, 3> order{0, 1, 2};
  Shuffle(order, random);
  return order;
}

static void PlanActions(Battle& battle, PositionType position, const Pattern& pattern, Random& random) {
  const int first = FirstPlaceOf(position);
  // Drawn once, so a fighter keeps its delay of 0, 0.5 or 1 second through all phases. The rows
  // below are drawn again for each phase, so its actions vary.
  const std::array<int, 3> slots = Shuffled(random);
  for (int phase = 1; phase <= battle.TotalPhaseNum(); ++phase) {
    const std::array<int, 3> rows = Shuffled(random);
    // A buff on any of the three brings forward the second action of all three, from 7/3 to 2
    // seconds after the first.
    const bool hasBuff = std::any_of(&battle.own[first], &battle.own[first] + 3, [phase](const auto& fighter) {
      return fighter.buffParticle[phase] != BuffType::None;
    });
    for (int i = 0; i < 3; ++i) {
      MissionCharacterInfo& fighter = battle.own[first + i];
      const bool usesSkill = fighter.isActivateSkill && fighter.skillActivePhase == phase;
      // For example, a fighter in slot 1 whose skill works in phase 2 acts at battlePhaseStartTime
      // + onePhaseTime + 0.5 + 1/3.
      const double time = Schedule::battlePhaseStartTime + (phase - 1) * Schedule::onePhaseTime + slots[i] * 0.5 +
                          (usesSkill ? 1.0 / 3 : 0);
      Pair pair = pattern[rows[i]];
      // Swapping at random decides whether the fighter attacks first or second; the times stay as
      // they are.
      if (random.Int(0, 2) == 1) std::swap(pair[0], pair[1]);
      fighter.actionList.push_back({time, pair[0], phase});
      fighter.actionList.push_back({time + (hasBuff ? 2 : 7.0 / 3), pair[1], phase});
    }
  }
}

void SetupAttackInfo(Battle& battle, const std::array<int, 3>& ownPower, const std::array<int, 3>& rivalPower,
                     Random& random) {
  // Phases come first: ShowBuffs uses skillActivePhase as an index, and PlanActions needs
  // lastCutInPhase and the buffs.
  SetSkillActivatePhase(battle);
  // The loop reads from a copy, because ShowBuffs writes into battle.own.
  const Camp sources = battle.own;
  // The leader's buffs go to index 0. Battle phases count from 1, so these don't affect hasBuff in
  // PlanActions.
  for (const MissionCharacterInfo& source : sources)
    if (source.isActivateSkill) ShowBuffs(battle.own, source, source.place == 0 ? 0 : source.skillActivePhase);
  for (size_t i = 0; i < std::size(positions); ++i)
    PlanActions(battle, positions[i], PatternOf(battle, ownPower[i], rivalPower[i]), random);
}

// ---- from the store

static void FillOwnCamp(Battle& battle, int partyNo) {
  // A row id of 0 or less is an empty slot, which keeps only its number. Any other id must belong
  // to a card in my_mini, since the result is dereferenced.
  const MyMiniParties::Slots& rows = Store().my_mini_parties->GetPartyRowIds(partyNo);
  for (int place = 0; place < places; ++place)
    if (rows[place] > 0) battle.own[place] = MakeFighter(*Store().my_mini->GetCardInfo(rows[place]), place);
}

static Battle DisasterBattle(const HomeData::YakusaiResultInfo::Info& result, Random& random) {
  Battle battle{.mode = ModeType::Disaster,
                .isWin = result.final_judge_result >= 1,
                .finalScore = result.final_score,
                .isHighScore = result.is_high_score,
                .stage = result.end_yakusai.butai_info,
                .disaster = result.start_yakusai,
                .disasterAfter = result.end_yakusai};
  NumberPlaces(battle.own);
  NumberPlaces(battle.rival);
  FillOwnCamp(battle, result.party_no);
  ApplyEffectLog(battle, result.effect_log);
  SetupAttackInfo(battle, {}, {}, random);
  return battle;
}

static Battle TrainingBattle(const MissionResultInfo::Info& result, Random& random) {
  Battle battle{.mode = ModeType::Training,
                .isWin = result.final_judge_result >= 1,
                .finalScore = result.final_score,
                .isHighScore = result.is_high_score,
                .stage = *Store().mission_stage_pick_info};
  for (size_t i = 0; i < battle.isPositionWin.size(); ++i)
    battle.isPositionWin[i] = result.position_judge_result[i] > 0;
  NumberPlaces(battle.own);
  NumberPlaces(battle.rival);
  FillOwnCamp(battle, result.party_no);
  // The rival may bring fewer characters than there are places, and some entries may be `none`;
  // those places stay empty.
  const auto& rivals = Store().mission_select_info->GetSingleRival(result.rival_no).mission_characters;
  for (int place = 0; place < std::min(places, int(rivals.size())); ++place)
    if (rivals[place].card_id != MissionCharaId::none) battle.rival[place] = MakeFighter(rivals[place], place);
  ApplyEffectLog(battle, result.effect_log);
  SetupAttackInfo(battle, result.self_params_total, result.rival_params_total, random);
  return battle;
}

// The mission type decides which of the two stored results is read. Each call builds a new Battle
// and draws its timing again.
Battle CurrentBattle(Random& random) {
  return Store().story_to_read->miss_info.mission_type == MissionStartType::yakusai
             ? DisasterBattle(Store().yakusai_result_info->GetResult(), random)
             : TrainingBattle(Store().mission_result_info->GetResult(), random);
}

}  // namespace Mission
