// The windows that announce which steps of the current event's point rewards have been reached. The server has paid
// them already.
#pragma once

#include "engine/task.h"

class Object;

// The wording, which differs between the kinds of events.
struct PointRewardWords {
  std::string_view title = "ポイント報酬";
  std::string_view text = "ptのポイント報酬を獲得しました。";  // after the step's points
  // The steps to leave out, because the player had their rewards already, each named by the points that it needs. If a
  // list is given, even an empty one, the windows also say when a step opens a story.
  std::optional<std::vector<int>> ownedSteps;
};

// Shows one window after another.
Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint, PointRewardWords words = {});
