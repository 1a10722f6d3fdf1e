// The characters, positions and scenes of the seventh anniversary's show, for each day.
#pragma once

#include "events/anniversary/seventh/anniv_07_step.h"

namespace Anniv07LoginBonus {

struct Anniv07Slot {
  int charaId = 0;                    // the id of a mini character
  Vec2 layoutPosition, wavePosition;  // the places in the final picture, and in the group that flies in before
  int layoutSortingIndex = 0;         // the drawing order at layoutPosition; higher ones are in front
};

struct Anniv07CountryData {
  std::vector<Anniv07Slot> Slots;
  std::vector<std::vector<Anniv07Step>> Groups;
};

// On days 1 to 5, one country appears, and on day 6 all of them. Empty for any other day.
std::optional<Anniv07CountryData> DataOfDay(int loginDay);

}  // namespace Anniv07LoginBonus
