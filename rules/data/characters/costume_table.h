// The costumes in which characters can stand in their rooms.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class CostumeTable {
 public:
  struct Info {
    CostumeId costume_id{};
    std::string model_name;
    int icon_id = 0;
    CharaId chara_id{};
  };

  CostumeTable() = default;
  explicit CostumeTable(const Sheet& sheet);

  const std::vector<Info>& GetInfoList(CharaId chara_id) const;
  int GetCostumeIconId(CharaId chara_id, CostumeId costume_id) const;  // 0 without the costume
  bool IsCostumeData(CharaId chara_id, CostumeId costume_id) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
  bool isLoaded = false;
};

}  // namespace Manager
