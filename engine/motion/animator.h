// Animator: runs a state machine on its object, each frame after the tweens. What its clips move belongs to it while it
// is on; components change it in OnLateUpdate.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

struct StateMachine;

class Animator : public Component {
 public:
  Animator();
  ~Animator() override;

  const Asset<StateMachine>& Machine() const;
  void SetMachine(Asset<StateMachine> machine);  // starts it anew

  void Play(std::string_view state, int layer = 0, double share = 0);  // share: of its length. Restarts it if it plays
  void CrossFade(std::string_view state, double seconds, int layer = 0);

  void SetTrigger(std::string_view name);  // lasts until a way that asks for it is gone
  void SetBool(std::string_view name, bool value);
  void SetInt(std::string_view name, int value);
  void SetFloat(std::string_view name, float value);
  bool HasParameterContaining(std::string_view part) const;

  float Speed() const;
  void SetSpeed(float speed);  // 0 freezes it as it stands
  int LayerCount() const;
  void SetLayerWeight(int layer, float weight);

  struct StateInfo {
    std::string name;  // empty when there is none
    std::string clip;
    double length = 0;  // seconds
    bool loops = false;
    double share = 0;  // of its length that has passed; 2.5 is the middle of the third loop
  };
  StateInfo Current(int layer = 0) const;
  StateInfo Next(int layer = 0) const;  // where a cross-fade leads

  bool RestoresValues() const;  // when it is disabled, all that its clips move goes back to how it was
  void SetRestoresValues(bool restores);

  void OnEnable() override;  // starts in the default states
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  std::unique_ptr<class AnimatorCourse> course_;
};
