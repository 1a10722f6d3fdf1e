// The characters' blogs. All posts of a character are in one downloaded file, such as "af2025_blog_007". The master
// data (sheet 228) says when each post appears.
#pragma once

#include "core/date_time.h"
#include "engine/asset.h"
#include "engine/task.h"

class AudioClip;
class Json;

namespace AF2025 {

struct BlogCommentData {
  // Made from the post's id and the comment's position below it, so new comments must be added at the end.
  int commentId = 0;
  int characterId = 0;
  DateTime postTime;
  std::string mainText;
  int likeCount = 0;  // without the player's own like
};

struct BlogData {
  enum class Type : int32_t { Text, Sound, TextSound };

  int blogId = 0;
  std::string titleText, mainText;
  int likeCount = 0;  // without the player's own like
  Asset<AudioClip> soundData;
  std::vector<BlogCommentData> commentList;

  Type BlogType() const;
  int PostedCommentCount() const;
};

struct BlogCharacterData {
  int characterId = 0;
  std::vector<BlogData> blogList;
  Asset<AudioClip> Voice_BlogList, Voice_Gift;  // a greeting for the list of posts, and thanks for a gift
};

// The content of a character's file. Each post is paired with the name of its voice file, which isn't loaded yet.
struct BlogFile {
  explicit BlogFile(const Json& data);  // throws JsonError

  std::string listVoice, giftVoice;
  std::vector<std::pair<BlogData, std::string>> posts;
};

namespace BlogDataManager {

std::string GetCharacterAssetName(int characterId);
Task<BlogCharacterData> LoadResouce(int characterId);  // returns no posts if the file can't be loaded

}  // namespace BlogDataManager

}  // namespace AF2025
