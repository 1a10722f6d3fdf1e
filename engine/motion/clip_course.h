// ClipCourse: how far a clip has come.
#pragma once

#include "engine/asset.h"

class Object;
struct Clip;

struct ClipCourse {
  Asset<Clip> clip;
  double speed = 1;
  bool loops = false;
  double time = 0;  // seconds; it runs on beyond the clip's length

  double Length() const;  // 0 without a clip
  double Share() const;   // of its length that has passed: 2.5 is the middle of the third loop
  double TimeInClip() const;
  bool IsOver() const;

  void Start(double share = 0);
  // A frame passes at its player's speed, but not the one in which it was started. Operations that the clip calls on
  // the way are run when everything has moved, by the first component of the object that has them.
  double Pass(double playerSpeed, Object& object);  // returns the seconds that have passed

 private:
  bool Repeats() const;
  void CallBetween(double from, double to, Object& object) const;
  int64_t startFrame_ = -1;
  bool isFresh_ = false;  // calls of its first moment are due
};
