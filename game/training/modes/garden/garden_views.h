// The views of the garden mode: the garden with its herbs, which the player strokes away or into the basket, the window
// that counts a part's harvest, and the bands.
#pragma once

#include "training/modes/garden/garden_data_manager.h"
#include "training/views/mode_views.h"

class SwipeButton;
class Z8Window;

namespace Ikusei::Garden {

class GardenActionButton : public BasicActionButton {
 public:
  void SetNum(int num);  // the number of plants in the garden
  static void Describe(Description& d);

 private:
  Ref<Object> frame;
  Ref<Text> num;
};

// The plant in one slot.
class GardenHerb : public Component {
 public:
  Ref<SwipeButton> button;

  void Show(Herb herb);
  bool IsStanding() const { return isStanding; }
  Tween Rise();                       // the plant is pulled out
  Tween FlyTo(const Object& basket);  // the plant is harvested
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  bool isStanding = false;
};

// Lists the harvest of the current part, and the gains that it will bring.
class GardenHarvestWindow : public Component {
 public:
  Event<> onClose;  // raised while the window is still open

  void Show(GardenDataManager& data);
  void Hide();
  void Press() { onClose.Raise(); }
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  std::array<Ref<Text>, 5> budNumText, herbNumText, paramPlusText;  // from Passion to Pride
};

class GardenBand : public ModeBand {};

class GardenTerminal : public ModeTerminal {
 public:
  Event<> onFinishHarvest;
  Event<std::vector<int>> onFinishPruning;  // the slots in the order in which they were emptied
  Ref<GardenHarvestWindow> harvestListWindow;

  void Initialize(GardenDataManager& run);
  void Show();
  void SetDefaultBottomArea();  // shows the buttons for the actions that are possible now
  Task<> ShowPruiningResult(int herbNum, int budNum, int beforeGrowRate, int afterGrowRate);
  void ShowNewGrowNum(int growNum);
  Task<> ShowHarvestResult(int herbNum, int budNum);

  void OnClickPruningButton();
  void OnClickPruningFinishButton();
  void OnClickHarvestButton();
  void OnClickShowHarvestListButton() { harvestListWindow->Show(*data); }
  static void Describe(Description& d);

 private:
  enum class Picking { None, Pruning, Harvest };

  void Begin(Picking what, const std::string& message);
  void Say(const std::string& message);
  void OnSwipe(size_t slot);
  void MoveHerbToHeaven(size_t slot);
  void MoveHerbToBasket(size_t slot);
  int CountStanding() const;
  void ShowGrowth(int growthRate);

  GardenDataManager* data = nullptr;
  Ref<Object> choices, basketImage, trolleyImage, messageBox;
  Ref<Text> messageText, growRatePercentText, pruningCost, harvestCost;
  Ref<Image> growRateBarImage;
  std::array<Ref<Object>, 4> growRateGauge;
  std::array<Ref<GardenHerb>, herbSlots> herbButton;
  Ref<Z8Button> pruningButton, pruningFinishButton, harvestButton;
  Ref<GardenBand> pruningBand, harvestBand;
  Picking picking{};
  std::vector<int> pruningIdxList;
};

}  // namespace Ikusei::Garden
