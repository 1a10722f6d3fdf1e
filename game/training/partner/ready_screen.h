// The partner screen before a run: the party with a friend's card and items, and the start.
#pragma once

#include "training/partner/partner_screen.h"

class ItemSelectIcon;
class ItemSelectSet;

// Asks whether to start although a slot of the party is empty.
class PartnerCard24ReadyStartWindow : public Component {
 public:
  void Open(int tp, Callback<> onOk, Callback<> onClose = {});  // tp: the TP that the run costs
  static void Describe(Description& d);

 private:
  void OnOk() { CloseAndRun(okAction); }
  void OnClose() { CloseAndRun(closeAction); }
  void CloseAndRun(const Callback<>& action);

  Ref<Z8Window> window;
  Ref<Text> messageText, tpText;
  Callback<> okAction, closeAction;
};

// Returns true, after a dialog, if a card of the open party is banned at the chosen spot.
bool RefuseBannedCards();

class PartnerCard24ScreenReady : public PartnerCard24Screen {
 public:
  void PrefabInit(PartnerCard24Data& data) override;
  void Open(Callback<> action) override;

  static void Describe(Description& d);

 private:
  void ViewUpdate() override;
  void RegisterTutorialObjects();
  void PlayGoalConversation();
  void OpenEventItemSelectWin();
  void SetEventItem(Manager::ItemID id);
  void OnClickIkuseiStartButton();
  void CheckIkuseiStartWin();
  void CloseFunction();

  Ref<Z8Button> startButton;
  Ref<class PartnerCardTrainingAutoButton> trainingAutoButton;
  Ref<Text> tpText, spotName;
  Ref<ItemSelectSet> itemSelectSet;
  Ref<ItemSelectIcon> eventItemIcon;
  Ref<Object> eventItemMask, friendLabel, blockObject;
};
