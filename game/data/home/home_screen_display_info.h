// HomeScreenDisplayInfo: which tab Home opens when the player comes back to it, and which sub-screen, list position and
// the like each tab restores. A screen that leaves Home, or jumps to another tab, writes it first; the tab reads its
// own part and resets it.
#pragma once

#include "util/ids.h"

namespace Home {
enum class MenuScreenStatus : int32_t { none, library, help, item, item_shop, option, ikuseHelp, support };
}

namespace Manager {

enum class SpecialVoiceSeriesId : int32_t;

struct HomeScreenDisplayInfo {
  enum class StoryScreenName : int32_t {
    StorySelect,
    MainStory,
    IkuseiStory,
    CardStory,
    EventStory,
    LoveStory,
    SpecialIkuseiMainStory,
    SpecialIkuseiSubStory,
    LoginStory,
    Favorite,
    CaulisStory,
    DevereruDuoDialogue,
    StoryRallyStory,
    StoryRallyPeekStory,
  };
  enum class PartyShowStatus : int32_t {
    None,
    Party,
    MiniChara,
    MiniCharaWakare,
    MiniCharaSeichou,
    CardGrow,
    PartyEdit,
    MiniCharaPartySelect,
  };
  enum class MissionScreenName : int32_t {
    MissionTop,
    VisitationStageSelect,
    ChallengeStageSelect,
    LimitedCampaignSelect
  };
  enum class MagicalHouseScreenStatus : int32_t {
    MagicalHouseTop,
    IndoorTraining,
    MagicalHouseMap,
    Cooking,
    SpecialVoicePlayer
  };
  enum class IndoorTrainingScreenStatus : int32_t { IndoorTrainingTop, ItemSynthesis, ItemExchange };

  // ---- the tab
  std::string screen_name;
  // Returns the tab to open, and resets it to "Home".
  std::string GetNextScreenName() { return std::exchange(screen_name, "Home"); }
  void ResetScreenName() { screen_name = "Home"; }
  void ResetInfo();  // resets the tab and every tab's sub-screen, but not list positions, the shop or flags

  // ---- stories
  StoryScreenName story_screen_name{};
  int actual_story_id = 0;           // the chapter, card or scenario to reopen
  float scroll_value = 0;            // 1: the top
  bool next_event_top_move = false;  // whether the way back from the event's stories leads to its top screen
  void SetScreenStory() { screen_name = "Story"; }
  void SetStoryScreenName(StoryScreenName screen, int story_id, bool move_event_top);
  StoryScreenName GetStoryScreenName() const { return story_screen_name; }
  bool IsMoveStorySelect() const { return story_screen_name != StoryScreenName::StorySelect; }
  int GetActualStoryId() const { return actual_story_id; }
  void SetScrollValue(float value) { scroll_value = value; }
  float GetScrollValue() const { return scroll_value; }
  bool GetEventTopMoveFlag() const { return next_event_top_move; }
  void ResetEventTopMoveFlag() { next_event_top_move = false; }
  void ResetStoryScreen();

  // ---- parties
  PartyShowStatus party_show_status{};
  int party_select_row_id = 0;  // row id of the awakened character whose growth was open; -1: none
  void SetPartyScreen(PartyShowStatus status, int row_id);
  PartyShowStatus GetPartyShowStatus() const { return party_show_status; }
  int GetPartyShowRowId() const { return party_select_row_id; }

  // ---- training
  KuniType iku_next_kuni{};  // the country and the training spot to preselect
  ResinId iku_next_resin{};
  bool isBeforeScreenIkusei = false;            // whether a training run has just ended
  bool is_show_popup_limited_finished = false;  // whether the spot of the current run has closed meanwhile
  void SetScreenIkuseiScreen(KuniType next_country, ResinId next_resinId);
  std::pair<KuniType, ResinId> GetNextIkuseiResinOrCountry();  // returns these two, then calls ResetInfo
  void SetBeforeIkuseiScreen(bool value) { isBeforeScreenIkusei = value; }
  bool GetBeforeIkuseiScreen() const { return isBeforeScreenIkusei; }
  void SetIsShowPopupLimitedFinish(bool value) { is_show_popup_limited_finished = value; }
  bool GetIsShowPopupLimitedFinish() const { return is_show_popup_limited_finished; }
  static void SetPlayedLastResin(ResinId resinId);  // stores it on this device
  static ResinId GetPlayedLastResin();  // the spot of the current run, or else of the last one; none if it has closed

