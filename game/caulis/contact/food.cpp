/*
 * Keeps the chosen food, its stored copy and the panel in step. Initialize loads the event's foods
 * and the stored choice; a tap on a cell goes through Select, which stores the choice, redraws and
 * raises onChanged. Refresh uses the same path to drop a food that has run short, so listeners
 * hear of that too.
 */
#include "caulis/contact/food.h"

#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "engine/text/text.h"
#include "resources/show_sprite.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;

namespace CaulisEvent {

using FoodView = SelectFoodItemView;

static const KnownComponent<SelectFoodItemContent> knownContent;
static const KnownComponent<FoodView> knownFoodView;

static bool IsEnough(ItemID item) { return Held(item) >= Store().caulisGlobalTable->GetUseFoodItemCount(); }

// ---- one food

void SelectFoodItemContent::Show(ItemID item, bool isSelected) {
  FoodItemId = item;
  ShowSprite(*_foodIconImage, Store().GetItemSpriteFileName(item));
  _countText->SetText(fmt::format("x{}", Held(item)));
  _notAvailableImage->SetActive(!IsEnough(item));
  _selectingObject->SetActive(isSelected);
}

void SelectFoodItemContent::Choose() {
  if (IsEnough(FoodItemId)) onChosen.Raise();
}

void SelectFoodItemContent::Describe(Description& d) {
  using T = SelectFoodItemContent;
  d.Members<&T::_foodIconImage, &T::_notAvailableImage, &T::_selectingObject, &T::_countText, &T::Choose>();
}

// ---- the panel

SelectFoodItemState FoodStateOf(int sufficing, bool isChosen) {
  using enum SelectFoodItemState;
  // Shortage is tested first, so it wins even over a chosen food. With one sufficient food that is
  // already chosen there is nothing to switch to, hence None; with two, the result is
  // CanChangeItem.
  if (sufficing == 0) return ShortageItem;
  if (!isChosen) return PleaseSelectItem;
  return sufficing == 1 ? None : CanChangeItem;
}

void FoodView::Initialize() {
  const EventId event = Store().event_info->GetEventId();
  items = Store().caulisBeastFoodGroupTable->GetItemIds(event);
  // The cell is captured by reference and its FoodItemId read at the tap, because Show assigns the
  // id only later, in Refresh.
  for (const auto& content : _foodItemContents)
    content->onChosen.Add(*this, [this, &cell = *content] { Select(cell.FoodItemId); });
  const auto saved = Util::LoadDict<EventId, ItemID>(Util::PPKeys::CaulisEventFoodItemID);
  // The choice is stored under its event, so a food picked in another event isn't taken over.
  selected = saved.contains(event) ? saved.Get(event) : ItemID::none;
  Refresh();
}

bool FoodView::HasEnough() const { return std::ranges::any_of(items, IsEnough); }

void FoodView::Select(ItemID item) {
  selected = item;
  const EventId event = Store().event_info->GetEventId();
  Util::SaveDict(Util::PPKeys::CaulisEventFoodItemID, OrderedMap<EventId, ItemID>{{event, item}});
  Refresh();
  onChanged.Raise();
}

void FoodView::Refresh() {
  using enum SelectFoodItemState;
  // Select calls Refresh again, but with nothing selected this condition fails, so the recursion
  // ends after one round. The inner call has then drawn everything, which is why this one returns.
  if (selected != ItemID::none && !IsEnough(selected)) return Select(ItemID::none);
  for (size_t i = 0; i < _foodItemContents.size(); ++i) {
    // Cells beyond the number of foods are hidden: with five cells and three foods, the last two
    // disappear.
    _foodItemContents[i]->object.SetActive(i < items.size());
    if (i < items.size()) _foodItemContents[i]->Show(items[i], items[i] == selected);
  }
  const SelectFoodItemState state = FoodStateOf(int(std::ranges::count_if(items, IsEnough)), selected != ItemID::none);
  _canChangeItemTextObj->SetActive(state == CanChangeItem);
  _chooseItemTextObj->SetActive(state == PleaseSelectItem);
  _shortageItemTextObj->SetActive(state == ShortageItem);
  _selectableFrameObj->SetActive(state == CanChangeItem || state == PleaseSelectItem);
}

void FoodView::Describe(Description& d) {
  d.Members<&FoodView::_foodItemContents, &FoodView::_canChangeItemTextObj, &FoodView::_chooseItemTextObj,
            &FoodView::_shortageItemTextObj, &FoodView::_selectableFrameObj>();
}

}  // namespace CaulisEvent
