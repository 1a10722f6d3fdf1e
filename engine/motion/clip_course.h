// ClipCourse: how far a clip has come.
#pragma once

#include "engine/asset.h"

class Object;
struct Clip;

struct ClipCourse {
  Asset<Clip> clip;
  double speed = 1;
  bool loops = false;
  double time = 0;  // the time since its start in seconds; it continues beyond the clip's length

  double Length() const;  // 0 without a clip
  double Share() const;   // how much of its length has passed: 2.5 is the middle of the third loop
  double TimeInClip() const;
  bool IsOver() const;

  void Start(double share = 0);
  // Advances the clip by this frame's time, at its player's speed; but not in the frame in which it was started. The
  // operations that the clip calls run when all clips have moved their objects; each is run by the first component of
  // the object that has it.
  double Pass(double playerSpeed, Object& object);  // returns the seconds that have passed

 private:
  bool Repeats() const;
  void CallBetween(double from, double to, Object& object) const;
  int64_t startFrame_ = -1;
  bool isFresh_ = false;  // whether the operations at its first moment still have to be called
};
