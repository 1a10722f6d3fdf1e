// What it costs to draw the game as it stands.
#pragma once

#include <functional>

namespace Walks {

struct FrameCost {
  double milliseconds;  // that all threads together spend on it
  double times;         // a picture that covers the screen
};

// The least of several frames, which run as in a window. Others may work on the machine meanwhile.
FrameCost MeasureFrame(const std::function<void()>& afterFrame);

}  // namespace Walks
