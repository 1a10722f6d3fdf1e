// The scene "DuoDialogueScene" plays one duo dialogue and returns to Home.
#pragma once

#include "engine/component.h"
#include "resources/scene_manager.h"

class MiniCharaStageTransition;

namespace DuoDialogue {

class DuoDialogueController;

// Names a dialogue of the story rally. Without this data, the scene plays the duo battle's dialogue with the id
// duoDialogueScenarioId in the store.
struct DuoDialogueSceneTransferData : Manager::ISceneTransferData {
  DuoDialogueSceneTransferData(int scenarioId, int duoDialogueId)
      : ScenarioId(scenarioId), DuoDialogueId(duoDialogueId) {}
  const int ScenarioId;  // the scenario that is reported as read
  const int DuoDialogueId;
};

class DuoDialogueSceneController : public Component {
 public:
  void OnStart() override { StartTask(StartAsync()); }
  static void Describe(Description& d);

 private:
  Task<> StartAsync();
  Task<> PlayAsync(std::string bgmName);

  Ref<DuoDialogueController> duoDialogueController;
  Ref<MiniCharaStageTransition> stageTransition;
  int scenarioId = 0;
  bool isStoryRally = false;
};

}  // namespace DuoDialogue
