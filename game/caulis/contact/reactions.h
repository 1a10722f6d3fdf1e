// The beast's reactions: each is a speech balloon, an effect, a hop or a shake, and sounds. The server names a reaction
// by its motion name.
#pragma once

#include "core/geometry.h"
#include "data/caulis/beast_tables.h"
#include "engine/motion/tween.h"

class Animator;

namespace CaulisEvent {

struct BeastReaction {
  struct Movement {
    bool isShake = false;  // shakes from side to side; otherwise it hops
    float way = 0;         // the distance; 0: the beast doesn't move
    double seconds = 0;    // the duration of each hop or shake
    int times = 1;
    Ease ease = Ease::Linear;  // applied to the whole movement
  };

  std::string_view motionName;
  std::string_view balloon;  // the state of the balloon's animator; empty: no balloon
  std::string_view effect;   // the template of the effect, without the size that its name ends with; empty: no effect
  std::string_view sound;
  // When the sound plays, in seconds from the start; the reaction ends with the last one.
  std::vector<double> soundTimes;
  Movement movement;
  std::array<Vec2, 3> effectPlaces;  // for a high, a middle and a low beast
};

namespace BeastResponseConstantData {

constexpr std::string_view SelectCommandSeFileName = "caulis_fureai_command_tap_se",
                           DoCommandSeFileName = "caulis_fureai_command_select_se",
                           GainRewardSeFileName = "item_get_se";

const std::vector<BeastReaction>& Reactions();
const BeastReaction* FindReaction(std::string_view motionName);  // logs an unknown name and returns null
std::string EffectName(const BeastReaction& reaction, Manager::BeastEffectSize size);
float GetBeastBalloonResponsePosY(Manager::BeastEffectHeightType height);
Vec2 GetBeastShadowSize(Manager::BeastShadowSize size);  // the factor by which the shadow's picture is scaled

}  // namespace BeastResponseConstantData

class BeastResponseAnimationView : public Component {
 public:
  Task<> Init(Manager::BeastId beast);                   // loads its effects and sounds
  Task<> PlayResponseAnimation(std::string motionName);  // ends with the last sound; the balloon stays open
  void PlayEndAnimation();                               // closes the balloon and hides the effects
  Task<> PlayMiniBeastAnimation();                       // the beast's answer to a tap
  static void Describe(Description& d);

 private:
  void ShowBalloon(std::string_view state);
  void Move(const BeastReaction::Movement& movement);
  void HideEffects();
  Task<> CloseBalloon();
  Task<> BalloonStands();

  Ref<Object> _beastRawImage;  // the beast's picture, which the movements move
  Ref<Object> _rootBalloonAnimObject, _displayBalloonTransform, _particleObjectsParent;
  Ref<Animator> _beastBalloonResponseAnimator;
  std::map<std::string, Ref<Object>, std::less<>> _particleObjects;  // the effects, by motion name
  std::optional<Vec2> rest;                                          // the position to which the beast returns
  Sequence _playingSequence;
  Work closing;
};

}  // namespace CaulisEvent
