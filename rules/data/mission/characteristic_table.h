// The characteristics that training can give. One exists for the lookups from its start time on.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class CharacteristicType : int32_t { White = 1, Red, Green, Blue, Purple, Event };

class CharacteristicTable {
 public:
  struct Info {
    CharacteristicId id{};
    std::string name, description;
    CharacteristicType type{};
    int rank = 0;                            // 1 to 4, as rarities are
    int score = 0;                           // that it adds to a run's
    int give_parameter = 0, give_value = 0;  // the gain when a run gets the characteristic again
    std::string hint_text;                   // among the hints for awakening
    int search_flag = 0;                     // 1: the filter of training cards leaves it out
    DateTime start_time;
  };

  CharacteristicTable() = default;
  explicit CharacteristicTable(const Sheet& sheet);

  const Info& GetInfo(CharacteristicId id) const;  // its id is none for a miss
  std::vector<Info> GetInfoList() const;
  std::vector<CharacteristicId> GetAllId() const;
  std::vector<Info> GetInfoByType(CharacteristicType type) const;
  std::vector<Info> GetInfoByType(const std::vector<CharacteristicType>& typeList) const;
  std::vector<Info> GetSortedInfoByType(CharacteristicType type) const;  // by rank, then by id

  const OrderedMap<CharacteristicId, Info>& AllRows() const { return dict; }  // released or not; needs no store

 private:
  OrderedMap<CharacteristicId, Info> dict;
};

}  // namespace Manager
