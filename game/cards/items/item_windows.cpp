/*
 * Shows owned items as a grid of cells and turns taps on them into choices. The base class builds
 * the cells and their count badges, and asks its subclasses through Choose, Spare and IsBarred
 * what a tap does, how many pieces are left and which cells are blocked. ItemSelectWin writes each
 * choice straight into the shared ItemSelectSetData, whose `changed` event refreshes the badges.
 * EventItemSelectWin keeps its single choice to itself and hands it over on closing.
 */
#include "cards/items/item_windows.h"

#include "cards/items/item_select_set.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/icons.h"
#include "resources/item_sprite_loader.h"

using namespace Manager;

namespace {

constexpr ItemID noItem = ItemSelectSetData::noItem;
constexpr size_t slotCount = ItemSelectSetData::slotCount;

const MyItem& Owned() { return *Store().my_item; }

}  // namespace

// ---- the grid

void ItemGridWindow::Open(const std::vector<ItemID>& items) {
  // Cells are added without removing earlier ones, and item_objs keeps one per id, so the list
  // should name each item once.
  for (const ItemID id : items) CreateCell(id);
  no_item_text->SetActive(items.empty());
  this_win->Open();
}

void ItemGridWindow::CreateCell(ItemID id) {
  auto& cell = Instantiate<PresentItem>(content_rect.Get());
  item_objs[id] = cell;
  cell.object.SetName(fmt::format("Item{}", int(id)));
  cell.object.SetLocalScale(0.93f);
  cell.thisbutton->long_click = true;
  cell.thisbutton->OnLongClick.Add(*this, [id] { Store().OpenItemInfo(id); });
  // A barred item gets a mask instead of a click handler, so a tap on its cell never reaches
  // Choose.
  if (IsBarred(id))
    Instantiate<PresentItemMask>(&cell.object).Init({1, 1});
  else
    cell.thisbutton->OnClick.Add(*this, [this, id] { Choose(id); });

  const Rarity rarity = Store().item_table->GetInfo(id).rarity;
  // Spare is asked inside the callback, so the badge is right even if a choice was made after the
  // sprites were requested.
  const auto fill = [this, &cell, id](const ItemSpriteLoader::Sprites& sprites, bool) {
    // With a count of 0 the cell would have no badge.
    cell.Init(sprites[0], sprites[2], sprites[1], 1, Owned().GetInfo(id).end_time);
    cell.RefreshCount(std::max(Spare(id), 0));
  };
  ItemSpriteLoader::LoadForCell(cell, {Icons::Frame(rarity), Icons::CountFrame(rarity), Icons::OfItem(id)}, fill);
}

void ItemGridWindow::RefreshItemCount() {
  // Spare is negative if more slots hold the item than are owned; the badge then shows 0.
  for (const auto& [id, cell] : item_objs) cell->RefreshCount(std::max(Spare(id), 0));
}

void ItemGridWindow::CloseWindow() { CloseAndDestroy(*this_win, object); }

void ItemGridWindow::Describe(Description& d) {
  using T = ItemGridWindow;
  d.Members<&T::this_win, &T::content_rect, &T::no_item_text>();
}

// ---- the three slots

void ItemSelectWin::Init(std::shared_ptr<ItemSelectSetData> data, size_t selecting_index) {
  setData = std::move(data);
  // This also covers a switch to another set, which raises the same event and frees or takes other
  // pieces.
  setData->changed.Add(*this, [this] { RefreshItemCount(); });
  setView->Init(setData, true, [this](size_t slot) { UnSelectSlot(slot); });
  SetCurrentSlot(selecting_index);
  // If all slots are filled, the slot that was tapped stays current, and the next choice replaces
  // its item.
  if (setData->GetItemId(currentSlot) != noItem) GoToNextItem();
  Open(setData->OwnedItems());
}

void ItemSelectWin::SetCurrentSlot(size_t slot) {
  currentSlot = slot;
  kazari_select->SetLocalPosition(setView->Slot(slot).LocalPosition());
}

void ItemSelectWin::GoToNextItem() {
  // Searches onwards from the current slot and wraps around: from slot 1 it tries 2, then (1 + 2)
  // % 3 = 0. If neither is empty, the current slot stays.
  for (size_t step = 1; step < slotCount; ++step)
    if (const size_t slot = (currentSlot + step) % slotCount; setData->GetItemId(slot) == noItem)
      return SetCurrentSlot(slot);
}

void ItemSelectWin::Choose(ItemID id) {
  // An item with no piece left is refused, unless the current slot already holds it: choosing it
  // again takes no further piece and just moves on to the next empty slot.
  if (Spare(id) < 1 && setData->GetItemId(currentSlot) != id) return;
  setData->ChangeItem(currentSlot, id);
  GoToNextItem();
}

void ItemSelectWin::UnSelectSlot(size_t slot) {
  // The emptied slot becomes the current one, so the next item chosen goes there.
  SetCurrentSlot(slot);
  setData->ChangeItem(slot, noItem);
}

void ItemSelectWin::Reset() {
  // Empties the current set only; the items of the other sets stay.
  for (size_t slot = 0; slot < slotCount; ++slot) setData->ChangeItem(slot, noItem);
  SetCurrentSlot(0);
}

void ItemSelectWin::Describe(Description& d) {
  using T = ItemSelectWin;
  ItemGridWindow::Describe(d);
  d.Members<&T::setView, &T::kazari_select, &T::Reset, &T::Close>();
}

// ---- the event item

void EventItemSelectWin::Init(ItemID selected, Callback<ItemID> onClosed) {
  constexpr float rowHeight = 133.5f;
  constexpr size_t columns = 4, mostExtraRows = 4;  // if there are more, the list scrolls
  callback = std::move(onClosed);
  std::vector<ItemID> items;
  for (const ItemType type : {ItemType::yakusai_appearance_rate, ItemType::disaster_fixed_item})
    for (const ItemInfo& item : Owned().GetItemByType(type)) items.push_back(item.id);
  const size_t extraRows = items.size() > columns ? std::min(items.size() / columns, mostExtraRows) : 0;
  winRect->SetSize(winRect->Size() + Vec2{0, rowHeight * float(extraRows)});

  // The order matters: the slot starts empty, Open builds the cells, and then Choose applies the
  // earlier selection. If that item is no longer owned, Choose ignores it and the slot stays
  // empty.
  SetSelectedItem(noItem);
  Open(items);
  Choose(selected);
}

// The comparison counts as 1 for the chosen item: with 3 owned, its badge shows 2.
int EventItemSelectWin::Spare(ItemID id) const { return Owned().GetitemCount(id) - (id == selected_id); }

void EventItemSelectWin::Choose(ItemID id) {
  // Another item replaces the present choice directly, and the former one gets its piece back in
  // the count.
  if (Spare(id) > 0) SetSelectedItem(id);
}

void EventItemSelectWin::SetSelectedItem(ItemID id) {
  selected_id = id;
  slot->SetItem(id);
  RefreshItemCount();
}

void EventItemSelectWin::Close() {
  // Gets `none` if nothing is chosen.
  callback(selected_id);
  CloseWindow();
}

void EventItemSelectWin::Describe(Description& d) {
  using T = EventItemSelectWin;
  ItemGridWindow::Describe(d);
  d.Members<&T::slot, &T::winRect, &T::ClickItemSelect, &T::Close>();
}
