// The titles that players can wear.
#pragma once

#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

// Filled from its sheet when constructed and only read afterwards; a default-constructed table has
// no titles.
class ShouguoTable {
 public:
  struct Info {
    ShougouId id{};
    std::string name, description;
  };

  ShouguoTable() = default;
  explicit ShouguoTable(const Sheet& sheet);
  // The reference can point into dict, so don't keep it longer than the table.
  const Info& GetInfo(ShougouId id) const { return dict.Get(id); }

 private:
  OrderedMap<ShougouId, Info> dict;
};

}  // namespace Manager
