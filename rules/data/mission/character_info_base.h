// CharacterInfoBase: one awakened character (also called mission character) of the player or of another player.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;

namespace Manager {

struct CharacterInfoBase {
  CharacterInfoBase() = default;
  explicit CharacterInfoBase(const Json& data);

  // The letter rank for the mean of the parameters. Its borders change when replies set third_anniv_gacha_release_flag.
  MissionCharaRank rank() const;

  int row_id = -1;
  MissionCharaId card_id{};
  // The five parameters, and the limits to which they can grow.
  std::vector<int> commu_bonus = std::vector<int>(5), commu_limit = std::vector<int>(5);
  std::vector<CharacteristicId> tokusei;
  int disaster_leader_skill_lv = 0, disaster_member_skill_lv = 0;
  int forging_leader_skill_lv = 0, forging_member_skill_lv = 0;
  int skill_lv_max = 0;  // the level to which each of the four skills can grow
  DateTime get_time;
  int score = 0;
  std::vector<bool> acquired_positions = std::vector<bool>(3);
  float special_bonus = 0;       // in per cent
  EventId effective_event_id{};  // the event in which special_bonus counts
  std::vector<MedalId> acquired_medal_ids;
  MedalId set_medal_id{};
  bool is_power_rank_new_record = true;  // after automatic training: whether it is the player's best character so far
};

}  // namespace Manager
