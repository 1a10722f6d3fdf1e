// The stamp rally: reading chapters of the main story earns stamps on cards that are open for a time.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager::HomeData {

class StampRallyCardTable {
 public:
  struct Info {
    int page_id = 0;
    std::vector<int> stamp_ids;  // in the order in which they are shown
    DateTime start_time, end_time;
  };

  StampRallyCardTable() = default;
  explicit StampRallyCardTable(const Sheet& sheet);

  const Info& GetInfo(int page_id) const { return dic.Get(page_id); }
  std::vector<Info> GetActivePageList() const;
  int GetPageId(int stamp_id) const;  // 0 without one

 private:
  OrderedMap<int, Info> dic;
};

class StampRallyRewardTable {
 public:
  struct Info {
    int stamp_id = 0;
    float part_id = 0;
    std::vector<int> chapter_ids;  // none: the stamp for completing the part
    RewardGroupId reward_group_id{};
  };

  StampRallyRewardTable() = default;
  explicit StampRallyRewardTable(const Sheet& sheet);

  const Info& GetInfo(int stamp_id) const { return dic.Get(stamp_id); }
  int GetPartClearStampId(float part_id) const { return partClearIdDic.Get(part_id); }  // 0 without one

 private:
  OrderedMap<int, Info> dic;
  OrderedMap<float, int> partClearIdDic;
};

}  // namespace Manager::HomeData
