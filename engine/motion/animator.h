// Animator: runs a state machine on its object, each frame after the tweens. While it is on, it sets all properties
// that its clips move; other code can change these only in OnLateUpdate.
#pragma once

#include <map>

#include "engine/component.h"
#include "engine/motion/clip_course.h"
#include "engine/motion/state_machine.h"

class Pose;

class Animator : public Component {
 public:
  Animator();
  ~Animator() override;

  const Asset<StateMachine>& Machine() const { return machine_; }
  void SetMachine(Asset<StateMachine> machine);  // also starts the machine from the beginning

  // Plays a state from this share of its length on, also if it is playing already. While the animator is off, it stores
  // the state to begin with.
  void Play(std::string_view state, int layer = 0, double share = 0);
  void CrossFade(std::string_view state, double seconds, int layer = 0);
  bool HasState(std::string_view state, int layer = 0) const;

  void SetTrigger(std::string_view name);  // stays set until the machine takes a transition that asks for it
  void SetBool(std::string_view name, bool value) { Set(name, value); }
  void SetInt(std::string_view name, int value) { Set(name, float(value)); }
  bool HasParameterContaining(std::string_view part) const;

  float Speed() const { return speed_; }
  void SetSpeed(float speed) { speed_ = speed; }  // 0 freezes it as it stands
  int LayerCount() const { return int(layers_.size()); }
  void SetLayerWeight(int layer, float weight);

  struct StateInfo {
    std::string name, clip;  // empty when there is none
    double length = 0;       // seconds
    bool loops = false;
    double share = 0;  // the share of its length that has passed; 2.5 is the middle of the third loop
  };
  StateInfo Current(int layer = 0) const;
  StateInfo Next(int layer = 0) const;  // the state that a cross-fade leads to

  bool PutsBack() const { return putsBack_; }  // whether it resets all that its clips moved when it's disabled
  void SetPutsBack(bool putsBack) { putsBack_ = putsBack; }

  void OnEnable() override;
  void OnAnimate() override;
  void OnDisable() override;  // when enabled again, it begins in the default states
  static void Describe(Description& d);

 private:
  struct Playing {
    int state = -1;  // none
    ClipCourse course;
  };
  struct Layer {
    float weight = 1;
    Playing current, next;
    double fade = 0, faded = 0;  // seconds
  };
  void Set(std::string_view name, float value);
  const StateMachine::Parameter* FindParameter(std::string_view name) const;
  float& ValueOf(const StateMachine::Parameter& parameter);
  void Begin();  // enters the default states
  void Enter(int layer, std::string_view state, double fade, std::optional<double> share = {});
  std::vector<float*> TriggersOf(const StateMachine::Way& way);
  bool IsOpen(const StateMachine::Way& way, std::string_view here, double share);
  bool FollowWay(int layer);
  void Step(int layer);
  StateInfo InfoOf(int layer, const Playing& playing) const;

  Asset<StateMachine> machine_;
  std::map<std::string, Asset<Clip>, std::less<>> clips_;  // the clips that have been played
  std::vector<Layer> layers_;
  std::vector<float> parameters_;  // in the machine's order
  float speed_ = 1;
  bool putsBack_ = false;
  std::unique_ptr<Pose> pose_;
};
