// HeldEdits: what the player changes on a screen that tells the server only when it closes. It is also sent when the
// app goes to the background or its window is closed, and before a new day leads to the title.
//
//   Manager::HeldEdits heldEdits{[this] { SaveParty(); }};  // a member of the screen; it may be called at any time
#pragma once

#include <functional>

namespace Manager {

class HeldEdits {
 public:
  explicit HeldEdits(std::function<void()> send);  // posts what has changed, without a callback
  ~HeldEdits();
  HeldEdits(const HeldEdits&) = delete;

  static void SendAll();

 private:
  const std::function<void()> send_;
};

}  // namespace Manager
