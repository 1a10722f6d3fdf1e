// The grid of items in the exchange, in its confirmation and in the choice of materials.
#pragma once

#include "core/date_time.h"
#include "framework/lists/content_loop_vertical.h"
#include "util/ids.h"

class Z8TabButton;

namespace Home {

class ExchangeItem : public LoopContentBase<Manager::ItemID> {
 public:
  struct Look {
    std::optional<int> count;  // the number on the item's badge
    int selected = 0;
    bool isFramed = false;
    DateTime end_time;  // when the item expires; Min: never
  };
  void Init(const FuncList& funcList) override;  // funcList: what a tap does; a long press always describes the item
  void SetItemInfo(const Look& look);
  static void Describe(Description& d);

 private:
  Ref<Image> frameImg, itemIconImg, countFrameImg;
  Ref<Text> itemCountText, limitDateText, selectCountText;
  Ref<Object> selectFrameObj, selectCountObj;
};

class ItemExchangeContentLoopVertical : public ContentLoopVertical<Manager::ItemID, ExchangeItem> {
 public:
  void ContentSetInfo(ExchangeItem& cell, const Manager::ItemID& item) override { cell.SetItemInfo(lookOf(item)); }
  void RedrawItem();

  std::function<ExchangeItem::Look(Manager::ItemID)> lookOf;
};

// The grid with two tabs, for training items and for disaster items. Each tab has a badge with the number of its
// selected items.
class WorkshopShelf : public Component {
 public:
  struct Setup {
    std::function<bool(Manager::ItemID)> isOffered;  // whether to list this item, if the player has some
    std::function<ExchangeItem::Look(Manager::ItemID)> lookOf;
    std::function<void(Manager::ItemID)> onTap;
  };
  void Init(Setup setup);
  void Restock();  // updates the list of the current tab
  // Updates the cells and the badges, and keeps the list as it is.
  void Redraw(const std::vector<Manager::ItemID>& chosen);
  const std::vector<Manager::ItemID>& Listed() const { return contentLoop->InfoList(); }
  static void Describe(Description& d);

 private:
  void OnTabButton(int id);

  Ref<ItemExchangeContentLoopVertical> contentLoop;
  std::vector<Ref<Z8TabButton>> tabButtons;
  std::vector<Ref<Text>> selectCounts;
  Ref<Object> noItemTextObj;
  std::function<bool(Manager::ItemID)> isOffered;
  int saveTabId = 0;
};

}  // namespace Home
