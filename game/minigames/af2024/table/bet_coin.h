// The bet: choosing it before a hand, and the two piles of coins that lie on the table.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "minigames/af2024/table/ui_element.h"

class Image;
class Sprite;
class Text;
class Z8Button;

namespace Af2024::InGame {

// The piles. They wait above the panel while the player chooses, and go to whoever wins.
class Af2024InGameBetCoinEffect : public Component {
 public:
  void Open(bool isSpecialStage);
  void SetCoin(int64_t coins);
  void Place();
  void GiveTo(ThisResult userResult);
  void Hide();
  static void Describe(Description& d);

 private:
  std::vector<Asset<Sprite>> Sprites;  // from small to large
  Ref<Image> userImage, charImage;
  Ref<Text> coinText, caption;
};

class Af2024InGameBetCoin : public UIElement {
 public:
  Task<> UIUpdate(InGameState state) override;

  void AddCoin(int count);
  void Place() { placed.Give(); }

  static void Describe(Description& d);

 private:
  Task<> Open();
  void ShowBet();
  void ShowStake();

  Ref<Object> panel;
  Ref<Text> betCountText, message, balloon;
  std::vector<Ref<Z8Button>> plusButtons, minusButtons;
  Ref<Z8Button> startButton;
  Ref<Af2024InGameBetCoinEffect> coinEffect;

  int coin = 0, Min = 0, Max = 0;
  double lastPlaySETime = 0;
  double OpenEndTime = 0;  // no card is dealt before
  Signal placed;
};

// A step up that would take more than the coins held takes all of them.
int BetAfterStep(int bet, int step, int held, int min, int max);

}  // namespace Af2024::InGame
