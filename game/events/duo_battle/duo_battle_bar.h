// DuoBattleMiniGameBar: the timing bar of a duo battle. Two arrows move across it until the player touches the screen.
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
  Task<> LoadResource(Manager::CharaId leftId, Manager::CharaId rightId);  // the pictures on the arrows
  // Resets and hides the bar for a stage. barSpeed: how fast the arrows move; at 7, they cross the bar in a second.
  void Prepare(const BarLayout& bar, int barSpeed);
  void Fade(float alpha, double seconds);

  // Waits for a touch, which stops the arrows, and judges their positions. Ignores touches during the first `pause`
  // seconds.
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
  std::vector<Ref<Image>> segments;           // from left to right
  std::vector<Asset<Sprite>> segmentSprites;  // for failure, success and great success
  std::vector<Ref<Object>> resultEffects;     // in the same order
  Ref<DuoDialogue::TouchScreen> touchScreen;

  BarLayout layout{};
  double sweepSeconds = 1;  // the time in which an arrow crosses the bar
};

}  // namespace DuoBattle
