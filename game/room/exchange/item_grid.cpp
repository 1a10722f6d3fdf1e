/*
 * Draws the cells of the item grid and runs the shelf that lists the player's tradable items by
 * tab. The shelf chooses the ids, the grid holds them, and each cell gets its look from the lookOf
 * function that the owner supplies. Restock rebuilds the list from the store, while Redraw
 * refreshes only looks and badges, so callers use the first when holdings change and the second
 * when the selection does.
 */
#include "room/exchange/item_grid.h"

#include "data/house/synthesis_info.h"
#include "data/items/my_item.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "room/magicalhouse/house.h"

using namespace Manager;
using namespace House;

namespace Home {

static const KnownComponent<ItemExchangeContentLoopVertical> knownGrid;
static const KnownComponent<WorkshopShelf> knownShelf;

// Empty for an item that belongs to no tab; such an item is counted in no badge.
static std::optional<int> TabOf(ItemID item) { return WorkshopTabOf(Store().item_table->GetInfo(item).type); }

// ---- a cell

void ExchangeItem::Init(const FuncList& funcList) {
  Z8Button& button = *object.Get<Z8Button>();
  button.long_click = true;
  button.OnClick.Add(Calls(funcList, 0));
  // The item is looked up at the time of the press, so the cell may be given another item after
  // Init.
  button.OnLongClick.Add(*this, [this] { Store().OpenItemInfo(Info()); });
}

void ExchangeItem::SetItemInfo(const Look& look) {
  // Ids below 1 aren't items; the cell is left as it was, without a lookup in the item table.
  if (int(Info()) < 1) return;
  const Rarity rarity = Store().item_table->GetInfo(Info()).rarity;
  ShowSprite(*itemIconImg, Store().GetItemSpriteFileName(Info()));
  ShowSprite(*frameImg, Icons::Frame(rarity));
  ShowSprite(*countFrameImg, Icons::CountFrame(rarity));
  // Without a count the badge is hidden, and the "0" written below isn't seen. The confirmation
  // uses this, as it gives only the selected number.
  countFrameImg->object.SetActive(look.count.has_value());
  itemCountText->SetText(std::to_string(look.count.value_or(0)));
  limitDateText->SetText(look.end_time == DateTime::Min ? "" : look.end_time.ToText("yyyy/MM/dd") + "まで");
  selectFrameObj->SetActive(look.isFramed);
  selectCountObj->SetActive(look.selected != 0);
  selectCountText->SetText(std::to_string(look.selected));
}

void ExchangeItem::Describe(Description& d) {
  using T = ExchangeItem;
  LoopContent::Describe(d);
  d.Members<&T::frameImg, &T::itemIconImg, &T::countFrameImg, &T::itemCountText, &T::limitDateText, &T::selectCountText,
            &T::selectFrameObj, &T::selectCountObj>();
}

void ItemExchangeContentLoopVertical::RedrawItem() {
  // Works on the cells' present items, so the order of the list doesn't change. Inactive cells are
  // passed over.
  for (const auto& cell : GetContentsList())
    if (cell->object.IsActiveSelf()) ContentSetInfo(*cell, cell->Info());
}

// ---- the shelf

void WorkshopShelf::Init(Setup setup) {
  // Both functions must be in place before Restock, which calls isOffered for held items and fills
  // the grid whose cells call lookOf.
  isOffered = std::move(setup.isOffered);
  contentLoop->lookOf = std::move(setup.lookOf);
  contentLoop->Init({}, {std::move(setup.onTap)});
  Restock();
  Redraw({});
}

void WorkshopShelf::OnTabButton(int id) {
  // The exchange returns the former tab, so a tap on the open tab doesn't rebuild the list.
  if (std::exchange(saveTabId, id) != id) Restock();
}

void WorkshopShelf::Restock() {
  std::vector<ItemID> items;
  // The order of the types here is the order of their items in the list. Types of the other tab
  // are filtered out below.
  for (const ItemType type : {ItemType::ikusei, ItemType::super_class_yakusai_appear_up, ItemType::mission})
    for (const ItemInfo& held : Store().my_item->GetItemByType(type))
      if (WorkshopTabOf(type) == saveTabId && held.count != 0 && isOffered(held.id)) items.push_back(held.id);
  SelectTab(tabButtons, saveTabId);
  // Has to come before the list is moved away in the last line.
  noItemTextObj->SetActive(items.empty());
  contentLoop->RefreshInfoList(std::move(items));
}

void WorkshopShelf::Redraw(const std::vector<ItemID>& chosen) {
  contentLoop->RedrawItem();
  for (int tab = 0; tab < int(selectCounts.size()); ++tab) {
    // Counts different items, not pieces: 5 of one item and 2 of another on the same tab give 2.
    const auto count = std::ranges::count(chosen, std::optional(tab), TabOf);
    selectCounts[tab]->SetText(std::to_string(count));
    selectCounts[tab]->object.Parent()->SetActive(count > 0);
  }
}

void WorkshopShelf::Describe(Description& d) {
  using T = WorkshopShelf;
  d.Members<&T::contentLoop, &T::tabButtons, &T::selectCounts, &T::noItemTextObj, &T::OnTabButton>();
}

}  // namespace Home
