// The characteristics (traits) that characters gain in training. Lookups ignore a characteristic until its start time,
// unless they say otherwise.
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
    int rank = 0;                            // 1 to 4, like Rarity
    int score = 0;                           // the points that it adds to a run's score
    int give_parameter = 0, give_value = 0;  // when a run gets it again: which parameter rises, and by how much
    std::string hint_text;                   // its text in the hints for awakening a form
    int search_flag = 0;                     // 1: the filter of training cards leaves it out
    DateTime start_time;
  };

  CharacteristicTable() = default;
  explicit CharacteristicTable(const Sheet& sheet);

  const Info& GetInfo(CharacteristicId id) const;  // an empty row, with id none, for an unknown one
  bool HasBegun(CharacteristicId id) const { return id != CharacteristicId::none && GetInfo(id).id == id; }
  std::vector<Info> GetInfoList() const;
  std::vector<CharacteristicId> GetAllId() const;
  std::vector<Info> GetInfoByType(CharacteristicType type) const;
  std::vector<Info> GetInfoByType(const std::vector<CharacteristicType>& typeList) const;
  std::vector<Info> GetSortedInfoByType(CharacteristicType type) const;  // sorted by rank, then by id

  const OrderedMap<CharacteristicId, Info>& AllRows() const { return dict; }  // all characteristics, released or not

 private:
  OrderedMap<CharacteristicId, Info> dict;
};

}  // namespace Manager
