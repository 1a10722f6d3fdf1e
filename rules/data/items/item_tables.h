// The items, their uses, and their icons.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/names.h"

class Sheet;

namespace Manager {

constexpr size_t itemsToTake = 3;  // the most items that the player can take on a run or mission

enum class EventType : int32_t;
enum class ItemType : int32_t {
  normal,
  tp_recover,
  mp_recover,
  ikusei,
  mission,
  power_up,
  gacha_ticket,
  story_key,
  event_point,
  gacha_point,
  mission_point,
  cook,
  special_command,
  vote,
  event_money,
  yakusai_appearance_rate,
  premium_stone,
  box_gacha,
  premium_stone_set_icon,
  synthesis_time_shortering,
  super_class_yakusai_appear_up,
  multiple_replay_event_point,
  bingo,
  phonograph_ticket,
  droplet,
  growth_limit_release_item,
  disaster_fixed_item = 29,
  dungeon_item = 31,
  caulis_key,
  selectable_gacha_ticket = 34,
  priorty_consumption_gacha_item,
  contact_point_recover_item,
  devereru_event_cost_item = 38,
  contact_point_reset_satiety_item = 43,
};

// When an item's effect is in force during a run. ever: from the start; after_use: once the player has used the item;
// after_use_on_special_turn: for key_value turns after that; after_use_one_time: after that, until it has worked once.
enum class ItemUseType : int32_t { ever = 1, after_use, after_use_on_special_turn, after_use_one_time };
enum class ItemTab : int32_t { none, ikusei, mission, cook, grow, other };

// Where the button of an item's description leads.
enum class ItemUseCode : int32_t {
  none,
  shop,
  ikusei,
  mission,
  cook,
  growCard,
  growMiniChara,
  gacha,
  story,
  indoor,
  phonograph,
  useTp,
  useMp,
  closeOnly,
  event_top,
};

// Names for the items that the rules give and take.
namespace ItemIds {
constexpr ItemID en = Util::en, freeManaIshi = Util::mana_ishi, paidManaIshi = Util::mana_ishi_paid;
constexpr ItemID eventStoryKey = Util::event_open_key, growthPoint = Util::mission_point;
constexpr ItemID voiceTicket = Util::phonograph_ticket, droplet = Util::droplet_item;
constexpr ItemID SugarOf(KuniType kuni) { return ItemID(9 + int(kuni)); }  // the sugar of one of the five countries
}  // namespace ItemIds

class ItemTable {
 public:
  struct Info {
    ItemID id{};
    std::string name, description, effect_description;
    ItemType type{};
    Rarity rarity{};
    int max_num = 0;   // the most that the player can hold
    int trade_en = 0;  // the money (en) that one item brings in an exchange
    DateTime start, end;
  };

  ItemTable() = default;
  explicit ItemTable(const Sheet& sheet);

  const Info& GetInfo(ItemID id) const { return dict.Get(id); }  // an empty row, with id 0, for an unknown item
  std::vector<Info> GetItemsbyType(ItemType type) const;
  const OrderedMap<ItemID, Info>& GetAllItem() const { return dict; }
  // The types that have items, without duplicates.
  const std::vector<ItemType>& IReadOnlyItemTypes() const { return itemTypes; }
  // The effect of a dish as rich text; empty for any other item.
  const std::string& GetCookingItemEffectDesc(ItemID id) const { return cooking_item_effect_description_dict.Get(id); }

 private:
  OrderedMap<ItemID, Info> dict;
  OrderedMap<ItemID, std::string> cooking_item_effect_description_dict;
  std::vector<ItemType> itemTypes;
};

class ItemEffectTable {
 public:
  struct Info {  // the meaning of the codes depends on the feature that uses the item
    ItemID id{};
    int no = 0;
    int effect_type = 0, effect_code = 0;
    float effect_value = 0;
    ItemUseType use_type{};
    int trigger_type = 0, key_value = 0, key_prob = 0;  // in a run: an IkuSkillTriggerTime; turns; chance in per cent
  };

  ItemEffectTable() = default;
  explicit ItemEffectTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(ItemID id) const { return dict.Get(id); }

 private:
  OrderedMap<ItemID, std::vector<Info>> dict;
};

// How the player's list of items shows each type.
class ItemTypeTable {
 public:
  struct Info {
    ItemTab tab{};
    int order = 0;  // the type's place in the tab
    ItemUseCode useCode{};
    EventType event{};  // the only kind of event that uses such items; none: any
  };

  ItemTypeTable() = default;
  explicit ItemTypeTable(const Sheet& sheet);

  bool IsNullOrEmptyInfos() const { return _itemTypeInfos.empty(); }
  std::vector<ItemType> GetItemTypeListByTab(ItemTab tab) const;  // in the order in which the tab shows them
  ItemUseCode GetUseCode(ItemType type) const { return _itemTypeInfos.Get(type).useCode; }
  EventType GetEvent(ItemType type) const { return _itemTypeInfos.Get(type).event; }

 private:
  OrderedMap<ItemType, Info> _itemTypeInfos;
};

class ItemIconOverrideInfo {
 public:
  std::string GetFileName(Rarity rarity) const;  // for a rarity without a name of its own, that of Rarity::none
  void AddFileName(Rarity rarity, std::string fileName) { _rarityFileNames.Add(rarity, std::move(fileName)); }

 private:
  OrderedMap<Rarity, std::string> _rarityFileNames;
};

// Icons that the items of a type share.
class ItemIconOverrideTable {
 public:
  ItemIconOverrideTable() = default;
  explicit ItemIconOverrideTable(const Sheet& sheet);

  bool IsNullOrEmpty() const { return _iconMap.empty(); }
  std::string GetIconFileName(ItemType type, Rarity rarity) const {  // empty if the type has no common icon
    return _iconMap.Get(type).GetFileName(rarity);
  }

 private:
  OrderedMap<ItemType, ItemIconOverrideInfo> _iconMap;
};

}  // namespace Manager