  // ---- the training ground
  MissionScreenName mission_screen_name{};
  int mission_actual_tab = 0, save_mission_id = 0, save_forging_country = 0, save_limited_campaign_id = 0;
  int save_use_mp = 0;                  // the MP that the player last chose for a disaster
  bool mission_top_voice_flag = false;  // whether the top screen greets the player with a voice
  void SetScreenMission() { screen_name = "Mission"; }
  void SetScreenMissionChallenge() { screen_name = "MissionChallenge"; }
  void SetScreenMissionLimitedStage() { screen_name = "MissionLimitedStage"; }
  // mission_stage_id 0 keeps the stored stage.
  void SetMissionScreenName(MissionScreenName screen, int tab, int mission_stage_id);
  MissionScreenName GetMissionScreen() const { return mission_screen_name; }
  int GetMissionActualTab() const { return mission_actual_tab; }
  int GetSaveMissionId() const { return save_mission_id; }
  void ResetSaveMissionStageId() { save_mission_id = 0; }
  void SetForgingCountry(int country) { save_forging_country = country; }
  int GetSaveForgingCountry() const { return save_forging_country; }
  void SetLimitedCampaignId(int id) { save_limited_campaign_id = id; }
  int GetSaveLimitedCampaignId() const { return save_limited_campaign_id; }
  void ResetSaveLimitedCampaignId() { save_limited_campaign_id = 0; }
  void SetSaveUseMp(int mp) { save_use_mp = mp; }
  int GetSaveUseMp() const { return save_use_mp; }
  void ResetSaveUseMp() { save_use_mp = 1; }
  void SetMissionTopVoice(bool value) { mission_top_voice_flag = value; }
  bool GetMissionTopVoiceFlag() const { return mission_top_voice_flag; }
  void ResetMissionScreen();

  // ---- draws
  static constexpr GachaId noGacha{-200};
  GachaId gacha_id{};
  void SetScreenGacha(GachaId id);
  GachaId GetGachaScreenInfo();  // returns gacha_id, then calls ResetInfo

  // ---- the menu and shops
  static constexpr int noItemShop = -1;
  Home::MenuScreenStatus menuScreenStatus{};
  int actual_shop_current_id = noItemShop;  // the shop to reopen
  bool warning_flag = false;                // whether the last purchase sent cards to the present box
  bool ignore_warning_flag = false;         // whether the shop reopens without that warning
  bool special_shop_open = false;           // whether the main screen reopens the special shop
  void SetMenuScreen(Home::MenuScreenStatus status);
  // Returns menuScreenStatus. Then resets what ResetInfo does, except party_show_status, iku_next_resin and the magical
  // house's members.
  Home::MenuScreenStatus GetMenuStatus();
  void SetItemShop(int current_id, bool warning, bool ignore_warning);
  int GetShopCurrentId() const { return actual_shop_current_id; }
  bool GetWarningFlag() const { return warning_flag; }
  bool GetIgnoreWarningFlag() const { return ignore_warning_flag; }
  void ResetItemShop() { SetItemShop(noItemShop, false, false); }
  void SetSpecialShopFlag(bool value) { special_shop_open = value; }
  bool GetSpecialShopFlag() const { return special_shop_open; }

  // ---- events
  // Whether the choice of dungeons was open on the event's screen. Only game/former/ still sets it.
  bool continuous_battle_select_open = false;
  void SetEventScreen() { screen_name = "Event"; }
  void SetAfMiniGameScreen() { screen_name = "AfMiniGame"; }
  void SetContinuousBattleSelectOpen(bool value) { continuous_battle_select_open = value; }
  bool GetContinuousBattleSelectOpen() const { return continuous_battle_select_open; }
  void ResetContinuousBattleSelectOpen() { continuous_battle_select_open = false; }

  // ---- the magical house and its voice shop
  MagicalHouseScreenStatus magical_house_screen_name{};
  IndoorTrainingScreenStatus indoor_training_screen_name{};
  SpecialVoiceId specialVoiceId{};
  SpecialVoiceSeriesId specialVoiceSeriesId{};
  void SetMagicalHouseScreen() { screen_name = "MagicalHouse"; }
  void SetMagicalHouseStatus(MagicalHouseScreenStatus status) { magical_house_screen_name = status; }
  MagicalHouseScreenStatus GetMagicalHouseStatus() const { return magical_house_screen_name; }
  bool LeadsPastHall() const {  // whether the stored screen is a sub-screen beyond the hall and the map
    using enum MagicalHouseScreenStatus;
    return magical_house_screen_name != MagicalHouseTop && magical_house_screen_name != MagicalHouseMap;
  }
  void SetIndoorTrainingStatus(IndoorTrainingScreenStatus status) { indoor_training_screen_name = status; }
  IndoorTrainingScreenStatus GetIndoorTrainingStatus() const { return indoor_training_screen_name; }
  void SetSpecialVoiceId(SpecialVoiceId id) { specialVoiceId = id; }
  SpecialVoiceId GetSpecialVoiceId() const { return specialVoiceId; }
  void SetSpecialVoiceSeriesId(SpecialVoiceSeriesId id) { specialVoiceSeriesId = id; }
  SpecialVoiceSeriesId GetSpecialVoiceSeriesId() const { return specialVoiceSeriesId; }

 private:
  void ResetTabs();  // the part of ResetInfo that GetMenuStatus needs, too
};

}  // namespace Manager
