// The choices and timings of item synthesis, apart from the screens that show them.
#pragma once

#include "data/house/synthesis_info.h"

class Random;

namespace Manager {
class MyItem;
}

namespace Home {

// The five places for materials, of which one is selected.
struct SynthesisPlaces {
  std::vector<Manager::ItemID> items = std::vector(Manager::synthesisMaterialCount, Manager::ItemID::none);
  int selected = 0;

  int CountOf(Manager::ItemID item) const { return int(std::ranges::count(items, item)); }
  bool IsAllItemSet() const { return CountOf(Manager::ItemID::none) == 0; }

  void Tap(int index);                       // selects a place, or empties the selected one
  void Put(Manager::ItemID item, int held);  // and selects the first empty place
  void Clear() { std::ranges::fill(items, Manager::ItemID::none); }
  void AutoSelect(std::vector<Manager::ItemID> eligible, Random& chance);  // each kind once
};

// What a shortening spends: an item made for it, else a free stone, else a paid one. None without any.
Manager::ItemID TimeShorteningItem(const Manager::MyItem& items);

// Seconds after the smoke at which a result appears; the rarest ones glitter for a second before.
double RevealTime(int index, int count, Manager::Rarity rarity);

}  // namespace Home
