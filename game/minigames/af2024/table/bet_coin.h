// The bet: the panel on which the player chooses it, and the two piles of coins on the table.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "minigames/af2024/table/ui_element.h"

class Image;
class Sprite;
class Text;
class Z8Button;

namespace Af2024::InGame {

// The piles of coins, one for each side. They wait above the panel while the player chooses the bet, and later move to
// the winner.
class Af2024InGameBetCoinEffect : public Component {
 public:
  void Open(bool isSpecialStage);
  void SetCoin(int64_t coins);
  void Place();                        // moves the piles from above the panel onto the table
  void GiveTo(ThisResult userResult);  // moves the piles to the winner; after a draw, they stay
  void Hide();
  static void Describe(Description& d);

 private:
  std::vector<Asset<Sprite>> Sprites;  // from the smallest pile to the largest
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
  double OpenEndTime = 0;  // when the piles have appeared; cards aren't dealt earlier
  Signal placed;
};

// Returns the new bet. A step up that exceeds the player's coins bets all of them.
int BetAfterStep(int bet, int step, int held, int min, int max);

}  // namespace Af2024::InGame
