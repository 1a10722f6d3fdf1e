// DebugBeastResponseAnimationView: lets developers try the beast's reactions one by one.
#pragma once

#include "engine/event.h"

class Dropdown;

namespace CaulisEvent {

class DebugBeastResponseAnimationView : public Component {
 public:
  void TestInitialize();  // it is hidden before
  void Toggle();
  void TestPlayAnimation();
  static void Describe(Description& d);
  Event<std::string> onPlay;  // a motion, or "out"

 private:
  Ref<Object> panel;
  Ref<Dropdown> _motionDropdown;
};

}  // namespace CaulisEvent
