/*
 * Reads a stage's environment from JSON and turns a sheet's position numbers into the positions
 * that fight.
 */
#include "data/forging/stage.h"

#include "core/contains.h"
#include "core/json.h"

namespace Forging {

Environment Environment::Read(const Json& stage) {
  return {.country_id = stage.Int("country_id"),
          .weather_id = stage.Int("weather_id"),
          .place_id = stage.Int("place_id"),
          .positive_param_id = stage.Int("positive_param_id"),
          .negative_param_id = stage.Int("negative_param_id")};
}

std::vector<MissionCharaPosition> PositionsIn(const std::vector<int>& list) {
  std::vector<MissionCharaPosition> positions;
  // Going through allPositions drops duplicates and unknown numbers.
  for (const MissionCharaPosition position : Stage::allPositions)
    if (list.empty() || Contains(list, int(position))) positions.push_back(position);
  // Sorts by place in the list: marine listed before sky comes out first, although the loop found
  // sky first.
  if (positions.size() < Stage::allPositions.size())
    std::ranges::sort(positions, {}, [&](MissionCharaPosition one) { return std::ranges::find(list, int(one)); });
  return positions;
}

}  // namespace Forging
