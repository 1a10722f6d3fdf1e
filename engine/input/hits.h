// Finds the objects at a point of the screen.
#pragma once

#include "core/geometry.h"
#include "engine/component_type.h"

class Object;

Object* TopmostAt(Vec2 point);
bool Handles(const Object& object, Hook hook);  // a running component of it overrides the hook
float DragStart();                              // how far a finger moves before that is a drag, in pixels

// Taps at one place belong to one series if less time than this lies between them: too little to see what a tap has
// changed, and to aim anew.
constexpr double secondsToAim = 0.45;
float FingerWidth();  // in pixels

// The widgets that took taps in the last frame that the player saw. While a slow frame is being made, a finger still
// aims at these.
class SeenWidgets {
 public:
  void Note();                               // the present frame
  bool HadThereWhatIsHit(Vec2 point) const;  // the player saw there the very widget that a press hits now

 private:
  struct Area {
    int32_t widget;  // the id of its object; 0: a mask around the widget before it
    Affine toWorld;
    Rect rect;
  };
  std::vector<Area> ofWorld_, ofOverlay_;  // back to front
};
