// The backgrounds that players can own and choose for their home.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

class BackgroundTable {
 public:
  struct Info {
    BackgroundId id{};
    std::string background_name;
    DateTime start_time;
  };

  BackgroundTable() = default;
  explicit BackgroundTable(const Sheet& sheet);
  const Info& GetInfo(BackgroundId id) const;  // empty before its start, too

 private:
  OrderedMap<BackgroundId, Info> dict;
};

}  // namespace Manager
