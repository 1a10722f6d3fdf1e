// What lies at a point of the screen.
#pragma once

#include "core/geometry.h"
#include "engine/component_type.h"

class Object;

Object* TopmostAt(Vec2 point);
bool Handles(const Object& object, Hook hook);  // a running component of it overrides the hook
float DragStart();                              // how far a finger moves before that is a drag, in pixels

// Taps at one place go on with each other unless there is time between their presses to see what has changed.
constexpr double secondsToAim = 0.45;
float FingerWidth();  // in pixels

// What took taps in a frame that was shown, for the finger that comes while the next one isn't ready yet.
class SeenWidgets {
 public:
  void Note();                               // the present frame
  bool HadThereWhatIsHit(Vec2 point) const;  // a press now means what the player has seen there

 private:
  struct Area {
    int32_t widget;  // the id of its object; 0: a mask around the widget before it
    Affine toWorld;
    Rect rect;
  };
  std::vector<Area> ofWorld_, ofOverlay_;  // back to front
};
