/*
 * Decides by a scan of the slots whether one more ingredient fits: MayJoin notes which event or
 * birthday the set is bound to, then tests the newcomer against it.
 */
#include "cooking/common/stuff_rules.h"

#include "core/contains.h"

namespace Cooking {

using namespace Manager;

int CountOf(const Stuffs& set, ItemID item) { return int(std::ranges::count(set, item)); }

bool HasRoom(const Stuffs& set) { return Contains(set, noStuff); }

bool MayJoin(const CookingIngredientTable& table, const Stuffs& set, ItemID item, CharaId chara) {
  if (!HasRoom(set)) return false;
  EventId setEvent{};
  ItemID setBirthdayItem{};
  for (const ItemID id : set) {
    // Empty slots are looked up too, so the table has to answer for noStuff.
    const CookingIngredientTable::Info& info = table.GetInfo(id);
    // An ingredient with both a birthday and an event counts as a birthday's.
    if (info.birthday_chara_id != CharaId())
      setBirthdayItem = id;
    else if (info.event_id != EventId::none)
      setEvent = info.event_id;
  }
  const CookingIngredientTable::Info& info = table.GetInfo(item);
  if (info.birthday_chara_id != CharaId())
    return info.birthday_chara_id == chara && setEvent == EventId::none &&
           (setBirthdayItem == noStuff || setBirthdayItem == item);
  if (info.event_id == EventId::none) return true;
  return setBirthdayItem == noStuff && (setEvent == EventId::none || setEvent == info.event_id);
}

}  // namespace Cooking
