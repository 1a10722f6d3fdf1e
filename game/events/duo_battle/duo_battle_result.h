// DuoBattleResultController: what a duo battle has brought: the experience of each stage, new levels and their rewards.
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
  // Forgets what is saved of the battle.
  Task<> Play(DuoBattleStageInfo battle, DuoBattleResultInfo result,
              Ref<DuoDialogue::DuoDialogueCharacters> characters);

  static void Describe(Description& d);

 private:
  int ShowStages(const DuoBattleStageInfo& battle, const DuoBattleResultInfo& result);  // gives their experience
  Task<> RaiseGauge(std::vector<GaugeStep> steps);
  void ShowLevelNow(int formerLevel);  // after the player has skipped that
  Task<> AwaitTouch();
  Task<> ShowPopup(int formerLevel, int formerPoint, int point);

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
