// ItemSelectSet: the row of three item slots on a party screen, with the switch between their sets (330 x 150).
//
//   Items  use:ItemSelectSet  @c 0,200  -> itemSelectSet
//
//   itemSelectSet->SetWindowParent(windows);
//   itemSelectSet->Init(ItemType::mission, {}, [this](const auto& ids) { items = ids; });
#pragma once

#include "cards/items/item_select_set_data.h"
#include "framework/controls/z8_button.h"

class Image;
class Text;

// One slot: an item in its frame, or an invitation to tap. A long press explains the item.
class ItemSelectIcon : public Component {
 public:
  void SetItem(Manager::ItemID id);         // `none` empties the slot
  void SetCount(int count);                 // call it after SetItem
  void SetStatus(std::string_view status);  // the reason why the item can't be taken, which also greys it out
  void SetSelected(bool isSelected);
  Z8Button& Button() const { return *button; }

  static void Describe(Description& d);

 private:
  void ShowDetail();

  Ref<Z8Button> button;
  Ref<Image> icon, frame;
  Ref<Object> select, grayOut, countPlate;
  Ref<Text> statusText, countText;
  Manager::ItemID item = Manager::ItemID::none;
};

// The three slots and the switch. They are redrawn whenever their data changes.
class ItemSelectSetView : public Component {
 public:
  // isSelectWindow: a slot with an item that can't be taken gives the reason; elsewhere it looks empty.
  void Init(std::shared_ptr<ItemSelectSetData> data, bool isSelectWindow,
            std::function<void(size_t slot)> onItemButton);
  const Object& Slot(size_t slot) const { return itemIcon[slot]->object; }

  static void Describe(Description& d);

 private:
  void ChangeSet(int step) { setData->ChangeSet(step); }
  void Redraw();
  void RedrawSlot(size_t slot);

  std::array<Ref<ItemSelectIcon>, ItemSelectSetData::slotCount> itemIcon;
  std::array<Ref<Image>, ItemSelectSetData::setCount> currentSetIcons;
  Ref<Text> currentSetText;
  std::shared_ptr<ItemSelectSetData> setData;
  bool isSelectWindow = false;
};

class ItemSelectSet : public Component {
 public:
  // For a training run, pass ItemType::ikusei and the chosen spot; for a mission, ItemType::mission and {}. After each
  // change, the callback gets the items that can really be taken.
  void Init(Manager::ItemType itemType, Manager::ResinId resinId,
            std::function<void(const ItemSelectSetData::ItemIds&)> itemChangeCallback);
  void SetWindowParent(Object& parent) { windowParent = parent; }

  static void Describe(Description& d);

 private:
  Ref<ItemSelectSetView> setView;
  Ref<Object> windowParent;
  std::shared_ptr<ItemSelectSetData> setData;
};
