// The stamp rally: reading chapters of the main story earns stamps on cards that are open for a time.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Json;
class Sheet;

namespace Manager::HomeData {

class StampRallyCardTable {
 public:
  struct Info {
    int page_id = 0;
    std::vector<int> stamp_ids;  // as they are shown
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

// The player's stamps. A stamp is new from when it is earned until its window has shown it. Home replies leave this
// record alone.
class StampRallyInfo {
 public:
  using Ids = std::vector<int>;

  const Ids& AlreadyGetStampIds() const { return alreadyGetStampIds; }
  const Ids& NewStampIds() const { return newStampIds; }
  // The stamps earned by reading, until the player has been told of them. They are saved on the device.
  static Ids StoryReadStamps();
  static void ClearScenarioReadStamps();

  bool AlreadyStampIdContain(int stampId) const;
  bool NewStampIdContain(int stampId) const;

  void SetNewStampIds(const Ids& ids, bool scenarioRead);
  void SetAlreadyGetStampIds(Ids ids);  // they are no longer new

  // ---- by card
  std::vector<std::pair<int, bool>> GetStampClearState(int page_id) const;  // each stamp, and if it is shown as earned
  Ids GetNewStampIds(int page_id) const;
  bool IsPageAllClear(float part_id) const;

  // The window asks the server again only when the number of open cards has changed.
  void SetCalledStampRallyInfoApi(int pageCount) { calledPageCount = pageCount; }
  bool GetCalledStampRallyInfoApi(int pageCount) const { return calledPageCount == pageCount; }

 private:
  int calledPageCount = -1;
  Ids alreadyGetStampIds, newStampIds;
};

// The stamp rally in the last home reply. Home's notice goes by STAMP_REWARDS_TO_TELL, which outlasts further replies.
struct StampRallyPresentInfo {
  StampRallyPresentInfo() = default;
  explicit StampRallyPresentInfo(const Json& user);

  bool stamp_rally_present_flag = false;  // a reward for a completed card was sent
  void SetStampRallyPresentFlag() { stamp_rally_present_flag = false; }
};

}  // namespace Manager::HomeData
