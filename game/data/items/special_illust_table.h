// The pictures that can take the place of the card on the home screen.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

class SpecialIllustTable {
 public:
  struct Info {
    SpecialIllustId id{};
    std::string special_illust_name;
    DateTime start_time;
  };

  SpecialIllustTable() = default;
  explicit SpecialIllustTable(const Sheet& sheet);
  const Info& GetInfo(SpecialIllustId id) const;  // empty before its start, too

 private:
  OrderedMap<SpecialIllustId, Info> dict;
};

}  // namespace Manager
