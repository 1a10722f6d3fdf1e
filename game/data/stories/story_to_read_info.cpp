/*
 * Turns the place where a mission or fight was begun into the scene change that follows it.
 * GetNextPlaceCallback first checks whether the disaster can be fought on, and otherwise falls
 * back on GetReturnCallback. The latter writes the wanted screen into the shared
 * HomeScreenDisplayInfo before the returned function is run.
 */
#include "data/stories/story_to_read_info.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "resources/scene_manager.h"

namespace Manager {

std::function<void()> MissionStartInfo::GetReturnCallback() const {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  // Clears what an earlier visit left. The places home and cooking have no branch below, so they
  // open Home in exactly this reset state.
  home.ResetInfo();
  home.ResetSaveUseMp();
  if (returnPlace == YakusaiStartPlace::ikusei) return ToScene("Ikusei");
  if (returnPlace == YakusaiStartPlace::event_top) home.SetEventScreen();
  if (returnPlace == YakusaiStartPlace::mission_select) {
    home.SetScreenMission();
    if (mission_type == MissionStartType::yakusai)
      home.SetMissionScreenName(HomeScreenDisplayInfo::MissionScreenName::VisitationStageSelect, 2, 0);
  }
  return ToScene("Home");
}

std::function<void()> MissionStartInfo::GetNextPlaceCallback() const {
  DataManager& store = Store();
  const HomeData::YakusaiInfo& disaster = store.mission_select_info->GetSingleYakusai();
  const bool isFight = store.story_to_read->miss_info.mission_type == MissionStartType::yakusai;
  const bool goesOn = isFight && disaster.Exist() && disaster.IsFighting() && !disaster.IsTimeOver();
  return goesOn ? ToScene("HintTalk") : GetReturnCallback();
}

}  // namespace Manager
