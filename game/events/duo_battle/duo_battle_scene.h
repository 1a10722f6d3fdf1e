// The scene "DuoBattle", in which two characters fight three disasters. If the device has a save of the battle, the
// scene resumes it: at the preparation, in a stage, with the report to the server or with the result.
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
  Task<bool> ReportResult();  // returns whether the server has accepted the result

  Ref<DuoDialogue::DuoDialogueCharacters> duoBattleCharacters;
  Ref<DuoBattlePrepareController> duoBattlePrepareController;
  Ref<DuoBattleMiniGameController> duoBattleMiniGameController;
  Ref<DuoBattleResultController> duoBattleResultController;
  Ref<MiniCharaStageTransition> stageTransition;
  // The position of the character on the right; the left one is its mirror image.
  Vec2 miniCharaPreparePos{100, 185}, miniCharaResultPos{100, 140};

  DuoBattleStageInfo battle;
  DuoBattleResultInfo progress;
};

}  // namespace DuoBattle
