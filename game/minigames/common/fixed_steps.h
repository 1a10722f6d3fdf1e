// FixedSteps: a fixed timestep. A field moves in steps of equal length, 60 a second of play unless it says otherwise,
// however many frames are drawn.
//
//   for (int steps = clock.Take(Time::Delta()); steps > 0; --steps) field.Step(input);
#pragma once

class FixedSteps {
 public:
  static constexpr double length = 1.0 / 60;

  explicit FixedSteps(double seconds = length) : step_(seconds) {}

  // A frame that is about as long as a step counts as one: else some frames would have no step, and the next one two.
  int Take(double seconds) {
    constexpr double slack = 1e-6, alike = 0.1, most = 0.25;  // after a stall the play goes on from where it was
    const bool isAlike = std::abs(seconds - step_) < step_ * alike;
    left_ += isAlike ? step_ : std::min(seconds, most);
    const int steps = int((left_ + slack) / step_);
    left_ -= steps * step_;
    return steps;
  }
  float Share() const { return float(left_ / step_); }  // of the next step that has passed, to draw what lies between

 private:
  double step_, left_ = 0;
};
