#pragma once

#include <array>
#include <map>

#include "util/ids.h"

namespace Manager {

// The growth that the player buys for one awakened character, as it is sent to the server. All amounts are growth
// points, except params_max_up_item, which counts items.
struct GrowthOrder {
  int row_id = -1;
  std::vector<int> params_mp = std::vector<int>(5), params_max_up_item = std::vector<int>(5);
  std::array<int, 4> skill_mp{};  // in the order of skillMembers
  std::map<CharacteristicId, int> characteristics_mp;
  std::vector<int> position_mp = std::vector<int>(2);  // for the form's second and third position

  static constexpr std::array skillMembers{"forging_leader_skill_mp", "disaster_leader_skill_mp",
                                           "forging_member_skill_mp", "disaster_member_skill_mp"};
  bool operator==(const GrowthOrder&) const = default;
};

}  // namespace Manager
