/*
 * Keeps the counts of the player's items and the dates on which they expire. Server replies go
 * through AddInfo, which applies the expiry rule, while SetItemCount writes a count directly. The
 * free functions at the end read the same data from the store and treat paid and free stones as
 * one purse where a price allows it.
 */
#include "data/items/my_item.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/master/server_now.h"
#include "data/reply.h"

namespace Manager {

using namespace ItemIds;

MyItem::MyItem(const Json& reply) {
  // The dates must be read before the items, because AddInfo looks them up to decide whether a new
  // item has expired.
  if (reply.Has("items_end_time"))
    for (const auto& [id, end] : reply["items_end_time"].Members())
      item_date_dict.emplace(Reply::ToId<ItemID>(id), Reply::ToDate(end));
  for (const auto& [id, count] : reply["items"].Members()) AddInfo(Reply::ToId<ItemID>(id), count.Int());
}

// An item that has expired isn't added any more; but if the player has it already, its count is still updated.
void MyItem::AddInfo(ItemID id, int count) {
  const auto date = item_date_dict.find(id);
  const DateTime end = date == item_date_dict.end() ? DateTime::Min : date->second;
  // DateTime::Min stands for no expiry, and an item is still valid at the exact moment of its end.
  const bool isOver = end != DateTime::Min && ServerNow() > end;
  if (!isOver || item_dict.contains(id)) item_dict[id] = {id, count, end};
}

void MyItem::UpdateItemInfo(const Json& reply) {
  // A reply without items changes nothing, and items that a reply doesn't name keep their counts.
  // Expiry dates are read in the constructor only.
  if (!reply.Has("items")) return;
  for (const auto& [id, count] : reply["items"].Members()) AddInfo(Reply::ToId<ItemID>(id), count.Int());
}

ItemInfo MyItem::GetInfo(ItemID id) const {
  const auto item = item_dict.find(id);
  return item == item_dict.end() ? ItemInfo() : item->second;
}

std::vector<ItemInfo> MyItem::GetAllItems() const {
  std::vector<ItemInfo> items;
  for (const auto& [id, item] : item_dict) items.push_back(item);
  return items;
}

std::vector<ItemInfo> MyItem::GetItemByType(ItemType type) const {
  std::vector<ItemInfo> items = GetAllItems();
  const ItemTable& table = *Store().item_table;
  std::erase_if(items, [&](const ItemInfo& item) { return table.GetInfo(item.id).type != type; });
  return items;
}

// Carries over the end time already stored, as replacing the whole entry would otherwise lose it.
void MyItem::SetItemCount(ItemID id, int count) { item_dict[id] = {id, count, GetInfo(id).end_time}; }

Stones Stones::SpendFreeFirst(int64_t count) const {
  // What the free stones can't cover falls to the paid ones: with 100 paid and 30 free, a price of
  // 50 leaves a rest of 20, so 80 paid and 0 free remain.
  const int64_t rest = std::max<int64_t>(count - free, 0);
  return {.paid = int(std::max<int64_t>(paid - rest, 0)), .free = int(std::max<int64_t>(free - count, 0))};
}

int Held(ItemID item) { return Store().my_item->GetitemCount(item); }
Stones HeldStones() { return {.paid = Held(paidManaIshi), .free = Held(freeManaIshi)}; }
// The two kinds aren't equal: a price in paid stones can't be met with free ones, so that currency
// counts alone.
int Spendable(ItemID currency) { return currency == freeManaIshi ? HeldStones().Total() : Held(currency); }

}  // namespace Manager
