// The stages of missions and of the training ground, and the days on which they are open.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class MissionStageType : int32_t { main = 1, special };

// An open day that a stage names and the other table lacks throws std::out_of_range.
class MissionStageTableP {
 public:
  struct Info {
    std::string name;
    KuniType kuni{};
    MissionStageType type{};
    DateTime open, end;  // Min: none
    std::vector<int> openDayIds;
    int colour = 0xffffff;  // of the plate that bears its name
  };

  MissionStageTableP() = default;
  explicit MissionStageTableP(const Sheet& sheet);

  const Info& GetInfo(MissionStageId id) const { return dic.Get(id); }
  bool IsDayOfWeekSpecialStage(MissionStageId id) const;    // it has a period, or today is one of its days
  static std::string GetTimeText(const Info& missionInfo);  // how long it stays open, as rich text

 private:
  OrderedMap<MissionStageId, Info> dic;
};

class MissionStageOpenDay {
 public:
  struct Info {
    std::vector<int> dayTypes;   // weekdays; Sunday is 0
    DateTime openTime, endTime;  // only the time of day counts; Min: the game's day

    DateTime EndOf(DateTime day) const;  // on this day of the game's; a time up to 04:00 is the next morning's
  };

  MissionStageOpenDay() = default;
  explicit MissionStageOpenDay(const Sheet& sheet);
  const OrderedMap<int, Info>& GetDic() const { return dic; }

 private:
  OrderedMap<int, Info> dic;
};

}  // namespace Manager
