// Tweens that don't go straight: jumps, paths, punches and shakes.
#pragma once

#include "engine/motion/tween.h"

// Moves in `jumps` arcs, each of which rises by `height` above the straight way.
Tween JumpTo(Object& object, Vec3 position, float height, int jumps, double seconds);
Tween JumpWorldTo(Object& object, Vec3 position, float height, int jumps, double seconds);

// Moves the object from its place through all points, on a Catmull-Rom curve. The ease shapes the distance travelled.
Tween MoveAlong(Object& object, std::vector<Vec3> points, double seconds);

// A punch swings out by `by` or `degrees`, then to and fro ever less, and ends where it began.
struct Swings {
  int perSecond = 10;    // turning points each second
  float elasticity = 1;  // how far it swings to the other side: 0 to 1
};
Tween PunchPosition(Object& object, Vec3 by, double seconds, Swings swings = {});
Tween PunchRotation(Object& object, Vec3 degrees, double seconds, Swings swings = {});
Tween PunchScale(Object& object, Vec3 by, double seconds, Swings swings = {});

// Jerks about at random, at first by `strength` on each axis, then ever less, and ends where it began.
// Completes the object's running tweens first, so that one shake after another doesn't push it away.
Tween ShakePosition(Object& object, Vec2 strength, double seconds, int perSecond = 10);
