// The arithmetic of the cauldron: each ingredient is worth points, and a fixed number of points makes a serving.
#pragma once

#include <map>

#include "data/cooking/cooking_tables.h"

namespace Manager {
class ItemTable;
}

namespace Cooking {

constexpr Manager::ItemID cauldron{28};
constexpr int mostGuests = 5;  // the most guests for one dish

struct Cauldron {
  const Manager::CookingGlobalTable& numbers;
  const Manager::ItemTable& items;
  int endurance = 0;                             // the servings that it can still make
  const std::map<Manager::ItemID, int>& chosen;  // how many of each ingredient the player has put in

  int ValueOf(Manager::ItemID item) const;  // the points of one such ingredient
  int Value() const;                        // the points of all chosen ingredients
  int Servings() const { return std::min(Value() / numbers.oneServingsNum, endurance); }
  int Capacity() const { return endurance * numbers.oneServingsNum; }
  bool IsFull() const { return Capacity() <= Value(); }

  // The progress to the next serving, 0 to 1. It is also 1 when there are only whole servings.
  float Gauge() const;
  // How many more of an item the "+10" and "max" buttons add, regardless of how many the player has.
  int StepOfTen(Manager::ItemID item) const;
  int StepToMost(Manager::ItemID item) const;
};

}  // namespace Cooking
