// DebugBeastResponseAnimationView: lets developers try the beast's reactions one by one.
#pragma once

#include "engine/event.h"

class Dropdown;

namespace CaulisEvent {

class DebugBeastResponseAnimationView : public Component {
 public:
  void TestInitialize();  // shows the developers' panel, which is hidden otherwise
  void Toggle();
  void TestPlayAnimation();
  static void Describe(Description& d);
  Event<std::string> onPlay;  // the motion name of a reaction, or "out" to end the current one

 private:
  Ref<Object> panel;
  Ref<Dropdown> _motionDropdown;
};

}  // namespace CaulisEvent
