/*
 * Carries a chosen story from the voice question to the request for its scene. VoiceConfirmWindow
 * keeps the story, and either asks or takes the answer from the stored voice setting; both ways
 * meet in MoveToStory. The task started there sets the bookmark, awaits the campaign check, and
 * then hands the choice to the callback or to GoToStory. GoToStory writes the story to the shared
 * Store and has the scene loaded once the favourites are dealt with.
 */
#include "storyselect/story_launch.h"

#include "data/events/story_rally/rally_scenario_tables.h"
#include "net/api_manager.h"
#include "net/story_api.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "story/duo_dialogue/duo_dialogue_scene.h"
#include "storyselect/ending/next_story_confirm_window.h"
#include "storyselect/ending/story_end_flow_controller.h"
#include "storyselect/store.h"
#include "storyselect/story_bookmark.h"

using namespace Manager;

namespace Home {

// An empty result stands for Home. The controller is tested first because this also runs in scenes
// where it may not exist.
static std::string ReturnPlaceOf(StoryType type) {
  const auto& home = HomeSceneController::Instance();
  if (type == StoryType::Event && home && home->actual_screen_name == "Menu") return "ArchiveShop";
  if (type == StoryType::Love && SceneManager::Instance()->actualScene == "Cooking") return "Cooking";
  return "";
}

void AfterSendingFavorites(Callback<> then) {
  // With no changed mark, the callback runs within this call, so callers must have finished their
  // preparations before.
  if (!Store().scenario_favorites_info->IsChangeFavorite()) return then();
  ApiManager::Instance()->Post(ScenarioFavoritesAPI(), std::move(then));
}

// For duo battles and story rallies, some stories are duo dialogues instead of scripts. Returns how to start such a
// dialogue.
static Callback<> ToDuoDialogue(const StoryLaunch& story) {
  // Stays null for other types, so that the scene then gets only the id in the Store.
  std::shared_ptr<DuoDialogue::DuoDialogueSceneTransferData> rally;
  if (story.type == StoryType::StoryRally) {
    const int dialogue = Store().eventStoryRallyScenarioTable->GetStoryDetail(story.id).second;
    rally = std::make_shared<DuoDialogue::DuoDialogueSceneTransferData>(story.id, dialogue);
  }
  Store().duoDialogueScenarioId = story.id;
  return Unowned{[rally] { SceneManager::Instance()->LoadSceneWithData("DuoDialogueScene", rally); }};
}

void GoToStory(const StoryLaunch& story, bool isVoice) {
  // A story from the archive shop returns there, so the screen that Home remembers is left as it
  // is.
  if (story.sceneName != "ArchiveShop") {
    Remembered().SetStoryScreenName(story.screenName, story.id, false);
    Remembered().SetScreenStory();
  }
  Store().story_to_read = {.story_type = story.type,
                           .story_id = story.id,
                           .script_name = story.scriptName,
                           .is_voice = isVoice,
                           .sceneName = story.sceneName};
  Store().storyIsAuto = false;
  // An empty script name marks a duo dialogue. The Store has to be filled by now, since the scene
  // may be requested at once.
  AfterSendingFavorites(story.scriptName.empty() ? ToDuoDialogue(story) : ToScene("Story"));
}

void VoiceConfirmWindow::Init(StoryType story_type, int story_num, std::string script_name, bool isFavorite,
                              Callback<bool> callback) {
  const StoryScreenName screenName = isFavorite ? StoryScreenName::Favorite : KindOf(story_type).screen;
  Init({story_type, story_num, std::move(script_name), screenName, ReturnPlaceOf(story_type)}, std::move(callback));
}

void VoiceConfirmWindow::Init(StoryLaunch story, Callback<bool> callback) {
  this->story = std::move(story);
  this->callback = std::move(callback);
  const story::VoiceSetting setting = story::StoredVoiceSetting();
  isAsking = setting == story::VoiceSetting::ask;
  if (isAsking) return Open({}, CallsBack::AtTap);
  // Hidden, not destroyed, because CheckAndStart still needs the story and the callback kept in
  // this window.
  object.SetActive(false);
  MoveToStory(setting == story::VoiceSetting::always);
}

void VoiceConfirmWindow::MoveToStory(bool is_voice) {
  // Ignores further taps while a check is running. When it has ended without starting the story,
  // the player can choose again.
  if (!starting.IsRunning()) starting = StartTask(CheckAndStart(is_voice));
}

Task<> VoiceConfirmWindow::CheckAndStart(bool is_voice) {
  // Set before the check, so the bookmark changes even if the check then refuses the story.
  StoryBookmark().SetBookmark(story.type, story.id);
  Store().storyIsAuto = false;
  if (co_await story::CheckCampaignStory(story.type, story.id))
    callback ? callback(is_voice) : GoToStory(story, is_voice);
  // A window that never asked is invisible and has no button to close it, so it removes itself,
  // also after a refusal.
  if (!isAsking) Destroy(object);
}

void VoiceConfirmWindow::OnCancelButton() {
  if (story.sceneName != "Cooking") return OnCloseButton();
  SceneManager::Instance()->LoadScene("Cooking");
  story::ForgetReturnPlace();
}

void VoiceConfirmWindow::Describe(Description& d) {
  using T = VoiceConfirmWindow;
  PopupWindow::Describe(d);
  d.Members<&T::MoveToStory, &T::OnCancelButton>();
}

}  // namespace Home
