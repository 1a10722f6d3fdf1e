/*
 * Checks to which scene the tutorial sends the player. A test sets the forced step, lets the
 * router load what comes next, and reads the scene and the chosen story or home screen from the
 * store. The other tests cover what can change the route: the server's status, the question about
 * voices, a home that is already open and a card still to be chosen.
 */
#include "data/data_manager.h"
#include "data/gacha/select_gacha_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "engine/templates/template_file.h"
#include "shell/home_scene_controller.h"
#include "tests/resources/game_test.h"
#include "util/storage/settings.h"

namespace {

using namespace TutorialUtil;

class TutorialRouterTest : public GameTest {
 protected:
  TutorialRouterTest() { store.end_loadMasterData = true; }

  // The scene where the step leads, and what is to be seen there.
  std::string GoOn(int step) {
    // The router takes no argument, so the step has to be set before it is called.
    SetForceTutorialValue(step);
    LoadNextTutorial();
    Step(0.1, 6);
    // Outside a story the screen's name is added whatever the scene, which is why the movie reads
    // "Movie Home".
    return scenes.actualScene == "Story" ? "Story " + store.story_to_read->script_name
                                         : scenes.actualScene + " " + store.homeScreenDisplayInfo->screen_name;
  }

  // Empty scenes, there just so that the router can load them by name.
  const TemplateFile more{"more.ui", "scene Movie\nscene GachaAnimation\n"};
};

TEST_F(TutorialRouterTest, EachStepHasItsPlace) {
  // Both gacha steps share a screen, and a step without a place of its own, such as -1, leads
  // home.
  const std::pair<int, const char*> places[] = {
      {flag_story2, "Story scenario_main_1-2"},
      {flag_story3, "Story scenario_main_1-3"},
      {flag_gacha, "Home Gacha"},
      {flag_gacha_result, "Home Gacha"},
      {flag_home1, "Home Home"},
      {flag_ikusei_spot, "Home Ikusei"},
      {flag_ikusei, "Home Home"},
      {flag_home2, "Home Home"},
      {flag_movie, "Movie Home"},
      {tutorial_end_value, "Home Home"},
      {-1, "Home Home"},
  };
  for (const auto& [step, place] : places) EXPECT_EQ(GoOn(step), place) << step;
}

TEST_F(TutorialRouterTest, AStatusWithoutAMinimumLeavesEveryStepAlone) {
  SetForceTutorialValue(-1);
  for (const int status : {0, 50}) CheckLocalForceStatus(Json::Object({{"force_tutorial_status", status}}));
  EXPECT_EQ(TutorialValue(), -1);
}

TEST_F(TutorialRouterTest, AsksForVoicesBeforeThePrologue) {
  for (const bool isVoice : {false, true}) {
    // Back to the title each time, so the second round asks again and has to replace the first
    // answer, no, with yes.
    GoTo("Title");
    GoOn(flag_story1);
    Press(isVoice);
    EXPECT_EQ(scenes.actualScene, "Story");
    EXPECT_EQ(store.story_to_read->script_name, "scenario_main_1-1");
    EXPECT_EQ(store.story_to_read->is_voice, isVoice);
    // The answer goes to two places: the story about to be read and the saved setting.
    EXPECT_EQ(GetStoryIsVoice(), isVoice);
  }
  EXPECT_EQ(Util::LoadInt(Util::PPKeys::BookmarkStoryID, 0), 1);
}

TEST_F(TutorialRouterTest, LooksAtTheSituation) {
  GoTo("Story");
  auto& home = Object::Create("Home").Add<HomeSceneController>();
  home.SetOn(false);  // or it would ask the server for the home data
  // The table above sends this step to Home. Here the scene stays, because a home controller
  // already exists.
  GoOn(flag_ikusei_spot);
  EXPECT_EQ(scenes.actualScene, "Story") << "whoever is at home stays there";
  Util::SaveInt(Util::PPKeys::TUTORIAL_STORY_VOICE, 1);
  // Without this the controller would go on holding the player in place.
  Destroy(home.object);
  store.select_gacha_info->isSelectGacha = true;
  GoOn(tutorial_end_value);
  EXPECT_EQ(scenes.actualScene, "GachaAnimation") << "a card is still to be chosen";
  // The saved answer about voices is removed once the tutorial is over.
  EXPECT_FALSE(Util::HasKey(Util::PPKeys::TUTORIAL_STORY_VOICE));
}

}  // namespace
