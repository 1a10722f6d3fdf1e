// Every table of the master data. Their classes are only declared here, so that a change to one doesn't recompile every
// file that includes this header. A table is defined in its feature's folder, where a SheetOf line says which sheet
// fills it.
#pragma once

#include "data/record.h"

// Declared outside all namespaces, unlike the other EventStoryRally classes, which MasterTables
// declares in Manager. Its definition must be in the global namespace too: one in Manager would be
// a second, unrelated class, and the member below would still have a class without a definition.
class EventStoryRallyScenarioTable;
namespace Forging {
// Forging, like GachaData after it, is a top-level namespace and not a part of Manager. Code
// inside Manager finds it by looking outwards, so a namespace Manager::Forging visible there would
// hide this one and break the members that use it.
class ForgingConstraintGroupTable;
class ForgingDropGroupTable;
class ForgingDropItemTable;
class ForgingPracticeDropWeeklyTable;
class ForgingPracticePeriodTable;
class ForgingPracticeTextWeeklyLimitedTermsTable;
class ForgingTrialStageTable;
// The prefix MissionCharacter doesn't tell the namespace: this class and the next belong to
// Forging, MissionCharacterMangaTable to StorySelectData, and MissionCharacterTable directly to
// Manager.
class MissionCharacterPowerRankTable;
class MissionCharacterScoreRankTable;
}  // namespace Forging
namespace GachaData {
// Classes in a namespace of their own have to be declared before MasterTables. The short form used
// there, the word class and a plain name inside the Table's brackets, can declare a new class only
// in Manager itself, not in GachaData.
class GachaButtonTable;
class GachaTable;
}  // namespace GachaData
namespace Manager::HomeData {
// HomeData, IkuseiData and StorySelectData lie inside Manager, so MasterTables reaches them
// without naming Manager. A file that defines one of their classes must open the full path, such
// as Manager::HomeData; a top-level HomeData would give a different class and leave this one
// undefined.
class StampRallyCardTable;
class StampRallyRewardTable;
}  // namespace Manager::HomeData
namespace Manager::IkuseiData {
class CardGiveCharacteristicTable;
class CardSubEpiTable;
class CharacteristicBonus;
class CharacteristicBonusRule;
class IkuCommuCharacteristicTable;
class IkuCommuTable;
class IkuConstant;
class IkuEpiTable;
class IkuKeyTable;
class IkuScenarioTable;
class IkuTurnTable;
class ResinPointRewardTable;
class SpecialCommandConstant;
class TrainingSkillDataTable;
class TrainingSkillEffectTable;
class TrainingSkillTermsTable;
}  // namespace Manager::IkuseiData
namespace Manager::StorySelectData {
// The one Caulis class in StorySelectData; the others are declared directly in Manager. Its member
// is listed with the stories, not with the Caulis event.
class CaulisScenarioTable;
class CharaScenarioChapterTable;
class CharaScenarioTable;
class EventScenarioChapterTable;
class EventScenarioTable;
class LoginStoryTable;
class LoveScenarioTable;
class MainScenarioChapterTable;
class MainScenarioKeyExpTable;
class MainScenarioTable;
class MissionCharacterMangaTable;
// Its member, mission_skill_table, is listed with training runs and missions, while those of the
// other classes in this namespace are listed with home and stories.
class MissionSkillTable;
class ScenarioSelectBackgroundTable;
}  // namespace Manager::StorySelectData

namespace Manager {

// The members are public so that a feature's file can name its own in a SheetOf line, as
// time_manage_table.cpp does with &MasterTables::time_manage_table and the number 222. No sheet
// numbers are kept here. Since the link is a pointer to a member, a SheetOf line that still uses a
// removed or renamed member fails to compile instead of leaving a table empty unnoticed. A new
// table therefore takes three steps: a member here, the class in its feature's folder, and the
// SheetOf line.
struct MasterTables {
  // ---- tables on which all features build
  Table<class GlobalInfo> global_info;
  // If no class of this name is visible yet, the word class declares it on the spot, in Manager
  // and not inside MasterTables. A mistyped name is therefore no error here: it makes a new class
  // that nobody defines, and the compiler complains only where a file needs the table's contents.
  Table<class RankTable> rank_table;
  // This header is enough to name a table, but not to read it: a file that calls a method of
  // RewardGroupTable must also include the header that defines that class.
  Table<class RewardGroupTable> reward_group_table;
  // The search for a visible class goes out to the global namespace. If a file declared a global
  // IraiTable before it included this header, the member would take that class instead of
  // Manager's, and the file would see a different MasterTables from the rest of the program.
  Table<class IraiTable> irai_table;
  // Overrides() in surroundings.h also hands out an OverrideTable, the one that the running side,
  // client or server, supplies for the thread. Nothing here ties the two together, so a rule that
  // calls Overrides() need not be reading this member.
  Table<class OverrideTable> override_table;
  Table<class RewardLotteryTable> rewardLotteryTable;
  // GetTime answers an unknown id with DateTime::Min, so a missing row looks like a date in the
  // distant past and not like an error.
  Table<class TimeManageTable> time_manage_table;

