// The number of the player's coins beside the table, and how a game changes it.
#pragma once

#include "minigames/af2024/table/ui_element.h"

class Text;

namespace Af2024::InGame {

// A number that counts up or down to a new value.
class Af2024InGameDramRollTwo : public Component {
 public:
  Task<> Play(int newCoin, float timeScale, bool playSE);  // a timeScale of 0 shows the new number at once
  // Returns how many seconds it counts. The larger centerCoin, the faster it counts the same difference.
  static double LengthOf(int difference, int centerCoin, float timeScale);

  static void Describe(Description& d);

 private:
  Ref<Text> text;
  int currentCoin = 0;
  int run = 0;  // counts the calls of Play; a new one ends the previous one
};

// Shows a gain such as "+600" in large digits. The larger the gain, the larger the effect.
class Af2024InGameCoinEffect : public Component {
 public:
  Task<> Play(int64_t amount, bool isSpecialStage);
  static std::string GetText(int64_t amount);  // the amount in the game's own digits, which are pictures
  static void Describe(Description& d);

 private:
  Task<> WaitAfter(Ref<Object> effect);

  Ref<Text> text;
  std::vector<Ref<Object>> coinEffects;  // for small, large and very large gains, and for the special stage
};

int CoinsHeld();

class Af2024InGameCoinCount : public UIElement {
 public:
  void SetCount(int count);

  void Init(BlackJackData& data, InGameInfo& info) override;
  void OnState(InGameState state) override;
  Task<> UIUpdate(InGameState state) override;
  static void Describe(Description& d);

 private:
  Task<> Win();
  Task<> Lose();
  Task<> DramRoll(bool isFrameBig);

  Ref<Af2024InGameDramRollTwo> dramRoll;
  Ref<Af2024InGameCoinEffect> coinEffect;
  Ref<Object> frame, coin, LoseEffect;
  int64_t stake = 0;  // the stake of the current game
  bool IsSpecialStage = false;
};

}  // namespace Af2024::InGame
