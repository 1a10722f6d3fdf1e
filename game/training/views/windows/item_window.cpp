/*
 * Lists the items of a run with their states, and asks before one is used. Open fills the rows
 * from the data; a tap on a row's button swaps the list for the question, and askedSlot holds the
 * slot in question until it is answered. Using an item is left to the listeners of onUse, which
 * get the slot's number.
 */
#include "training/views/windows/item_window.h"

#include "data/data_manager.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei {

void ItemRow::ShowItem(const Manager::ItemTable::Info& item) {
  id = item.id;
  name->SetText(item.name);
  desc->SetText(item.effect_description);
  ShowSprite(*icon, Icons::OfItem(item.id));
  ShowSprite(*iconFrame, Icons::Frame(item.rarity));
}

void ItemRow::SetState(ItemStateType state, bool available) {
  constexpr const char* labels[] = {"", "使用中", "使用済み", "使用不可"};
  // The states must be numbered 1 to 4 in the order of the labels; the first has no text.
  stateText->SetText(labels[int(state) - 1]);
  frame->SetColour(state == ItemStateType::InUse ? Colour{1, 0.84f, 0.89f} : Colour{1, 1, 1});
  curtain->SetActive(state == ItemStateType::Used);
  useButton->object.SetActive(state == ItemStateType::UnUsed);
  IkuseiUtil::SetEnabledGrayscaleButton(*useButton, available);
}

void ItemRow::OpenDetail() { Manager::Store().OpenItemInfo(id); }

void ItemRow::Describe(Description& d) {
  using T = ItemRow;
  d.Members<&T::useButton, &T::frame, &T::icon, &T::iconFrame, &T::name, &T::desc, &T::stateText, &T::curtain,
            &T::OpenDetail>();
}
static const KnownComponent<ItemRow> knownRow;

void ItemWindow::Open(IkuseiDataManager& data) {
  items = data.GetItemInfoList();
  const bool available = data.IsItemUseAvailable();
  for (size_t i = 0; i < slots.size(); ++i) {
    slots[i]->object.SetActive(i < items.size());
    if (i >= items.size()) continue;
    slots[i]->ShowItem(items[i].data);
    slots[i]->SetState(IkuseiDataManager::GetItemState(items[i]), available);
    // Open can run many times on the same rows. Without this, each run would add another handler
    // to the button.
    slots[i]->useButton->OnClick.Clear();
    // Slots are numbered from 1, so that 0 in askedSlot can mean that no question is open.
    slots[i]->useButton->OnClick.Add(*this, [this, i] { OnClickOpenItemUseWindowButton(int(i) + 1); });
  }

  const auto& eventItemInfo = IkuseiDataManager::EventItemInfo();
  const bool hasEventItem = eventItemInfo.id != ItemID{};
  eventItem->object.SetActive(hasEventItem);
  if (hasEventItem) {
    eventItem->ShowItem(eventItemInfo);
    // Either state hides the row's use button, so the event item can't be used by hand.
    eventItem->SetState(data.IsUsedEventItem() ? ItemStateType::Used : ItemStateType::InUse, false);
  }

  itemUnavailableText->SetActive(!available && !items.empty());
  noItemText->SetActive(items.empty() && !hasEventItem);

  constexpr float margins = 304, rowHeight = 154;
  // Two items and an event item make 3 rows, and a height of 304 + 3 * 154 = 766. An empty list
  // keeps one row's height, 458, which leaves room for the text that says so.
  const size_t rows = std::max<size_t>(items.size() + hasEventItem, 1);
  listFrame->SetSize({listFrame->Size().x, margins + rowHeight * float(rows)});
  window->Open();
}

void ItemWindow::Close() {
  askedSlot = 0;
  window->Close();
  itemUseWindow->Close();
}

void ItemWindow::Back() {
  // With the question open, back returns to the list; from the list, it asks the listeners to
  // close. Resetting askedSlot here makes a second press count as the latter.
  if (std::exchange(askedSlot, 0) == 0) return onClose.Raise();
  itemUseWindow->Close();
  window->Open();
}

void ItemWindow::OnClickOpenItemUseWindowButton(int idx) {
  askedSlot = idx;
  askedItem->ShowItem(items[size_t(idx) - 1].data);
  window->Close();
  itemUseWindow->Open();
}

void ItemWindow::OnClickUse() {
  // The slot is cleared before the event goes out, so a second tap on the button raises nothing.
  if (const int slot = std::exchange(askedSlot, 0)) onUse.Raise(slot);
}

void ItemWindow::Describe(Description& d) {
  using T = ItemWindow;
  d.Members<&T::window, &T::itemUseWindow, &T::slots, &T::eventItem, &T::askedItem, &T::itemUnavailableText,
            &T::noItemText, &T::listFrame, &T::Back, &T::OnClickUse>();
}
static const KnownComponent<ItemWindow> knownItemWindow;

}  // namespace Ikusei
