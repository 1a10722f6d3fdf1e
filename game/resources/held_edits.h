// HeldEdits: for a screen that sends the player's changes to the server only when it closes. While the screen is open,
// they are also sent when the app goes to the background or its window is closed, and before a new day leads to the
// title.
//
//   Manager::HeldEdits heldEdits{*this, [this] { SaveParty(); }};  // a member of the screen
#pragma once

#include <functional>

class Component;

namespace Manager {

class HeldEdits {
 public:
  // send: posts the changes without a callback, as the screen may be gone by then.
  HeldEdits(const Component& screen, std::function<void()> send);
  ~HeldEdits();
  HeldEdits(const HeldEdits&) = delete;

  static void SendAll();  // sends the changes of all open screens

 private:
  const Component& screen_;
  const std::function<void()> send_;
};

}  // namespace Manager
