/*
 * Reads a character's blog from a JSON text asset, loads its voices, and works out what kind each
 * post is and how many of its comments have appeared. BlogFile keeps the voices as names at first;
 * LoadResouce then loads the clips and moves the finished posts into its result.
 */
#include "minigames/af2025/blog/blog_data.h"

#include "data/april/af2025_tables.h"
#include "data/reply.h"
#include "engine/sound/audio_clip.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/common/json_record.h"
#include "resources/resource_manager.h"
#include "util/debug.h"

using namespace Manager;

namespace AF2025 {

BlogData::Type BlogData::BlogType() const {
  // Without text a post is Sound even if it has no clip. For the other two types the answer
  // depends on soundData, so it is final only after LoadResouce has filled that in.
  if (mainText.empty()) return Type::Sound;
  return soundData ? Type::TextSound : Type::Text;
}

int BlogData::PostedCommentCount() const {
  // Counted anew on each call, because comments appear as their times pass.
  return int(std::ranges::count_if(commentList, AF2025Util::IsPost, &BlogCommentData::postTime));
}

// ---- the file

static std::vector<BlogCommentData> ReadComments(const Json& post) {
  // The file has no comment ids. They come from the post's id and the comment's place, counted
  // from 1: with two comments read, the next gets number 3. Reordering comments in the file
  // therefore changes their ids, and likes are stored by id.
  std::vector<BlogCommentData> comments;
  for (const Json& comment : Reply::ItemsOf(post, "comments"))
    comments.push_back({.commentId = AF2025BlogTable::CommentId(post.Int("id"), int(comments.size()) + 1),
                        .characterId = comment.Int("character"),
                        .postTime = Reply::ToDate(comment["time"]),
                        .mainText = comment.String("text"),
                        .likeCount = comment.Int("likes")});
  return comments;
}

BlogFile::BlogFile(const Json& data)
    : listVoice(data.String("list_voice", "")), giftVoice(data.String("gift_voice", "")) {
  for (const Json& post : data["posts"].Items())
    posts.emplace_back(BlogData{.blogId = post.Int("id"),
                                .titleText = post.String("title"),
                                .mainText = post.String("text", ""),
                                .likeCount = post.Int("likes"),
                                .commentList = ReadComments(post)},
                       post.String("voice", ""));
}

// ---- loading

std::string BlogDataManager::GetCharacterAssetName(int characterId) {
  // Pads the id to three digits: 7 gives af2025_blog_007.
  return fmt::format("af2025_blog_{:03}", characterId);
}

static Task<Asset<AudioClip>> LoadVoice(std::string name) {
  // Voices are optional in the file, and a missing one ends up here as an empty name and yields no
  // clip.
  if (name.empty()) co_return nullptr;
  co_return co_await ResourceManager::Instance()->GetObjectAsync(name);
}

Task<BlogCharacterData> BlogDataManager::LoadResouce(int characterId) {
  BlogCharacterData blogs{.characterId = characterId};
  const std::string name = GetCharacterAssetName(characterId);
  const Asset<TextAsset> text = co_await ResourceManager::Instance()->GetObjectAsync(name);
  OrError<BlogFile> file = ReadJsonRecord<BlogFile>(text);
  // An unreadable file is only logged. The caller gets a result with the characterId and no posts.
  if (!file) {
    Debug::LogErrorFormat("{}: {}", name, file.error());
    co_return blogs;
  }
  blogs.Voice_BlogList = co_await LoadVoice(file->listVoice);
  blogs.Voice_Gift = co_await LoadVoice(file->giftVoice);
  for (auto& [post, voice] : file->posts) {
    // Loaded one after another, so blogList keeps the order of the file.
    post.soundData = co_await LoadVoice(voice);
    blogs.blogList.push_back(std::move(post));
  }
  co_return blogs;
}

}  // namespace AF2025
