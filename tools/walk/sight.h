// What a player finds on the screen.
#pragma once

#include <set>

#include "core/geometry.h"
#include "core/or_error.h"

class Object;

namespace Walks {

// How a walk names an object: Menu/Close means an object named Close, somewhere below one named Menu. Words in quotes
// mean an object that shows them.
struct Target {
  std::string name;
  bool isText = false;
};

struct Spot {                 // a place on an object
  int edge = 0;               // 1: its upper edge, -1: its lower one, 0: its middle
  Vec2 aside;                 // the distance from that edge or middle, in canvas units
  std::optional<Vec2> point;  // if set, counts instead: canvas units from the screen's lower left corner
};

bool Exists(const Target& target);  // whether there is such an object, visible or not

// If there is none, the error says why, such as "is covered by ...".
OrError<Object*> FindSeen(const Target& target);
OrError<Object*> FindTouchable(const Target& target, const Spot& spot);

// How a finger has to pull the list in which the target stands out of sight, if it does.
struct Way {
  Vec2 from;  // in pixels of the screen
  Vec2 way;   // in canvas units
};
std::optional<Way> WayInList(const Target& target, const Spot& spot);

Vec2 PointOn(const Object& object, const Spot& spot = {});  // in pixels of the screen
std::string TextOf(const Object& object);                   // all visible texts on it, without tags
std::string TextOnScreen();
std::set<std::string> NumbersInSight();  // texts with a digit, each behind its object's name: "Price/Count 3,000"
std::string_view NameOf(const Object& object);  // the name that its template gives it
// Returns a name by which a walk can find the control: "PARENT/NAME" of the nearest object whose name is a plain word.
std::string TargetFor(const Object& control);
std::set<std::string> TouchableNames();  // the names of all controls whose middle can be touched

float PixelsPerUnit();                                   // the screen's pixels in a canvas unit
Vec2 ScreenPointOf(const Object& object, Vec3 inWorld);  // in pixels, as the camera that shows the object sees it
Rect ScreenRectOf(const Object& object);                 // in pixels; the rectangle around its corners
Object* ControlAt(Vec2 point);                           // what would handle a press or a drag there; null: nothing

}  // namespace Walks
