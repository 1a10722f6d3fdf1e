#include "data/items/my_item.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/master/client_store.h"
#include "data/reply.h"
#include "engine/text/text.h"
#include "util/text.h"

namespace Manager {

using namespace ItemIds;

MyItem::MyItem(const Json& reply) {
  if (reply.Has("items_end_time"))
    for (const auto& [id, end] : reply["items_end_time"].Members())
      item_date_dict.emplace(Reply::ToId<ItemID>(id), Reply::ToDate(end));
  for (const auto& [id, count] : reply["items"].Members()) AddInfo(Reply::ToId<ItemID>(id), count.Int());
}

// An item whose period is over isn't added any more, but one that is there is still updated.
void MyItem::AddInfo(ItemID id, int count) {
  const auto date = item_date_dict.find(id);
  const DateTime end = date == item_date_dict.end() ? DateTime::Min : date->second;
  const bool isOver = end != DateTime::Min && Store().GetAcutalServerTime() > end;
  if (!isOver || item_dict.contains(id)) item_dict[id] = {id, count, end};
}

void MyItem::UpdateItemInfo(const Json& reply) {
  if (!reply.Has("items")) return;
  for (const auto& [name, count] : reply["items"].Members()) {
    const auto id = Reply::ToId<ItemID>(name);
    AddInfo(id, count.Int());
    RefreshItemText(id);
    if (id == en) RefreshEnText();
    if (id == freeManaIshi || id == paidManaIshi) RefreshManaIshiText();
  }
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

void MyItem::SetItemCount(ItemID id, int count) { item_dict[id] = {id, count, GetInfo(id).end_time}; }

// ---- labels

static void Show(const Ref<Text>& text, int count) {
  if (text) text->SetText(Util::Get3DigitSring(count));
}

void MyItem::SetItemText(ItemID id, const Ref<Text>& text) {
  if (!text) return;
  item_text_refesh_dict[id] = text;
  RefreshItemText(id);
}

void MyItem::SetManaIshiText(const Ref<Text>& text) {
  mana_ishi_text = text;
  RefreshManaIshiText();
}

void MyItem::SetEnText(const Ref<Text>& text) {
  en_text = text;
  RefreshEnText();
}

void MyItem::RefreshItemText(ItemID id) const {
  const auto label = item_text_refesh_dict.find(id);
  if (label != item_text_refesh_dict.end()) Show(label->second, GetitemCount(id));
}

void MyItem::RefreshManaIshiText() const {
  Show(mana_ishi_text, GetitemCount(freeManaIshi) + GetitemCount(paidManaIshi));
}

void MyItem::RefreshEnText() const {
  Show(en_text, GetitemCount(en));
  RefreshItemText(en);
}

int Held(ItemID item) { return ClientStore().my_item->GetitemCount(item); }
int Spendable(ItemID currency) { return Held(currency) + (currency == freeManaIshi ? Held(paidManaIshi) : 0); }

}  // namespace Manager
