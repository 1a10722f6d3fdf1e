// Callback<Args...>: a function that a manager keeps and calls later, perhaps after the caller has been destroyed.
// A lambda with captures must therefore name its owner:
//
//   Post(api, {*this, [this] { Show(); }});  // skipped once the owner is destroyed
//   Post(api, [] { GoHome(); });             // no captures: always runs
//   Post(api, Unowned{[id] { Save(id); }});  // always runs: the captures are values, or outlive the call
//   Post(api, [this] { Show(); });           // does not compile
//
// The owner is any Watched: a component, an object, a TaskScope, a LatestRequest.
#pragma once

#include "engine/ref.h"

// Marks a function whose captures are safe to use at any later time.
template <class Function>
struct Unowned {
  Function function;
};

template <class... Args>
class Callback {
  template <class F>
  static constexpr bool isFunction = !std::is_same_v<F, Callback> && std::is_invocable_v<F&, Args...>;
  template <class F>
  static constexpr bool hasCaptures = !std::is_empty_v<F> && !std::is_pointer_v<F>;

 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  Callback(const Watched& owner, std::function<void(Args...)> function)
      : function_(std::move(function)), owner_(RefLife(&owner)) {}
  template <class F>
    requires isFunction<F>
  Callback(Unowned<F> unowned) : function_(std::move(unowned.function)) {}
  template <class F>
    requires(isFunction<F> && !hasCaptures<F>)
  Callback(F function) : function_(std::move(function)) {}
  template <class F>
    requires(isFunction<F> && hasCaptures<F>)
  Callback(F) = delete;  // it has captures: write {*this, [this] { ... }} or Unowned{[value] { ... }}

  explicit operator bool() const { return function_ && (!owner_ || owner_->IsAlive()); }

  // Does nothing when the callback is empty or its owner has been destroyed.
  void operator()(Args... args) const {
    if (*this) function_(std::forward<Args>(args)...);
  }

 private:
  std::function<void(Args...)> function_;
  std::optional<RefLife> owner_;
};

// An owner for callbacks of which only the newest counts, such as the loads of a recycled list cell:
//
//   GetSprite(name, {request.Renew(), [this](Asset<Sprite> icon) { ... }});
class LatestRequest {
 public:
  const Watched& Renew() { return current_.emplace(); }  // drops the callbacks of earlier requests
  void Cancel() { current_.reset(); }

 private:
  struct Request : Watched {};
  std::optional<Request> current_ = std::nullopt;
};