  // ---- home and stories
  Table<StorySelectData::ScenarioSelectBackgroundTable> scenario_select_bg_table;
  Table<StorySelectData::MainScenarioChapterTable> main_scenario_chapter_table;
  Table<StorySelectData::MainScenarioTable> main_scenario_table;
  Table<StorySelectData::CharaScenarioChapterTable> chara_scenario_chapter_table;
  Table<StorySelectData::CharaScenarioTable> chara_scenario_table;
  Table<StorySelectData::MissionCharacterMangaTable> mission_character_manga_table;
  Table<StorySelectData::EventScenarioChapterTable> event_scenario_chapter_table;
  Table<StorySelectData::EventScenarioTable> event_scenario_table;
  Table<class CharacterHomeMotionTable> character_home_motion_table;
  Table<StorySelectData::LoveScenarioTable> love_scenario_table;
  Table<class WebViewTable> web_view_table;
  Table<class BookTextTable> book_text_table;
  Table<class CharacterHomeMotionOverrideTable> character_home_motion_override_table;
  Table<class HeroineBirthdayDateTable> heroine_birthday_date_table;
  Table<StorySelectData::LoginStoryTable> login_story_table;
  Table<HomeData::StampRallyCardTable> stampRallyCardTable;
  Table<HomeData::StampRallyRewardTable> stampRallyRewardTable;
  // This name ends in _Table with a capital T. Endings vary among the members (_table, Table,
  // _tabel, _tablel or none), and SheetOf lines and readers must repeat each exactly, so copy a
  // name rather than derive it from the class.
  Table<StorySelectData::MainScenarioKeyExpTable> main_scenario_key_exp_Table;
  Table<class RecommendSpotTable> recommend_spot_table;
  // The definition of RecommedSpotSpeechBubbleTable has to match this spelling letter for letter.
  // A change here alone would declare a new class and leave the member without a definition.
  Table<class RecommedSpotSpeechBubbleTable> recommend_spot_speech_bubble_table;
  Table<class HomeEffectTable> home_effect_table;
  Table<StorySelectData::CaulisScenarioTable> caulis_scenario_table;
  Table<class MainScenarioShareRewardTable> main_scenario_share_reward_table;
  Table<class HelpWindowTable> help_window_table;
  Table<class SageReportCommentTable> sageReportCommentTable;
  Table<class DedoIdBannerTable> dedoIdBannerTable;

