/*
 * Reads the special illustrations that the player owns, checking them against the store's
 * special_illust_table, which must therefore be filled first.
 */
#include "data/items/owned_ids.h"

#include "data/data_manager.h"
#include "data/items/special_illust_table.h"

namespace Manager {

SpecialIllustInfo::SpecialIllustInfo(const Json& user) : OwnedIds(user, "special_illust_ids") {
  const SpecialIllustTable& table = *Store().special_illust_table;
  std::erase_if(list, [&](SpecialIllustId id) { return !table.HasSpecialIllust(id); });
}

}  // namespace Manager
