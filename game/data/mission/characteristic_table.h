// The characteristics that training can give.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

class CharacteristicTable {
 public:
  struct Info {
    CharacteristicId id{};
    int search_flag = 0;  // 1: the filter of training cards leaves it out
    DateTime start_time;
  };

  CharacteristicTable() = default;
  explicit CharacteristicTable(const Sheet& sheet);
  const Info& GetInfo(CharacteristicId id) const;  // empty before its start, too
  std::vector<CharacteristicId> GetAllId() const;  // that have started

 private:
  OrderedMap<CharacteristicId, Info> dict;
};

}  // namespace Manager
