// FixedSteps: a fixed timestep. A field moves in steps of equal length, 60 a second of play unless it says otherwise,
// however many frames are drawn.
//
//   for (int steps = clock.Take(Time::Delta()); steps > 0; --steps) field.Step(input);
#pragma once

class FixedSteps {
 public:
  static constexpr double length = 1.0 / 60;

  explicit FixedSteps(double seconds = length) : step_(seconds) {}

  int Take(double seconds) {
    constexpr double slack = 1e-6, most = 0.25;  // after a stall the play goes on from where it was
    left_ += std::min(seconds, most);
    const int steps = int((left_ + slack) / step_);
    left_ -= steps * step_;
    return steps;
  }
  float Share() const { return float(left_ / step_); }  // of the next step that has passed, to draw what lies between

 private:
  double step_, left_ = 0;
};
