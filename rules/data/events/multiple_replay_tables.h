// The reprint event, in which the player chooses one of several former events and plays it again. For an unknown
// choice, lookups return empty values. Its bonuses are in event_bonuses.h.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class RewardGroupTable;

// The tabs of the choice: events that can always be chosen, events for a limited time, duo battles.
enum class ReprintEventTabStatus : int32_t { constancy = 1, limited, devereru };

class MultipleReplayDataTable {
 public:
  struct Info {
    EventId replay_event_id{};
    std::string event_name;
    std::vector<int> top_slide_no;  // the help pages that its top screen shows
    ReprintEventTabStatus tab{};
  };

  MultipleReplayDataTable() = default;
  explicit MultipleReplayDataTable(const Sheet& sheet);

  std::vector<MultipleReplayEventId> GetMultipleReplayEventId() const;  // all
  MultipleReplayEventId GetMultipleReplayEventId(EventId id) const;     // the first choice that repeats this event
  int GetEventCount() const { return int(dict.size()); }
  EventId GetReplayEventId(MultipleReplayEventId id) const { return dict.Get(id).replay_event_id; }
  const std::string& GetEventName(MultipleReplayEventId id) const { return dict.Get(id).event_name; }
  const std::vector<int>& GetTopSlideNo(MultipleReplayEventId id) const { return dict.Get(id).top_slide_no; }
  ReprintEventTabStatus GetTabId(MultipleReplayEventId id) const { return dict.Get(id).tab; }

 private:
  OrderedMap<MultipleReplayEventId, Info> dict;
};

class MultipleReplayPointRewardTable {
 public:
  struct Info {
    // Parallel lists with one element for each reward for event points.
    std::vector<RewardGroupId> reward;
    // hidden_flg: 1 for a reward that is given only in the player's first few reprints; see IsWithheld.
    std::vector<int> event_scenario_id, reward_point, hidden_flg;
    int scenario_count = 0;  // the number of rewards that have a story

    // Returns true if the reward is given only in the player's first few reprints (reprintsWithAllRewards), which are
    // over. step: the index in the lists; finishedReprints: how many reprints the player has completed before.
    bool IsWithheld(size_t step, int finishedReprints, const RewardGroupTable& rewards) const;
  };
  static constexpr int reprintsWithAllRewards = 5;

  MultipleReplayPointRewardTable() = default;
  explicit MultipleReplayPointRewardTable(const Sheet& sheet);
  const Info& GetRewardInfos(MultipleReplayEventId id) const { return dict.Get(id); }
  // Defined in game/, which knows the player.
  int GetHaveStoryCount(MultipleReplayEventId id) const;  // the number of its stories that the player has unlocked

 private:
  OrderedMap<MultipleReplayEventId, Info> dict;
};

class MultipleReplayHelpTable {
 public:
  MultipleReplayHelpTable() = default;
  explicit MultipleReplayHelpTable(const Sheet& sheet);
  const std::vector<std::string>& GetHelpNameList(MultipleReplayEventId id) const { return dict.Get(id); }

 private:
  OrderedMap<MultipleReplayEventId, std::vector<std::string>> dict;
};

}  // namespace Manager
