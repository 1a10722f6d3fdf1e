// CaulisInfo: the player's progress in the Caulis event, and the replies that change it.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_rules.h"

class Json;

namespace Manager {
enum class RewardType : int32_t;
}

namespace CaulisEvent {

struct CaulisCommon {  // the sympathy of the beast for the player
  int sympathy_level = 0;
  int sympathy_exp = 0;  // the total, not only that of the current level
};
CaulisCommon ReadCommon(const Json& reply);  // from its member "caulis_common"

struct UserCaulisTask {
  static constexpr int achieved = 2;  // the value of `status` for a finished task

  explicit UserCaulisTask(const Json& elementData);

  int task_id, no, status, progress, required_progress;  // task_id and `no` are the key of a row of CaulisTaskTable
  std::optional<DateTime> achieved_end_time;             // only for daily tasks: when the task starts anew
  std::optional<int> tab, reward_group_id, caulis_scenario_id;
};

BeastInteractionData ReadBeastInteraction(const Json& reply);  // from its member "beast_interaction_data"

struct BattleReport {  // about the battle with one disaster of a run
  int disaster_id = 0;
  int party_power = 0;               // without the skill's bonus
  int first_attack_index = 0;        // the party's member who struck first; -1: none
  int attack_skill_bonus_power = 0;  // the party's power with the bonus of attack_skill_value
  int damage_from_party = 0, damage_from_disaster = 0;
  int attack_skill_value = 0, defence_skill_value = 0;  // the skills found in the run, in per cent
  int turn_count = 0;
  int model_no = 0;
};

struct FinalBattleScore {
  int party_power = 0, skill_bonus_power = 0, damage_from_party = 0;  // skill_bonus_power: the bonus in per cent
  std::vector<int> char_ids, char_hps_max, char_hps_final;            // char_ids are MissionCharaIds, not row ids
};

struct DungeonHighScore {
  DateTime date;
  FinalBattleScore finalBattleScore;
  std::vector<BattleReport> battleReport;
};

struct DungeonData {
  bool start_flag = false;     // the player is in a run
  bool is_result_due = false;  // the run is over, but the player hasn't seen its result yet
  bool beast_flag = false;     // the beast accompanies the party
  int retry_count = 0;         // how often the player has paid to go on after a defeat in this run
  Manager::CaulisBeastBlessingType beast_blessing_type{};
  int beast_blessing_clear_count = 0;                     // the number of completed runs when the blessing was given
  OrderedMap<int, int> total_clear_counts, clear_counts;  // by DungeonId; clear_counts: only today's
  int last_dungeon_id = -1;
  // The items that no longer drop for this player, as their limit is reached; ids by type.
  OrderedMap<Manager::RewardType, std::vector<int>> limited_special_items;
};

}  // namespace CaulisEvent

namespace Manager {

// Updates the present box from a reply. Returns true if rewards exceeded the player's limits and went to the present
// box.
bool StorePresents(const Json& reply);

struct CaulisInfo {
  CaulisInfo() = default;
  explicit CaulisInfo(const Json& reply);

  // Updates the tasks that any reply lists in "!taskCaulis" and "!taskCaulisReceived".
  void TaskUpdate(const Json& data);
  void ReflectCurrentSympathy(int after);  // after: the new total experience
  void UpdateExploreGetRewardCount(OrderedMap<int, int> counts) { explore_get_reward_count = std::move(counts); }

  int GetClearCountPerDay(DungeonId id) const { return dungeon_data.clear_counts.Get(int(id)); }
  int GetTotalClearCount(DungeonId id) const { return dungeon_data.total_clear_counts.Get(int(id)); }
  int GetTotalClearCount() const;
  const CaulisEvent::DungeonHighScore& GetHighScore(DungeonId id) const { return dungeon_high_scores.Get(id); }
  int GetExploreGetRewardCount(int slotId) const { return explore_get_reward_count.Get(slotId); }

  CaulisEvent::CaulisCommon caulis_common;
  std::vector<CaulisEvent::UserCaulisTask> caulis_tasks;
  OrderedMap<int, int> explore_get_reward_count;  // today's rewarded explorations, by slot
  CaulisEvent::BeastInteractionData beast_interaction_data;
  // Whether to tell the player that an interrupted run was lost when the account moved to this device.
  bool transfer_dialog_flag = false;
  std::optional<int> prologue_id;  // the story to play before the event opens, if it hasn't been seen
  CaulisEvent::DungeonData dungeon_data;
  OrderedMap<DungeonId, CaulisEvent::DungeonHighScore> dungeon_high_scores;

  // The player's choices for the run that they are about to start. Each reply that replaces this record resets them.
  bool isDungeonNewStart = false;
  int useKeyId = 1;  // a row of CaulisDungeonKeyRateTable
  DungeonId playDungeonId{1};
};

struct CaulisEventOrdealRoomData {
  DungeonId selectRoomId{};  // the ordeal room for which the player prepares; 0 before the first
};

// ---- the beast's replies

struct CaulisBeastInteractionDoCommandInfo {
  struct PresentItem {
    RewardType type{};
    int id = 0;
    int count = 0;
  };

  CaulisBeastInteractionDoCommandInfo() = default;
  explicit CaulisBeastInteractionDoCommandInfo(const Json& reply);  // also updates the present box and the tasks

  CaulisEvent::CaulisCommon caulis_common;
  int before_sympathy_exp = 0, after_sympathy_exp = 0;
  int beast_response_id = 0;
  std::vector<PresentItem> present_item;
  OrderedMap<ItemID, int> items;  // new counts
  CaulisEvent::BeastInteractionData beast_interaction_data;
  bool hasOverflow = false;  // some rewards went to the present box: see StorePresents
};

struct CaulisBeastInteractionRecoverInfo {
  explicit CaulisBeastInteractionRecoverInfo(const Json& reply);

  CaulisEvent::CaulisCommon caulis_common;
  OrderedMap<ItemID, int> items;  // new counts
  CaulisEvent::BeastInteractionData beast_interaction_data;
};

}  // namespace Manager
