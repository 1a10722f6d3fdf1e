#include "data/stories/story_to_read_info.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "resources/scene_manager.h"

namespace Manager {

StoryToReadInfo::StoryToReadInfo(StoryType story_type, int story_id, std::string script_name, bool is_voice,
                                 MissionStartInfo miss_info, std::string sceneName)
    : story_type(story_type),
      story_id(story_id),
      script_name(std::move(script_name)),
      is_voice(is_voice),
      sceneName(std::move(sceneName)),
      miss_info(std::move(miss_info)) {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  switch (story_type) {
    case StoryType::AfMiniTalk:
    case StoryType::MiniConversationTutorial:
    case StoryType::StoryRally:
      break;
    case StoryType::LoginStory:
      if (home.IsMoveStorySelect()) home.SetScreenStory();
      break;
    case StoryType::MissionStory:
      if (this->miss_info.returnPlace == YakusaiStartPlace::mission_select) home.SetScreenMission();
      break;
    default:
      home.SetScreenStory();
  }
}

std::function<void()> MissionStartInfo::GetReturnCallback() const {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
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
