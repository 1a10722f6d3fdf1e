// What a player finds on the screen.
#pragma once

#include <set>

#include "core/geometry.h"
#include "core/or_error.h"

class Object;

namespace Walks {

// How a walk names an object: "Menu/Close" is a Close somewhere below a Menu; in quotes it is a text that is read
// there.
struct Target {
  std::string name;
  bool isText = false;
};

struct Spot {                 // a place on an object
  int edge = 0;               // 1: its upper edge, -1: its lower one, 0: its middle
  Vec2 aside;                 // canvas units from there
  std::optional<Vec2> point;  // instead: canvas units from the screen's lower left corner
};

bool Exists(const Target& target);  // though perhaps hidden

// The errors give the reason.
OrError<Object*> FindSeen(const Target& target);
OrError<Object*> FindTouchable(const Target& target, const Spot& spot);

Vec2 PointOn(const Object& object, const Spot& spot = {});  // in pixels of the screen
std::string TextOf(const Object& object);                   // all that is read on it, without tags
std::string TextOnScreen();
std::set<std::string> NumbersInSight();  // texts with a digit, each behind its object's name: "Price/Count 3,000"
std::string_view NameOf(const Object& object);  // as its template says it
// As a walk names what a finger meets there: the nearest object whose name is a plain word, and its parent.
std::string TargetFor(const Object& control);
std::set<std::string> TouchableNames();  // of all controls whose middle can be reached

float PixelsPerUnit();                                   // of the canvas
Vec2 ScreenPointOf(const Object& object, Vec3 inWorld);  // in pixels, as the camera that shows the object sees it
Rect ScreenRectOf(const Object& object);                 // in pixels, around its corners
Object* ControlAt(Vec2 point);                           // what would handle a press or a drag there; null: nothing

}  // namespace Walks
