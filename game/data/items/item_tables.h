// The items, what they do, and their icons.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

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

class ItemTable {
 public:
  struct Info {
    ItemID id{};
    std::string name, description, effect_description;
    ItemType type{};
    Rarity rarity{};
    int max_num = 0;   // the player can hold
    int trade_en = 0;  // what one is worth in an exchange
    DateTime start, end;
  };

  ItemTable() = default;
  explicit ItemTable(const Sheet& sheet);
  const Info& GetInfo(ItemID id) const { return dict.Get(id); }

 private:
  OrderedMap<ItemID, Info> dict;
};

class ItemEffectTable {
 public:
  struct Info {
    int effect_type = 0;
  };

  ItemEffectTable() = default;
  explicit ItemEffectTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(ItemID id) const { return dict.Get(id); }

 private:
  OrderedMap<ItemID, std::vector<Info>> dict;
};

// Icons that items of a kind share. An entry for no rarity counts for all that have none of their own.
class ItemIconOverrideTable {
 public:
  ItemIconOverrideTable() = default;
  explicit ItemIconOverrideTable(const Sheet& sheet);
  bool IsNullOrEmpty() const { return _iconMap.empty(); }
  std::string GetIconFileName(ItemType type, Rarity rarity) const;  // empty without one

 private:
  OrderedMap<ItemType, OrderedMap<Rarity, std::string>> _iconMap;
};

}  // namespace Manager
