// The stages of missions and of the training ground, and the days on which they are open.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class MissionStageType : int32_t { main = 1, special };

// A stage refers to rows of MissionStageOpenDay; a missing one throws std::out_of_range.
class MissionStageTableP {
 public:
  struct Info {
    std::string name;
    KuniType kuni{};
    MissionStageType type{};
    DateTime open, end;  // Min: no limit
    std::vector<int> openDayIds;
    int colour = 0xffffff;  // the colour of the plate with the stage's name
  };

  MissionStageTableP() = default;
  explicit MissionStageTableP(const Sheet& sheet);

  const Info& GetInfo(MissionStageId id) const { return dic.Get(id); }

  // Both are defined in game/, which looks into the table of open days.
  bool IsDayOfWeekSpecialStage(MissionStageId id) const;  // whether it has a period, or today is one of its days
  // The text that tells how long it is still open, as rich text.
  static std::string GetTimeText(const Info& missionInfo);

 private:
  OrderedMap<MissionStageId, Info> dic;
};

class MissionStageOpenDay {
 public:
  struct Info {
    std::vector<int> dayTypes;   // weekdays; Sunday is 0
    DateTime openTime, endTime;  // only the time of day counts; Min: the start or end of the game's day

    // When it closes on this day. day: the start of the game's day, 04:00; earlier times belong to the next morning.
    DateTime EndOf(DateTime day) const;
  };

  MissionStageOpenDay() = default;
  explicit MissionStageOpenDay(const Sheet& sheet);
  const OrderedMap<int, Info>& GetDic() const { return dic; }

 private:
  OrderedMap<int, Info> dic;
};

}  // namespace Manager
