/*
 * Moves tweens forward in time. TweenList::Step steps the listed tweens that aren't parts; Step
 * adds up time, GoTo turns it into a loop and a share of that loop, and Change shows this through
 * the motion before it runs the callbacks. A callback may pause, restart or kill the tween it runs
 * for, so such calls raise changes_, and code around a callback stops when the count differs. A
 * killed tween keeps its motion until the list drops it.
 */
#include "engine/motion/tween_state.h"

#include "engine/guard.h"
#include "engine/world.h"

TweenState::TweenState(const TweenTarget& target, double seconds, std::unique_ptr<Motion> motion)
    : target(target),
      motion(std::move(motion)),
      length(std::max(seconds, 0.0)),
      startFrame_(World::Current().clock.frame) {}

double TweenState::WholeLength() const { return loops < 0 ? std::numeric_limits<double>::infinity() : length * loops; }

// ---- time

void TweenState::Step(const Clock& clock) {
  if (IsGone()) return Kill();
  if (course_ != Course::Runs) return;
  // The clock counts nanoseconds. In the start frame time_ stays as it is, but GoTo still shows
  // the first values if there is no delay.
  if (startFrame_ != clock.frame) time_ += 1e-9 * double(isUnscaled ? clock.unscaledDelta : clock.delta);
  GoTo(time_);
}

void TweenState::GoTo(double time) {
  if (IsKilled() || IsGone()) return;
  const double whole = WholeLength();
  const double passed = std::min(time - delay, whole);
  // Begin isn't called before the delay has passed, so the motion reads its start values as late
  // as possible.
  if (!begun_ && passed < -timeSlack) return;
  const bool isOver = passed >= whole - timeSlack;
  // With length 2, 3 loops and delay 1, time 4.5 gives passed 3.5, loop 1 and share 0.75.
  const int64_t loop = isOver ? loops - 1 : length > timeSlack ? int64_t((passed + timeSlack) / length) : 0;
  const double share = isOver || length <= timeSlack ? 1 : std::clamp(passed / length - double(loop), 0.0, 1.0);
  Change(isOver, [&] {
    const int changes = changes_;
    EnterLoop(loop);
    if (motion && GoesOn(changes)) motion->Show(ShareAt(loop, share));
  });
}

// Shows the tween at another share, then runs the callbacks that are due.
template <class Show>
void TweenState::Change(bool isOver, Show show) {
  const int changes = changes_;
  const bool works = Guard(target.Where(), [&] {
    if (!std::exchange(begun_, true) && motion) motion->Begin();
    show();
  });
  if (!works) return Kill();
  if (GoesOn(changes)) Run(onUpdate);
  // GoTo can show a tween that is over already; onComplete doesn't run again then.
  if (GoesOn(changes) && isOver && !IsEnded()) End(Course::Over);
}

double TweenState::Eased(double share) const {
  if (curve) return curve->At(share);
  return isSequence && easing.ease == Ease::Default ? share : easing.At(share);
}

double TweenState::ShareAt(int64_t loop, double share) const {
  if (kind == Loop::BackAndForth && loop % 2 == 1) return Eased(1 - share);
  // In loop 2 at a linear share of 0.5, an incremental tween shows 2.5, which lies beyond its end
  // value.
  return kind == Loop::Incremental && !isSequence ? double(loop) * Eased(1) + Eased(share) : Eased(share);
}

// Enters the loop with this number. If loops are shorter than a frame, some are skipped after a long frame.
void TweenState::EnterLoop(int64_t loop) {
  const int changes = changes_;
  // Ends at most 100 loops per call: on the way from loop 0 to 250 it starts at 150. Going back
  // only sets the number.
  loop_ = std::clamp(loop_, loop - 100, loop);
  while (loop_ < loop && GoesOn(changes)) {
    const bool turnsBack = kind == Loop::BackAndForth && loop_ % 2 == 0;
    const double share = ShareAt(loop_++, 1);
    if (motion) motion->EndLoop(share, !turnsBack);
  }
}

