/*
 * Leads to the scene "HintTalk" by way of OpenHintTalk, which first leaves the stage in the store.
 * Trials go there directly, while practice and limited stages wait for the server's answer and
 * stay where they are if the request fails.
 */
#include "forging/stages/stage_ways.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/stories/story_to_read_info.h"
#include "net/forging_api.h"
#include "net/post_and_wait.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"

namespace Forging {

using namespace Manager;

static void OpenHintTalk(MissionStartType type, int stageId) {
  // Has to be stored before the scene is loaded.
  Store().story_to_read = {.story_type = StoryType::MissionStory,
                           .miss_info = {.mission_type = type,
                                         .mission_stage_id = MissionStageId(stageId),
                                         .returnPlace = YakusaiStartPlace::mission_select}};
  Store().homeScreenDisplayInfo->SetScreenMission();
  SceneManager::Instance()->LoadScene("HintTalk");
}

Task<> GoToPractice() {
  if (co_await PostAndWait(ForgingPracticeStagePickAPI())) OpenHintTalk(MissionStartType::none, 0);
}

// By value, because the coroutine may go on after the caller's stage is gone.
Task<> GoToStage(Stage stage) {
  if (stage.mode == Mode::trial) {
    OpenHintTalk(MissionStartType::challenge, stage.id);
    co_return;
  }
  // Asked before the server, so that no stage is picked in a campaign that is over.
  if (ErrorManager::Instance()->CheckLimitStageEndWin(stage.campaign_id)) co_return;
  if (co_await PostAndWait(ForgingLimitedStagePickAPI(stage.campaign_id, stage.id)))
    OpenHintTalk(MissionStartType::forginglimit, stage.id);
}

}  // namespace Forging
