// The views of the fishing mode: the fish on the buttons, the mode's panel (terminal), and what announces the fish.
#pragma once

#include "training/modes/fishing/fishing_data_manager.h"
#include "training/views/mode_views.h"

class Z8Window;

namespace Ikusei::Fishing {

class FishingActionButton : public BasicActionButton {
 public:
  void SetButton(bool onButton, FishingFishType fish);  // onButton: the fish is at the fishing spot
  static void Describe(Description& d);

 private:
  std::array<Asset<Sprite>, 2> buttonSprite;
  Ref<Image> fishImage;
};

// On an interaction's button: the fish, and the direction in which the chosen interaction would drive it.
class FishingCommuButton : public Component {
 public:
  void SetFish(bool isHere, ArrowType arrow, FishingFishType fish, bool isDarkening);
  static void Describe(Description& d);

 private:
  Ref<Image> fishImage;
  Ref<Object> rightArrow, leftArrow;
};

class FishingCutIn : public ModeBand {
 public:
  Task<> ShowFindCutIn(FishingFishType fish);
  Task<> ShowLostCutIn(FishingFishType fish);
  static void Describe(Description& d);

 private:
  Ref<Image> fishImage;
};

class FishingPlate : public ModePlate {};

class FishingTerminal : public ModeTerminal {
 public:
  Event<> onUseFeed;
  Ref<Z8Button> execButton;

  void Show(FishingDataManager& data);
  void OpenFeedWindow();
  void CloseFeedWindow();
  void UseFeed();
  static void Describe(Description& d);

 private:
  void ShowComponents(const std::vector<ParamType>& fishComponentList);
  void ShowProb(int prob);

  Ref<Z8Button> feedButton;
  Ref<Image> fishImage, probBaseImage;
  Ref<Text> feedButtonNumText, turnNumText, sizeText, probText, feedNumBeforeText, feedNumAfterText, cost;
  std::array<Ref<Image>, 10> paramBaseImage, paramImage;
  Ref<Z8Window> feedUseWindow;
};

}  // namespace Ikusei::Fishing
