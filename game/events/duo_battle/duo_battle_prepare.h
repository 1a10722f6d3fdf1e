// DuoBattlePrepareController: the screen before a duo battle. It shows the disasters, and the player chooses the rate:
// a multiple of the cost for the same multiple of the experience.
#pragma once

#include "engine/answer.h"
#include "engine/component.h"
#include "events/duo_battle/duo_battle_stage.h"

class CanvasGroup;
class Image;
class Text;
class Z8TabButton;

namespace DuoBattle {

class DuoLevelGauge;

class DuoBattleCostTab : public Component {
 public:
  void Show(int rate, int cost, bool isAffordable);
  static void Describe(Description& d);

 private:
  Ref<Text> ratioText, costText;
};

class DuoBattlePrepareController : public Component {
 public:
  Task<> Initialize(DuoBattleStageInfo battle);
  Task<> ShowForceHelp();    // ends when the player has closed the help
  void ShowCostRateAdded();  // announces new rates, once per event
  Task<int> AwaitStart();    // ends when the player has paid for a battle; returns the id of the chosen rate

  static void Describe(Description& d);

 private:
  void ShowNames(const DuoBattleStageInfo& battle);
  void ShowTabs();
  bool CanAfford(int cost) const { return costItemCount >= cost; }

  void OnPressCostRate(int index);
  void OnPressStart();
  Task<> Start();
  void OnPressBack();
  void OnPressHelp(int id);

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> leftCharaNameText, rightCharaNameText, itemAmountText, startButtonCostAmountText;
  Ref<Object> startButtonCurtain;
  Ref<DuoLevelGauge> lvGauge;
  std::vector<Ref<Image>> disasters;
  std::vector<Ref<Z8TabButton>> costTabButtons;

  int costItemCount = 0, necessaryCost = 0, currentCostRateId = 0;
  Answer<int> paid;
  Work starting;
};

}  // namespace DuoBattle