  // ---- training runs and missions
  Table<class CharacterInfoTable> chara_info_table;
  Table<class CharacteristicTable> characteristic_table;
  Table<class CardBonusResinTable> card_bonus_resin_table;
  Table<class MissionCharacterTable> mission_character_table;
  // awakening_tables.cpp fills this member and the next two from sheets 14, 15 and 16: the rewards
  // for parting with a character, the prices of growth steps, and the characteristics that a form
  // can learn. In the latter two, a missing price comes back as a huge number, not as 0, so a gap
  // in the sheet never makes a step free.
  Table<class MissionCharacterBarterTable> mission_character_barter_table;
  Table<class MissionCharacterNeedPointTable> mission_chara_need_point_table;
  Table<class MissionCharacterCharacteristicTable> mission_chara_tokusei_table;
  Table<IkuseiData::ResinPointRewardTable> resin_point_reward_table;
  Table<IkuseiData::IkuCommuTable> iku_commu_table;
  Table<IkuseiData::IkuCommuCharacteristicTable> iku_commu_characteristic_table;
  Table<IkuseiData::CharacteristicBonus> characteristic_bonus_table;
  Table<IkuseiData::IkuScenarioTable> iku_scenario_table;
  Table<IkuseiData::IkuKeyTable> iku_key_table;
  Table<IkuseiData::IkuEpiTable> iku_epi_table;
  Table<class ResinTable> resin_table;
  Table<IkuseiData::IkuTurnTable> iku_turn_table;
  Table<IkuseiData::CardSubEpiTable> card_sub_epi_table;
  Table<IkuseiData::CardGiveCharacteristicTable> card_give_characteristic_table;
  Table<IkuseiData::IkuConstant> iku_constant;
  Table<IkuseiData::TrainingSkillDataTable> training_skill_data_table;
  Table<IkuseiData::TrainingSkillEffectTable> training_skill_effect_table;
  Table<IkuseiData::TrainingSkillTermsTable> training_skill_terms_table;
  Table<class MissionStageTableP> mission_stage_table;
  Table<StorySelectData::MissionSkillTable> mission_skill_table;
  Table<IkuseiData::SpecialCommandConstant> special_command_constant_table;
  Table<class MissionSkillEffectTable> mission_skill_effect_table;
  // Filled from sheet 50, with one entry for each form. A parameter whose minimum and maximum are
  // both 0 is open to any value, so a range that admits only 0 can't be expressed.
  Table<class MissionCharacterTermsTable> mission_character_terms_table;
  // Filled from sheet 51, with a list for each form, since a form can name several
  // characteristics. Only request 1 raises the score; any other number, 0 included, lowers it.
  Table<class MissionCharacterCharacteristicTermsTable> mission_character_characteristic_terms_table;
  Table<class IkuCharaMotionTable> iku_chara_motion_table;
  Table<class IkuCharaMotionCutinTable> iku_chara_motion_cutin_tabel;
  Table<class IkuVoiceBanTable> iku_voice_ban_table;
  Table<class ResinIconTable> resin_icon_table;
  Table<class MissionStageOpenDay> mission_stage_open_day;
  Table<class MedalTable> medal_table;
  Table<class MissionSkillEffectAddOptionTable> mission_skill_effect_add_option;
  Table<class TrainingTutorialGoalTable> training_tutorial_goal_table;
  // Member and class go by different names here, and the class belongs to Manager, not to Forging.
  // Search for the member to find its readers, and for TrainingTutorialPartyTable to find the
  // definition.
  Table<class TrainingTutorialPartyTable> forging_practice_tutorial_party;
  Table<class IkuRecoveryTextTable> iku_recovery_text_table;
  Table<class IkuRecoveryTable> iku_recovery_table;
  Table<class TutorialSpotAdviceTextTable> tutorial_spot_advice_text_table;
  Table<class TutorialSpotResultTextTable> tutorial_spot_result_text_table;
  Table<class TrainingAutoGlobal> training_auto_global_table;
  Table<IkuseiData::CharacteristicBonusRule> characteristic_bonus_rule_table;

  // ---- items, cards, shops and voices
  Table<class ItemTable> item_table;
  Table<class ItemEffectTable> item_effect_table;
  Table<class CardGrownListTable> card_grown_list_table;
  Table<class CharacterCardTable> character_card_table;
  Table<class CardLevelTable> card_level_table;
  Table<class CharacterVoiceTable> character_voice_table;
  Table<class ManaShopTable> mana_shop_table;
  Table<class ItemShopTable> item_shop_table;
  Table<class BackgroundTable> background_table;
  Table<class ShouguoTable> shougou_table;
  Table<class CardVoiceTextTable> card_voice_text_table;
  Table<class VoicePlayListDate> voice_play_list_date_table;
  Table<class LoveLevelTable> loveLevelTable;
  Table<class LoveRewardTable> love_reward_tabel;
  Table<class ItemShopBannerTable> item_shop_banner_table;
  Table<class CostumeTable> costume_table;
  Table<class PhonographVoiceTable> phonographVoiceTable;
  Table<class PhonographDefaultVoiceTable> phonographDefaultVoiceTable;
  // Member and class share one name. Inside MasterTables the plain name means the member once it
  // is declared, so the class can be named there only with the word class before it or with its
  // namespace. Elsewhere in Manager the plain name still means the class.
  Table<class ManaShopPackTable> ManaShopPackTable;
  Table<class ItemTypeTable> item_type_table;
  Table<class ArchiveShopTable> archive_shop_table;
  Table<class ArchiveShopItemTable> archive_shop_item_table;
  Table<class SpecialIllustTable> special_illust_table;
  Table<class BgmTable> bgm_table;
  Table<class SpecialBackgroundTable> special_background_table;
  Table<class SpecialVoiceTable> specialVoiceTable;
  Table<class SpecialVoiceShopTable> specialVoiceShopTable;
  Table<class SpecialVoiceSeriesTable> specialVoiceSeriesTable;
  Table<class SpecialVoiceMotionTable> specialVoiceMotionTable;
  Table<class SpecialVoiceTextTable> specialVoiceTextTable;
  Table<class ItemIconOverrideTable> item_icon_override_table;

