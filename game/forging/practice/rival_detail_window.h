// TrainingRivalDetailWindow: a rival's party before the fight, with its power on the stage.
#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"
#include "framework/windows/passing_window.h"

class Text;

namespace Forging {

class ForgingCommonHeaderView;

class TrainingRivalDetailWindow : public PassingWindow {
 public:
  void Init(const Stage& stage, const Rival& rival);
  static void Describe(Description& d);

 private:
  void OnSkillDetailButton();

  Stage stage;
  Rival rival;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Text> rivalPartyNameText, totalPowerText;
  Ref<Object> rows;
};

}  // namespace Forging
