/*
 * Builds a character's record from the server's JSON and derives its rank from the mean of its
 * parameters. The constructor refuses a record without parameters, and rank() relies on that.
 */
#include "data/mission/character_info_base.h"

#include <numeric>

#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "util/json_extension.h"

namespace Manager {

using namespace JsonExtension;

MissionCharaRank CharacterInfoBase::rank() const {
  // The division drops the fraction: 700, 701 and 704 add up to 2105 and give 701. The cast keeps
  // the division signed.
  const int mean = std::reduce(commu_bonus.begin(), commu_bonus.end()) / int(commu_bonus.size());
  return Store().global_info->GetMissionKyaraRankByParam(mean);
}

CharacterInfoBase::CharacterInfoBase(const Json& data)
    : row_id(GetInt(data, "row_id")),
      card_id(MissionCharaId(GetInt(data, "mission_char_id"))),
      disaster_leader_skill_lv(GetInt(data, "disaster_leader_skill_lv")),
      disaster_member_skill_lv(GetInt(data, "disaster_member_skill_lv")),
      forging_leader_skill_lv(GetInt(data, "forging_leader_skill_lv")),
      forging_member_skill_lv(GetInt(data, "forging_member_skill_lv")),
      skill_lv_max(GetInt(data, "skill_lv_max")),
      score(GetInt(data, "score")) {
  TryGetIntArray(data, "basic_params", commu_bonus);
  // rank() divides by the number of these values, so an empty list must not get past this point.
  if (commu_bonus.empty()) throw JsonError("a character without parameters");
  TryGetIntArray(data, "basic_params_max", commu_limit);
  TryGetBoolArray(data, "acquired_positions", acquired_positions);
  TryGetEnumArray(data, "acquired_characteristics", tokusei);
  TryGetDateTime(data, "get_time", get_time);
  TryGetFloat(data, "special_bonus", special_bonus);
  TryGetEnum(data, "effective_event_id", effective_event_id);
  // This is the only read of a list whose success is checked directly; the others may fail and
  // leave their field as it was.
  if (!TryGetEnumArray(data, "acquired_medal_ids", acquired_medal_ids)) throw JsonError("no acquired_medal_ids");
  TryGetEnum(data, "set_medal_id", set_medal_id);
  if (data.Has("is_power_rank_new_record")) is_power_rank_new_record = GetBool(data, "is_power_rank_new_record");
}

}  // namespace Manager
