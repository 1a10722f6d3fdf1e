// HomeScreenDisplayInfo: which of its screens the Home scene shows when the player comes back to it.
#pragma once

#include "data/ids.h"

namespace Manager {

struct HomeScreenDisplayInfo {
  enum class StoryScreenName : int32_t { StorySelect };
  enum class MissionScreenName : int32_t {
    MissionTop,
    VisitationStageSelect,
    ChallengeStageSelect,
    LimitedCampaignSelect,
  };

  std::string screen_name;
  bool continuous_battle_select_open = false;  // a choice of dungeons was open on the event's screen
  StoryScreenName story_screen_name{};
  MissionScreenName mission_screen_name{};
  int mission_actual_tab = 1, save_mission_id = 0, save_forging_country = 0, save_use_mp = 1,
      save_limited_campaign_id = 0;

  static constexpr GachaId noGacha{-200};
  GachaId gacha_id = noGacha;  // the draw to show
  KuniType iku_next_kuni{};    // where training shall take place
  ResinId iku_next_resin{};

  void SetScreenStory() { screen_name = "Story"; }
  void SetScreenMission() { screen_name = "Mission"; }
  void SetEventScreen() { screen_name = "Event"; }
  bool IsMoveStorySelect() const { return story_screen_name != StoryScreenName::StorySelect; }
  void SetScreenGacha(GachaId id) {
    screen_name = "Gacha";
    gacha_id = id;
  }
  void SetScreenIkuseiScreen(KuniType next_country, ResinId next_resinId) {
    screen_name = "Ikusei";
    iku_next_kuni = next_country;
    iku_next_resin = next_resinId;
  }
  void SetMissionScreenName(MissionScreenName screen, int tab, int mission_stage_id) {
    mission_screen_name = screen;
    mission_actual_tab = tab;
    if (mission_stage_id != 0) save_mission_id = mission_stage_id;
  }

  void ResetInfo() {
    gacha_id = noGacha;
    iku_next_kuni = {};
    iku_next_resin = {};
    ResetStoryScreen();
    mission_screen_name = {};
    ResetScreenName();
  }
  void ResetStoryScreen() { story_screen_name = {}; }
  void ResetScreenName() { screen_name = "Home"; }
  void ResetSaveUseMp() { save_use_mp = 1; }
  void ResetMissionScreen() {
    mission_screen_name = {};
    mission_actual_tab = save_use_mp = 1;
    save_mission_id = save_forging_country = save_limited_campaign_id = 0;
  }
};

}  // namespace Manager
