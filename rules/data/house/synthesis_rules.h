// Item synthesis, in which the player turns items into others over some time, and the exchange of items for money.
#pragma once

#include "core/date_time.h"
#include "data/items/item_tables.h"

namespace Manager {

// NotComplete: the slot is free.
enum class SynthesisStatus : int32_t { None = -1, NotComplete, Synthesizing = 10, Complete = 20 };

constexpr int synthesisSlotCount = 3, synthesisMaterialCount = 5;

// Returns the tab that lists items of this type in synthesis and exchange: 0 for training, 1 for disasters. Returns
// nothing for types that can't be used there.
std::optional<int> WorkshopTabOf(ItemType type);
bool IsSynthesisMaterial(const ItemTable::Info& item);
bool IsTradable(const ItemTable::Info& item, DateTime end_time);  // end_time: when the item expires; Min: never

}  // namespace Manager
