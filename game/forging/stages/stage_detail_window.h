// StageDetailWindow: all about a stage before the player goes there: where it is fought, what it asks, whom one meets,
// and what it brings.
#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;
class Z8TabButton;

namespace Forging {

class ForgingCommonHeaderView;

class StageDetailWindow : public PassingWindow {
 public:
  // mayStart: offers to start the stage; otherwise the window only informs.
  void Init(const Stage& stage, bool mayStart);
  static void Describe(Description& d);

 private:
  void ShowConstraints();
  void ShowComputerParty();
  void ShowRewards();
  void OnTabButton(int tab);
  void CallNeedCharaWindow();
  void OnSkillDetailButton();
  void CallRuleButton();
  void OnChallenge();

  Stage stage;
  Rival rival;  // the computer's party
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Text> titleText, positions, mpCost, totalPowerText;
  Ref<Image> placeIcon;
  std::vector<Ref<Z8TabButton>> tabs;
  std::vector<Ref<Object>> contents;  // one for each tab
  Ref<Object> placeRandomIcon, constraintParent, noConditionsObj, miniCharParentObj, rivalParent, firstRewardObject,
      firstRewardParent, rewardClearMask, dropParent, closeButton, challengeButton, ruleButton;
};

}  // namespace Forging
