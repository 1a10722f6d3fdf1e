// HomeScreenDisplayInfo: which of its screens the Home scene shows when the player comes back to it.
#pragma once

namespace Manager {

struct HomeScreenDisplayInfo {
  std::string screen_name;
  bool continuous_battle_select_open = false;  // a choice of dungeons was open on the event's screen

  enum class MissionScreenName : int32_t {
    MissionTop,
    VisitationStageSelect,
    ChallengeStageSelect,
    LimitedCampaignSelect,
  };
  MissionScreenName mission_screen_name{};
  int mission_actual_tab = 1, save_mission_id = 0, save_forging_country = 0, save_use_mp = 1,
      save_limited_campaign_id = 0;

  void ResetScreenName() { screen_name = "Home"; }
  void ResetMissionScreen() {
    mission_screen_name = MissionScreenName::MissionTop;
    mission_actual_tab = save_use_mp = 1;
    save_mission_id = save_forging_country = save_limited_campaign_id = 0;
  }
};

}  // namespace Manager
