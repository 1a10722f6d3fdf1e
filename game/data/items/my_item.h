// MyItem: the items that the player has. Labels that show how many there are of one follow it.
#pragma once

#include <map>

#include "core/date_time.h"
#include "engine/ref.h"
#include "util/ids.h"

class Json;
class Text;

namespace Manager {

enum class ItemType : int32_t;

struct ItemInfo {
  ItemID id{};
  int count = 0;
  DateTime end_time;  // Min: it never ends
};

class MyItem {
 public:
  MyItem() = default;
  explicit MyItem(const Json& reply);

  int GetitemCount(ItemID id) const { return GetInfo(id).count; }
  ItemInfo GetInfo(ItemID id) const;
  std::vector<ItemInfo> GetAllItems() const;  // by id
  std::vector<ItemInfo> GetItemByType(ItemType type) const;

  void SetItemCount(ItemID id, int count);
  void AddItemCount(ItemID id, int count) { SetItemCount(id, GetitemCount(id) + count); }
  void UpdateItemInfo(const Json& reply);

  void SetItemText(ItemID id, const Ref<Text>& text);
  void SetManaIshiText(const Ref<Text>& text);  // free and paid mana stones together
  void SetEnText(const Ref<Text>& text);        // the money
  void RefreshItemText(ItemID id) const;
  void RefreshManaIshiText() const;
  void RefreshEnText() const;

 private:
  void AddInfo(ItemID id, int count);

  std::map<ItemID, ItemInfo> item_dict;
  std::map<ItemID, DateTime> item_date_dict;  // when items end
  std::map<ItemID, Ref<Text>> item_text_refesh_dict;
  Ref<Text> mana_ishi_text, en_text;
};

// Of the store's MyItem.
int Held(ItemID item);
int Spendable(ItemID currency);  // a price in free stones can be paid with both kinds

}  // namespace Manager
