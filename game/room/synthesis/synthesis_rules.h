// The rules of item synthesis, without its screens: five items are combined into new ones.
#pragma once

#include "data/house/synthesis_info.h"

class Random;

namespace Manager {
class MyItem;
}

namespace Home {

// The five places for materials. One of them is selected.
struct SynthesisPlaces {
  std::vector<Manager::ItemID> items = std::vector(Manager::synthesisMaterialCount, Manager::ItemID::none);
  int selected = 0;

  int CountOf(Manager::ItemID item) const { return int(std::ranges::count(items, item)); }
  bool IsAllItemSet() const { return CountOf(Manager::ItemID::none) == 0; }

  void Tap(int index);                       // selects the place; if it is already selected, empties it
  void Put(Manager::ItemID item, int held);  // puts the item into the selected place, and selects the first empty one
  void Clear() { std::ranges::fill(items, Manager::ItemID::none); }
  void AutoSelect(std::vector<Manager::ItemID> eligible, Random& chance);  // uses each item at most once
};

// Returns the item that shortening a synthesis costs: a special item if the player has one, else a free mana stone,
// else a paid one. None if they have nothing of these.
Manager::ItemID TimeShorteningItem(const Manager::MyItem& items);

// Returns when a result appears, in seconds after the smoke. The rarest ones glitter for a second before.
double RevealTime(int index, int count, Manager::Rarity rarity);

}  // namespace Home
