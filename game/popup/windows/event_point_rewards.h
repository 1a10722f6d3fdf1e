// The windows that announce which steps of the current event's point rewards have been reached. The server has paid
// them already.
#pragma once

#include "engine/task.h"

class Object;

// The wording for an event of this kind.
struct PointRewardWords {
  std::string_view title = "ポイント報酬";
  std::string_view text = "ptのポイント報酬を獲得しました。";  // after the step's points
  // If given, steps with these points are left out, and stories that open are also shown.
  std::optional<std::vector<int>> ownedSteps;
};

// Shows one window after another.
Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint, PointRewardWords words = {});
