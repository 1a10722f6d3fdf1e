// The characters' love for the player: its levels, and the rewards of each level.
//
// Lookups find only the rows whose start had come when Refresh... was last called; before its first call they find
// none. LevelAt and RewardsAt need no such call.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class LoveLevelTable {
 public:
  struct Info {
    int level = 0;
    int next_level_love = 0;  // the love from this level to the next
    int sum_love = 0;         // the love at which this level begins; not used
    int total_love = 0;       // the love at which the next level begins
    DateTime start;
  };

  LoveLevelTable() = default;
  explicit LoveLevelTable(const Sheet& sheet);
  void RefreshStartedList();

  const std::vector<Info>& GetLoveLevelRewardList() const { return started_list; }
  // These two return the highest level for anything beyond it.
  Info GetInfoByLove(int actual_love) const;
  Info GetInfoByLevel(int level) const;
  float GetLovePercentual(int actual_love) const;  // 0 to 1 within the level; 1 at the highest
  int LevelAt(int actual_love, DateTime now) const;

 private:
  Info Highest() const { return started_list.empty() ? Info() : started_list.back(); }

  std::vector<Info> list, started_list;
};

class LoveRewardTable {
 public:
  struct Info {
    CharaId character_id{};
    int level = 0;
    RewardGroupId reward_group_id{};
    int story_id = 0;  // the row of LoveScenarioTable that the level unlocks; 0: none
    PhonographId phonographId{};
    DateTime start;
  };

  LoveRewardTable() = default;
  explicit LoveRewardTable(const Sheet& sheet);
  void RefreshStartedDict();

  // In the order of their levels.
  std::vector<Info> GetInfoListByChara(CharaId chara_id) const;
  // The rewards of the levels above before_level, up to after_level.
  std::vector<Info> GetInfoList(CharaId chara_id, int before_level, int after_level) const;
  std::vector<Info> RewardsAt(CharaId chara_id, int before_level, int after_level, DateTime now) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> dict, started_dict;
};

}  // namespace Manager
