// All records of the player. They are only declared here, so that this header rarely changes; each is defined in its
// feature's folder.
#pragma once

#include "data/record.h"
#include "util/ids.h"

namespace AF2025 {
struct Data;
}  // namespace AF2025
namespace Af2024 {
struct Data;
}  // namespace Af2024
namespace Forging {
struct ForgingLimitedStages;
struct ForgingPracticeRivalPick;
struct ForgingPracticeStagePick;
struct ForgingTrialStages;
struct UserForgingPracticeParty;
}  // namespace Forging
namespace GachaData {
struct GachaInfo;
struct SelectGachaInfo;
struct SelectiveGachaInfo;
}  // namespace GachaData
namespace Manager::Campaign {
struct CampaignPageInfo;
}  // namespace Manager::Campaign
namespace Manager::HomeData {
struct FriendInfo;
struct HomeBannerInfo;
struct HomeBgDebug;
struct IkuseiSelectInfo;
struct MissionResultInfo;
struct MissionSelectInfo;
struct MissionStagePickInfo;
struct NewsBannerInfo;
struct NewsInfo;
struct PresentInfo;
struct ScenarioFavoritesInfo;
struct ScenarioSelectInfo;
struct SpecialVoiceInfo;
struct StampRallyInfo;
struct StampRallyPresentInfo;
struct TrainingFriendInfo;
struct YakusaiResultInfo;
}  // namespace Manager::HomeData
namespace Manager::IkuseiData {
struct PartResultInfo;
}  // namespace Manager::IkuseiData
namespace Manager::StorySelectData {
struct EventScenarioShibori;
}  // namespace Manager::StorySelectData
namespace SpecialVoicePlayer::Models {
struct FilterData;
}  // namespace SpecialVoicePlayer::Models
namespace VoiceCampaign {
struct VoiceCampaignInfo;
}  // namespace VoiceCampaign

namespace Manager {

// Everything that the store knows about the player. Another account begins with a new one.
struct PlayerRecords {
  // ---- the player
  Record<struct PlayerMainInfo> main_info;
  Record<struct TitleInfo> title_info;
  Record<struct DedoIdInfo> dedoIdInfo;
  Record<struct SageReportInfo> sageReportInfo;
  Record<struct BookInfo> book_info;
  bool new_sage_book_flag = false;                   // whether the sage's book has notes to open
  std::vector<int> readNewsList, readLoginStoryIds;  // kept on this device

  // ---- what the server has switched on
  bool maho_sha_open_flag = true;  // the magical house
  // The higher limits for parameters and ranks; and whether a task of the welcome campaign has a reward to collect.
  bool third_anniv_gacha_release_flag = false, welcomeTaskPresentFlag = false;

  // ---- what they have
  Record<struct MyItem> my_item;
  Record<struct MyCard> my_card;
  Record<struct MyCardLastCheckLevel> my_card_last_check_level;
  Record<struct MyCardParties> my_card_parties;
  Record<struct MyMini> my_mini;
  Record<struct MyMiniParties> my_mini_parties;
  Record<struct DisasterParty> disaster_parties;
  Record<struct UserCharacterCardAlbum> user_card_album;
  Record<struct MiniZukanData> mini_zukan_info;
  Record<struct RemovedCardInfo> removeCardInfo;
  Record<struct MiniOpenMedalInfo> miniOpenMedalInfo;
  Record<struct BackgroundInfo> background_info;
  Record<struct BgmInfo> bgm_info;
  Record<struct ShougouInfo> shougou_info;
  Record<struct SpecialIllustInfo> special_illust_info;
  Record<struct PhonographData> phonographData;
  Record<struct PhonographVoiceInfo> phonographVoiceInfo;
  Record<HomeData::SpecialVoiceInfo> special_voice_info;

