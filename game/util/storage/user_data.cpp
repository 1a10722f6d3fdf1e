#include "util/storage/user_data.h"

#include "core/files.h"
#include "core/format.h"
#include "util/debug.h"
#include "util/storage/files.h"
#include "util/storage/identity.h"
#include "util/storage/stored_collections.h"

namespace Util {

using namespace PPKeys;

constexpr std::string_view accountSettings[] = {
    // home, news and stories
    HOME_CHARA_ZOOM, HOMENEWSREAD, HOME_NEWS_IMAGE, BUYHISTORY, TRANSFER_SETTING, SHOUGOU_GETTING, LOGIN_STORIES_READ,
    ServiceTermHtml, OTHER_NOTIFICATION, gachaIds, ShowMainStoryMovePopup, BookmarkStoryType, BookmarkStoryID,
    HomeSettingTab, BackgroundSortType, BackgroundSortOrderType, BgmSortType, BgmSortOrderType,
    OpenSpecialIllustAlertWindow, DEBUG_SKIP_ANNIV_LOGBO,
    // tutorials
    NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED, MISSION_TEST_FLAG, MAHOUSHA_TEST_FLAG, CARD_GROW_TEST_FLAG,
    ForcedHelpID,
    // training and parties
    IKUSEI_SETTING, HAS_CLICKED_IKUSEI_SKIP, HAS_CLICKED_IKUSEI_AUTO, IKUSEI_SKIP, IKUSEI_AUTO, LAST_IKUSEI_PARTY_NO,
    LAST_IKUSEI_RESIN, LAST_MISSION_PARTY_NO, OpenPartyMode, ForgingPartyInfo, ShowChallengeReleasePopup,
    TrainingAllSkip, LimitStageAllSkip, PartnerCardHasItemPopupShowed, PartnerCardAutoStartPopUpRejectionIntermediate,
    PartnerCardAutoStartPopUpRejectionAdvanced, TrainingAutoRecoveryHelp, TrainingAutoRecoveryConfirmWindowSkip,
    // cooking and the characters' rooms
    COOKING_TUTORIAL_BEHAVE_DATA, COOKING_COOKWARE_TUTORIAL, COOKING_RECIPE_LIST_NEW, WizardRoom_adultCheckFlag,
    WizardRoom_charaSizeDict, WizardRoom_choiceFaceDict, WizardRoom_releaseFaceList, WizardRoom_isKettraRoom,
    WuzardMap_Floor,
    // voices
    ShowPhonographReleasePopup, VoiceCPVoiceID, SpecialVoiceNotShowSeries, SpecialVoiceBackgroundSortType,
    SpecialVoiceBackgroundSortOrderType, SpecialVoiceBgmSortType, SpecialVoiceBgmSortOrderType,
    SPECIALVOICE_TEXT_BG_CLEAR, SPECIALVOICE_TEXT_SPEED, SpecialVoice_choiceCardDict,
    // events
    EventStoryPickUpCampaignNoticeWindow, EventStoryPickUpFilter, OpenReprintWindow, OpenArchiveShopReprintWindow,
    OpenArchiveStoryReprintWindow, OpenReprintDuoDialogWindow, SelectedDungeonId, CaulisEventFoodItemID,
    CaulisDungeonPlayingMapIds, CaulisDungeonSaveData, CaulisEventCharaFarewellConfirm, CaulisEventReleasedOrdealRoomId,
    CaulisEventOpendKeyRateId, DuoBattleFirstSetting, DuoBattleCostAdded, DuoBattleSaveData, DuoBattleLotterySaveData,
    StoryRallySaveData, StoryRallyGroupSelectCheckSkipEventId, StoryRallyCourseSelectCheckSkipEventId,
    StoryRallyDiningHallAdviceSkipEventId, StoryRallyGroupUnlockEffectData, StoryRallyCourseTutorialPlayedEventId,
    StoryRallyEpilogueUnlockNotifiedEventId,
    // the games of April
    AF2020_SelectChara_id, AF2024_IS_TOP_FORCED_HELP, AF2024_IS_CHARACTER_SELECT_FORCED_HELP,
    AF2024_IS_GAME_FORCED_HELP, AF2024_RANK_UP_SHOW, AF2024_Last_Bet_Coin, AF2024_Last_Select_Character};

constexpr std::string_view deviceSettings[] = {
    // sound and text
    VOLUME_BGM, VOLUME_SE, VOLUME_VOICE, STORY_TEXT_SPEED, STORY_TEXT_BG_CLEAR, STORY_AUTO_SELECT, VOLUME_BGM_STORY,
    VOLUME_SE_STORY, VOLUME_VOICE_STORY, STORY_TEXT_SPEED_STORY, STORY_TEXT_BG_CLEAR_STORY, StoryVoiceData,
    TUTORIAL_STORY_VOICE,
    // notifications
    MP_RECOVERY_NOTIFICATION, TP_RECOVERY_NOTIFICATION, EVENT_NOTIFICATION, CAMPAIGN_NOTIFICATION,
    // what was seen, and how it is shown
    HOME_LAST_NEWS, TUTORIAL_OLD, KOBETSU_TUTORIAL_OLD, NEW_USER_AND_MISSION_OSARAI_UNFINISHED, PRESENT_EXPIRE,
    EVENT_VOTE_INTERIM_CHECK, EVENT_TOP_ENTER, EVENT_BOXGACHA_AUTORESETFLAG, COOKING_LAST_CHARA_ID, ENERGY_SAVE_MODE,
    WizardRoom_adultCheckFlag_dorrin, WuzardMap_CharaViewIcon, MultipleOpenReprintWindow,
    CharaCardStoryPlayConfirmWinfow, PhonographCharaSizeDict, PhonographContentNewMark,
    PhonographContentNewAppearanceMark, RECOMMEND_SPOT, HOME_EFFECT};

static void DeleteAll(std::span<const std::string_view> keys) {
  for (const std::string_view key : keys) Delete(key);
}

static void DeleteFiles(std::initializer_list<std::string_view> names) {
  for (const std::string_view name : names)
    if (const auto deleted = Files::Delete(fmt::format("{}/{}", DataPath(), name)); !deleted)
      Debug::LogError(deleted.error());
}

// ---- what features discard

static std::vector<const OnUserDataWipe*>& Features() {
  static std::vector<const OnUserDataWipe*> features;  // by what they discard
  return features;
}

OnUserDataWipe::OnUserDataWipe(UserData what, std::function<void()> discard) : what(what), discard(std::move(discard)) {
  Features().insert(std::ranges::upper_bound(Features(), what, {}, &OnUserDataWipe::what), this);
}
OnUserDataWipe::~OnUserDataWipe() { std::erase(Features(), this); }

static void Discard(UserData first, UserData last) {
  for (const OnUserDataWipe* feature : Features()) {
    if (feature->what < first || feature->what > last) continue;
    try {
      feature->discard();
    } catch (const std::exception& error) {  // the other features' data must go all the same
      Debug::LogException(error);
    }
  }
}
void Discard(UserData what) { Discard(what, what); }

// ---- the deletions

std::string GetMyCardCheckLevelPath() { return DataPath() + "/card_lv.sh"; }

void DeleteUser() {
  DeleteAll({{USER_CREATE, UID, DID}});
  SetDid("");
  SetUid("");
  DeleteUserData();
  DeleteFiles({"card_lv.sh", "room_new_reward.sh", "event_scenario_chapter.sh", "medal.sh"});
  Discard(UserData::CardLevels, UserData::MagicalHouse);
  Save();
  UserDeleteAndTransfer();
}

static void DeleteItemSets() {
  for (const char* type : {"ikusei", "mission"})
    for (int set = 0; set < 4; ++set)
      for (int slot = 0; slot < 3; ++slot) Delete(Format(ItemSelectSetData, type, set, slot));
}

void DeleteUserData() {
  DeleteAll(accountSettings);
  DeleteItemSets();
  DeleteCaulisTimeBoostSetting();
  DeleteFiles({"comeback", "safety"});  // the training run
  Discard(UserData::Tutorials, UserData::ForgingParties);
  Save();
}

void DeleteLocalUserData() {
  DeleteAll(deviceSettings);
  DeleteUser();
}

void DeleteCaulisTimeBoostSetting() {
  const auto slots = LoadDict<int, std::string>(CaulisExplorationPreviousIDs);
  if (slots.empty()) return;
  for (const auto& [slot, text] : slots)
    for (const std::string_view key : {CaulisExplorationTimeIdSetting, CaulisExplorationBoostSetting})
      Delete(fmt::format("{}{}", key, slot));
  Delete(CaulisExplorationPreviousIDs);
}

void UserDeleteAndTransfer() { Discard(UserData::StampRally, UserData::Notifications); }

void CacheDelete() {
  Delete(ForgingPartyInfo);
  Discard(UserData::AprilFool2024Save);
  Discard(UserData::VoiceCampaignEffects);
  Discard(UserData::ForgingParties);
}

}  // namespace Util
