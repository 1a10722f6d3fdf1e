// The list of growth items, each with buttons for how many to use. It shows the selection in the current
// model (IkuData(), see party_ikusei_data_manager.h).
#pragma once

#include "core/ordered_map.h"
#include "engine/component.h"
#include "util/ids.h"

class PresentItem;
class ScrollView;
class Text;
class Z8Button;

namespace party {

class CardGrowItem : public Component {
 public:
  struct Actions {
    Callback<Manager::ItemID, int> plusOrMinus;  // the number is 1 or -1
    Callback<Manager::ItemID> max;               // selects as many as can be used
  };

  void Init(Manager::ItemID itemId, int held, const Actions& actions);
  void Redraw();
  static void Describe(Description& d);

  Ref<Z8Button> plusButton;
  Ref<Object> selectCountObj;

 private:
  Ref<PresentItem> itemIcon;
  Ref<Text> itemNameText, itemCountText, itemSelectCountText, selectItemNumText;
  Ref<Z8Button> minusButton, maxButton;
  Ref<Object> selectFrame;
  Manager::ItemID itemId{};
};

class CardGrowItemListView : public Component {
 public:
  void Init(CardGrowItem::Actions rowActions);
  void RedrawItems();
  const Ref<CardGrowItem>& RowOf(Manager::ItemID id) const { return itemsDic.Get(id); }  // may be empty
  static void Describe(Description& d);

 private:
  void ListItems();

  Ref<ScrollView> scroll;
  Ref<Object> noHaveGrowItemText;
  std::vector<std::pair<Manager::ItemID, int>> held;  // the items in the list, with their counts
  OrderedMap<Manager::ItemID, Ref<CardGrowItem>> itemsDic;
  CardGrowItem::Actions actions;
};

}  // namespace party
