// Who comes to the seventh anniversary on which day, where they stand, and their scenes.
#pragma once

#include "events/anniversary/seventh/anniv_07_step.h"

namespace Anniv07LoginBonus {

struct Anniv07Slot {
  int charaId = 0;  // a mini character
  Vec2 layoutPosition, wavePosition;
  int layoutSortingIndex = 0;  // at the layout position; a higher one lies in front
};

struct Anniv07CountryData {
  std::vector<Anniv07Slot> Slots;
  std::vector<std::vector<Anniv07Step>> Groups;
};

// Days 1 to 5 bring a country each, and day 6 all of them. Nothing for any other day.
std::optional<Anniv07CountryData> DataOfDay(int loginDay);

}  // namespace Anniv07LoginBonus
