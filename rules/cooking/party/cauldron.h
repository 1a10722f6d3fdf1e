// The arithmetic of the cauldron: ingredients are worth points, and so many points make a serving.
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
  int endurance = 0;  // the servings that it can still make
  const std::map<Manager::ItemID, int>& chosen;

  int ValueOf(Manager::ItemID item) const;  // the value of one ingredient
  int Value() const;
  int Servings() const { return std::min(Value() / numbers.oneServingsNum, endurance); }
  int Capacity() const { return endurance * numbers.oneServingsNum; }
  bool IsFull() const { return Capacity() <= Value(); }

  // How far the next serving is, 0 to 1; 1 for whole servings, too.
  float Gauge() const;
  // How many more of an item the two large steps want, whatever the player holds.
  int StepOfTen(Manager::ItemID item) const;
  int StepToMost(Manager::ItemID item) const;
};

}  // namespace Cooking