void TweenState::Rewind() {
  // begun_ stays set, so the next run keeps the start values that Begin has read.
  if (begun_ && motion && !IsKilled() && !IsGone()) Guard(target.Where(), [&] { motion->Rewind(); });
  loop_ = 0;
  time_ = 0;
  if (course_ == Course::Over) course_ = Course::Runs;
  ended_.reset();
}

void TweenState::BecomePart() {
  if (isPart) throw std::logic_error("a tween can be part of one sequence only");
  isPart = true;
  begun_ = false;
}

// ---- course

void TweenState::Run(Calls& calls) {
  if (calls.empty()) return;
  // calls is empty meanwhile, so a nested Run doesn't repeat these. If a adds c to [a, b], the
  // list ends as [a, b, c].
  Calls running = std::exchange(calls, {});  // a callback may add further ones
  for (const auto& call : running)
    if (!IsGone()) Guard(target.Where(), call);
  std::ranges::move(calls, std::back_inserter(running));
  calls = std::move(running);
}

void TweenState::End(Course course) {
  course_ = course;
  ++changes_;
  if (course == Course::Over) Run(onComplete);
  // onComplete may have restarted the tween, and then it hasn't ended.
  if (IsEnded() && ended_) ended_->Give();
}

void TweenState::Kill() {
  if (course_ != Course::Killed) End(Course::Killed);
}

void TweenState::Release() {
  motion.reset();
  onUpdate.clear();
  onComplete.clear();
}

void TweenState::Complete() {
  if (IsEnded() || IsGone()) return;
  const int changes = ++changes_;
  Change(true, [&] {
    if (motion) motion->Show(ShareAt(loop_, 1));  // completes the current loop
    // The last loop can end elsewhere than the current one: back and forth twice, loop 0 ends at 1
    // but loop 1 at 0. An endless tween stops at the end of its current loop.
    const int64_t last = loops < 0 ? loop_ : loops - 1;
    if (!GoesOn(changes) || last == loop_) return;
    loop_ = last;
    if (motion) motion->Show(ShareAt(last, 1));
  });
}

void TweenState::SetPaused(bool paused) {
  if (IsEnded()) return;
  course_ = paused ? Course::Paused : Course::Runs;
  ++changes_;
  startFrame_ = World::Current().clock.frame;
}

void TweenState::Restart() {
  if (IsKilled() || IsGone()) return;
  Rewind();
  course_ = Course::Runs;
  ++changes_;
  startFrame_ = World::Current().clock.frame;
}

const Signal& TweenState::Ended() {
  if (!ended_) {
    ended_.emplace();
    // Without this, someone who asks after the end would wait for a signal that has passed.
    if (IsEnded()) ended_->Give();
  }
  return *ended_;
}

// ---- all of them

void TweenList::Add(std::shared_ptr<TweenState> tween) {
  tween->listedAt = TweenMark(added_++);
  if (!std::exchange(tween->isListed, true)) tweens_.push_back(std::move(tween));
}

void TweenList::Step(const Clock& clock) {
  const size_t count = tweens_.size();  // tweens that callbacks start begin in the next frame
  // Goes by index, since a callback can add tweens and so move the vector's storage. The reference
  // below leads to the tween itself and stays valid.
  for (size_t i = 0; i < count; ++i) {
    TweenState& tween = *tweens_[i];
    if (!tween.isPart) tween.Step(clock);
  }
  std::erase_if(tweens_, [](const auto& tween) {
    if (!tween->IsEnded() && !tween->isPart) return false;
    tween->isListed = false;
    // The callbacks of this pass have returned by now. A tween that is merely over keeps its
    // motion, so that Restart can run it again.
    if (tween->IsKilled()) tween->Release();
    return true;
  });
}

TweenList::Tweens TweenList::Running() const {
  Tweens found;
  std::ranges::copy_if(tweens_, std::back_inserter(found),
                       [](const auto& tween) { return tween->IsPlaying() && !tween->isPart; });
  return found;
}

TweenList::Tweens TweenList::Of(const Watched& target) const {
  Tweens found;
  std::ranges::copy_if(tweens_, std::back_inserter(found),
                       [&](const auto& tween) { return tween->target.Is(target) && !tween->isPart; });
  return found;
}
