// Badge: the mark on a button that signals something new. A record holds it and keeps it up to date; the screen that
// owns the mark attaches it, and may go away at any time.
#pragma once

#include "engine/callback.h"

class Object;

namespace Manager {

class Badge {
 public:
  using Listener = Callback<>;

  // Shows or hides the mark at once. The listener runs after every later Set.
  void Attach(const Ref<Object>& mark, Listener listener = {});
  void Set(bool isOn);
  bool IsOn() const { return isOn_; }

 private:
  Ref<Object> mark_;
  Listener listener_;
  bool isOn_ = false;
};

}  // namespace Manager
