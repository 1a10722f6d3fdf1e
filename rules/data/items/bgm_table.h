// The pieces of music that players can own and choose for their home.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class BgmTable {
 public:
  struct Info {
    BgmId id{};
    std::string bgm_name, image_name;
    std::string file_name;  // the name of its sound file
    int sort_no = 0;
    std::string description;
    DateTime start_time;
    bool display_flag = false;  // whether players can choose it
  };

  BgmTable() = default;
  explicit BgmTable(const Sheet& sheet);

  // An empty row for an unknown id. With isDisplayLimited, also for music that players can't choose, or not yet.
  const Info& GetInfo(BgmId id, bool isDisplayLimited) const;
  std::vector<BgmId> GetIdList_HomeSetting() const;  // the music that players can choose now
  std::vector<BgmId> GetIdList_All() const;

 private:
  OrderedMap<BgmId, Info> dict;
};

}  // namespace Manager
