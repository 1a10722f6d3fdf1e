/*
 * Draws the row of item slots and keeps it in step with the chosen items. ItemSelectSet creates
 * one ItemSelectSetData and shares it with its view and with the window that a tap on a slot
 * opens. Taps change that data, not the icons: the data raises `changed`, upon which the view
 * redraws all slots and ItemSelectSet reports the usable items. Init has to come first, because
 * setData is null until then.
 */
#include "cards/items/item_select_set.h"

#include "cards/items/item_windows.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/names.h"

using namespace Manager;

static const KnownComponent<ItemSelectIcon> knownIcon;
static const KnownComponent<ItemSelectSetView> knownView;
static const KnownComponent<ItemSelectSet> knownSet;

// ---- a slot

void ItemSelectIcon::SetItem(ItemID id) {
  // Puts the whole slot back to a plain state. SetCount, SetStatus and SetSelected therefore have
  // to follow this call, or their effect is lost.
  item = id;
  const bool isItem = int(id) > 0;
  const Rarity rarity = Store().item_table->GetInfo(id).rarity;
  ShowSprite(*icon, isItem ? Icons::OfItem(id) : "");
  ShowSprite(*frame, isItem && rarity != Rarity::none ? Icons::Frame(rarity) : "");
  // With an item the alpha is 0, so the picture of the empty slot doesn't show behind the icon.
  button->SetColor({1, 1, 1, isItem ? 0.f : 1.f});  // the button's picture is that of an empty slot
  button->long_click = isItem;
  for (const auto& part : {countPlate, grayOut, select}) part->SetActive(false);
}

void ItemSelectIcon::SetCount(int count) {
  // The count can be negative: with 1 owned and the same item in all three slots, the last slot
  // gets 1 - 2 = -1 and shows 0.
  countPlate->SetActive(true);
  countText->SetText(std::to_string(std::max(count, 0)));
}

void ItemSelectIcon::SetStatus(std::string_view status) {
  grayOut->SetActive(true);
  statusText->SetText(std::string(status));
  button->long_click = false;
}

void ItemSelectIcon::SetSelected(bool isSelected) { select->SetActive(isSelected); }
void ItemSelectIcon::ShowDetail() { Store().OpenItemInfo(item); }

void ItemSelectIcon::Describe(Description& d) {
  using T = ItemSelectIcon;
  d.Members<&T::button, &T::icon, &T::frame, &T::select, &T::grayOut, &T::countPlate, &T::statusText, &T::countText,
            &T::ShowDetail>();
}

// ---- the row

void ItemSelectSetView::Init(std::shared_ptr<ItemSelectSetData> data, bool isWindow,
                             std::function<void(size_t)> onItemButton) {
  setData = std::move(data);
  isSelectWindow = isWindow;
  setData->changed.Add(*this, [this] { Redraw(); });
  for (size_t slot = 0; slot < itemIcon.size(); ++slot) {
    // Without this, a second Init would leave the earlier handler in place and one tap would run
    // both.
    itemIcon[slot]->Button().OnClick.Clear();
    itemIcon[slot]->Button().OnClick.Add(*this, [onItemButton, slot] { onItemButton(slot); });
  }
  // `changed` reports later changes only, so the first drawing is done here.
  Redraw();
}

void ItemSelectSetView::Redraw() {
  constexpr Colour current = Util::ConvertHexColorToColor(0xe8799b), other = Util::ConvertHexColorToColor(0xd4c8ac);
  // The enum's value serves as both the index of the set's icon and the number in its label; 0 is
  // the default set.
  const auto set = size_t(setData->CurrentSet());
  currentSetText->SetText(set == 0 ? "アイテム" : fmt::format("セット{}", set));
  for (size_t i = 0; i < currentSetIcons.size(); ++i) currentSetIcons[i]->SetColour(i == set ? current : other);
  for (size_t slot = 0; slot < itemIcon.size(); ++slot) RedrawSlot(slot);
}

void ItemSelectSetView::RedrawSlot(size_t slot) {
  ItemSelectIcon& icon = *itemIcon[slot];
  const ItemID id = setData->GetItemId(slot);
  const bool isUsable = setData->IsUsable(slot);
  if (id == ItemSelectSetData::noItem || (!isUsable && !isSelectWindow)) return icon.SetItem(ItemSelectSetData::noItem);
  icon.SetItem(id);
  // Slots before this one are served first: with 2 owned and the item in slots 0 and 1, they show
  // 2 and 1.
  icon.SetCount(setData->GetItemCount(id, slot));
  icon.SetSelected(isUsable && isSelectWindow);
  // A barred item gives that reason even if it is also lacking.
  if (!isUsable) icon.SetStatus(setData->IsBarred(id) ? "持ち込み\n不可" : "アイテム\n不足");
}

void ItemSelectSetView::Describe(Description& d) {
  using T = ItemSelectSetView;
  d.Members<&T::itemIcon, &T::currentSetIcons, &T::currentSetText, &T::ChangeSet>();
}

void ItemSelectSet::Init(ItemType itemType, ResinId resinId,
                         std::function<void(const ItemSelectSetData::ItemIds&)> itemChangeCallback) {
  setData = std::make_shared<ItemSelectSetData>(itemType, resinId);
  // Runs on changes only: Init itself doesn't report the empty set with which the data starts.
  setData->changed.Add(*this, [this, report = std::move(itemChangeCallback)] { report(setData->UsableItems()); });
  // The window works on the same data object, so its choices reach this row without being handed
  // back. SetWindowParent has to be called before the first tap.
  setView->Init(setData, false,
                [this](size_t slot) { Instantiate<ItemSelectWin>(windowParent.Get()).Init(setData, slot); });
}

void ItemSelectSet::Describe(Description& d) { d.Members<&ItemSelectSet::setView>(); }
