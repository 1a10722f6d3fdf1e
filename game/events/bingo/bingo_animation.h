// The animation of a bingo draw: balls that hit or miss, squares that open, complete lines, and their rewards.
#pragma once

#include "engine/component.h"
#include "net/event_api.h"

class CanvasGroup;
class Text;

namespace Events {

class BingoMass;
class BingoNumSelectController;

class BingoBall : public Component {
 public:
  void Init(int number, bool isHit);
  Task<> FlyIn(Vec2 from, Vec2 to);
  Task<> TurnOut();  // turns the ball around to show whether it is a hit
  // Flies to the square `panel`; call it only for a hit. cardSize: the number of squares per side of the card.
  Task<> MoveToPanel(Ref<Object> panel, int cardSize);

  bool IsHit() const { return isHit; }
  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> ballCanvasGroup;
  Ref<Object> body, missLook, hitLook, shine;
  Ref<Text> ballHitText, ballHazureText;
  bool isHit = false;
};

class BingoAnimationController : public Component {
 public:
  // Ends when the player has seen the whole animation. The store already contains the card after the draw; shownCard
  // still shows it before the draw.
  Task<> Play(Ref<BingoNumSelectController> shownCard, Manager::BingoDraw draw);
  void BingoSkip() { isSkipping = true; }

  static void Describe(Description& d);

 private:
  Task<> Pause(double seconds);  // shortened once the player has tapped to skip
  Task<> ShowBalls(std::vector<int> numbers);
  Task<> OpenPanels(std::vector<int> numbers);
  Task<> ShowLines(std::map<int, Manager::RewardGroupId> lines);
  Task<> ShowBanner(Ref<CanvasGroup> banner, double seconds);
  Task<> ShowRewards(Manager::BingoDraw draw);
  static bool HasClearedStage();

  Ref<BingoNumSelectController> card;
  Ref<Object> effectParent, skipButton;
  Ref<CanvasGroup> playBackGroup, completeBanner, stageClearBanner;
  bool isSkipping = false;
};

}  // namespace Events