  // ---- draws
  Table<GachaData::GachaTable> gacha_table;
  // The namespace is needed. With the word class and the plain name instead, this line would still
  // compile, but it would declare an unrelated Manager::GachaButtonTable that has no definition.
  Table<GachaData::GachaButtonTable> gacha_button_table;

  // ---- the training ground
  Table<class SageClassTable> sageClassTable;
  Table<class ForgingGlobalTable> forging_global_table;
  Table<class ForgingEvaluationPointTable> forging_evaluation_point_table;
  Table<class ForgingLeaderSkillTable> forging_leader_skill_table;
  Table<class ForgingLeaderSkillEffectTable> forging_leader_skill_effect_table;
  Table<class ForgingMemberSkillTable> forging_member_skill_table;
  Table<class ForgingMemberSkillEffectTable> forging_member_skill_effect_table;
  Table<Forging::ForgingTrialStageTable> forging_trial_stage_table;
  Table<class ForgingParamGroupTable> forging_param_group_table;
  Table<Forging::ForgingConstraintGroupTable> forging_constraint_group;
  Table<class ForgingTrialNpcPartyTable> forging_trial_npc_party_table;
  Table<class ForgingNpcCharacterTable> forging_npc_character_table;
  Table<Forging::ForgingPracticePeriodTable> forging_practice_period_table;
  Table<Forging::ForgingPracticeDropWeeklyTable> forging_practice_drop_weekly_table;
  Table<Forging::ForgingDropGroupTable> forging_drop_group_table;
  Table<Forging::ForgingDropItemTable> forging_drop_item_table;
  Table<class SageLeagueRankTable> sage_league_rank_table;
  Table<class PracticeWinnerRankTable> practice_winner_rank_table;
  Table<class PracticeWinnerEvaluationRatioBonusTable> practice_winner_evaluation_ratio_bonus_table;
  Table<Forging::MissionCharacterPowerRankTable> mission_character_power_rank_table;
  Table<Forging::MissionCharacterScoreRankTable> mission_character_score_rank_table;
  Table<class ForgingCountryCoefficientTable> forging_country_coefficient_table;
  Table<class ForgingLimitedCampaignTable> forgingLimitedCampaignTable;
  Table<class ForgingLimitedStageTable> forgingLimitedStageTable;
  Table<class ForgingLimitedEnvironmentLotteryGroupTable> forgingLimitedEnvironmentLotteryGroupTable;
  Table<class ForgingLimitedPlaceLotteryGroupTable> forgingLimitedPlaceLotteryGroupTable;
  Table<class ForgingLimitedWeatherLotteryGroupTable> forgingLimitedWeatherLotteryGroupTable;
  Table<class ForgingLimitedParamLotteryGroupTable> forgingLimitedParamLotteryGroupTable;
  Table<class ForgingLimitedNpcPartyTable> forgingLimitedNpcPartyTable;
  Table<class EventLeagueRankTable> eventLeagueRankTable;
  Table<Forging::ForgingPracticeTextWeeklyLimitedTermsTable> forging_practice_text_weekly_limited_terms_table;

