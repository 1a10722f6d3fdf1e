// What it costs to draw the game as it stands.
#pragma once

#include <functional>
#include <set>
#include <string>

namespace Walks {

struct FrameCost {
  double milliseconds;            // that all threads together spend on it
  double times;                   // a picture that covers the screen
  std::set<std::string> changed;  // the objects that are drawn anew, though no time passes
};

// The least of several frames, which run as in a window. Others may work on the machine meanwhile.
FrameCost MeasureFrame(const std::function<void()>& afterFrame);

}  // namespace Walks
