// UserRankUpController: the full-screen celebration of a new rank, with the player's stamina as it is now.
#pragma once

#include "engine/component.h"

class Animator;
class CanvasGroup;
class Image;
class Particles;
class Text;

// A gauge of two bars: the second shows what lies beyond the usual maximum.
struct StaminaGaugeValues {
  // maximum: where the first bar is full; cap: where the second one is. overColour: of the number beyond the maximum,
  // as in "#bdff20".
  static StaminaGaugeValues Of(int value, int maximum, int cap, std::string_view overColour);
  bool operator==(const StaminaGaugeValues&) const = default;

  float fill = 0, overFill = 0;
  std::string text;
};

class UserRankUpController : public Component {
 public:
  // The callback runs half a second after the tap. The object stays a little longer while its sparkles fade, and takes
  // no taps.
  void InitRankUp(int before, int after, Callback<> callback);
  void OnOkButton();

  static void Describe(Description& d);

 private:
  void ShowStamina();
  Task<> StartAnimation();
  Task<> ShowRanks();
  Task<> CheckAnimationFinish();

  Ref<Animator> rankupAnimator;
  Ref<Object> mahoujinAlphaTrans, mahoujinAddTrans;  // the two layers of the magic circle
  Ref<Text> beforeLevelText, afterLevelText, triangleText;
  Ref<Text> tpText, mpText;
  Ref<Image> tpBar1, tpBar2, mpBar1, mpBar2;
  Ref<CanvasGroup> group, buttonAlpha;
  Ref<Image> tapScreenObj;
  std::vector<Ref<Particles>> kiraParticles;
  Callback<> closeCallback;
};