  // ---- events and campaigns
  Table<class EventEffectiveTable> eventEffectiveTable;
  Table<class EventTable> eventTable;
  Table<class AF2020ItemMotionTable> af2020_item_motion_table;
  Table<class AF2020ResultMessage> af2020_result_message_table;
  Table<class EventGachaGroupTable> event_gacha_group_table;
  Table<class EventGachaRewardTable> event_gacha_reward_table;
  Table<class EventGachaTable> event_gacha_table;
  Table<class AF2021Global> af2021_Global_tablel;
  Table<class AF2021ItemMotionTable> af2021_item_motion_table;
  Table<class AF2021ResultMessage> af2021_result_message_table;
  Table<class MultipleReplayDataTable> multipleReplayDataTable;
  Table<class MultipleReplayEffectiveTable> multipleReplayEffectiveTable;
  Table<class MultipleReplayPointRewardTable> multipleReplayPointRewardTable;
  Table<class EventDataTable> eventDataTable;
  Table<class MultipleReplayHelpTable> multipleReplayHelpTable;
  Table<class EventBingoTable> eventBingoTable;
  Table<class EventBingoCardTable> eventBingoCardTable;
  Table<class EventBingoLineRewardTable> eventBingoLineRewardTable;
  Table<class AF2022Global> af2022_global_tablel;
  Table<class AF2022StageTable> af2022_stage_table;
  Table<class AF2022ResultMessage> af2022_result_message_table;
  Table<class Af2023StageTable> af2023_stage_table;
  // The member says unitInfo and the class TimetableInfo, so a search for one name doesn't lead to
  // the other.
  Table<class Af2023TimetableInfoTable> af2023_unitInfo_table;
  Table<class Af2023ResultTable> af2023_result_table;
  Table<class DevereruCostRateTable> devereruCostRateTable;
  Table<class DevereruDataTable> devereruDataTable;
  Table<class DevereruDuoLevelTable> devereruDuoLevelTable;
  Table<class DevereruGameStageTable> devereruGameStageTable;
  Table<class DevereruGlobalTable> devereruGlobalTable;
  Table<class DevereruDuoDialogueTable> devereruDuoDialogueTable;
  Table<class DevereruHelpTable> devereruHelpTable;
  Table<class VoiceCpDataTable> voiceCpDataTable;
  Table<class CollectItemCpTable> collectItemCpTable;
  Table<class CollectItemCpRewardTable> collectItemCpRewardTable;
  Table<class DevereruDuoDialogueTitleTable> devereruDuoDialogueTitleTable;
  // The second member of class DevereruCostRateTable; DevereruDuoLevelTable and
  // DevereruGameStageTable serve two members each as well. SheetOf takes the member and not the
  // class, so both can have a sheet of their own. The price is that the compiler can't catch a
  // mix-up: a SheetOf line or a function argument that names the wrong one of the two has the
  // right type. A change to the class affects both tables.
  Table<class DevereruCostRateTable> multipleReplayDevereruCostRateTable;
  // Unlike its three neighbours, this table has a class of its own instead of sharing
  // DevereruDataTable, so a change to that class has to be considered for this one separately.
  Table<class MultipleReplayDevereruDataTable> multipleReplayDevereruDataTable;
  Table<class DevereruDuoLevelTable> multipleReplayDevereruDuoLevelTable;
  Table<class DevereruGameStageTable> multipleReplayDevereruGameStageTable;
  Table<class EventStoryRallyGlobalTable> eventStoryRallyGlobalTable;
  Table<class EventStoryRallyGroupTable> eventStoryRallyGroupTable;
  Table<class EventStoryRallyGroupDetailTable> eventStoryRallyGroupDetailTable;
  Table<class EventStoryRallyCourseTable> eventStoryRallyCourseTable;
  Table<class EventStoryRallyCourseDetailTable> eventStoryRallyCourseDetailTable;
  Table<class EventStoryRallyPeekTable> eventStoryRallyPeekTable;
  Table<class EventStoryRallyFoodTable> eventStoryRallyFoodTable;
  Table<class EventStoryRallyFoodCommentTable> eventStoryRallyFoodCommentTable;
  Table<class EventStoryRallyEffectiveSelectTable> eventStoryRallyEffectiveSelectTable;
  // The leading :: asks for the global class declared at the top. It keeps that meaning even if
  // Manager gets a class of the same name, which the plain name would pick instead.
  Table<::EventStoryRallyScenarioTable> eventStoryRallyScenarioTable;
  Table<class EventStoryRallyVoiceCommentTable> eventStoryRallyVoiceCommentTable;
  Table<class EventStoryRallyDuoDialogueDataTable> eventStoryRallyDuoDialogueDataTable;
  Table<class EventStoryRallyDuoDialogueTable> eventStoryRallyDuoDialogueTable;
  Table<class EventStoryRallyCookingCharaSelectVoiceTable> eventStoryRallyCookingCharaSelectVoiceTable;
  Table<class EventStoryRallyCookingVoiceTable> eventStoryRallyCookingVoiceTable;
  Table<class EventStoryRallyCookingMotionTable> eventStoryRallyCookingMotionTable;
  Table<class EventStoryRallyCookingFoodTalkTable> eventStoryRallyCookingFoodTalkTable;
  Table<class EventStoryRallyCookingAmbientVoiceTable> eventStoryRallyCookingAmbientVoiceTable;
  Table<class EventStoryRallyScenarioCategoryTable> eventStoryRallyScenarioCategoryTable;
  Table<class EventStoryRallyDuoReactionPositionTable> eventStoryRallyDuoReactionPositionTable;

