// Distinguishes the ways to touch a character in their room, and chooses the voice with which they react.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

class Random;

namespace House {

enum class BodyType : int32_t { Other = 1, Head, Arm, Foot, LowerBody };

enum class AccessType : int32_t {
  TapOtherFoot = 1,  // a tap anywhere on the body but the feet
  TapFoot,
  Flick,
  NadeHead,  // "nade" means a stroke
  NadeHand,
  NadeOtherFoot,  // reported together with either of the two strokes above
  NadeFoot,
  MaxZoom,  // the player has enlarged the character as far as possible
  NoTap5m,  // one minute without a touch, despite its name
  OverTap,  // at least six quick taps in a row
};
using Contact = std::vector<AccessType>;  // empty if there is nothing to react to

// How far a finger must stroke a head until it counts: while it is still moving, and when it lifts. The tutorial uses
// the short distance for both.
constexpr float nadeThreshold = 1500, shortNadeThreshold = 150;

// Recognises taps and strokes. Positions are in pixels of a phone's screen with a width of 1080; times are in seconds.
class GestureRecogniser {
 public:
  explicit GestureRecogniser(float headThreshold = nadeThreshold) : headThreshold(headThreshold) {}
  void BeginNade(Vec2 position, double time);
  Contact AddNade(BodyType under, Vec2 position);  // reports at most one stroke per gesture
  Contact EndNade(BodyType pressed, double time);

 private:
  Contact Tap(BodyType pressed, double time);

  float headThreshold;
  struct Strokes {
    float head = 0, arm = 0, legs = 0;
  } strokes;  // the lengths of the current gesture, as are the next two members
  float onBody = 0, beside = 0;
  Vec2 nadePos;
  double beginTime = 0, last_tap_touch = -1;
  int touch_count = 0;   // counts quick taps in a row; 0 for the first one
  bool canDrag = false;  // true until a stroke has been reported
};

struct Reaction {
  std::string voice;         // empty if the character has no voice for this
  bool isRikaidoUp = false;  // whether the reaction raises the player's understanding of the character
};
Reaction GetAccessData(Manager::CharaId chara, bool isAdult, const Contact& contact, Random& chance);

// Returns the name of a voice file. type: a Manager::VoiceType; number: counts the voices of this type.
std::string VoiceName(Manager::CharaId chara, int type, int number, bool isAdult);

}  // namespace House
