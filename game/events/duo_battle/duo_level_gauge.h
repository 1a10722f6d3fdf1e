// DuoLevelGauge: shows the pair's level in a medal, which fills up with experience.
#pragma once

#include "engine/component.h"
#include "events/duo_battle/duo_battle_rules.h"

class Animator;
class Image;
class Text;

namespace DuoBattle {

class DuoLevelGauge : public Component {
 public:
  void Show(const DevereruDuoLevelTable& levels, int exp);
  Task<> Rise(GaugeStep step, bool isLastLevel);  // isLastLevel: the step reaches the highest level
  void ShowLevelUp();
  int Level() const { return level; }

  static void Describe(Description& d);

 private:
  void ShowLevel(int newLevel, bool isLast);

  Ref<Text> levelText;
  Ref<Object> maxText, levelUpEffect;
  Ref<Image> gauge;
  int level = 1;
};

}  // namespace DuoBattle
