// How a draw of numbers is shown: balls that hit or miss, squares that open, lines, and what they give.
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
  Task<> TurnOut();                                     // says whether it is a hit
  Task<> MoveToPanel(Ref<Object> panel, int cardSize);  // a hit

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
  // Ends when the player has seen all of it. The store has the card as it is after the draw; the screen still shows it
  // as it was.
  Task<> Play(Ref<BingoNumSelectController> shownCard, Manager::BingoDraw draw);
  void BingoSkip() { isSkipping = true; }

  static void Describe(Description& d);

 private:
  Task<> Pause(double seconds);  // shorter when the player skips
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
