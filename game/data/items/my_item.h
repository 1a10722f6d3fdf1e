// MyItem: the items that the player has.
#pragma once

#include <map>

#include "core/date_time.h"
#include "util/ids.h"

class Json;

namespace Manager {

enum class ItemType : int32_t;

struct ItemInfo {
  ItemID id{};
  int count = 0;
  DateTime end_time;  // DateTime::Min if the item doesn't expire
};

class MyItem {
 public:
  MyItem() = default;
  explicit MyItem(const Json& reply);

  int GetitemCount(ItemID id) const { return GetInfo(id).count; }
  ItemInfo GetInfo(ItemID id) const;
  std::vector<ItemInfo> GetAllItems() const;  // sorted by id
  std::vector<ItemInfo> GetItemByType(ItemType type) const;

  void SetItemCount(ItemID id, int count);
  void AddItemCount(ItemID id, int count) { SetItemCount(id, GetitemCount(id) + count); }
  void UpdateItemInfo(const Json& reply);

 private:
  void AddInfo(ItemID id, int count);  // sets the count; a new item that has expired is ignored

  std::map<ItemID, ItemInfo> item_dict;
  std::map<ItemID, DateTime> item_date_dict;  // when items expire
};

struct Stones {  // the mana stones of both kinds
  int paid = 0, free = 0;

  int Total() const { return paid + free; }
  // Returns what is left after paying, free stones first; neither kind falls below 0.
  Stones SpendFreeFirst(int64_t count) const;
  bool operator==(const Stones&) const = default;
};

// These read the player's items in the store.
int Held(ItemID item);
Stones HeldStones();
int Spendable(ItemID currency);  // how many the player can spend: prices in free stones can be paid with both kinds

}  // namespace Manager
