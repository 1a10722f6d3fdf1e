// The special stage: an extra game after a natural (21 with the first two cards). The player bets a multiple of their
// bet and can win more.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "minigames/af2024/table/ui_element.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;
class Z8Button;

namespace Af2024::InGame {

class Af2024InGameSpecialWindow : public UIElement {
 public:
  Task<> UIUpdate(InGameState state) override;
  void SetRate(int num);
  void Accept();
  void Decline();
  static void Describe(Description& d);

 private:
  void Open();
  bool CanPay(int num) const;

  Ref<Object> window;
  Ref<Text> message, currentCoin, betCoin;
  std::vector<Ref<Z8Button>> betRateButtons;
  std::vector<Ref<Text>> rateTexts;
  std::vector<Ref<Object>> chosenMarks;
  Ref<Z8Button> startButton;
  Signal isSelected;
};

// Changes the table's appearance for the special stage.
class Af2024InGameSpecialStage : public UIElement {
 public:
  Task<> UIUpdate(InGameState state) override;
  void OnDestroy() override { sound.StopLoop(); }
  static void Describe(Description& d);

 private:
  Task<> SpecialStageStart();
  Task<> SpecialStageEnd();
  void SetSpecial(bool isSpecialStage);

  Ref<Object> startEffect;
  Ref<CanvasGroup> backgroundSpecial;
  Af2024InGameSE sound;
  bool isSpecial = false;
};

}  // namespace Af2024::InGame
