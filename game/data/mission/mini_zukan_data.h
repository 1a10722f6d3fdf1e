// MiniZukanData: the album of mission characters: how often each was awakened, and its best results.
#pragma once

#include <array>

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Json;

namespace Manager {

class MiniZukanData {
 public:
  struct BestInfo {
    std::vector<int> param;  // the five parameters, Passion to Pride
    int score = 0;
    std::vector<CharacteristicId> characteristics;
    std::array<bool, 3> acquired_positions{};  // which of its form's three positions it had learnt
    std::string date;                          // "2024/4/1"
  };
  struct Info {
    MissionCharaId id{};
    std::vector<BestInfo> best3_mini;  // up to three, the best first
  };

  MiniZukanData() = default;
  explicit MiniZukanData(const Json& reply);
  void AddInfo(MissionCharaId id, const Json& results);  // call it when the character was awakened

  const Info& Getinfo(MissionCharaId id) const { return dict.Get(id); }
  DateTime GetTime(MissionCharaId id) const { return kakusei_count_dict.Get(id).first_created_time; }
  bool HasKyara(MissionCharaId id) const { return kakusei_count_dict.contains(id); }
  int GetKakuseiCount(MissionCharaId id) const { return kakusei_count_dict.Get(id).count; }

 private:
  struct AlbumInfo {
    int count = 0;
    DateTime first_created_time;
  };
  OrderedMap<MissionCharaId, Info> dict;
  OrderedMap<MissionCharaId, AlbumInfo> kakusei_count_dict;
};

}  // namespace Manager
