// Tweens: values that move over time, sequences of them, and calls after a while.
//
//   MoveTo(window, {0, 40}, 0.3).SetEase(Ease::OutBack).OnComplete([this] { OnShown(); });
//   co_await FadeTo(curtain, 0, 0.5);
//   Sequence(*this).Append(ScaleTo(star, 1.2, 0.1)).Append(ScaleTo(star, 1, 0.1)).Call([this] { Shine(); });
//
// All tweens advance once in each frame, the oldest first. A tween reads the value that it starts from when it first
// advances, and moves from the frame after its start on. It goes on while its target is hidden, and ends silently when
// its target is destroyed.
#pragma once

#include "core/geometry.h"
#include "engine/callback.h"
#include "engine/motion/ease.h"
#include "engine/ref.h"
#include "engine/task.h"

class Component;
class Object;
class TweenState;
class Visual;

enum class Loop {
  Restart,
  BackAndForth,
  Incremental,  // from where the last one ended; a sequence restarts instead
};
enum class OnCancel { Kill, Complete };

// The owner of a tween: an object or a component.
class TweenTarget {
 public:
  TweenTarget() = default;  // a tween without an owner
  TweenTarget(const Object& object);
  TweenTarget(const Component& component);
  bool Is(const Watched& one) const { return target_ == &one; }
  bool IsGone() const { return target_ && !life_.IsAlive(); }
  // The object to name in the log; null if the owner is gone.
  const Object* Where() const { return IsGone() ? nullptr : object_; }

 private:
  const Watched* target_ = nullptr;
  RefLife life_;
  const Object* object_ = nullptr;
};

// The change that a tween makes over its time; see TweenTo.
class Motion {
 public:
  virtual ~Motion() = default;
  virtual void Begin() = 0;             // reads the value to start from
  virtual void Show(double share) = 0;  // 0: the start, 1: the end; eases go beyond
  virtual void Rewind() { Show(0); }
  virtual void EndLoop(double /*share*/, bool /*startsAnew*/) {}  // for motions that must not miss the end of a loop
};

// A handle; copies are the same tween. It may outlive the tween, then its calls do nothing. While you keep one, the
// tween can be started again after its end.
class Tween {
 public:
  Tween() = default;
  Tween(const TweenTarget& target, double seconds, std::unique_ptr<Motion> motion);

  Tween SetEase(Ease ease, double overshoot = 0, double period = 0) const;  // 0: the ease's usual shape; see Easing
  Tween SetEase(const Curve& curve) const;
  Tween SetDelay(double seconds) const;
  // -1: endless. With BackAndForth, the way there and the way back are two loops.
  Tween SetLoops(int count, Loop loop = Loop::Restart) const;
  Tween SetUnscaled() const;                        // runs at normal speed whatever the game's is
  Tween EndWith(const Component& component) const;  // ends silently with this component, too
  // Callbacks no longer run once the target is destroyed, so they may capture it and its parts. One that captures
  // anything else needs EndWith: MoveTo(*header, up, 0.3).EndWith(*this).OnComplete([this] { Open(); }).
  Tween OnUpdate(std::function<void()> call) const;    // runs after each change
  Tween OnComplete(std::function<void()> call) const;  // doesn't run if the tween is killed

  void Kill() const;      // ends the tween and leaves the current value
  void Complete() const;  // jumps to the end and runs all callbacks that are left, inside this call
  void Pause() const;
  void Play() const;
  void Restart() const;  // starts again from the values from which it first started
  bool IsPlaying() const;

  // co_await tween resumes when the tween has ended in whatever way. Cancelling the wait kills the tween; or completes
  // it, with this:
  //   co_await tween.End(OnCancel::Complete).Quietly()
  Task<> End(OnCancel then = OnCancel::Kill) const;
  Task<> operator co_await() const { return End(); }
  // Lets the token end the tween, without a wait.
  void CancelWith(CancelToken token, OnCancel then = OnCancel::Kill) const;

 private:
  friend class Sequence;
  std::shared_ptr<TweenState> state_;
};

// Tweens and calls one after another or side by side. Its ease bends the time of the whole: the parts run earlier or
// later, and each call runs once. A tween that is put into a sequence no longer runs by itself.
class Sequence : public Tween {
 public:
  Sequence() = default;                         // no sequence yet
  explicit Sequence(const TweenTarget& owner);  // ends silently with its owner

  Sequence Append(const Tween& tween) const;  // starts after all parts so far
  Sequence Join(const Tween& tween) const;    // starts together with the part that was added before
  Sequence Insert(double at, const Tween& tween) const;
  Sequence Wait(double seconds) const;
  Sequence Call(std::function<void()> call) const;
  Sequence CallAt(double at, std::function<void()> call) const;
};

