// CookingFamiliarityGaugeController: a heart that fills up as a character's affection for the player grows.
#pragma once

#include "engine/motion/tween.h"

class Image;
class Text;

namespace Cooking {

class CookingFamiliarityGaugeController : public Component {
 public:
  void SetGauge(int affection);
  // Fills the heart level by level. maxLevel: the highest affection level of the character.
  Task<> UpGauge(int beforeAffection, int afterAffection, int maxLevel);
  void SkipUpGauge();  // shows the final state at once
  static void Describe(Description& d);

 private:
  void ShowLevelUp(int level);

  Ref<Image> fill;
  Ref<Text> levelText;
  Ref<Object> gaugeUpObj, sparkles;
  int afterExp = 0, beforeExp = 0;
  bool isSkip = false;
  Tween rising;
};

}  // namespace Cooking
