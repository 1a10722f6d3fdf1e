/*
 * Chooses where the player goes next from the tutorial step that has been reached.
 * LoadNextTutorial turns the step into a dialog, a story, the draw, the movie or Home, and a step
 * it doesn't list counts as the end of the tutorial. Scenes take no arguments here: the helpers
 * write into the shared store what the next scene is to show and then load it, so the store must
 * be filled first.
 */
#include "data/april/af2026_data.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/gacha/select_gacha_info.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "storyselect/story_bookmark.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Util::PPKeys;

namespace TutorialUtil {

static void Open(std::string_view scene) { SceneManager::Instance()->LoadScene(scene); }

static void GoToStoryScene() { Open("Story"); }

static void GoToTutorialStory(std::string script_name, int storyNum, bool is_voice) {
  DataManager& store = Store();
  store.story_to_read = {.story_type = StoryType::MainStory,
                         .story_id = storyNum,
                         .script_name = std::move(script_name),
                         .is_voice = is_voice};
  Home::StoryBookmark().SetBookmark(StoryType::MainStory, storyNum);
  if (store.end_loadMasterData) return GoToStoryScene();
  ApiManager::Instance()->Post(HomeApi(), GoToStoryScene);  // Home's request loads the master data first
}

static void StartPrologue(bool is_voice) {
  // The question is asked before the first story and not again. The second and third stories take
  // the answer from GetStoryIsVoice(), so it is saved before the scene changes.
  Util::SaveInt(TUTORIAL_STORY_VOICE, is_voice);
  Util::Save();
  GoToTutorialStory("scenario_main_1-1", 1, is_voice);
}

static void TutorialStartStoryWin() {
  Dialog("ストーリー再生",
         "ストーリー中のボイスを再生しますか？\n<size=20>※再生する場合は、\nボイスのダウンロードが発生します</size>")
      .BlueTitle()
      .Button("ボイスなし", Dialog::blue, [] { StartPrologue(false); })
      .Button("ボイスあり", Dialog::pink, [] { StartPrologue(true); })
      .Show();
}

// Callers set their screen on the returned object, after the reset, which would otherwise wipe it.
static HomeScreenDisplayInfo& HomeFromTheStart() {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  home.ResetInfo();
  return home;
}

static void GoHome() {
  HomeFromTheStart();
  Open("Home");
}

static void GoToDraw() {
  HomeFromTheStart().SetScreenGacha(tutorial_gacha);
  Open("Home");
}

static void GoToSpotChoice() {
  // If Home is already open, it changes its screen in place. Otherwise the choice waits in the
  // store until the scene has loaded.
  if (const auto& home = HomeSceneController::Instance()) return home->ChangeScreen("Ikusei");
  HomeFromTheStart().SetScreenIkuseiScreen(KuniType::none, ResinId::none);
  Open("Home");
}

// Tries the destinations in order of priority: the anniversary, a select draw marked in the store,
// the scene of the April game, the title for an April game not yet played, and at last Home.
static void GoOnAfterTheEnd() {
  // The answer about voices served the tutorial's stories, which are over.
  Util::Delete(TUTORIAL_STORY_VOICE);
  if (const auto& anniversary = Store().anniv_logbo_info; anniversary && anniversary->IsAnniversaryLogbo())
    return Open("Title");  // the title presents the anniversary
  auto& draw = *Store().select_gacha_info;
  if (!draw.isSelectGacha) {
    constexpr std::string_view scene2026 = "AF2026MainGame";
    // The data is tested first, because AF2026Data is dereferenced right after it.
    const bool isTopOpen = AfUtil::HasAF2026Data() && GameData::AF2026Data->Info.IsOpenTop;
    // Applies just to players whose last scene was the April game; others go on to the choice
    // below.
    if (SceneManager::Instance()->lastScene == scene2026 && isTopOpen) return Open(scene2026);
    // The April game is offered on the title, so a player who hasn't played it on the day goes
    // there first. After one game the way leads Home.
    return Open(AfUtil::AprilFoolDay() && !AfUtil::OncePlayedMiniGame() ? "Title" : "Home");
  }
  draw.scene = GachaData::SelectGachaInfo::Scene::Title;
  Open("GachaAnimation");
}

void LoadNextTutorial() {
  switch (TutorialValue()) {
    case flag_story1:
      return TutorialStartStoryWin();
    case flag_download:
      return ErrorManager::Instance()->OpenDownloadWin();
    case flag_story2:
      return GoToTutorialStory("scenario_main_1-2", 2, GetStoryIsVoice());
    case flag_story3:
      return GoToTutorialStory("scenario_main_1-3", 3, GetStoryIsVoice());
    // A player who stopped between the draw and its result comes back to the draw's screen.
    case flag_gacha:
    case flag_gacha_result:
      return GoToDraw();
    case flag_movie:
      return Open("Movie");
    case flag_ikusei_spot:
      return GoToSpotChoice();
    case flag_home1:
    case flag_ikusei:
    case flag_home2:
      return GoHome();
    default:
      return GoOnAfterTheEnd();
  }
}

}  // namespace TutorialUtil