// ---- objects
Tween MoveTo(Object& object, Vec3 position, double seconds);  // relative to the parent's pivot
Tween MoveXTo(Object& object, float x, double seconds);
Tween MoveYTo(Object& object, float y, double seconds);
// To a position measured from the anchors, as in templates.
Tween MoveAnchoredTo(Object& object, Vec2 position, double seconds);
Tween MoveAnchoredXTo(Object& object, float x, double seconds);
Tween MoveAnchoredYTo(Object& object, float y, double seconds);
Tween MoveWorldTo(Object& object, Vec3 position, double seconds);
Tween ScaleTo(Object& object, Vec3 scale, double seconds);
Tween ScaleTo(Object& object, float scale, double seconds);
Tween ResizeTo(Object& object, Vec2 size, double seconds);
enum class Turn { Shortest, Full };  // Full: turning to 720 makes two turns
Tween RotateTo(Object& object, Vec3 degrees, double seconds, Turn turn = Turn::Shortest);
// Turns in the plane of the screen.
Tween RotateTo(Object& object, float degrees, double seconds, Turn turn = Turn::Shortest);

// ---- a value of a visual's own material
Tween MaterialTo(Visual& visual, std::string_view name, float value, double seconds);
Tween MaterialTo(Visual& visual, std::string_view name, Colour value, double seconds);
Tween MaterialTo(Visual& visual, std::string_view name, Vec4 value, double seconds);

// ---- anything else that has the property
template <class T>
Tween FadeTo(T& target, float alpha, double seconds);
template <class T>
Tween ColourTo(T& target, Colour colour, double seconds);
template <class T>
Tween FillTo(T& target, float amount, double seconds);

// Any property by its functions, or by lambdas that take the target:
//   TweenTo(camera, &Camera::HalfHeight, &Camera::SetHalfHeight, 5, 0.3)
template <class T, class Get, class Set, class V = std::remove_cvref_t<std::invoke_result_t<Get, T&>>>
Tween TweenTo(T& target, Get get, Set set, std::type_identity_t<V> end, double seconds);

// From one value to another:  TweenValue(*this, 0, points, 0.5, [this](int shown) { ... });
template <class T, class From, class To, class Set>
Tween TweenValue(T& owner, From from, To to, double seconds, Set set);

// ---- calls after a while
Tween DelayedCall(double seconds, Callback<> call);                              // also runs when its owner is hidden
Work DelayedCall(Component& owner, double seconds, std::function<void()> call);  // a routine of its owner

// ---- all tweens of one object or of one component. The parts of a sequence belong to the sequence's owner.
void KillTweensOf(const Watched& target);
void CompleteTweensOf(const Watched& target);

// ---- all tweens that were started after a moment: for skipping the animations of a scene
enum class TweenMark : int64_t {};
TweenMark MarkTweens();
void CompleteTweensSince(TweenMark mark);  // but not endless or paused ones, nor tweens that their callbacks start

// ---- how properties are tweened

template <class V>
V Between(const V& from, const V& to, double share) {
  if (share == 1) return to;
  if constexpr (std::is_integral_v<V>)
    return V(std::llround(double(from) + (double(to) - double(from)) * share));
  else
    return Mix(from, to, float(share));
}

template <class T, class Get, class Set, class V>
class PropertyMotion final : public Motion {
 public:
  PropertyMotion(T& target, Get get, Set set, V end) : target_(target), get_(get), set_(set), end_(end) {}
  void Begin() override { start_ = std::invoke(get_, target_); }
  void Show(double share) override { std::invoke(set_, target_, Between<V>(start_, end_, share)); }

 private:
  T& target_;
  Get get_;
  Set set_;
  V start_{}, end_;
};

template <class T, class Get, class Set, class V>
Tween TweenTo(T& target, Get get, Set set, std::type_identity_t<V> end, double seconds) {
  // make_unique would double the time that each use takes to compile.
  std::unique_ptr<Motion> motion(new PropertyMotion<T, Get, Set, V>(target, get, set, end));
  return Tween(target, seconds, std::move(motion));
}

template <class T, class From, class To, class Set>
Tween TweenValue(T& owner, From from, To to, double seconds, Set set) {
  using V = std::common_type_t<From, To>;
  return TweenTo(owner, [from](T&) -> V { return from; }, [set](T&, const V& value) { set(value); }, to, seconds);
}

template <class T>
Tween FadeTo(T& target, float alpha, double seconds) {
  return TweenTo(target, &T::Alpha, &T::SetAlpha, alpha, seconds);
}
template <class T>
Tween ColourTo(T& target, Colour colour, double seconds) {
  return TweenTo(target, &T::GetColour, &T::SetColour, colour, seconds);
}
template <class T>
Tween FillTo(T& target, float amount, double seconds) {
  return TweenTo(target, &T::FillAmount, &T::SetFillAmount, amount, seconds);
}
