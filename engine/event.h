// Event<...>: calls its listeners. Templates bind operations to it, code adds functions.
//
//   button->click.Add(*this, [this] { Buy(); });  // listens while its owner lives
//   button->click.Add([] { GoHome(); });          // any other Callback
#pragma once

#include "engine/bound_call.h"
#include "engine/callback.h"
#include "engine/guard.h"

template <class... Args>
class Event {
 public:
  using Listener = Callback<Args...>;

  void Add(Listener listener) {
    std::erase_if(listeners_, [](const auto& one) { return !*one; });  // removes listeners whose owner is gone
    listeners_.push_back(std::make_shared<const Listener>(std::move(listener)));
  }
  void Add(const Watched& owner, std::function<void(Args...)> listener) { Add({owner, std::move(listener)}); }
  void Clear() { listeners_.clear(); }  // keeps the operations that templates have bound
  bool IsEmpty() const { return listeners_.empty() && bound_.empty(); }

  // Listeners may change this list, or destroy its owner; each that was there at the start is called once.
  void Raise(Args... args) const {
    const auto bound = bound_;
    const auto listeners = listeners_;
    for (const BoundCall& call : bound) call.Run(TextOf(args...));
    for (const auto& listener : listeners) Guard(nullptr, [&] { (*listener)(args...); });
  }

  std::vector<BoundCall>& Bound() { return bound_; }
  const std::vector<BoundCall>& Bound() const { return bound_; }

 private:
  // The event's value as text, for bound operations that take an argument but were given no constant.
  static std::string TextOf() { return {}; }
  template <class First, class... Rest>
  static std::string TextOf(const First& first, const Rest&...) {
    if constexpr (std::is_convertible_v<First, std::string>)
      return first;
    else if constexpr (std::is_same_v<First, bool>)
      return first ? "true" : "false";
    else if constexpr (std::is_arithmetic_v<First>)
      return std::to_string(first);
    else
      return {};
  }

  std::vector<BoundCall> bound_;
  std::vector<std::shared_ptr<const Listener>> listeners_;
};
