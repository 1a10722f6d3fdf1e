// Finds the objects at a point of the screen.
#pragma once

#include "core/geometry.h"
#include "engine/component_type.h"

class Object;

Object* TopmostAt(Vec2 point);                  // the topmost object there that takes taps, or null
bool Handles(const Object& object, Hook hook);  // whether a running component of the object overrides the hook
float DragStart();                              // the distance in pixels from which a finger's move is a drag

// Taps at one place belong to one series if less time than this lies between them: too little to see what a tap has
// changed, and to aim anew.
constexpr double secondsToAim = 0.45;
float FingerWidth();  // the width of a fingertip in pixels

// The widgets that took taps in the last frame that the player saw. While a slow frame is being made, a finger still
// aims at these.
class SeenWidgets {
 public:
  void Note();  // stores the widgets of the current frame
  // Whether the player saw the same widget at this point that a press hits now.
  bool HadThereWhatIsHit(Vec2 point) const;

 private:
  struct Area {
    int32_t widget;  // the id of the widget's object; 0: a mask that applies to the widget before it
    Affine toWorld;
    Rect rect;
  };
  std::vector<Area> ofWorld_, ofOverlay_;  // back to front
};
