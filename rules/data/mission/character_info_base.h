// CharacterInfoBase: a mission character as the player, or somebody else, has awakened it.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;

namespace Manager {

struct CharacterInfoBase {
  CharacterInfoBase() = default;
  explicit CharacterInfoBase(const Json& data);

  MissionCharaRank rank() const;  // of the mean parameter; the borders change with a release that replies tell of

  int row_id = -1;
  MissionCharaId card_id{};
  std::vector<int> commu_bonus = std::vector<int>(5), commu_limit = std::vector<int>(5);  // parameters, and their caps
  std::vector<CharacteristicId> tokusei;
  int disaster_leader_skill_lv = 0, disaster_member_skill_lv = 0;
  int forging_leader_skill_lv = 0, forging_member_skill_lv = 0;
  int skill_lv_max = 0;
  DateTime get_time;
  int score = 0;
  std::vector<bool> acquired_positions = std::vector<bool>(3);
  float special_bonus = 0;
  EventId effective_event_id{};  // in which the bonus counts
  std::vector<MedalId> acquired_medal_ids;
  MedalId set_medal_id{};
  bool is_power_rank_new_record = true;
};

}  // namespace Manager
