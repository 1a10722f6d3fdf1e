// What the item shop offers the player now, and the cards of the last purchase.
#pragma once

#include "data/shops/item_shop_tables.h"

class Json;

namespace Manager {

class ItemShopInfo {
 public:
  static constexpr int unlimited = 99999999;
  struct Info {
    ItemShopSetId id{};
    int left_num = 0;                            // how many the player can still buy
    DateTime start_date, end_date;               // Min: no limit
    bool multiple_replay_selected_flag = false;  // the player has chosen the reprint to which the shop belongs

    bool Exist() const;  // whether it is on offer now
  };

  ItemShopInfo() = default;
  explicit ItemShopInfo(const Json& obj);  // keeps the sets that are on offer
  void UpdateShopInfo(const Json& obj);    // updates the set that was bought

  const std::vector<Info>& GetSetList() const { return list; }
  const Info& GetSingleSet(ItemShopSetId id) const;
  bool HasSpecialShop() const;

 private:
  std::vector<Info> list;
};

// The cards of a rarity above R in the last purchase. They are presented like drawn cards.
class ItemShopResultCards {
 public:
  ItemShopResultCards() = default;
  explicit ItemShopResultCards(const Json& data);

  const std::vector<CardId>& GetCardList() const { return list; }

 private:
  std::vector<CardId> list;
};

}  // namespace Manager
