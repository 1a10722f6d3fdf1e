#pragma once

#include <array>

namespace Z8::API {

// An awakened character that a developer adds to the player's. The server chooses the values that are empty or below 1.
struct MissionCharOrder {
  static constexpr std::array<std::string_view, 4> skillNames{"disaster_leader_skill_lv", "disaster_member_skill_lv",
                                                              "forging_leader_skill_lv", "forging_member_skill_lv"};
  int id = 0;
  std::vector<int> params;
  std::array<int, skillNames.size()> skillLevels{};
  std::vector<bool> positions;
  std::vector<int> characteristics;
  int score = 0;
};

constexpr int mostCharacterOrders = 1000;  // in one request

}  // namespace Z8::API
