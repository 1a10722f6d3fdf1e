// The motion of a sequence: it runs the parts, each at its time.
#pragma once

#include "engine/motion/tween_state.h"

class Timeline final : public Motion {
 public:
  static constexpr double endless = 1e6;  // seconds: counts as the length of an endless part

  explicit Timeline(TweenState& sequence) : sequence_(sequence) {}
  ~Timeline() override;

  void Add(double at, std::shared_ptr<TweenState> tween);
  void Wait(double seconds);
  double End() const { return end_; }
  double LastStart() const { return lastStart_; }  // when the part that was added last starts

  void Begin() override {}
  void Show(double share) override;
  void Rewind() override;
  void EndLoop(double share, bool startsAnew) override;

 private:
  struct Part {
    std::shared_ptr<TweenState> tween;  // for a callback, a tween of length 0
    double start, end;
    double shown = -1;  // the time in the part that was shown last, in seconds; -1: none yet
  };
  double NextEdge() const;
  void Forward(double to);
  void Back(double to);
  static void Show(Part& part, double time);

  TweenState& sequence_;
  std::vector<Part> parts_;  // sorted by their start
  double end_ = 0, lastStart_ = 0;
  double now_ = -1;  // the time in the sequence that is shown, in seconds; -1 before it starts
};
