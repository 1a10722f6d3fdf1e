// The windows that announce which steps of the current event's point rewards have been reached. The server has paid
// them already.
#pragma once

#include "engine/task.h"

class Object;

// What the kind of event calls them, and what it tells of.
struct PointRewardWords {
  std::string_view title = "ポイント報酬";
  std::string_view text = "ptのポイント報酬を獲得しました。";  // after the step's points
  // Given: also shows the stories that open, and leaves out the steps with these points.
  std::optional<std::vector<int>> ownedSteps;
};

// One window after another.
Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint, PointRewardWords words = {});
