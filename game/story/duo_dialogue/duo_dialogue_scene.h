// The scene "DuoDialogueScene" plays one duo dialogue and returns to Home.
#pragma once

#include "engine/component.h"
#include "resources/scene_manager.h"

class MiniCharaStageTransition;

namespace DuoDialogue {

class DuoDialogueController;

// For a dialogue of the story rally. Without it the scene plays the duo battle's that the store's duoDialogueScenarioId
// names.
struct DuoDialogueSceneTransferData : Manager::ISceneTransferData {
  DuoDialogueSceneTransferData(int scenarioId, int duoDialogueId)
      : ScenarioId(scenarioId), DuoDialogueId(duoDialogueId) {}
  const int ScenarioId;  // reported as read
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
