// The pictures that can take the place of the card on the home screen.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

namespace Campaign {
enum class HomeCardAnimeType : int32_t { None, Movie, Effect };
}

class SpecialIllustTable {
 public:
  struct Info {
    SpecialIllustId id{};
    std::string special_illust_name;
    CharaId character_id{};
    DateTime start_time;
    int no = 0;  // the number that is shown with it
    std::string description;
    int home_position_size = 0;  // percent
    int home_position_x = 0, home_position_y = 0;
    int serif_position = 0;  // 1: the home screen shows the speech balloon above the character
    Campaign::HomeCardAnimeType anime_type{};
  };

  SpecialIllustTable() = default;
  explicit SpecialIllustTable(const Sheet& sheet);

  bool HasSpecialIllust(SpecialIllustId id) const { return dict.contains(id); }  // also before its start
  const Info& GetInfo(SpecialIllustId id) const;  // an empty row for an unknown illustration, or before its start
  std::vector<SpecialIllustId> GetList() const;   // the illustrations whose period has started

 private:
  OrderedMap<SpecialIllustId, Info> dict;
};

}  // namespace Manager
