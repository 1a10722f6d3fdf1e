// The backgrounds that players can own and choose for their home, and the ones that replace them on birthdays.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class BackgroundTable {
 public:
  struct Info {
    BackgroundId id{};
    std::string background_name;
    std::string image_name;  // without the suffix for the time of day
    int sort_no = 0;
    std::string description;
    DateTime start_time;
    int display_status = 0;  // in lists: 1: always shown, 2: only if the player owns it
  };

  BackgroundTable() = default;
  explicit BackgroundTable(const Sheet& sheet);
  const Info& GetInfo(BackgroundId id) const;  // an empty row for an unknown background, or before its start
  std::vector<BackgroundId> GetList() const;   // the backgrounds whose period has started

 private:
  OrderedMap<BackgroundId, Info> dict;
};

enum class SPBackgroundType : int32_t { CharaBD = 1, UserBD };  // the birthday of a character or of the player

class SpecialBackgroundTable {
 public:
  struct Info {
    DateTime start_time, end_time;                        // both inclusive; an end of Min: no end
    BackgroundId background_id{}, after_background_id{};  // the background, and the one that replaces it
    SPBackgroundType type{};
  };

  SpecialBackgroundTable() = default;
  explicit SpecialBackgroundTable(const Sheet& sheet);

  // Both are defined in game/, which knows the player.
  // The background that is shown in place of this one now; usually itself.
  BackgroundId GetSpecialBackgroundId(BackgroundId before_id) const;
  // The name of the picture to load. bgName: that of the background itself, with the suffix for the time of day.
  std::string GetBackgroundSwitchName(BackgroundId id, std::string bgName) const;

  // Whether today is that day's anniversary; February 29 falls on March 1 in other years.
  static bool IsDayMatch(DateTime today, int targetDay, int targetMonth, int targetYear);

 private:
  std::vector<Info> table;
};

}  // namespace Manager
