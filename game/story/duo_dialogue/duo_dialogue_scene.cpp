/*
 * Chooses a dialogue, prepares its first page while the curtain is still closed, then plays page
 * after page and reports the scenario as read before going Home. StartAsync decides the source
 * once: transfer data means the story rally, none means the id in the store. It keeps that choice
 * in isStoryRally and scenarioId, because PlayAsync needs both again for the final report.
 */
#include "story/duo_dialogue/duo_dialogue_scene.h"

#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"
#include "figures/mini/stage_transition.h"
#include "net/post_and_wait.h"
#include "net/story_api.h"
#include "resources/audio_manager.h"
#include "story/duo_dialogue/duo_dialogue_controller.h"

using namespace Manager;

namespace DuoDialogue {

static const KnownComponent<DuoDialogueSceneController> knownDuoDialogueSceneController;

Task<> DuoDialogueSceneController::StartAsync() {
  AudioManager::Instance()->StopVoice();
  const auto rally = SceneManager::Instance()->GetTransferData<DuoDialogueSceneTransferData>();
  isStoryRally = bool(rally);
  scenarioId = rally ? rally->ScenarioId : Store().duoDialogueScenarioId;
  auto data = rally ? CreateStoryRallyDuoDialogue(rally->DuoDialogueId) : CreateDevereruDuoDialogue(scenarioId);
  if (!data) co_return SceneManager::Instance()->LoadScene("Home");
  // Copied out before the move below, after which the content of data can't be relied on.
  const std::string bgmName = data->BgmName;
  co_await duoDialogueController->InitializeAsync(std::move(*data));
  co_await duoDialogueController->ToPageInitializeAsync(1);
  SceneManager::Instance()->FadeCurtainOut();
  co_await PlayAsync(bgmName);
}

Task<> DuoDialogueSceneController::PlayAsync(std::string bgmName) {
  constexpr double leavingSeconds = 0.2;
  DuoDialogueController& controller = *duoDialogueController;
  if (!bgmName.empty()) AudioManager::Instance()->PlayBgm(bgmName);
  for (int page = 1; page <= controller.PageCount(); ++page) {
    co_await controller.FrameInAsync(false);
    // StartAsync has already initialized page 1. Later pages are set up here, between
    // StageTransitionIn of the page before and StageTransitionOut of this one.
    if (page > 1) co_await controller.ToPageInitializeAsync(page);
    StartChild(stageTransition->StageTransitionOut());
    const bool isSkipped = co_await controller.PlayPageAsync(page);
    // A skipped page goes straight to the transition, but the last page always frames out. The
    // frame-out runs as a child and only its first 0.2 seconds are awaited, so the transition may
    // start over it.
    if (!isSkipped || page == controller.PageCount()) {
      StartChild(controller.FrameOutAsync(false));
      co_await Seconds(leavingSeconds);
    }
    co_await stageTransition->StageTransitionIn();
  }
  const StoryType type = isStoryRally ? StoryType::StoryRally : StoryType::DevereruDuoDialogue;
  // Home is loaded only if the post reports success.
  if (co_await PostAndWait(ScenarioReadApi(type, scenarioId))) SceneManager::Instance()->LoadScene("Home");
}

void DuoDialogueSceneController::Describe(Description& d) {
  using T = DuoDialogueSceneController;
  d.Members<&T::duoDialogueController, &T::stageTransition>();
}

}  // namespace DuoDialogue
