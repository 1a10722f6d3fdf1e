/*
 * Loads a character's picture and posts, and makes a button for each post that the master data
 * knows. The buttons and the detail view point into blogCharacterData, so it must not change after
 * Init has built the list. A click marks the post as read and opens the detail view beside this
 * one; when that closes, its callback refreshes the buttons here.
 */
#include "minigames/af2025/blog/character_blog_list_view.h"

#include "data/april/af2025_tables.h"
#include "data/april/af_util.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/templates/templates.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/blog/blog_detail_view.h"
#include "minigames/af2025/blog/blog_title_button.h"
#include "resources/resource_manager.h"
#include "util/debug.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;

// ---- the list of posts

Task<> CharacterBlogListView::Init(int characterId, Callback<int> blogListCloseAction) {
  // Lives until this coroutine ends, and so covers both loads below.
  const LoadingScreen untilThere;
  onClose = std::move(blogListCloseAction);
  headerImage->SetSprite(
      co_await ResourceManager::Instance()->GetSpriteAsync(fmt::format("header_blog_{}", characterId)));
  blogCharacterData = co_await BlogDataManager::LoadResouce(characterId);
  audioSource->SetClip(blogCharacterData.Voice_BlogList);

  std::vector<std::pair<DateTime, const BlogData*>> posts;
  // A post without a row has no time to sort by, and BlogDetailView relies on the row too, so it
  // is left out with a warning.
  for (const BlogData& post : blogCharacterData.blogList)
    if (const auto* row = FanClub().BlogTable->GetInfo(post.blogId))
      posts.emplace_back(row->postTime, &post);
    else
      Debug::LogWarningFormat("AF2025 blogId:{}はマスタに存在しません", post.blogId);
  std::ranges::stable_sort(posts, {}, &std::pair<DateTime, const BlogData*>::first);
  // Posts whose time hasn't come get a button as well; UpdateStatus keeps it hidden until then.
  for (const auto& [time, post] : posts) {
    BlogTitleButton& row = Instantiate<BlogTitleButton>(&*contents);
    row.Init(*post, time, [this, post] { OpenPost(*post); });
    // Each button goes above the earlier ones, which turns the ascending order around: posts of
    // the 1st, 2nd and 3rd end up as 3rd, 2nd, 1st.
    row.object.SetAsFirst();
    blogTitleButtonList.emplace_back(row);
  }
  UpdateDisplay();
  window->Open();
}

void CharacterBlogListView::UpdateDisplay() {
  for (const auto& row : blogTitleButtonList) row->UpdateStatus();
  // none_of is also true for an empty list, so the text appears when the file couldn't be loaded,
  // too.
  noBlogTextObject->SetActive(
      std::ranges::none_of(blogTitleButtonList, [](const auto& row) { return row->IsPosted(); }));
}

void CharacterBlogListView::OpenPost(const BlogData& post) {
  StopVoice();
  PlaySe(SE_TAP);
  if (AfUtil::DateChangeCheck()) return;
  // The unread mark on the button goes away later, when the closing detail view calls
  // UpdateDisplay().
  SaveBlogRead(post.blogId);
  Instantiate<BlogDetailView>(object.Parent())
      .Init(post, {.characterId = blogCharacterData.characterId,
                   .shareSprite = headerImage->GetSprite(),
                   .giftVoice = blogCharacterData.Voice_Gift,
                   .onClose = {*this, [this] { UpdateDisplay(); }}});
}

void CharacterBlogListView::Close() {
  // The greeting comes from the file that is unloaded below, so it is stopped first.
  StopVoice();
  PlaySe(SE_CANCEL);
  onClose(blogCharacterData.characterId);
  ResourceManager::Instance()->UnloadResource(BlogDataManager::GetCharacterAssetName(blogCharacterData.characterId));
  CloseAndDestroy(*window, object);
}

// ---- the greeting

void CharacterBlogListView::PlayVoice() {
  if (!audioSource->Clip()) return Debug::LogError("キャラブログリストページのAudioClipがnullです");
  audioSource->Play();
}

void CharacterBlogListView::StopVoice() { audioSource->Stop(); }

// Checked every frame, so the mark also disappears when the greeting ends by itself.
void CharacterBlogListView::OnUpdate() { playingMark->SetActive(audioSource->IsPlaying()); }

void CharacterBlogListView::Describe(Description& d) {
  using T = CharacterBlogListView;
  d.Members<&T::window, &T::headerImage, &T::contents, &T::noBlogTextObject, &T::playingMark, &T::audioSource>();
  d.Members<&T::Close, &T::PlayVoice>();
}

}  // namespace AF2025
