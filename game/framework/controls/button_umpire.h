// ButtonUmpire: the press lock. Only one button of the whole client is pressed at a time.
#pragma once

#include "engine/component.h"
#include "engine/input/pointer.h"

class ButtonUmpire {
 public:
  static bool IsHit(const Object& button, Vec2 point) {  // by a press there
    const auto hits = Pointer::WidgetsAt(point);
    return !hits.empty() && Pointer::FindHandler(Hook::PointerDown, hits.front()) == &button;
  }
  static bool isEnabled() { return !holder; }  // no press is in progress
  static void Take(Component& button) { holder = button; }
  static void Free(Component& button) {  // nothing when another one holds it
    if (holder == &button) holder = nullptr;
  }

 private:
  inline static Ref<Component> holder;  // a destroyed button holds nothing
};
