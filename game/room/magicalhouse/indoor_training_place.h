// The indoor training place, from which item synthesis and the exchange are reached.
#pragma once

#include "core/date_time.h"
#include "room/magicalhouse/magical_house_game_screen.h"

class Z8Window;
struct MiniTutorialStep;

namespace Home {

class ItemSynthesisTopController;

class IndoorTrainingPlaceController : public HouseSubScreen {
 public:
  static constexpr int IndoorTrainingTutorialID = 82;

  Task<> Prepare() override;
  Task<> Open() override;

  // ---- for the screens within it
  void SetBackButtonAction(Callback<> action) { back = std::move(action); }  // one button serves them in turn
  Object& BackButton() const { return *backButton; }
  void SwitchHomeButton(bool active);
  TapBlock BlockTaps() const { return gameScreen->BlockTaps(); }
  Object& WindowParent() const { return *windowParent; }
  bool IsNotTimeShorteringItem();  // then it offers stones

  static Task<bool> ReportTutorial();                                 // the step that has been played
  void ContinueTutorial(const std::vector<MiniTutorialStep>& steps);  // with the running guide, or a new one

  static void Describe(Description& d);

 private:
  void OnBackButton() {
    const Callback<> action = back;  // which may replace itself
    action();
  }
  void OnItemSynthesisButton() { StartTask(VisitSynthesis()); }
  Task<> VisitSynthesis();
  void OnItemExchangeButton();
  void OnHomeButton();
  void OnHelpButton();
  void LeadBackToHall();
  void OpenTutorial1();
  void OpenTutorial2();

  Ref<ItemSynthesisTopController> itemSynthesisController;
  Ref<CanvasGroup> thisCanvas, topScreenCanvas, homeButton;
  Ref<Image> backgroundImg;
  Ref<Object> itemSynthesisButton, itemExchangeButton, backButton, windowParent;
  Callback<> back;
};

// Tells what a shortening or a trade has changed.
class IndoorTrainingResultWindow : public Component {
 public:
  void TimeShorteningInit(TimeSpan beforeDiff, TimeSpan afterDiff, Callback<> callback);
  void ExchangeInit(int before, int after, Callback<> callback);
  static void Describe(Description& d);

 private:
  void CommonInit(std::string description, std::string caption, Callback<> callback);
  void OnOKButton();

  Ref<Z8Window> z8Window;
  Ref<Text> descriptionText, captionText, beforeText, afterText;
  Ref<Object> enMarkObj;
  Callback<> closeCallback;
};

}  // namespace Home
