// ModelParameter: one number of a layered model, named like its object. Clips move its `value`:
//
//   ParamAngleX  group
//     + ModelParameter min=-30 max=30 value=0       defaults: min=0 max=1 value=0
//
//   clip nod 0.6
//     Parameters/ParamAngleX  value  0:0 0.3:-12,inOutSine 0.6:0,inOutSine
#pragma once

#include "engine/component.h"

class ModelParameter : public Component {
 public:
  float min = 0, max = 1;
  float value = 0;  // the value that clips or code have set
  float shown = 0;  // the value that is shown in this frame, after blinking, speech and the like

  const std::string& Name() const;
  float HalfRange() const { return (max - min) / 2; }

  static void Describe(Description& d);
};

// Sway: rocks the ModelParameter beside it gently to and fro, while LayeredModel::swaying is on.
//
//   + Sway amount=0.1 phase=0.25       amount: a share of half its range; phase: a share of swaying.period
class Sway : public Component {
 public:
  float amount = 0.1f, phase = 0;

  static void Describe(Description& d);
};

// Spring: makes the ModelParameter beside it swing when another one moves, as hair swings when the head turns. A
// simulated spring follows the other parameter, `from`; its lag is multiplied by `weight` and added to this parameter,
// with half the range of either as the unit. When `from` stops, the lag fades to 0.
//
//   ParamPhysicsA  group
//     + ModelParameter min=-1 max=1
//     + Spring from=ParamAngleX weight=4 frequency=1.2 damping=0.3
//
// The effects of several springs on one parameter add up. The springs run in the order of the tree, so one can follow a
// parameter that an earlier one has moved.
class Spring : public Component {
 public:
  std::string from;
  float weight = 1;        // multiplies the lag
  float frequency = 1.2f;  // in swings each second
  float damping = 0.3f;    // 0: it never stops swinging; 1: it doesn't swing at all

  float Trail(float leader, float seconds);  // advances the spring, and returns how far it lags behind
  void OnEnable() override { position_.reset(); }
  static void Describe(Description& d);

 private:
  std::optional<float> position_;
  float speed_ = 0;
};