  // ---- the Caulis event
  Table<class DungeonGlobal> dungeonGlobal;
  // DungeonSpace is the class of the whole table, as TimeManageTable is above, and not of a single
  // row, although its name lacks the ending Table. The same goes for DungeonReward, EventDungeon
  // and DungeonEnemy.
  Table<class DungeonSpace> dungeonSpaceTable;
  Table<class DungeonReward> dungeonRewardTable;
  Table<class EventDungeon> eventDungeonTable;
  Table<class DungeonEnemy> dungeonEnemyTable;
  Table<class DungeonEffectType> dungeonEffectType;
  Table<class CaulisEventEffective> caulisEventEffective;
  Table<class CaulisEventEffectValue> caulisEventEffectValue;
  Table<class CaulisGlobalTable> caulisGlobalTable;
  Table<class CaulisEventDataTable> caulisEventDataTable;
  Table<class CaulisTaskTable> caulisTaskTable;
  Table<class CaulisMiniTalkTable> caulisMiniTalkTable;
  Table<class CaulisDungeonData> caulisDungeonData;
  // From here to caulis_event_dungeon_drop_group the members go without the ending _table, even
  // where the class has Table in its name.
  Table<class CaulisDungeonKeyRateTable> caulis_dungeon_key_rate;
  Table<class CaulisDungeonMap> caulis_dungeon_map;
  Table<class CaulisDungeonQuestTable> caulis_dungeon_quest;
  Table<class CaulisDungeonMapGroupTable> caulis_dungeon_map_group;
  Table<class CaulisQuestSkillTable> caulis_quest_skill;
  Table<class CaulisBeastBlessingBonusTable> caulis_beast_blessing_bonus;
  Table<class CaulisQuestBeastInteractionTable> caulis_quest_beast_interaction;
  Table<class CaulisSpeciapDropItemLimitTable> caulis_special_drop_item_limit;
  Table<class CaulisDungeonDisasterTable> caulis_dungeon_disaster;
  Table<class CaulisDisasterGroupTable> caulis_disaster_group;
  Table<class CaulisDisasterTable> caulis_disaster;
  Table<class CaulisDisasterRankTable> caulis_disaster_rank;
  Table<class CaulisCharacteristicGroupTable> caulis_characteristic_group;
  Table<class CaulisDropGroup> caulis_drop_group;
  Table<class CaulisDropItemTable> caulis_drop_item;
  Table<class CaulisEventDungeonDropGroupTable> caulis_event_dungeon_drop_group;
  Table<class CaulisExploreSlotTable> caulisExploreSlotTable;
  Table<class CaulisExploreSlotTimeTable> caulisExploreSlotTimeTable;
  Table<class CaulisBeastTable> caulisBeastTable;
  Table<class CaulisBeastInteractionCommandTable> caulisBeastInteractionCommandTable;
  Table<class CaulisBeastResponseTable> caulisBeastResponseTable;
  Table<class CaulisBeastFoodGroupTable> caulisBeastFoodGroupTable;
  Table<class CaulisBeastInteractionRewardTable> caulis_beast_interaction_reward;
  Table<class CaulisSympathyTable> caulisSympathyTable;

  // ---- cooking
  Table<class CookingFoodBasicTable> cookingFoodBasicTable;
  Table<class CookingFoodTable> cookingFoodTable;
  Table<class CookingIngredientTermsTable> cooking_ingredient_terms_table;
  Table<class CookwareLevelTable> cookware_level_table;
  Table<class CookingIngredientTable> cookingIngredientTable;
  Table<class CookingGlobalTable> cooking_global_table;
  Table<class CookingBackgroundTable> cooking_background_table;

  // ---- the magical house
  Table<class MahoushaCharaMotionTable> mahousha_chara_motion_table;
  Table<class RoomRewardTable> room_reward_table;
  // C++ constructs the members in the order of declaration and destroys them in reverse, so this
  // one comes last and goes first. SheetOf lines name their member and don't depend on its place,
  // so a table can move to another section without a change to them.
  Table<class RoomRewardMotionTable> room_reward_motion_table;
};

}  // namespace Manager
