// What the screens of the April game of 2025 (a fan club) share: names, texts, and what this device stores about the
// player.
#pragma once

#include "core/date_time.h"
#include "data/april/af2025_data.h"
#include "engine/task.h"

namespace AF2025 {

Data& FanClub();  // the game's data; only valid while one of its screens is open

namespace AF2025Util {

constexpr std::string_view EFFECT_GIFT_CRACKER = "af_cracker01", EFFECT_GIFT_FIREWORKS = "af_fireworks01",
                           EFFECT_GIFT_CHERRYBLOSSOMS = "af_cherryblossoms01";
constexpr std::string_view SE_GIFT_SELECT = "25af_gift_select_se", SE_CANCEL = "25af_cancel_se",
                           SE_ENTER = "25af_enter_se", SE_CHOICE = "25af_choices_se", SE_TAP = "25af_tap_se",
                           SE_DOOR_TAP = "25af_fanclub_enter_se";
constexpr std::string_view BGM_TOP = "event_bgm_119", TITLE_CALL = "title_call_af_6th_";
constexpr std::string_view AF2025_TEXTURES = "af2025_textures", AF2025_SHARE = "af2025_share";
// Followed by the id of a character or a gift.
constexpr std::string_view AF2025_LIVE_COMMENT_ICON = "icon_live_comment_", AF2025_LIVE_GIFT_ICON = "icon_gift_",
                           AF2025_FACE_ICON = "icon_face_";
constexpr int TOP_SHARE_ID = 5;  // the row of ShareDataTable with the text for a shared member card

// ---- texts
std::string GetLikeCountText(int likeCount);  // from 10,000 on, counts in units of 10,000 (万)
std::string GetGiftCountText(int giftCount, bool isShowPlusMark);
std::string GetPostTimeText(DateTime time);
std::string GetCommentCountText(int count);
std::string GetCostItemName();
std::string GetCostItemIconFileName();
bool IsPost(DateTime postTime);  // whether this time has passed

// ---- screens
std::vector<std::string> GetTitleLoadResourceFiles();
std::vector<std::string> GetGameLoadSoundResourceFiles();
void PlaySe(std::string_view name);
void OpenHelp(bool isForceHelp);  // isForceHelp: the player can't close the help before its last page
void GoLiveScene(int liveId);
void VibrationHeartTouch();
// The vibration, which developers can adjust. The duration is in seconds, the others go from 0 to 1.
// Outlives accounts: the developers'.
inline float HeartTouchVibrationIntensity = 0.72f, HeartTouchVibrationDuration = 0.01f,
             HeartTouchVibrationSharpness = 0.583f;

// ---- what this device stores; a blogId is the id of a single post
bool IsForceHelpShowed();
void SaveForceHelpShowed();
bool IsBlogRead(int blogId);
void SaveBlogRead(int blogId);
bool IsBlogAllRead(int characterId);
bool IsLiveRead(int liveId);
bool IsBlogLiked(int blogId);
bool IsCommentLiked(int commentId);
float GetLiveGiftScrollPosX(int liveId);  // how far the list of gifts was scrolled in this live stream
void SaveLiveGiftScrollPosX(int liveId, float posX);

// Sends the player's likes and voice plays for this post to the server, with a gift of costItemCount coins. Returns
// true if the server has accepted them.
Task<bool> CallBlogAPI(int blogId, int costItemCount);

}  // namespace AF2025Util

}  // namespace AF2025
