/*
 * Shows one row per growth item and keeps the rows in step with the growth selection in IkuData().
 * The list view compares the stock with what it last listed; a difference rebuilds the rows, and
 * in both cases they are then redrawn from the selection. The plus, minus and max buttons don't
 * touch the model here but pass the item id to the callbacks given to the list's Init, which
 * therefore has to run before the first RedrawItems.
 */
#include "cards/training/growth/card_grow_item_list_view.h"

#include "cards/training/controls.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "resources/item_sprite_loader.h"
#include "shell/home_scene_controller.h"

namespace party {

using namespace Manager;

static const KnownComponent<CardGrowItemListView> knownCardGrowItemListView;

// Meant to run once on a new row, since it adds click handlers. [=] copies the actions struct
// although the parameter is a reference, so the handlers don't depend on the caller's object.
void CardGrowItem::Init(ItemID id, int held, const Actions& actions) {
  const ItemTable::Info& item = Store().item_table->GetInfo(id);
  itemId = id;
  itemIcon->DisableCount();
  ItemSpriteLoader::ShowItem(*itemIcon, id);
  itemNameText->SetText(item.name);
  itemCountText->SetText(std::to_string(held));
  itemIcon->thisbutton->OnClick.Add(*this, [id] { Store().OpenItemInfo(id); });
  minusButton->OnClick.Add(*this, [=] { actions.plusOrMinus(id, -1); });
  plusButton->OnClick.Add(*this, [=] { actions.plusOrMinus(id, 1); });
  maxButton->OnClick.Add(*this, [=] { actions.max(id); });
}

void CardGrowItem::Redraw() {
  const GrowthSelection& growth = IkuData().growth;
  const int count = growth.Items().Get(itemId);
  ShowValue(*itemSelectCountText, std::to_string(count), count > 0);
  selectFrame->SetActive(count > 0);
  selectItemNumText->SetText(std::to_string(growth.GetGrowItemsNumber(itemId)));
  SetUsable(*minusButton, count > 0);
  SetUsable(*plusButton, growth.CanAddItem(itemId));
  SetUsable(*maxButton, growth.CanAddItem(itemId));
}

void CardGrowItem::Describe(Description& d) {
  using T = CardGrowItem;
  d.Members<&T::plusButton, &T::selectCountObj, &T::itemIcon, &T::itemNameText, &T::itemCountText,
            &T::itemSelectCountText, &T::selectItemNumText, &T::minusButton, &T::maxButton, &T::selectFrame>();
}

static std::vector<std::pair<ItemID, int>> HeldItems() {
  std::vector<std::pair<ItemID, int>> held;
  for (const ItemID id : IkuData().growth.GetGrowItemList()) held.emplace_back(id, Held(id));
  return held;
}

void CardGrowItemListView::Init(CardGrowItem::Actions rowActions) {
  actions = std::move(rowActions);
  HomeSceneController::Instance()->onStockChanged.Add(*this, [this] {
    if (IkuData().growth.growTargetCardRowId != noCard) RedrawItems();
  });
}

void CardGrowItemListView::RedrawItems() {
  // Order and counts both matter: going from 3 to 1 of an item rebuilds the list, while a change
  // of the selection alone keeps the rows and the scroll position.
  if (auto now = HeldItems(); now != held) {
    held = std::move(now);
    ListItems();
  }
  for (const auto& [id, row] : itemsDic) row->Redraw();
}

void CardGrowItemListView::ListItems() {
  // The map is emptied before the old rows are destroyed, so RowOf can't find them any more. A Ref
  // taken from RowOf before a rebuild doesn't lead to the new row.
  for (const auto& [id, row] : std::exchange(itemsDic, {})) Destroy(row->object);
  for (const auto& [id, count] : held) {
    itemsDic[id] = Instantiate<CardGrowItem>(scroll->content.Get());
    itemsDic[id]->Init(id, count, actions);
  }
  scroll->SetVerticalPosition(1);
  noHaveGrowItemText->SetActive(held.empty());
}

void CardGrowItemListView::Describe(Description& d) {
  d.Members<&CardGrowItemListView::scroll, &CardGrowItemListView::noHaveGrowItemText>();
}

}  // namespace party
