/*
 * Answers questions about awakened characters by reading the tables and records behind Store(),
 * and keeps no state of its own apart from one shared empty form. Callers pass a row id for what
 * depends on the player's own data, such as parties and events, and a character or a form for what
 * follows from its values. A rank comes in two steps: a number is worked out or passed in, then a
 * table turns it into a Rank. The names built at the end are those under which pictures, figures
 * and effects are loaded.
 */
#include "cards/awakened/characters.h"

#include "cards/awakened/evaluation_points.h"
#include "core/contains.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/filters/mission_shibori.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/parties.h"
#include "data/master/global_info.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_skill_tables.h"
#include "data/mission/my_mini_parties.h"
#include "data/shops/passes.h"
#include "util/skill_icons.h"

namespace Awakened {

using namespace Manager;

MyMini::Card Owned(int rowId) { return Store().my_mini->GetCardInfo(rowId); }
const MyMini::Cards& AllOwned() { return Store().my_mini->GetAll(); }

// A card_id below 1 gets the same empty form on each call. It is static because a reference is
// returned, so callers may use the result without testing it first.
const Form& FormOf(const CharacterInfoBase& character) {
  static const Form none;
  return int(character.card_id) < 1 ? none : Store().mission_character_table->GetInfo(character.card_id);
}

// ---- ranks

int PowerOf(const MyMiniInfo& character) {
  // The score counts as it is, but rarity comes from the form, as the character's record holds no
  // more than a card_id for it.
  return Ikusei::IkuseiEvaluationPoints::CalculateIkuseiEvaluationPoint(
      Ikusei::ParamValue::Of(character.commu_bonus), character.score, FormOf(character).rarity,
      character.forging_leader_skill_lv, character.forging_member_skill_lv);
}

Rank PowerRankOf(const MyMiniInfo& character) { return RankOfPower(PowerOf(character)); }
// The power table counts ranks from 1 and Rank counts from 0, hence the subtraction: table rank 1
// becomes Rank 0. ScoreRankOf does the same, whereas the result for a single parameter needs no
// shift.
Rank RankOfPower(int power) { return Rank(int(Store().mission_character_power_rank_table->GetPowerRank(power)) - 1); }
Rank ScoreRankOf(int score) { return Rank(int(Store().mission_character_score_rank_table->GetScoreRank(score)) - 1); }
Rank ParameterRankOf(int value) { return Store().global_info->GetMissionKyaraRankByParam(value); }

std::vector<CharacteristicId> GetOrderTokusei(std::vector<CharacteristicId> ids) {
  // The negated rank puts high ranks first, and the id settles ties, so the order doesn't depend
  // on the input. Ids 5, 9 and 4 with ranks 2, 3 and 3 come out as 4, 9, 5. The list was taken by
  // value, so the caller's own stays as it was.
  std::ranges::sort(ids, {},
                    [](CharacteristicId id) { return std::pair(-Store().characteristic_table->GetInfo(id).rank, id); });
  return ids;
}

// ---- skills

static Util::Role RoleOf(SkillType type) { return IsLeaderSkill(type) ? Util::Role::Leader : Util::Role::Member; }

// Both kinds of skill take their name from the disaster skill of the form. The two branches differ
// in where description, icon and frame come from.
SkillLook LookOfSkill(const Form& form, SkillType type, int level) {
  const auto& skills = *Store().mission_skill_table;
  const MissionSkillId id = IsLeaderSkill(type) ? form.disaster_leader_skill_id : form.disaster_member_skill_id;
  const auto skill = skills.GetSkillinfoByLevel(id, level);
  if (IsDisasterSkill(type)) {
    // The effect is read at the highest level, not at the given one, so the icon stays the same
    // while the skill's level rises.
    const auto& effect = Store().mission_skill_effect_table->GetSkillInfoByLevel(id, skills.GetMaxLevel(id));
    return {skill.skill_name, skill.description, Util::GetDisasterSkillIconFileName(effect.effect_type, effect.target),
            Util::GetDisasterSkillFrame(RoleOf(type))};
  }
  SkillLook look{.name = skill.skill_name, .frame = Util::GetForgingSkillFrame(RoleOf(type))};
  if (IsLeaderSkill(type)) {
    const auto* leader = Store().forging_leader_skill_table->GetInfo(int(form.forging_leader_skill_id));
    // Without a row for the training skill, the look keeps its name and frame, and description and
    // icon stay empty. The member branch ends the same way.
    if (!leader) return look;
    look.description = leader->GetLeaderSkillDescription(level);
    look.icon = Util::GetLeaderSkillIconFileName(leader->SkillType);
  } else if (const auto* member = Store().forging_member_skill_table->GetInfo(int(form.forging_member_skill_id))) {
    look.description = member->GetMemberSkillDescription(level);
    look.icon = Util::GetMemberSkillIconFileName(member->SkillType, member->BuffTarget);
  }
  return look;
}

// ---- the parties that a character belongs to

static bool IsDungeonEvent() {
  return Store().event_info->IsContinuousBattleEvent() || Store().event_info->IsCaulisEvent();
}

Engagements EngagementsOf(int rowId) {
  Engagements held;
  held.disasterParty = std::ranges::any_of(Store().my_mini_parties->GetAll(), [rowId](const auto& party) {
    // noRow stands for no character, so it must not match an entry in a party's list.
    return rowId != noRow && std::ranges::count(party.cards_row_ids, rowId);
  });
  held.practiceParty = rowId != noRow && Store().user_forging_practice_party->Holds(rowId);
  held.stageParty = Contains(Forging::TrialParties::GetChallengeStagePartyAllMembers(), rowId) ||
                    Contains(Store().forgingLimitedPartyData->GetAllActiveCampaignMemberIds(), rowId);
  // The event's data is read only while a dungeon event is on and hasn't ended; otherwise
  // eventParty and dungeon stay false.
  if (IsDungeonEvent() && !Store().event_info->IsEndEvent() && rowId != noRow) {
    const EventCaulisEventInfo& event = *Store().EventCaulisEventInfo;
    const bool isInDungeonParty = event.IsSetDungeonParty(rowId);
    held.eventParty = isInDungeonParty || event.IsSetPartyChara(rowId);
    // Being in the dungeon party isn't enough: the run must have started too. A character found by
    // IsSetPartyChara alone has eventParty set but not dungeon.
    held.dungeon = isInDungeonParty && Store().caulis_info->dungeon_data.start_flag;
  }
  return held;
}

// ---- event bonuses

bool GetIsShowTokkou() { return Store().event_info->IsEventHoldOrPreparation() && !IsDungeonEvent(); }

bool IsMissionCharaEventStarted(int rowId) {
  return rowId != noRow && Store().eventEffective->IsMissionCharaEventStarted(rowId, MissionViewMode::none);
}

bool HasEventPass() { return Store().valid_passes_info->IsEventLimitedPass(); }

// ---- names of resources

std::string IconNameOf(MissionCharaId id) { return fmt::format("kakusei_chara_icon_{}", int(id)); }
// The id is written as a plain number without padding, so id 12 gives "mission_chara_12". The same
// holds for the other names here.
std::string FigureNameOf(MissionCharaId id) { return fmt::format("mission_chara_{}", int(id)); }
std::string IconNameOf(MedalId id) { return fmt::format("medal_icon_{}", int(id)); }
std::string EffectNameOf(MedalId id) { return fmt::format("medal_effect_{}", int(id)); }
std::string IconNameOf(CharacteristicId id) { return fmt::format("tokusei_icon_{}", int(id)); }

}  // namespace Awakened
