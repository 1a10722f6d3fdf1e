// The grid of items that the exchange, its confirmation and the choice of materials show.
#pragma once

#include "core/date_time.h"
#include "framework/lists/content_loop_vertical.h"
#include "util/ids.h"

class Z8TabButton;

namespace Home {

class ExchangeItem : public LoopContentBase<Manager::ItemID> {
 public:
  struct Look {
    std::optional<int> count;  // on its badge
    int selected = 0;
    bool isFramed = false;
    DateTime end_time;
  };
  void Init(const FuncList& funcList) override;  // a tap; a long press describes the item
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

// The grid under two tabs, training and disaster items, each with a badge for how many of its items are chosen.
class WorkshopShelf : public Component {
 public:
  struct Setup {
    std::function<bool(Manager::ItemID)> isOffered;  // of those that the player holds
    std::function<ExchangeItem::Look(Manager::ItemID)> lookOf;
    std::function<void(Manager::ItemID)> onTap;
  };
  void Init(Setup setup);
  void Restock();                                           // lists the tab anew
  void Redraw(const std::vector<Manager::ItemID>& chosen);  // the cells where they are, and the badges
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
