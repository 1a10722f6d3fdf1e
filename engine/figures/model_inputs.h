// What moves a layered model in addition to its clips: blinking, speech, swaying and looking at something.
#pragma once

#include "core/geometry.h"
#include "core/random.h"
#include "engine/ref.h"

class AudioSource;

// Blinking. The model multiplies the opening of its eyes, as the clips set it, by the result of Step. So eyes that an
// expression has closed stay closed.
class Eyelids {
 public:
  explicit Eyelids(int seed) : random_(seed) {}

  bool isOn = true;    // false: Step always returns 1, even during a blink
  bool blinks = true;  // false: no new blink begins, but a current one is finished

  void Reset();               // opens the eyes fully, and puts the next blink off
  float Step(float seconds);  // returns the opening, 0 to 1

 private:
  Random random_;
  float untilBlink_ = 2;  // seconds until the next blink; negative during one
};

class Mouth {
 public:
  enum class Blend { Additive, Override };  // how the opening is combined with that of the clips

  bool isOn = true;
  Blend blend = Blend::Additive;
  float opening = 0;       // 0 to 1
  Ref<AudioSource> voice;  // if set, the loudness of this voice determines the opening

  float Step(float seconds, float fromClips);  // returns the opening that is shown

 private:
  void Listen(float seconds);

  bool isHearing_ = false;   // whether there was a voice in the last frame
  float usualLoudness_ = 0;  // the average loudness of the last moments
};

// The oscillation with which a model's Sway components (model_parameter.h) rock their parameters.
class Swaying {
 public:
  bool isOn = true;
  float period = 5;  // seconds

  void Step(float seconds);
  float At(float phase) const;  // returns -1 to 1; phase: the offset, as a share of the period

 private:
  float turns_ = 0, strength_ = 0;  // swaying begins and ends gradually
};

class LookTarget {
 public:
  virtual Vec3 GetPosition() = 0;  // -1 to 1 on each axis; 0 is straight ahead
  virtual bool IsActive() = 0;

 protected:
  ~LookTarget() = default;
};

// Makes the model look at a target, by adding up to half their range to the parameters in `turned`.
class Gaze {
 public:
  struct Turned {
    std::string parameter;
    int axis;  // 0: x, 1: y
  };

  bool isOn = false;
  std::vector<Turned> turned;
  float damping = 0.15f;  // about the seconds that it takes to get there
  Vec2 offset;            // added to the target's position, unless that is straight ahead

  template <class T>
  void Aim(T& target) {
    target_ = &target;
    targetLife_ = RefLife(&target);
  }
  Vec2 Step(float seconds);  // returns the direction in which the model looks

 private:
  LookTarget* target_ = nullptr;
  RefLife targetLife_;
  Vec2 direction_, speed_;
};
