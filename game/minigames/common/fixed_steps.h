// FixedSteps: a fixed timestep. It divides the time of the frames into steps of equal length, by default 1/60 second,
// so that a game runs at the same speed at any frame rate.
//
//   for (int steps = clock.Take(Time::Delta()); steps > 0; --steps) field.Step(input);
#pragma once

class FixedSteps {
 public:
  static constexpr double length = 1.0 / 60;

  explicit FixedSteps(double seconds = length) : step_(seconds) {}

  // Returns the number of steps to make in this frame. A frame that is about as long as a step counts as exactly one.
  // Otherwise, some frames would have no step and the next ones two.
  int Take(double seconds) {
    // `most`: after a longer stall, the game continues without catching up.
    constexpr double slack = 1e-6, alike = 0.1, most = 0.25;
    const bool isAlike = std::abs(seconds - step_) < step_ * alike;
    left_ += isAlike ? step_ : std::min(seconds, most);
    const int steps = int((left_ + slack) / step_);
    left_ -= steps * step_;
    return steps;
  }
  // The elapsed share of the next step, to draw positions in between.
  float Share() const { return float(left_ / step_); }

 private:
  double step_, left_ = 0;
};
