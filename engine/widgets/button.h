/*
 * A component that turns pointer clicks into an event for listeners.
 */
#pragma once

#include "engine/component.h"
#include "engine/event.h"

// Clicks, and nothing else.
class Button : public Component {
 public:
  Event<> click;

  void OnPointerClick(PointerEvent&) override;
  static void Describe(Description& d);
};
