// The windows that announce which steps of the current event's point rewards have been reached. The server has paid
// them already.
#pragma once

#include "engine/task.h"

class Object;

// What the kind of event calls them.
struct PointRewardWords {
  std::string_view title = "ポイント報酬";
  std::string_view text = "ptのポイント報酬を獲得しました。";  // after the step's points
};

// One window after another.
Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint, PointRewardWords words = {});
Task<> ShowEventPointRewardList(Object& parent, int beforeEventPoint, int afterEventPoint);  // all in one window
