// CharacterInfoBase: what rules read of an awakened character (also called mission character), of the player or of
// another one.
#pragma once

#include "util/ids.h"

namespace Manager {

struct CharacterInfoBase {
  int row_id = -1;
  MissionCharaId card_id{};
  // The five parameters, and the limits to which they can grow.
  std::vector<int> commu_bonus = std::vector<int>(5), commu_limit = std::vector<int>(5);
  std::vector<int> commu_limit_up = std::vector<int>(5);  // how many items have raised the limit of each parameter
  std::vector<CharacteristicId> tokusei;
  // The characteristics that can be unlocked, each with the growth points spent on it.
  std::vector<std::pair<CharacteristicId, int>> to_unlock_tokusei;
  int disaster_leader_skill_lv = 0, disaster_member_skill_lv = 0;
  int forging_leader_skill_lv = 0, forging_member_skill_lv = 0;
  int skill_lv_max = 0;  // the level to which each of the four skills can grow
  int score = 0;
  std::vector<bool> acquired_positions = std::vector<bool>(3);
  std::vector<int> position_grow_status = std::vector<int>(2);  // the growth points spent on position2 and position3
  std::vector<MedalId> acquired_medal_ids;
  MedalId set_medal_id{};
};

}  // namespace Manager
