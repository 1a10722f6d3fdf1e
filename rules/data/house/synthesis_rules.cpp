/*
 * Decides by type, rarity and expiry which items the workshop accepts; both checks build on the
 * tab lookup.
 */
#include "data/house/synthesis_rules.h"

namespace Manager {

std::optional<int> WorkshopTabOf(ItemType type) {
  if (type == ItemType::ikusei || type == ItemType::super_class_yakusai_appear_up) return 0;
  return type == ItemType::mission ? std::optional(1) : std::nullopt;
}

// Tests whether a tab exists, not its number, so tab 0 passes as well.
bool IsSynthesisMaterial(const ItemTable::Info& item) { return WorkshopTabOf(item.type) && item.rarity <= Rarity::r; }

bool IsTradable(const ItemTable::Info& item, DateTime end_time) {
  return WorkshopTabOf(item.type) &&
         (item.type != ItemType::super_class_yakusai_appear_up || end_time == DateTime::Min);
}

}  // namespace Manager