  // ---- home, and what each day brings
  Record<struct HomeScreenDisplayInfo> homeScreenDisplayInfo;
  Record<HomeData::HomeBgDebug> home_bg_debug;
  Record<HomeData::HomeBannerInfo> home_banner_info;
  Record<struct HomeNewsImageInfo> home_news_image_info;
  Record<HomeData::NewsInfo> news_info;
  Record<HomeData::NewsBannerInfo> news_banner_info;
  Record<HomeData::PresentInfo> present_info;
  Record<struct IraiInfo> irai_info;
  Record<struct TaskHistoryInfo> task_history_info;
  Record<struct LoginBonusInfo> login_bonus_info;
  std::shared_ptr<struct AnniversaryLoginBonusInfo> anniv_logbo_info;  // null out of its season
  Record<HomeData::StampRallyInfo> stamp_rally_info;
  Record<HomeData::StampRallyPresentInfo> stamp_rally_present_info;
  Record<struct WelcomeInfo> welcome_info;
  Record<struct WelcomeRewardInfo> welcome_reward_info;

  // ---- other players
  Record<HomeData::FriendInfo> FriendInfo;
  Record<HomeData::TrainingFriendInfo> training_friend_info;

  // ---- stories
  Record<struct StoryToReadInfo> story_to_read;
  Record<HomeData::ScenarioSelectInfo> scenario_select_info;
  Record<HomeData::ScenarioFavoritesInfo> scenario_favorites_info;
  Record<struct MainScenarioCompensationInfo> main_cenario_compensation_info;
  Record<struct MainScenarioExp> main_scenario_exp;
  Record<struct MainScenarioShareRewardReceiveInfo> mainScenarioShareRewardReceiveInfo;

  // ---- draws and shops
  Record<GachaData::GachaInfo> gacha_info;
  Record<GachaData::SelectGachaInfo> select_gacha_info;
  Record<GachaData::SelectiveGachaInfo> selective_gacha_info;
  Record<struct ItemShopInfo> item_shop_info;
  Record<struct ItemShopResultCards> item_shop_result_cards;
  Record<struct ArchiveShopInfo> user_archive_shop_info;
  Record<struct ValidPassesInfo> valid_passes_info;
  Record<struct PassPresentsInfo> pass_presents_info;
  Record<struct ManaShopPackInfo> ManaShopPackInfo;
  Record<struct NextPackInfo> NextPackInfo;

  // ---- training runs and missions
  Record<struct UserTrainingData> user_training_data;
  Record<HomeData::IkuseiSelectInfo> ikusei_select_info;
  Record<IkuseiData::PartResultInfo> iku_part_result_info;
  Record<struct TutorialGoalStatus> tutorial_goal_status;
  Record<struct TutorialSpotPartyInfo> tutorial_spot_party_info;
  Record<HomeData::MissionSelectInfo> mission_select_info;
  Record<HomeData::MissionStagePickInfo> mission_stage_pick_info;
  Record<HomeData::MissionResultInfo> mission_result_info;
  Record<HomeData::YakusaiResultInfo> yakusai_result_info;

  // ---- the training ground
  Record<struct ForgingData> forging_data;
  Record<struct SageLeague> sage_league;
  Record<struct PracticeWinner> practice_winner;
  Record<struct EventLeague> event_league;
  Record<Forging::UserForgingPracticeParty> user_forging_practice_party;
  Record<Forging::ForgingTrialStages> forging_trial_stages;
  Record<Forging::ForgingPracticeStagePick> forging_practice_stage_pick;
  Record<Forging::ForgingPracticeRivalPick> forging_practice_rival_pick;
  Record<Forging::ForgingLimitedStages> forging_limited_stages;
  std::shared_ptr<struct ForgingLimitedStageInfo> forging_limited_stage_info;  // the stage that was drawn last
  // The rivals that were drawn for that stage.
  std::shared_ptr<struct ForgingLimitedRivalPickInfo> forging_limited_rival_pick_info;
  Record<struct ForgingLimitPartyInfos> forgingLimitedPartyData;

