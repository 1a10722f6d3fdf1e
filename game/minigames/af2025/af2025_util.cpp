/*
 * Formats counts and names for the fan club's screens, opens its help and live streams, stores on
 * the device what the player has read and liked, and reports a post's likes and voice plays to the
 * server. Ids enter the stored lists through Remember, and the functions that ask about reads and
 * likes search the same lists. What the player does in a post waits in TopInfo.TmpBlogs until
 * CallBlogAPI has sent it, which then stores the likes and drops the entry. SendPendingAprilEdits
 * sends what is still waiting for the current post.
 */
#include "minigames/af2025/af2025_util.h"

#include "core/contains.h"
#include "data/april/af2025_tables.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/master/server_now.h"
#include "minigames/af2025/loading_animation.h"
#include "minigames/shell/april_game.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/sharing.h"
#include "util/features.h"
#include "util/storage/stored_collections.h"

using namespace Manager;

// Needs AF2025Data to be set. Code that may run after the game has closed looks at
// Store().AF2025Data itself, as CallBlogAPI does after its request.
AF2025::Data& AF2025::FanClub() { return *Store().AF2025Data; }

namespace AF2025::AF2025Util {

// ---- texts

std::string GetLikeCountText(int likeCount) {
  constexpr int unit = 10'000, most = 999'999;
  if (likeCount < unit) return std::to_string(likeCount);
  // Counts in tenths of 万 and rounds down: 12,345 gives 12 and is shown as 1.2万, while 20,500
  // gives 20 and is shown as 2万 without a decimal. The limit makes 99.9万 the highest text.
  const int tenths = std::min(likeCount, most) / (unit / 10);
  return tenths % 10 == 0 ? fmt::format("{}万", tenths / 10) : fmt::format("{}.{}万", tenths / 10, tenths % 10);
}

std::string GetGiftCountText(int giftCount, bool isShowPlusMark) {
  constexpr int most = 999'999;
  // The plus sign needs more than the limit: 999,999 is shown without it, 1,000,000 as 999999＋ if
  // the caller wants the mark.
  return fmt::format("{}{}", std::min(giftCount, most), isShowPlusMark && giftCount > most ? "＋" : "");
}

std::string GetPostTimeText(DateTime time) { return time.ToText("yyyy-MM-dd HH:mm"); }
std::string GetCommentCountText(int count) { return fmt::format("コメント({})", count); }

std::string GetCostItemName() { return Store().item_table->GetInfo(ItemID(FanClub().GlobalTable->CostItemId)).name; }
std::string GetCostItemIconFileName() { return fmt::format("item_icon-{}", FanClub().GlobalTable->CostItemId); }

// Strictly later, so a post whose time equals ServerNow() doesn't count as posted yet.
bool IsPost(DateTime postTime) { return ServerNow() > postTime; }

// ---- screens

std::vector<std::string> GetTitleLoadResourceFiles() {
  std::vector<std::string> files;
  if (AfUtil::AprilFoolDay()) files = OfEachCharacter(TITLE_CALL);
  files.emplace_back(SE_DOOR_TAP);
  return files;
}

std::vector<std::string> GetGameLoadSoundResourceFiles() {
  return {std::string(SE_TAP), std::string(SE_CANCEL), std::string(SE_ENTER), std::string(BGM_TOP)};
}

void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

void OpenHelp(bool isForceHelp) {
  std::vector<std::string> pages;
  // Pages are numbered from 1: a HelpCount of 3 gives af25_help_1 to af25_help_3, and with 0 no
  // help opens.
  for (int page = 1; page <= FanClub().GlobalTable->HelpCount; ++page)
    pages.push_back(fmt::format("af25_help_{}", page));
  if (pages.empty()) return;
  Store().InitSlideController(pages, {}, !isForceHelp, true, CommonSE::af2025_gift_select_se,
                              CommonSE::af2025_cancel_se);
}

// Declared ahead because GoLiveScene uses it before its definition further down.
static void Remember(std::string_view key, const std::vector<int>& ids);
constexpr std::string_view forceHelpShowed = "af2025_force_help_showed", readBlogs = "af2025_read_blog_ids",
                           readLives = "af2025_read_live_ids", likedBlogs = "af2025_like_blog_ids",
                           likedComments = "af2025_like_comment_ids", giftScroll = "af2025_live_gift_scroll_pos";

void GoLiveScene(int liveId) {
  // Comes before Remember, so a stream that doesn't open because the date has changed isn't stored
  // as read.
  if (AfUtil::DateChangeCheck()) return;
  Remember(readLives, {liveId});
  // Must be set before the scene is loaded, since LoadScene itself is given only the scene's name.
  FanClub().Af2025ReadStoryId = liveId;
  SceneManager::Instance()->LoadScene<LoadingAnimation>("AF2025Live");
}

void VibrationHeartTouch() {
  Dedo::Haptic::HapticEngine::Vibrate(HeartTouchVibrationIntensity, HeartTouchVibrationDuration,
                                      HeartTouchVibrationSharpness);
}

// ---- what this device stores

static bool IsRemembered(std::string_view key, int id) { return Contains(Util::LoadList<int>(key), id); }

static void Remember(std::string_view key, const std::vector<int>& ids) {
  std::vector<int> all = Util::LoadList<int>(key);
  // Ids are only ever added, so an unchanged size means there is nothing to write. With 3 and 5
  // stored, the ids 5 and 7 grow the list from two entries to three, and 3, 5, 7 is saved. An id
  // that occurs twice in ids is added once, because the search covers the growing list.
  const size_t before = all.size();
  for (const int id : ids)
    if (!Contains(all, id)) all.push_back(id);
  if (all.size() == before) return;
  Util::SaveList(key, all);
  Util::Save();
}

bool IsForceHelpShowed() { return Util::LoadInt(forceHelpShowed, 0) == 1; }
void SaveForceHelpShowed() {
  Util::SaveInt(forceHelpShowed, 1);
  Util::Save();
}

bool IsBlogRead(int blogId) { return IsRemembered(readBlogs, blogId); }
void SaveBlogRead(int blogId) { Remember(readBlogs, {blogId}); }
bool IsBlogAllRead(int characterId) {
  // Also true for a character whose list of posts is empty.
  return std::ranges::all_of(FanClub().BlogTable->GetCharacterPostBlogIdList(characterId), IsBlogRead);
}
bool IsLiveRead(int liveId) { return IsRemembered(readLives, liveId); }
bool IsBlogLiked(int blogId) { return IsRemembered(likedBlogs, blogId); }
bool IsCommentLiked(int commentId) { return IsRemembered(likedComments, commentId); }

float GetLiveGiftScrollPosX(int liveId) { return Util::LoadDictValue<int, float>(giftScroll, liveId, 0); }
void SaveLiveGiftScrollPosX(int liveId, float posX) {
  Util::SaveDictValue(giftScroll, liveId, posX);
  Util::Save();
}

// ---- reporting what the player has done in a blog

static void RememberLikes(int blogId, const BlogTmpData& given) {
  if (given.TmpLikeBlogFlag) Remember(likedBlogs, {blogId});
  Remember(likedComments, given.TmpLikeBlogCommentIds);
}

Task<bool> CallBlogAPI(int blogId, int costItemCount) {
  // A copy, because the entry, or the whole game's data, may be gone by the time the server has
  // replied.
  const BlogTmpData done = FanClub().TopInfo.TmpBlogs[blogId];
  const bool isTaken = co_await PostAndWait(
      AF2025BlogAPI(blogId, done.TmpLikeBlogFlag, done.TmpLikeBlogCommentIds, done.TmpVoicePlayCount, costItemCount));
  // After a failure the entry stays in TmpBlogs, so it can be sent again.
  if (!isTaken) co_return false;
  RememberLikes(blogId, done);
  // Asks the store again instead of calling FanClub(), which would need the data to have outlived
  // the request.
  if (const auto game = Store().AF2025Data) game->TopInfo.TmpBlogs.erase(blogId);
  co_return true;
}

// Sends the post's waiting actions without a gift. RememberLikes runs again in CallBlogAPI after a
// success, but adds nothing then, because Remember skips ids it already has.
static Task<> Report(int blogId) {
  // Done before the request, because no reply arrives here if the game's day has ended.
  RememberLikes(blogId, FanClub().TopInfo.TmpBlogs[blogId]);
  (void)co_await CallBlogAPI(blogId, 0);
}

}  // namespace AF2025::AF2025Util

// Does nothing without the game's data, with a TmpBlogId below 1, or when nothing is waiting for
// that post. The task is global, so it doesn't depend on a blog screen staying open.
void Features::SendPendingAprilEdits() {
  const auto game = Manager::Store().AF2025Data;
  if (game && game->TopInfo.TmpBlogId >= 1 && game->TopInfo.TmpData().IsHaveTmpData())
    StartGlobalTask(AF2025::AF2025Util::Report(game->TopInfo.TmpBlogId));
}
