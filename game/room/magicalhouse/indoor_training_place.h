// The indoor training place of the magical house, which leads to item synthesis and to the exchange of items.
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

  // ---- for the screens inside it
  void SetBackButtonAction(Callback<> action) { back = std::move(action); }  // they all share one back button
  Object& BackButton() const { return *backButton; }
  void SwitchHomeButton(bool active);
  TapBlock BlockTaps() const { return gameScreen->BlockTaps(); }
  Object& WindowParent() const { return *windowParent; }
  // Returns true and offers mana stones if the player has no item that shortens a synthesis.
  bool IsNotTimeShorteringItem();

  static Task<bool> ReportTutorial();  // reports the completed step of the tutorial to the server
  // Continues with the running tutorial, or with a new one.
  void ContinueTutorial(const std::vector<MiniTutorialStep>& steps);

  static void Describe(Description& d);

 private:
  void OnBackButton() {
    const Callback<> action = back;  // a copy, because the action may set the next one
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

// Shows what has changed after shortening a synthesis, or after an exchange.
class IndoorTrainingResultWindow : public Component {
 public:
  // beforeDiff, afterDiff: how long the synthesis still takes.
  void TimeShorteningInit(TimeSpan beforeDiff, TimeSpan afterDiff, Callback<> callback);
  void ExchangeInit(int before, int after, Callback<> callback);  // before, after: the player's En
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
