/*
 * An item counts as held from one piece up; ItemID::none fails before the store is asked.
 */
#include "data/gacha/gacha_tables.h"

#include <cstdlib>

#include "data/data_manager.h"
#include "data/items/my_item.h"

using namespace Manager;

namespace GachaData {

bool GachaButtonTable::HasItem(ItemID id) { return id != ItemID::none && Store().my_item->GetitemCount(id) >= 1; }

}  // namespace GachaData
