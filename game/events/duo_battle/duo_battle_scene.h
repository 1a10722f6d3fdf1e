// The scene "DuoBattle": a pair fights three disasters. What the device keeps of the battle decides where it begins: at
// the preparation, in a stage, with the report to the server or with the result.
#pragma once

#include "engine/component.h"
#include "events/duo_battle/duo_battle_stage.h"

class MiniCharaStageTransition;
namespace DuoDialogue {
class DuoDialogueCharacters;
}

namespace DuoBattle {

class DuoBattleMiniGameController;
class DuoBattlePrepareController;
class DuoBattleResultController;

class DuoBattleSceneController : public Component {
 public:
  void OnStart() override { StartTask(StartAsync()); }
  static void Describe(Description& d);

 private:
  Task<> StartAsync();
  Task<DuoBattleLottery> LoadBattle();
  Task<> LoadResourceAsync();
  Task<> Prepare(bool isFirst);
  Task<> PlayBattle();
  Task<> PlayStage(int stage);
  Task<bool> ReportResult();

  Ref<DuoDialogue::DuoDialogueCharacters> duoBattleCharacters;
  Ref<DuoBattlePrepareController> duoBattlePrepareController;
  Ref<DuoBattleMiniGameController> duoBattleMiniGameController;
  Ref<DuoBattleResultController> duoBattleResultController;
  Ref<MiniCharaStageTransition> stageTransition;
  Vec2 miniCharaPreparePos{100, 185}, miniCharaResultPos{100, 140};  // of the right one; the other stands opposite

  DuoBattleStageInfo battle;
  DuoBattleResultInfo progress;
};

}  // namespace DuoBattle
