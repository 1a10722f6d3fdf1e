// DuoBattleMiniGameBar: the timing bar. Two arrows sweep across it until a touch stops them.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "events/duo_battle/duo_battle_rules.h"

class CanvasGroup;
class Image;
class Sprite;
namespace DuoDialogue {
class TouchScreen;
}

namespace DuoBattle {

class DuoBattleMiniGameBar : public Component {
 public:
  Task<> LoadResource(Manager::CharaId leftId, Manager::CharaId rightId);  // the heads of the arrows
  void Prepare(const BarLayout& bar, int barSpeed);                        // hidden, for another stage
  void Fade(float alpha, double seconds);

  // Judges the arrows where the player saw them. A touch that comes before the end of the pause is too early.
  Task<MiniGameResult> AwaitInteractiveGauge(double pause);

  static void Describe(Description& d);

 private:
  void ShowTapText(bool isShown);
  void MoveArrows();
  Arrows StopArrows();
  void PlayEffect(MiniGameResult result);

  Ref<CanvasGroup> barCanvasGroup;
  Ref<Object> leftArrow, rightArrow, tapText;
  Ref<Image> leftArrowImage, rightArrowImage;
  std::vector<Ref<Image>> segments;           // from the left
  std::vector<Asset<Sprite>> segmentSprites;  // by their result: failure, success, great success
  std::vector<Ref<Object>> resultEffects;     // the same
  Ref<DuoDialogue::TouchScreen> touchScreen;

  BarLayout layout{};
  double sweepSeconds = 1;
};

}  // namespace DuoBattle
