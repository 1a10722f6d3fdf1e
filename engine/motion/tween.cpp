/*
 * Gives out handles to tweens and builds sequences from them. Each new Tween shares a TweenState
 * with the world's list of tweens, and the options write into that state, so all copies of a
 * handle see them. A Sequence is a tween whose motion is a Timeline; inserting a tween hands its
 * state over to that timeline. Calls after a while are either tweens without a motion or routines
 * of a component. On an empty handle the options and controls do nothing, but adding to an empty
 * sequence throws.
 */
#include "engine/motion/tween.h"

#include "engine/job.h"
#include "engine/motion/timeline.h"
#include "engine/world.h"

TweenTarget::TweenTarget(const Object& object) : target_(&object), life_(&object), object_(&object) {}
TweenTarget::TweenTarget(const Component& component)
    : target_(&component), life_(&component), object_(&component.object) {}

static TweenList& All() { return *World::Current().tweens; }

Tween::Tween(const TweenTarget& target, double seconds, std::unique_ptr<Motion> motion)
    : state_(std::make_shared<TweenState>(target, seconds, std::move(motion))) {
  All().Add(state_);
}

// ---- options

Tween Tween::SetEase(Ease ease, double overshoot, double period) const {
  if (!state_) return *this;
  state_->easing = {ease, overshoot, period};
  // Leaves no curve from an earlier call beside the new ease.
  state_->curve.reset();
  return *this;
}

Tween Tween::SetEase(const Curve& curve) const {
  if (state_) state_->curve = curve;
  return *this;
}

Tween Tween::SetDelay(double seconds) const {
  if (state_) state_->delay = seconds;
  return *this;
}

Tween Tween::SetLoops(int count, Loop loop) const {
  if (!state_) return *this;
  state_->loops = count;
  state_->kind = loop;
  return *this;
}

Tween Tween::SetUnscaled() const {
  if (state_) state_->isUnscaled = true;
  return *this;
}

Tween Tween::OnUpdate(std::function<void()> call) const {
  // Callbacks add up; a second one doesn't replace the first.
  if (state_) state_->onUpdate.push_back(std::move(call));
  return *this;
}

Tween Tween::OnComplete(std::function<void()> call) const {
  if (state_) state_->onComplete.push_back(std::move(call));
  return *this;
}

Tween Tween::EndWith(const Component& component) const {
  // Kept beside the target, not in its place. A second call replaces the first component.
  if (state_) state_->owner = component;
  return *this;
}

// ---- course. A callback may replace the handle that is used: the tween must outlive the call.

void Tween::Kill() const {
  if (const auto state = state_) state->Kill();
}

void Tween::Complete() const {
  if (const auto state = state_) state->Complete();
}

void Tween::Pause() const {
  if (state_) state_->SetPaused(true);
}

void Tween::Play() const {
  if (state_) state_->SetPaused(false);
}

void Tween::Restart() const {
  const auto state = state_;
  // A part has its time from its sequence and can't start again alone.
  if (!state || state->isPart) return;
  state->Restart();
  // Restart may run callbacks, so the tween is listed only if it still plays afterwards.
  if (state->IsPlaying()) All().Add(state);
}

bool Tween::IsPlaying() const { return state_ && state_->IsPlaying(); }

// The wait is quiet, so a cancel arrives as a false result and there is time to end the tween
// before Cancelled is thrown. The handle is taken by value: the coroutine keeps the tween's state
// alive while it waits.
static Task<> EndOf(Tween tween, Signal ended, OnCancel then) {
  if (co_await Signal::Waiting(ended).Quietly()) co_return;
  then == OnCancel::Kill ? tween.Kill() : tween.Complete();
  throw Cancelled();
}

// Lets an empty handle be awaited: the wait is over at once.
static Task<> Nothing() { co_return; }

Task<> Tween::End(OnCancel then) const { return state_ ? EndOf(*this, state_->Ended(), then) : Nothing(); }

void Tween::CancelWith(CancelToken token, OnCancel then) const {
  // The job does nothing but wait for the end; cancelling that wait is what ends the tween.
  if (token.CanCancel()) Job::Start(End(then), World::Current().jobs, nullptr, Job::Ends::WhenDestroyed, token);
}

// ---- sequences

Sequence::Sequence(const TweenTarget& owner) : Tween(owner, 0, nullptr) {
  // Set only now because the Timeline needs a reference to the state, which the base constructor
  // makes. The state owns the Timeline, so the reference back stays valid.
  state_->motion = std::make_unique<Timeline>(*state_);
  state_->isSequence = true;
}

// The cast relies on the Sequence constructor, which makes every sequence's motion a Timeline.
// Without a motion there is nothing to add to, hence the exception.
static Timeline& TimesOf(const std::shared_ptr<TweenState>& sequence) {
  if (!sequence || !sequence->motion) throw std::logic_error("no sequence, or a killed one, takes parts");
  return static_cast<Timeline&>(*sequence->motion);
}

Sequence Sequence::Insert(double at, const Tween& tween) const {
  if (tween.state_ == state_) throw std::logic_error("a sequence can't be part of itself");
  if (tween.state_) TimesOf(state_).Add(at, tween.state_);
  return *this;
}

Sequence Sequence::Append(const Tween& tween) const { return Insert(TimesOf(state_).End(), tween); }
// After appending 0.3 and then 0.2 seconds, the last start is 0.3 and the end 0.5, so a joined
// tween runs beside the second. A delay of the part before isn't counted in its start.
Sequence Sequence::Join(const Tween& tween) const { return Insert(TimesOf(state_).LastStart(), tween); }

// The call is the completion of a tween of length 0 that has the sequence's own target, so it
// takes its turn among the parts.
Sequence Sequence::CallAt(double at, std::function<void()> call) const {
  return Insert(at, Tween(state_->target, 0, nullptr).OnComplete(std::move(call)));
}

Sequence Sequence::Call(std::function<void()> call) const { return CallAt(TimesOf(state_).End(), std::move(call)); }

Sequence Sequence::Wait(double seconds) const {
  // Also counts as the last part: after 0.5 seconds of parts and a wait of 1, Append starts at 1.5
  // but Join at 0.5, together with the wait.
  TimesOf(state_).Wait(seconds);
  return *this;
}

// ---- calls after a while

Tween DelayedCall(double seconds, Callback<> call) {
  // The least length, so that a delay of 0 or less still gives a tween longer than the slack.
  constexpr double nextFrame = 2 * timeSlack;
  return Tween({}, std::max(seconds, nextFrame), nullptr).OnComplete(std::move(call));
}

// Takes the call by value, since the coroutine outlives the caller's arguments.
static Task<> CallAfter(double seconds, std::function<void()> call) {
  co_await Seconds(seconds);
  call();
}

Work DelayedCall(Component& owner, double seconds, std::function<void()> call) {
  return owner.StartRoutine(CallAfter(seconds, std::move(call)));
}

// ---- all tweens of a target

void KillTweensOf(const Watched& target) {
  for (const auto& tween : All().Of(target)) tween->Kill();
}

void CompleteTweensOf(const Watched& target) {
  for (const auto& tween : All().Of(target)) tween->Complete();
}

TweenMark MarkTweens() { return All().Mark(); }

void CompleteTweensSince(TweenMark mark) {
  // The limit is half of `endless` because an endless part has its loops cut to a whole number:
  // with a length of 300000 seconds it counts as 3 loops, or 900000 seconds, not the full million.
  for (const auto& tween : All().Running())
    if (tween->listedAt >= mark && tween->WholeLength() < Timeline::endless / 2) tween->Complete();
}
