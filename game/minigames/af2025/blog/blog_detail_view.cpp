/*
 * Fills a window with one post and its comments, and passes on what the player does there. Likes
 * and started voices gather in the shared data behind Pending(), while gifts go out at once
 * through CallBlogAPI; closing makes a last call if anything is still pending. Sending a gift,
 * sharing and leaving all run as the one task in `request`, and their buttons do nothing more than
 * make a sound or stop voices while it runs.
 */
#include "minigames/af2025/blog/blog_detail_view.h"

#include "core/contains.h"
#include "data/april/af2025_tables.h"
#include "data/april/af_util.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/blog/blog_data.h"
#include "minigames/af2025/blog/blog_gift_confirm_window.h"
#include "minigames/af2025/blog/blog_voice_player.h"
#include "minigames/af2025/blog/like_button.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "resources/sharing.h"
#include "resources/show_sprite.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;

// Shared with BlogVoicePlayer, which counts plays in the same object, so Close() can ask it about
// likes and plays together.
static BlogTmpData& Pending() { return FanClub().TopInfo.TmpData(); }

void BlogDetailView::Init(const BlogData& data, const Author& by) {
  blogData = &data;
  author = by;
  FanClub().TopInfo.TmpBlogId = data.blogId;
  // This clip may be null; SendGift() checks for that before it plays it.
  giftOkSeAudioSource->SetClip(author.giftVoice);
  SetBlogUI();
  SetCommentUI();
  window->Open();
}

void BlogDetailView::SetBlogUI() {
  titleText->SetText(blogData->titleText);
  // The post must have a row in BlogTable, as the result of GetInfo is used unchecked.
  // CharacterBlogListView makes no button for a post without one.
  postTimeText->SetText(GetPostTimeText(FanClub().BlogTable->GetInfo(blogData->blogId)->postTime));
  const BlogData::Type type = blogData->BlogType();
  mainText->object.SetActive(type != BlogData::Type::Sound);
  mainText->SetText(blogData->mainText);
  blogVoicePlayer->object.SetActive(blogData->soundData != nullptr);
  // Initialize needs a clip, because it shows the clip's length at once. For a post without one
  // the player stays uninitialized, which StopVoice() tolerates by returning early when nothing
  // was started.
  if (blogData->soundData) blogVoicePlayer->Initialize(blogData->soundData, [this] { giftOkSeAudioSource->Stop(); });
  // A like given in this view is at first just a pending flag, so both places are asked.
  const bool isLiked = IsBlogLiked(blogData->blogId) || Pending().TmpLikeBlogFlag;
  likeButton->Init(blogData->likeCount, isLiked, [] { Pending().TmpLikeBlogFlag = true; });
  UpdateGiftCount();
}

void BlogDetailView::SetCommentUI() {
  commentCountText->SetText(GetCommentCountText(blogData->PostedCommentCount()));
  // The comments are created once, when the view opens. One whose time comes later appears the
  // next time the post is opened.
  for (const BlogCommentData& comment : blogData->commentList)
    if (IsPost(comment.postTime)) Instantiate<CommentObject>(&*comments).Init(comment);
}

void BlogDetailView::UpdateGiftCount() {
  giftCountText->SetText(GetGiftCountText(FanClub().TopInfo.GetBlogGifts(blogData->blogId), true));
}

// ---- gifts

void BlogDetailView::OnClickGiftButton() {
  PlaySe(SE_TAP);
  if (request.IsRunning() || AfUtil::DateChangeCheck()) return;
  // `request` stays free while the player chooses an amount; the task starts when the window hands
  // over the count.
  Instantiate<BlogGiftConfirmWindow>(&object).Initialize(
      author.characterId, {*this, [this](int count) { request = StartTask(SendGift(count)); }});
}

Task<> BlogDetailView::SendGift(int sendGiftCount) {
  // The date is checked again because the confirm window may have been open for a while since the
  // click.
  if (sendGiftCount < 1 || AfUtil::DateChangeCheck()) co_return;
  // If the call fails, the shown count stays as it was and no thanks are played.
  if (!co_await CallBlogAPI(blogData->blogId, sendGiftCount)) co_return;
  UpdateGiftCount();
  if (!author.giftVoice) co_return;
  // Keeps the two voices from overlapping. The other direction is covered by the callback given to
  // blogVoicePlayer in SetBlogUI(), which stops the thanks when the post's voice starts.
  blogVoicePlayer->StopVoice();
  giftOkSeAudioSource->Play();
}

// ---- sharing

void BlogDetailView::OnClickShareButton() {
  blogVoicePlayer->StopVoice();
  giftOkSeAudioSource->Stop();
  PlaySe(SE_TAP);
  if (!request.IsRunning() && !AfUtil::DateChangeCheck()) request = StartTask(Share());
}

Task<> BlogDetailView::Share() {
  // The share is reported first; if that fails, nothing is shared.
  if (!co_await PostAndWait(AF2025ShareAPI(AF2025Share::Blog))) co_return;
  const int id = FanClub().BlogTable->GetShareId(blogData->blogId);
  const std::string name = FanClub().CharacterTable.GetCharacterDisplayName(author.characterId);
  // The message comes from a table and has a placeholder for the name, so its format can't be
  // checked at compile time and needs fmt::runtime.
  const std::string text = fmt::format(fmt::runtime(FanClub().ShareDataTable->GetInfoList(id).message), name);
  Util::ShareToSocialMedia(text, Util::StoreURL(), author.shareSprite);
}

// ---- leaving

void BlogDetailView::OnClickBackButton() {
  PlaySe(SE_CANCEL);
  if (!request.IsRunning() && !AfUtil::DateChangeCheck()) request = StartTask(Close());
}

Task<> BlogDetailView::Close() {
  blogVoicePlayer->StopVoice();
  // The result is ignored on purpose, so that a failed call can't keep the player in this view.
  // The 0 means that no gift is sent along.
  if (Pending().IsHaveTmpData()) (void)co_await CallBlogAPI(blogData->blogId, 0);
  author.onClose();
  // TmpBlogId is cleared by the closing callback, so it still holds this post's id during the last
  // call above.
  CloseAndDestroy(*window, object, [] { FanClub().TopInfo.TmpBlogId = 0; });
}

void BlogDetailView::Describe(Description& d) {
  using T = BlogDetailView;
  d.Members<&T::window, &T::titleText, &T::postTimeText, &T::mainText, &T::giftCountText, &T::commentCountText,
            &T::blogVoicePlayer, &T::likeButton, &T::giftOkSeAudioSource, &T::comments>();
  d.Members<&T::OnClickGiftButton, &T::OnClickShareButton, &T::OnClickBackButton>();
}

// ---- comments

void CommentObject::Init(const BlogCommentData& data) {
  ShowSprite(*iconImage, fmt::format("{}{}", AF2025_LIVE_COMMENT_ICON, data.characterId));
  nameText->SetText(FanClub().CharacterTable.GetCharacterDisplayName(data.characterId));
  postTimeText->SetText(GetPostTimeText(data.postTime));
  mainText->SetText(data.mainText);
  // As with the post itself, a like counts from the click on, before it has been reported.
  const bool isLiked = IsCommentLiked(data.commentId) || Contains(Pending().TmpLikeBlogCommentIds, data.commentId);
  likeButton->Init(data.likeCount, isLiked, [id = data.commentId] { Pending().SaveTmpLikeBlogCommentIds(id); });
}

void CommentObject::Describe(Description& d) {
  using T = CommentObject;
  d.Members<&T::iconImage, &T::nameText, &T::postTimeText, &T::mainText, &T::likeButton>();
}

}  // namespace AF2025
