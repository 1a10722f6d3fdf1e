// DuoBattleResultController: shows the result of a duo battle: the experience of each stage, new levels and their
// rewards.
#pragma once

#include "engine/component.h"
#include "events/duo_battle/duo_battle_stage.h"

class CanvasGroup;
class Text;
namespace DuoDialogue {
class DuoDialogueCharacters;
class TouchScreen;
}  // namespace DuoDialogue

namespace DuoBattle {

class DuoLevelGauge;

class DuoBattleStageLine : public Component {
 public:
  void Show(const StageRules& rules, MiniGameResult result, int exp);
  static void Describe(Description& d);

 private:
  Ref<Text> resultText, expText;
};

class DuoBattleResultController : public Component {
 public:
  // Ends when everything has been shown and the buttons to leave appear. Also deletes the battle's save.
  Task<> Play(DuoBattleStageInfo battle, DuoBattleResultInfo result,
              Ref<DuoDialogue::DuoDialogueCharacters> characters);

  static void Describe(Description& d);

 private:
  // Returns the sum of the stages' experience.
  int ShowStages(const DuoBattleStageInfo& battle, const DuoBattleResultInfo& result);
  Task<> RaiseGauge(std::vector<GaugeStep> steps);
  void ShowLevelNow(int formerLevel);  // shows the final level after the player has skipped the animation
  Task<> AwaitTouch();
  Task<> ShowPopup(int formerLevel, int formerPoint, int point);  // the points are those of the event

  void OnPressRetry();
  void OnPressClose();

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> costRatio, totalExp;
  std::vector<Ref<DuoBattleStageLine>> stageLines;
  Ref<DuoLevelGauge> lvGauge;
  Ref<Object> bottomButtonRect, windowParent;
  Ref<DuoDialogue::TouchScreen> touchScreenBlocker;
};

}  // namespace DuoBattle
