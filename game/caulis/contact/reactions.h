// How the beast reacts: a balloon, an effect, a hop or a shake, and sounds. The server names a reaction by its motion.
#pragma once

#include "core/geometry.h"
#include "data/caulis/beast_tables.h"
#include "engine/motion/tween.h"

class Animator;

namespace CaulisEvent {

struct BeastReaction {
  struct Movement {
    bool isShake = false;  // to both sides; else it hops
    float way = 0;         // 0: it stays where it is
    double seconds = 0;    // of each step
    int times = 1;
    Ease ease = Ease::Linear;  // of the whole
  };

  std::string_view motionName;
  std::string_view balloon;  // a state of the balloon's animator; empty without one
  std::string_view effect;   // its template, without the size at its end; empty without one
  std::string_view sound;
  std::vector<double> soundTimes;  // seconds from the start; with the last one the reaction is over
  Movement movement;
  std::array<Vec2, 3> effectPlaces;  // by the beast's height: high, middle, low
};

namespace BeastResponseConstantData {

constexpr std::string_view SelectCommandSeFileName = "caulis_fureai_command_tap_se",
                           DoCommandSeFileName = "caulis_fureai_command_select_se",
                           GainRewardSeFileName = "item_get_se";

const std::vector<BeastReaction>& Reactions();
const BeastReaction* FindReaction(std::string_view motionName);  // null and logged for an unknown name
std::string EffectName(const BeastReaction& reaction, Manager::BeastEffectSize size);
float GetBeastBalloonResponsePosY(Manager::BeastEffectHeightType height);
Vec2 GetBeastShadowSize(Manager::BeastShadowSize size);  // a scale

}  // namespace BeastResponseConstantData

class BeastResponseAnimationView : public Component {
 public:
  Task<> Init(Manager::BeastId beast);                   // loads its effects and sounds
  Task<> PlayResponseAnimation(std::string motionName);  // until its last sound; the balloon stays
  void PlayEndAnimation();                               // the balloon closes, and the effects go
  Task<> PlayMiniBeastAnimation();                       // how it answers a tap
  static void Describe(Description& d);

 private:
  void ShowBalloon(std::string_view state);
  void Move(const BeastReaction::Movement& movement);
  void HideEffects();
  Task<> CloseBalloon();
  Task<> BalloonStands();

  Ref<Object> _beastRawImage;  // moves
  Ref<Object> _rootBalloonAnimObject, _displayBalloonTransform, _particleObjectsParent;
  Ref<Animator> _beastBalloonResponseAnimator;
  std::map<std::string, Ref<Object>, std::less<>> _particleObjects;  // by motion
  std::optional<Vec2> rest;                                          // where the beast stands
  Sequence _playingSequence;
  Work closing;
};

}  // namespace CaulisEvent
