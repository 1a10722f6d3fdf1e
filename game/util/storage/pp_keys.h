// The keys of the local settings. They are spelt as earlier versions stored them. "Ids" are those of the tables in
// rules/data/, and flags are 1 once the player has seen or done what the key names.
#pragma once

namespace Util::PPKeys {

constexpr std::string_view UID = "uid";                    // the server's id of the player
constexpr std::string_view DID = "did";                    // this device's id
constexpr std::string_view FILE_VER = "fileVer";           // version of the downloaded asset list
constexpr std::string_view MASTER_DATA_VER = "masterVer";  // version of the downloaded master data
constexpr std::string_view VOLUME_BGM = "volumeBGM";       // 0 to 1, like all volumes
constexpr std::string_view VOLUME_SE = "volumeSE";
constexpr std::string_view VOLUME_VOICE = "volumeVoice";
constexpr std::string_view STORY_TEXT_SPEED = "textSpeed";         // 1 (slow) to 4 (at once)
constexpr std::string_view STORY_TEXT_BG_CLEAR = "textBgClear";    // opacity of the message window, 0 to 1
constexpr std::string_view STORY_AUTO_SELECT = "storyAutoSelect";  // 1: auto mode picks a random answer for the player
constexpr std::string_view USER_CREATE = "user_create";            // "success" once there is an account
// 1: the player has set a password for moving to another device.
constexpr std::string_view TRANSFER_SETTING = "transfer_setting";
// These five are set in the options within a story. The volumes and text settings above hold for the rest of the game.
constexpr std::string_view VOLUME_BGM_STORY = "volumeBGM_story";
constexpr std::string_view VOLUME_SE_STORY = "volumeSE_story";
constexpr std::string_view VOLUME_VOICE_STORY = "volumeVoice_story";
constexpr std::string_view STORY_TEXT_SPEED_STORY = "textSpeed_story";
constexpr std::string_view STORY_TEXT_BG_CLEAR_STORY = "textBgClear_story";
constexpr std::string_view HOMENEWSREAD = "home_news";         // ids of the news that the player has read, "3#5#8"
constexpr std::string_view HOME_LAST_NEWS = "home_last_news";  // id of the latest news when Home last looked
constexpr std::string_view BUYHISTORY = "buy_history";         // unused
constexpr std::string_view HOME_CHARA_ZOOM = "home_layered2d_expand";  // zoom of the character on the home screen
constexpr std::string_view LOGIN_STORIES_READ = "login_stories_read";  // list of ids
// Names of the news pictures that the player has seen, separated by "#".
constexpr std::string_view HOME_NEWS_IMAGE = "home_news_image";
constexpr std::string_view IKUSEI_SETTING = "ikusei_setting";  // JSON of IkuseiSettingInfo: what training runs skip
// 1: on, as for the next five.
constexpr std::string_view MP_RECOVERY_NOTIFICATION = "mp_recovery_notification";
constexpr std::string_view TP_RECOVERY_NOTIFICATION = "tp_recovery_notification";
constexpr std::string_view OTHER_NOTIFICATION = "other_notification";
constexpr std::string_view EVENT_NOTIFICATION = "event_notification";
constexpr std::string_view CAMPAIGN_NOTIFICATION = "campaign_notification";  // unused
constexpr std::string_view TRAINING_AUTO_NOTIFICATION = "training_auto_notification";
constexpr std::string_view SHOUGOU_GETTING = "shougou_get";  // ids of the titles that the player has seen, "3#5#8"
// The step that the player has reached in the forced tutorial.
constexpr std::string_view TUTORIAL = "kyousei_tutorial_ver2";
constexpr std::string_view TUTORIAL_OLD = "kyousei_tutorial";  // the former form of TUTORIAL
// Ids of finished tutorials of single features, "3#5#8".
constexpr std::string_view KOBETSU_TUTORIAL = "kobetsu_tutorial_ver2";
// The ids of KOBETSU_TUTORIAL that the server knows of.
constexpr std::string_view KOBETSU_TUTORIAL_SENT = "kobetsu_tutorial_ver2_sent";
constexpr std::string_view KOBETSU_TUTORIAL_OLD = "kobetsu_tutorial";      // the former form of KOBETSU_TUTORIAL
constexpr std::string_view TUTORIAL_STORY_VOICE = "tutorial_story_voice";  // 1: the tutorial's stories play with voices
// This one is unused.
constexpr std::string_view NEW_USER_AND_MISSION_OSARAI_UNFINISHED = "mission_osarai_unfinished";
// Set until a new player has seen the summary of the training tutorial.
constexpr std::string_view NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED = "ikusei_osarai_unfinished";
constexpr std::string_view MISSION_TEST_FLAG = "mission_testflag";  // unused
// 1: the player knows that the magical house is open.
constexpr std::string_view MAHOUSHA_TEST_FLAG = "cooking_testflag";
constexpr std::string_view DISASTER_PARTY_GUIDE = "disaster_party_guide";  // 1: the player has seen it
constexpr std::string_view CARD_GROW_TEST_FLAG = "ikusei_grow_testflag";   // 1: the player knows that cards can grow
constexpr std::string_view HAS_CLICKED_IKUSEI_SKIP = "has_clicked_ikusei_skip";
constexpr std::string_view HAS_CLICKED_IKUSEI_AUTO = "has_clicked_ikusei_auto";
constexpr std::string_view IKUSEI_AUTO = "ikusei_auto";             // 1: training runs start in auto mode
constexpr std::string_view IKUSEI_SKIP = "ikusei_skip";             // 1: training runs start in skip mode
constexpr std::string_view PRESENT_EXPIRE = "present_expire_flag";  // 1: tell the player that presents have expired
// Set until the player opens the stamp rally that has new rewards.
constexpr std::string_view STAMP_REWARDS_TO_TELL = "stamp_rewards_to_tell";
// Id of the event whose interim vote result was shown.
constexpr std::string_view EVENT_VOTE_INTERIM_CHECK = "event_vote_interim_check";
constexpr std::string_view EVENT_TOP_ENTER = "event_top_enter";  // id of the event whose help has opened by itself
// "{event id} {end}": the run of an event to which the device's notes on events belong.
constexpr std::string_view EventTurn = "EventTurn";
// 1: tell the player that the emptied box was filled again.
constexpr std::string_view EVENT_BOXGACHA_AUTORESETFLAG = "event_boxgacha_autoresetflag";
constexpr std::string_view LAST_MISSION_PARTY_NO = "mission_party_no";
constexpr std::string_view LAST_IKUSEI_PARTY_NO = "ikusei_party_no";
constexpr std::string_view LAST_IKUSEI_RESIN = "last_ikusei_resin";  // id of the spot at which the player last trained
// Id of the awakened character that the sage's book shows.
constexpr std::string_view SageBookMissionChara_SELECTED = "SageBookMissionChara";
// Dictionary from the id of a trial stage to the row ids of its party.
constexpr std::string_view ForgingPartyInfo = "ForgingPartyInfo";
// The former form of COOKING_TUTORIAL_BEHAVE_DATA.
constexpr std::string_view COOKING_COOKWARE_TUTORIAL = "cooking_cookware_tutorial";
// JSON of the dish that the kitchen's tutorial serves.
constexpr std::string_view COOKING_TUTORIAL_BEHAVE_DATA = "cooking_tutorial_behave_data";
// JSON of the recipes that the player has seen.
constexpr std::string_view COOKING_RECIPE_LIST_NEW = "cooking_recipe_list_new";
constexpr std::string_view COOKING_LAST_CHARA_ID = "cooking_last_chara_id";
constexpr std::string_view RECOMMEND_SPOT = "recommend_spot";      // 1: Home recommends a training spot
constexpr std::string_view ENERGY_SAVE_MODE = "energy_save_mode";  // 1: 30 frames a second
constexpr std::string_view HOME_EFFECT = "home_effect";            // 1: effects on the home screen are hidden
// 1: skip the show of the anniversary's log-in bonus.
constexpr std::string_view DEBUG_SKIP_ANNIV_LOGBO = "debug_skip_anniv_logbo";
constexpr std::string_view AF2020_PLAYED = "af2020_played";  // AF stands for an April game, with its year
constexpr std::string_view AF2020_SelectChara_id = "AF2020_SelectChara_id";
constexpr std::string_view AF2021_PLAYED = "af2021_played";
constexpr std::string_view AF2022_PLAYED = "af2022_played";
constexpr std::string_view AF2023_PLAYED = "af2023_played";
constexpr std::string_view AF2024_PLAYED = "af2024_played";
constexpr std::string_view AF2024_IS_TOP_FORCED_HELP = "af2024_isTopForcedHelp";
constexpr std::string_view AF2024_IS_CHARACTER_SELECT_FORCED_HELP = "af2024_isCharacterSelectForcedHelp";
constexpr std::string_view AF2024_IS_GAME_FORCED_HELP = "af2024_isGameForcedHelp";
constexpr std::string_view AF2024_RANK_UP_SHOW = "af2024_rank_up_show";  // the rank that the player was last told of
constexpr std::string_view AF2024_Last_Bet_Coin = "af2024_last_bet_coin";
constexpr std::string_view AF2024_Last_Select_Character = "af2024_last_select_character";
constexpr std::string_view WuzardMap_Floor = "WuzardMap_Floor";  // the floor of the magical house that was open last
// 1: the map of the house shows who is in each room.
constexpr std::string_view WuzardMap_CharaViewIcon = "WuzardMap_CharaViewIcon";
// 1: dress this twin as an adult without a warning. The first key is for Kettra, the second for Dorrin.
constexpr std::string_view WizardRoom_adultCheckFlag = "wizardRoom_adultCheckFlag";
constexpr std::string_view WizardRoom_adultCheckFlag_dorrin = "WizardRoom_adultCheckFlag_dorrin";
// Dictionary from a character's id to the zoom.
constexpr std::string_view WizardRoom_charaSizeDict = "wizardRoom_charaSizeDict";
// Dictionary from a character's id to the chosen expression.
constexpr std::string_view WizardRoom_choiceFaceDict = "WizardRoom_choiceFaceDict";
// A dictionary from a character's id to the list of expressions that are marked as new.
constexpr std::string_view WizardRoom_releaseFaceList = "WizardRoom_releaseFaceList";
// 1: the twins' room is Kettra's, not Dorrin's.
constexpr std::string_view WizardRoom_isKettraRoom = "WizardRoom_isKettraRoom";
// The next four remember notices that the player doesn't want to see again. Reprints are events that are held again.
constexpr std::string_view OpenReprintWindow = "OpenReprintWindow";
constexpr std::string_view MultipleOpenReprintWindow = "MultipleOpenReprintWindow";  // unused
constexpr std::string_view OpenArchiveShopReprintWindow = "OpenArchiveShopReprintWindow";
constexpr std::string_view OpenArchiveStoryReprintWindow = "OpenArchiveStoryReprintWindow";
// Ids of cards whose story the player reads despite its spoilers, "3#5#8".
constexpr std::string_view CharaCardStoryPlayConfirmWinfow = "CharaCardStoryPlayConfirmWinfow";
constexpr std::string_view ShowPhonographReleasePopup = "ShowPhonographReleasePopup";
constexpr std::string_view PhonographCharaSizeDict = "PhonographCharaSizeDict";
// List of ids of the voices that are marked as new.
constexpr std::string_view PhonographContentNewMark = "PhonographContentNewMark";
constexpr std::string_view PhonographContentNewAppearanceMark = "PhonographContentNewAppearanceMark";
constexpr std::string_view StoryVoiceData = "StoryVoiceData";  // a VoiceSetting: whether stories play with voices
constexpr std::string_view ShowMainStoryMovePopup = "ShowMainStoryMovePopup";
constexpr std::string_view IsLocal = "IsLocal";    // unused
constexpr std::string_view gachaIds = "gachaIds";  // list of ids of the draws that the player has seen
constexpr std::string_view EventStoryPickUpCampaignNoticeWindow = "EventStoryPickUpCampaignNoticeWindow";
// 1: the list of events shows only those that campaigns open. Ends with the next log-in.
constexpr std::string_view EventStoryPickUpFilter = "EventStoryPickUpFilter";
constexpr std::string_view SelectedDungeonId = "SelectedDungeonId";  // id of the dungeon that was chosen last
constexpr std::string_view ArchiveShopExchangeNoticeWindow = "ArchiveShopExchangeNoticeWindow";
constexpr std::string_view ServiceTermHtml = "ServiceTermHtml";  // name of the page with the current terms of service
constexpr std::string_view OpenPartyMode = "OpenPartyMode";
// The story at which the player has left a bookmark.
constexpr std::string_view BookmarkStoryType = "BookmarkStoryType";
constexpr std::string_view BookmarkStoryID = "BookmarkStoryID";
// {item type}_{set}_{slot}; the value is an item's id.
constexpr std::string_view ItemSelectSetData = "ItemSelectSetData_{0}_{1}_{2}";
constexpr std::string_view ShowChallengeReleasePopup = "ShowChallengeReleasePopup";
// "{event id}-{id of the reprinted event}" of the notice that the player doesn't want to see again.
constexpr std::string_view OpenReprintDuoDialogWindow = "OpenReprintDuoDialogWindow";
constexpr std::string_view OpenSpecialIllustAlertWindow = "SpecialIllustAlertWindow";
// List of ids of the maps of the current visit; -1: none.
constexpr std::string_view CaulisDungeonPlayingMapIds = "CaulisDungeonPlayingMapIds";
constexpr std::string_view CaulisDungeonSaveData = "CaulisDungeonSaveData";  // JSON of the tower's visit in progress
constexpr std::string_view HomeSettingTab = "HomeSettingTab";
constexpr std::string_view BackgroundSortType = "BackgroundSortType";
constexpr std::string_view BackgroundSortOrderType = "BackgroundSortOrderType";
constexpr std::string_view BgmSortType = "BgmSortType";
constexpr std::string_view BgmSortOrderType = "BgmSortOrderType";
// 1: part with characters without a question.
constexpr std::string_view CaulisEventCharaFarewellConfirm = "CaulisEventCharaFarewellConfirm";
// Ids of help windows that have opened by themselves, "3#5#8".
constexpr std::string_view ForcedHelpID = "ForcedHelpId";
// Dictionary from an event's id to the chosen food's item id.
constexpr std::string_view CaulisEventFoodItemID = "CaulisEventFoodItemID";
// Dictionary from an event's id to its rooms that were shown opening.
constexpr std::string_view CaulisEventReleasedOrdealRoomId = "CaulisEventReleasedOrdealRoomId";
// Dictionary from an event's id to its key rates that were shown opening.
constexpr std::string_view CaulisEventOpendKeyRateId = "CaulisEventOpendKeyRateId";
// Dictionary from the number of an exploration slot to its name, to notice when a number belongs to another slot. The
// next two keys end with the slot's number.
constexpr std::string_view CaulisExplorationPreviousIDs = "CaulisExplorationPreviousIDs";
constexpr std::string_view CaulisExplorationTimeIdSetting = "CaulisExplorationTimeIdSetting_";
constexpr std::string_view CaulisExplorationBoostSetting = "CaulisExplorationBoostSetting_";
// Battles in pairs: the id of the event to which the saved battle belongs, and of the event whose higher costs were
// announced.
constexpr std::string_view DuoBattleFirstSetting = "DuoBattleFirstSetting";
constexpr std::string_view DuoBattleCostAdded = "DuoBattleCostAdded";
constexpr std::string_view DuoBattleLotterySaveData = "DuoBattleLotterySaveData";  // JSON of the drawn opponents
// JSON of a result that the server hasn't confirmed.
constexpr std::string_view DuoBattleSaveData = "DuoBattleSaveData";
// Id of the voice that was chosen last in a voice campaign.
constexpr std::string_view VoiceCPVoiceID = "VoiceCPVoiceID";
constexpr std::string_view SPECIALVOICE_TEXT_BG_CLEAR = "SpecialVoiceTextBgClear";
constexpr std::string_view SPECIALVOICE_TEXT_SPEED = "SpecialVoiceTextSpeed";
// List of ids of the series whose notice the player doesn't want to see again.
constexpr std::string_view SpecialVoiceNotShowSeries = "SpecialVoiceNotShowSeries";
// Dictionary from a character's name ("miori", or "..._adult" for a twin) to the row id of the chosen card.
constexpr std::string_view SpecialVoice_choiceCardDict = "SpecialVoice_choiceCardDict";
constexpr std::string_view SpecialVoiceBackgroundSortType = "SpecialVoiceBackgroundSortType";
constexpr std::string_view SpecialVoiceBackgroundSortOrderType = "SpecialVoiceBackgroundSortOrderType";
constexpr std::string_view SpecialVoiceBgmSortType = "SpecialVoiceBgmSortType";
constexpr std::string_view SpecialVoiceBgmSortOrderType = "SpecialVoiceBgmSortOrderType";
constexpr std::string_view DEBUG_UI_HIDE = "debug_ui_hide";                // 1: hide the developers' overlays
constexpr std::string_view DEBUG_CURRENT_SERVER = "debug_current_server";  // a ServerEnvironment
// 1: start without asking for the server.
constexpr std::string_view DEBUG_SERVER_SELECT_SKIP = "debug_server_select_skip";
// 1: skip the replay of battles in the training ground. The first key is for practice, the second for limited stages.
constexpr std::string_view TrainingAllSkip = "TrainingAllSkip";
constexpr std::string_view LimitStageAllSkip = "LimitStageAllSkip";
constexpr std::string_view PartnerCardHasItemPopupShowed = "PartnerCardHasItemPopupShowed";
constexpr std::string_view PartnerCardAutoStartPopUpRejectionIntermediate =
    "PartnerCardAutoStartPopUpRejectionIntermediate";
constexpr std::string_view PartnerCardAutoStartPopUpRejectionAdvanced = "PartnerCardAutoStartPopUpRejectionAdvanced";
constexpr std::string_view TrainingAutoRecoveryHelp = "TrainingAutoRecoveryHelp";
constexpr std::string_view TrainingAutoRecoveryConfirmWindowSkip = "TrainingAutoRecoveryConfirmWindowSkip";
// Story rally: JSON of the walk in progress.
constexpr std::string_view StoryRallySaveData = "StoryRallySaveData";
// Each of the next keys holds the id of the event in which a question or notice needn't come again.
constexpr std::string_view StoryRallyGroupSelectCheckSkipEventId = "StoryRallyGroupSelectCheckSkipEventId";
constexpr std::string_view StoryRallyCourseSelectCheckSkipEventId = "StoryRallyCourseSelectCheckSkipEventId";
constexpr std::string_view StoryRallyDiningHallAdviceSkipEventId = "StoryRallyDiningHallAdviceSkipEventId";
// JSON of the groups that were shown opening.
constexpr std::string_view StoryRallyGroupUnlockEffectData = "StoryRallyGroupUnlockEffectData";
constexpr std::string_view StoryRallyCourseTutorialPlayedEventId = "StoryRallyCourseTutorialPlayedEventId";
constexpr std::string_view StoryRallyEpilogueUnlockNotifiedEventId = "StoryRallyEpilogueUnlockNotifiedEventId";

// The version of master data and assets that were deleted.
constexpr int MASTER_VER_DEFAULT = -1;

}  // namespace Util::PPKeys
