// A disaster ("yakusai" in names: the monsters that parties of awakened characters fight), and the conditions of the
// stage on which a battle takes place.
#pragma once

#include "core/date_time.h"
#include "data/mission/mission_ids.h"
#include "data/mission/stage_gains.h"
#include "util/ids.h"

class Json;

namespace Manager::HomeData {

struct MissionStagePickInfo : Awakened::StageFavours {
  MissionStagePickInfo() = default;
  explicit MissionStagePickInfo(const Json& json);

  int weather = 0, place = 0, hint_id = 0;  // hint_id isn't used

  std::string GetBGName() const;
  // The characteristic with the highest score, except those of events; -1 if there is none.
  static CharacteristicId GetHighScoreCharacteristic(std::span<const EvaluationCharacteristic> characteristics);
};

struct YakusaiInfo {
  YakusaiInfo() = default;
  explicit YakusaiInfo(const Json& json);

  int id = 0;
  bool is_event = false;
  MissionCharaPosition pos{};
  int yakusai_model_id = 0;
  std::string name, name_br;  // the name in one line, and with line breaks
  int level = 0, rank = 0;
  int actual_hp = 0, max_hp = 0;
  std::string token;
  DateTime end_time;
  MissionStagePickInfo butai_info;
  bool can_skip = false;  // the player may skip the battle, having beaten this kind before
  // The position in a chain of disasters, from 1, and the chain's length.
  std::optional<int> disaster_current_index, disaster_total_count;

  bool Exist() const { return id > 0; }
  bool IsFighting() const { return actual_hp < max_hp; }  // whether it has been hit
  bool IsSuperDisaster() const { return rank == 4; }
  int GetRemainDisasterCount() const;  // how many disasters of the chain are left, with this one; 0 outside a chain
  TimeSpan GetEndTime() const;         // the time left to fight it
  bool IsTimeOver() const { return GetEndTime() <= TimeSpan(); }
};

}  // namespace Manager::HomeData
