// The tables of the item shop, where the player pays with items for sets of rewards.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class ItemShopSetId : int32_t {};
enum class ItemShopTab : int32_t { en = 1, sugar, event_, special_shop, manaishi, voice_ticket, limited_voice_ticket };
enum class ItemShopId : int32_t {
  event_,
  en,
  manaishi,
  sugar,
  tradestone,
  beginner,
  Phonograph,
  collaboration,
  Archive,
  bgm,
  specialVoice,
  trainingWinnerRank,
  special = 10000,
};

class ItemShopTable {
 public:
  struct Info {
    ItemShopSetId id{};
    ItemShopTab tab{};
    std::string name, mini_description, description;
    std::vector<ItemID> cost_item;  // the player pays with one of them
    int price = 0;
    RewardGroupId reward_groupId{};
    int shop_id = 0;  // an ItemShopId
    DateTime startTime, endTime;
    int limit = 0;  // purchases that the server allows each player; 0: any number
  };

  ItemShopTable() = default;
  explicit ItemShopTable(const Sheet& sheet);

  const Info& GetSingleSet(ItemShopSetId id) const { return dict.Get(id); }
  const Info& GetInfo(RewardGroupId rewardGroupId) const;  // the first set that sells it
  int GetPrice(RewardGroupId rewardGroupId) const { return GetInfo(rewardGroupId).price; }

  const OrderedMap<ItemShopSetId, Info>& AllRows() const { return dict; }

 private:
  OrderedMap<ItemShopSetId, Info> dict;
};

class ItemShopBannerTable {
 public:
  struct Info {
    int id = 0;  // an ItemShopId
    int no = 0;  // the shop's place in the list, from the top
    std::string thumb;
    bool special_shop = false;
    std::string days_left_color;
    MultipleReplayEventId multiple_event_id{};  // if set, the shop is listed only for players who chose this reprint
  };

  ItemShopBannerTable() = default;
  explicit ItemShopBannerTable(const Sheet& sheet);

  std::vector<Info> GetList() const;  // in reverse order: the shop at the bottom of the list comes first
  static bool Exists(int shopID);     // whether the shop has a set on offer now; defined in game/
  int GetSpecialShopId() const;       // 0 without one

 private:
  std::vector<Info> _list;
};

}  // namespace Manager
