/*
 * Follows one disaster from the mission select screen until it is over and checks where the player
 * lands afterwards. The store turns a known disaster into the story to read, and the start info of
 * that story carries a callback that picks the next screen by the clock and the disaster's state
 * at the time of the call.
 */
#include "data/stories/story_to_read_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "shell/home_scene_controller.h"
#include "tests/data/data_test.h"
#include "tests/data/disaster.h"

using namespace Manager;

namespace {

TEST_F(DataTest, DisastersLeadBackToWhereTheyBegan) {
  AllowError("LoadingCurtain");  // there is none here, so that the next scene isn't loaded
  AllowError("2001");
  scenes.actualScene = "Home";
  Object::Create("Home").Add<HomeSceneController>().actual_screen_name = "Mission";
  store.GoToYakusaiEvent();
  EXPECT_EQ(store.story_to_read->story_type, StoryType()) << "there is none";
  store.mission_select_info->AddEventYakusai(Json::Object({{"disaster", Disaster(5, 3)}}), "disaster");
  store.GoToYakusaiEvent();
  const MissionStartInfo start = store.story_to_read->miss_info;
  EXPECT_EQ(start.returnPlace, YakusaiStartPlace::mission_select);
  EXPECT_EQ(start.yakusai_token, "dummy_gummy");
  HomeScreenDisplayInfo& home = *store.homeScreenDisplayInfo;
  home.ResetScreenName();
  (void)start.GetNextPlaceCallback();
  EXPECT_EQ(home.screen_name, "Home") << "the fight goes on";
  store.SetServerTime(now + TimeSpan::FromHours(1));
  (void)start.GetNextPlaceCallback();
  EXPECT_EQ(home.screen_name, "Mission") << "its time is over";
  // With the clock back before the end, it is the changed disaster, 900 in place of 3, that leads
  // to Mission now.
  store.SetServerTime(now);
  home.ResetScreenName();
  store.mission_select_info->AddEventYakusai(Json::Object({{"disaster", Disaster(5, 900)}}), "disaster");
  (void)start.GetNextPlaceCallback();
  EXPECT_EQ(home.screen_name, "Mission");
  EXPECT_EQ(home.mission_screen_name, HomeScreenDisplayInfo::MissionScreenName::VisitationStageSelect);
}

}  // namespace