  // ---- events and campaigns
  Record<struct EventInfo> event_info;
  Record<struct EventEffective> eventEffective;
  Record<struct EventVoteInfo> event_vote_info;
  Record<struct EventBoxGachaInfo> event_boxgacha_info;
  Record<struct EventBingoInfo> bingoInfo;
  Record<struct EventDevereruEventInfo> EventDevereruEventInfo;
  Record<struct EventDevereruResultInfo> eventDevereruResultInfo;
  Record<struct StoryRallySageBookInfo> storyRallySageBookInfo;
  Record<struct CampaignInfo> campaign_info;
  Record<Campaign::CampaignPageInfo> CampaignPageInfo;
  Record<struct CollectItemCpData> collectItemCpData;
  Record<struct CollectItemCpInfo> collectItemCpInfo;
  Record<VoiceCampaign::VoiceCampaignInfo> voice_campaign_info;
  Record<struct Af2023UserInfo> af2023_user_info;
  std::shared_ptr<Af2024::Data> Af2024Data;  // null out of its season
  std::shared_ptr<AF2025::Data> AF2025Data;  // null out of its season

  // ---- the Caulis event
  Record<struct EventCaulisEventInfo> EventCaulisEventInfo;
  std::vector<int> caulis_epilogue_ids;
  Record<struct CaulisInfo> caulis_info;
  Record<struct CaulisDungeonInfo> caulisDungeonInfo;
  Record<struct CaulisBattleInfo> continuousBattleInfo;
  Record<struct CaulisBeastInteractionDoCommandInfo> caulis_beast_interaction_command_info;
  Record<struct CaulisExploreRewardTable> caulisExploreEewardTable;
  Record<struct CaulisExploreResultInfo> caulisExploreResultInfo;
  Record<struct CaulisEventOrdealRoomData> caulisEventOrdealRoomData;

  // ---- the magical house and its kitchen
  Record<struct MahoushaInfo> mahousha_info;
  Record<struct MahoushaDebug> mahousha_debug;
  Record<struct RoomCharaInfo> room_chara_info;
  Record<struct RoomNewRewardInfo> room_new_reward_info;
  Record<struct SynthesisInfo> synthesis_info;
  Record<struct SynthesisResultItemInfo> synthesis_result_item_info;
  Record<struct CookingInfo> cooking_info;
  Record<struct CookingEndInfo> cooking_end_info;
  Record<struct EatCookedFoodInfo> eat_cooked_food_info;
  Record<struct PartyModeCookingInfo> party_mode_cooking_info;
  Record<struct PartyModeEatCookedFoodInfo> party_mode_eat_cooke_food_info;
  Record<struct PartyModeData> party_mode_data;
  Record<struct CookingScreenDisplayInfo> cookingScreenDisplayInfo;

  // ---- how lists are filtered and sorted
  Record<struct ShiboriInfo> shibori_info;
  Record<struct LibraryShiboriInfo> library_shibori_info;
  Record<struct MissionShibori> mission_shibori_info;
  Record<struct ZukanShibori> kyara_zukan_shibori;
  Record<struct ZukanShibori> mission_zukan_shibori;
  Record<struct RecipeShibori> cooking_recipe_shibori;
  Record<StorySelectData::EventScenarioShibori> event_scenario_shibori;
  Record<struct PhonographShibori> phonographShibori;
  Record<SpecialVoicePlayer::Models::FilterData> filterData;
  bool specialVoicePlayerSort = false;  // whether the list is in reverse order
  // What the player prefers when the game forms a party of training cards, or of awakened characters: a parameter, and
  // whether the event's bonuses count.
  SortBonus auto_hensei_card_prioritize = SortBonus::all, auto_hensei_mini_prioritize = SortBonus::all;
  bool auto_hensei_card_event_bonus = false, auto_hensei_mini_event_bonus = false;

  // ---- what one scene leaves for the next
  bool storyIsAuto = false;      // whether the story reader is in auto mode
  int oldStorySettingData = -1;  // no scene uses it any more
  int duoDialogueScenarioId = 0;
  SpecialVoiceId selectSpecialVoiceId{};
};

}  // namespace Manager
