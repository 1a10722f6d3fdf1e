// ItemWindow: the items that the player has taken on the run, and the question before one is used.
#pragma once

#include "training/rules/ikusei_data_storage.h"
#include "training/views/marks.h"

class Z8Button;
class Z8Window;

namespace Ikusei {

class IkuseiDataManager;

class ItemRow : public Component {
 public:
  void ShowItem(const Manager::ItemTable::Info& item);
  void SetState(ItemStateType state, bool available);  // available: items can be used now

  Ref<Z8Button> useButton;
  static void Describe(Description& d);

 private:
  void OpenDetail();

  Ref<Image> frame, icon, iconFrame;
  Ref<Text> name, desc, stateText;
  Ref<Object> curtain;
  ItemID id{};
};

class ItemWindow : public Component {
 public:
  Event<int> onUse;  // the slot, from 1
  Event<> onClose;

  void Open(IkuseiDataManager& data);
  void Close();
  void Back();  // closes the question or, if it isn't open, the list

  static void Describe(Description& d);

 private:
  void OnClickOpenItemUseWindowButton(int idx);
  void OnClickUse();

  Ref<Z8Window> window, itemUseWindow;
  std::vector<Ref<ItemRow>> slots;
  Ref<ItemRow> eventItem, askedItem;
  Ref<Object> listFrame, itemUnavailableText, noItemText;
  std::vector<ItemInfo> items;
  int askedSlot = 0;  // 0: the question isn't open
};

}  // namespace Ikusei
