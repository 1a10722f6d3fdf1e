// The engine's side of tweens; see tween.h.
#pragma once

#include "engine/answer.h"
#include "engine/motion/tween.h"
#include "engine/time.h"

// One tween: its settings, and how far it has come.
class TweenState {
 public:
  using Calls = std::vector<std::function<void()>>;

  TweenState(const TweenTarget& target, double seconds, std::unique_ptr<Motion> motion);

  const TweenTarget target;
  TweenTarget owner;  // a second object or component with which it ends
  std::unique_ptr<Motion> motion;
  double delay = 0, length;  // seconds; the length is that of one loop
  int loops = 1;             // -1: endless
  Loop kind = Loop::Restart;
  Easing easing;
  std::optional<Curve> curve;
  bool isUnscaled = false;
  bool isSequence = false, isPart = false;  // a part runs in its sequence's time
  Calls onUpdate, onComplete;

  void Step(const Clock& clock);
  void GoTo(double time);  // shows the state at that time since the start; ends the tween when it is over
  void Rewind();           // back to the first values, ready to run again
  void BecomePart();       // makes this a part of a sequence, which starts it when its turn comes

  void Kill();
  void Release();  // frees the motion and callbacks of a killed tween, once none of them can be running
  void Complete();
  void SetPaused(bool paused);
  void Restart();
  bool IsPlaying() const { return course_ == Course::Runs && !IsGone(); }
  bool IsEnded() const { return course_ >= Course::Over; }
  bool IsKilled() const { return course_ == Course::Killed; }
  const Signal& Ended();

  double WholeLength() const;  // the length of all loops, without the delay
  // Counts how often the tween has ended, or was completed, paused, resumed or restarted by a call. Callbacks may make
  // such calls: code that runs callbacks remembers the count, then asks GoesOn whether to continue.
  int Changes() const { return changes_; }
  bool GoesOn(int changes) const { return changes == changes_ && !IsGone(); }

  // Both are set by TweenList.
  bool isListed = false;  // whether the list holds this tween
  TweenMark listedAt{};   // when it was last added, for CompleteTweensSince

 private:
  enum class Course : uint8_t { Runs, Paused, Over, Killed };
  bool IsGone() const { return target.IsGone() || owner.IsGone(); }
  double Eased(double share) const;
  double ShareAt(int64_t loop, double share) const;
  void EnterLoop(int64_t loop);
  template <class Show>
  void Change(bool isOver, Show show);
  void Run(Calls& calls);
  void End(Course course);

  Course course_ = Course::Runs;
  bool begun_ = false;
  int changes_ = 0;
  int64_t loop_ = 0;
  double time_ = 0;     // since its start, delay included
  int64_t startFrame_;  // the frame in which it was started: no time passes for it in that one
  std::optional<Signal> ended_;
};

// All tweens that run by themselves, in the order in which they were made.
class TweenList {
 public:
  using Tweens = std::vector<std::shared_ptr<TweenState>>;

  void Add(std::shared_ptr<TweenState> tween);
  void Step(const Clock& clock);
  TweenMark Mark() const { return TweenMark(added_); }
  Tweens Running() const;
  Tweens Of(const Watched& target) const;  // paused ones too

 private:
  Tweens tweens_;
  int64_t added_ = 0;
};
