// The three groups into which the choice of a dealer is divided.
#pragma once

#include "util/ids.h"

namespace Af2024::InGame {

enum class CharacterGroup : int32_t { None, Red, Yellow, Blue };

constexpr int groupCount = 3, groupSize = 7;
constexpr int charactersByGroup[groupCount][groupSize] = {
    {14, 4, 8, 15, 10, 16, 20}, {5, 3, 7, 6, 9, 13, 18}, {12, 2, 1, 11, 17, 19, 21}};

struct PlaceInGroup {
  CharacterGroup group;
  int index;
};
constexpr PlaceInGroup PlaceOf(Manager::CharaId id) {  // returns the first place for an unknown character
  for (int group = 0; group < groupCount; ++group)
    for (int index = 0; index < groupSize; ++index)
      if (charactersByGroup[group][index] == int(id)) return {CharacterGroup(group + 1), index};
  return {CharacterGroup::Red, 0};
}
constexpr CharacterGroup GroupOf(Manager::CharaId id) { return PlaceOf(id).group; }
constexpr Manager::CharaId CharacterAt(CharacterGroup group, int index) {
  return Manager::CharaId(charactersByGroup[int(group) - 1][index]);
}

}  // namespace Af2024::InGame
