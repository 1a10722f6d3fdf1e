// The reprint event, in which the player chooses one of several former events and plays it again. A choice without
// rows reads as empty. Its bonuses are in event_effective.h.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class RewardGroupTable;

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
  MultipleReplayEventId GetMultipleReplayEventId(EventId id) const;     // the first that replays this event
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
    // One element for each step.
    std::vector<RewardGroupId> reward;
    std::vector<int> event_scenario_id, reward_point, hidden_flg;
    int scenario_count = 0;  // steps with a story

    // Some rewards can be had in the first few reprints only. The count is that of the reprints finished before.
    bool IsWithheld(size_t step, int finishedReprints, const RewardGroupTable& rewards) const;
  };
  static constexpr int reprintsWithAllRewards = 5;

  MultipleReplayPointRewardTable() = default;
  explicit MultipleReplayPointRewardTable(const Sheet& sheet);
  const Info& GetRewardInfos(MultipleReplayEventId id) const { return dict.Get(id); }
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
