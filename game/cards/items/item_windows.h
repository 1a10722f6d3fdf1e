// The windows in which the items for a run or a mission are chosen.
#pragma once

#include "cards/items/item_select_set_data.h"
#include "engine/component.h"

class ItemSelectIcon;
class ItemSelectSetView;
class PresentItem;
class Z8Window;

// A grid of owned items below the slots that they fill.
class ItemGridWindow : public Component {
 public:
  static void Describe(Description& d);

 protected:
  void Open(const std::vector<Manager::ItemID>& items);
  void CloseWindow();
  void RefreshItemCount();
  virtual void Choose(Manager::ItemID id) = 0;
  virtual int Spare(Manager::ItemID id) const = 0;  // how many are owned and not yet chosen
  virtual bool IsBarred(Manager::ItemID) const { return false; }

 private:
  void CreateCell(Manager::ItemID id);

  Ref<Z8Window> this_win;
  Ref<Object> content_rect, no_item_text;
  OrderedMap<Manager::ItemID, Ref<PresentItem>> item_objs;
};

// Changes the set directly: there is nothing to confirm.
class ItemSelectWin : public ItemGridWindow {
 public:
  // selecting_index: the slot to fill first; if it is filled, the next empty one.
  void Init(std::shared_ptr<ItemSelectSetData> data, size_t selecting_index);
  static void Describe(Description& d);

 private:
  void Choose(Manager::ItemID id) override;
  int Spare(Manager::ItemID id) const override { return setData->GetItemCount(id); }
  bool IsBarred(Manager::ItemID id) const override { return setData->IsBarred(id); }
  void SetCurrentSlot(size_t slot);
  void GoToNextItem();
  void UnSelectSlot(size_t slot);
  void Reset();
  void Close() { CloseWindow(); }

  Ref<ItemSelectSetView> setView;
  Ref<Object> kazari_select;
  std::shared_ptr<ItemSelectSetData> setData;
  size_t currentSlot = 0;  // the slot that the next item fills
};

// Chooses at most one item that calls a disaster. The callback gets the choice when the window closes.
class EventItemSelectWin : public ItemGridWindow {
 public:
  void Init(Manager::ItemID selected, Callback<Manager::ItemID> onClosed);
  static void Describe(Description& d);

 private:
  void Choose(Manager::ItemID id) override;
  int Spare(Manager::ItemID id) const override;
  void SetSelectedItem(Manager::ItemID id);
  void ClickItemSelect() { SetSelectedItem(Manager::ItemID::none); }
  void Close();

  Ref<ItemSelectIcon> slot;
  Ref<Object> winRect;
  Manager::ItemID selected_id = Manager::ItemID::none;
  Callback<Manager::ItemID> callback;
};
