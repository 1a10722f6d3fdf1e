// How touches on a character in their room are told apart, and which voice answers them.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

class Random;

namespace House {

enum class BodyType : int32_t { Other = 1, Head, Arm, Foot, LowerBody };

enum class AccessType : int32_t {
  TapOtherFoot = 1,
  TapFoot,
  Flick,
  NadeHead,  // "nade": a stroke
  NadeHand,
  NadeOtherFoot,  // comes with either of the two above
  NadeFoot,
  MaxZoom,
  NoTap5m,  // a minute without a touch
  OverTap,
};
using Contact = std::vector<AccessType>;  // empty: nothing to react to

// How far a finger strokes a head until it counts: while it still moves, and when it is lifted. A guide doesn't wait.
constexpr float nadeThreshold = 1500, shortNadeThreshold = 150;

// Positions are pixels on a phone, whose screen is 1080 wide; times are seconds.
class GestureRecogniser {
 public:
  explicit GestureRecogniser(float headThreshold = nadeThreshold) : headThreshold(headThreshold) {}
  void BeginNade(Vec2 position, double time);
  Contact AddNade(BodyType under, Vec2 position);  // at most one stroke in a gesture
  Contact EndNade(BodyType pressed, double time);

 private:
  Contact Tap(BodyType pressed, double time);

  float headThreshold;
  struct Strokes {
    float head = 0, arm = 0, legs = 0;
  } strokes;  // lengths of this gesture, as are the next two
  float onBody = 0, beside = 0;
  Vec2 nadePos;
  double beginTime = 0, last_tap_touch = -1;
  int touch_count = 0;   // the first tap of a burst is 0
  bool canDrag = false;  // from the touch until a stroke counts
};

struct Reaction {
  std::string voice;  // empty: the character has none
  bool isRikaidoUp = false;
};
Reaction GetAccessData(Manager::CharaId chara, bool isAdult, const Contact& contact, Random& chance);

std::string VoiceName(Manager::CharaId chara, int type, int number, bool isAdult);

}  // namespace House
