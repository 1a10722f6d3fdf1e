// CaulisInfo: how the player stands in the Caulis event, and the replies that change it.
#pragma once

#include "core/date_time.h"
#include "core/member_list.h"
#include "core/ordered_map.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Json;

namespace Manager {
enum class RewardType : int32_t;
}

namespace CaulisEvent {

struct CaulisCommon {  // the beast's sympathy
  int sympathy_level = 0;
  int sympathy_exp = 0;  // of all levels together
};
CaulisCommon ReadCommon(const Json& reply);  // from its member "caulis_common"

struct UserCaulisTask {
  static constexpr int achieved = 2;  // a status

  explicit UserCaulisTask(const Json& elementData);

  int task_id, no, status, progress, required_progress;
  std::optional<DateTime> achieved_end_time;  // until when a finished daily task stays so
  std::optional<int> tab, reward_group_id, caulis_scenario_id;
};

struct BeastInteractionData {
  int interaction_point = 0;
  std::optional<DateTime> interaction_point_next_recover_time;  // none while nothing recovers
  int satiety_degree = 0;
  std::optional<DateTime> common_command_next_recover_time;  // when the satiety falls next
  MemberList<&BeastInteractionData::interaction_point, &BeastInteractionData::interaction_point_next_recover_time,
             &BeastInteractionData::satiety_degree, &BeastInteractionData::common_command_next_recover_time>
      members;
};
BeastInteractionData ReadBeastInteraction(const Json& reply);  // from its member "beast_interaction_data"

struct BattleReport {  // of a fight with one disaster
  int disaster_id = 0;
  int party_power = 0;
  int first_attack_index = 0;
  int attack_skill_bonus_power = 0;
  int damage_from_party = 0, damage_from_disaster = 0;
  int attack_skill_value = 0, defence_skill_value = 0;
  int turn_count = 0;
  int model_no = 0;
};

struct FinalBattleScore {
  int party_power = 0, skill_bonus_power = 0, damage_from_party = 0;
  std::vector<int> char_ids, char_hps_max, char_hps_final;  // char_ids: forms, not rows
};

struct DungeonHighScore {
  DateTime date;
  FinalBattleScore finalBattleScore;
  std::vector<BattleReport> battleReport;
};

struct DungeonData {
  bool start_flag = false;     // a run is under way,
  bool is_result_due = false;  // or the player has yet to see its result
  bool beast_flag = false;     // the beast goes with the party
  int retry_count = 0;
  Manager::CaulisBeastBlessingType beast_blessing_type{};
  int beast_blessing_clear_count = 0;
  OrderedMap<int, int> total_clear_counts, clear_counts;  // by dungeon; clear_counts: today's
  int last_dungeon_id = -1;
  OrderedMap<Manager::RewardType, std::vector<int>> limited_special_items;  // the limited items that no longer drop
};

}  // namespace CaulisEvent

namespace Manager {

// Updates the present box. True: some of the reply's rewards didn't fit, and went there.
bool StorePresents(const Json& reply);

struct CaulisInfo {
  CaulisInfo() = default;
  explicit CaulisInfo(const Json& reply);

  void TaskUpdate(const Json& data);  // from any reply's "!taskCaulis" and "!taskCaulisReceived"
  void ReflectCurrentSympathy(int after);
  void UpdateExploreGetRewardCount(OrderedMap<int, int> counts) { explore_get_reward_count = std::move(counts); }

  int GetClearCountPerDay(DungeonId id) const { return dungeon_data.clear_counts.Get(int(id)); }
  int GetTotalClearCount(DungeonId id) const { return dungeon_data.total_clear_counts.Get(int(id)); }
  int GetTotalClearCount() const;
  const CaulisEvent::DungeonHighScore& GetHighScore(DungeonId id) const { return dungeon_high_scores.Get(id); }
  int GetExploreGetRewardCount(int slotId) const { return explore_get_reward_count.Get(slotId); }

  CaulisEvent::CaulisCommon caulis_common;
  std::vector<CaulisEvent::UserCaulisTask> caulis_tasks;
  OrderedMap<int, int> explore_get_reward_count;  // by slot
  CaulisEvent::BeastInteractionData beast_interaction_data;
  bool transfer_dialog_flag = false;  // a resting run was lost when the account moved to this device
  std::optional<int> prologue_id;     // a story to show now
  CaulisEvent::DungeonData dungeon_data;
  OrderedMap<DungeonId, CaulisEvent::DungeonHighScore> dungeon_high_scores;

  // The player's choices on the way into a run. Every new record resets them.
  bool isDungeonNewStart = false;
  int useKeyId = 1;
  DungeonId playDungeonId{1};
};

struct CaulisEventOrdealRoomData {
  DungeonId selectRoomId{};  // of the room that is being prepared; 0 before the first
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
  bool hasOverflow = false;
};

struct CaulisBeastInteractionRecoverInfo {
  explicit CaulisBeastInteractionRecoverInfo(const Json& reply);

  CaulisEvent::CaulisCommon caulis_common;
  OrderedMap<ItemID, int> items;  // new counts
  CaulisEvent::BeastInteractionData beast_interaction_data;
};

}  // namespace Manager
