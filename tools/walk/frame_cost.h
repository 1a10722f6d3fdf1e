// What it costs to draw the game as it stands.
#pragma once

#include <functional>
#include <set>
#include <string>

namespace Walks {

struct FrameCost {
  double milliseconds;            // what all threads together spend on it
  double times;                   // how many times as long as drawing one picture over the whole screen
  std::set<std::string> changed;  // the objects that are drawn anew, though no time passes
};

// Measures several frames, which are painted as in a window, and returns the cheapest: other programs may use the
// machine meanwhile. Calls afterFrame after each.
FrameCost MeasureFrame(const std::function<void()>& afterFrame);

}  // namespace Walks
