// The characters' blogs. A character's posts are one download, "af2025_blog_007"; sheet 228 says when each appears.
#pragma once

#include "core/date_time.h"
#include "engine/asset.h"
#include "engine/task.h"

class AudioClip;
class Json;

namespace AF2025 {

struct BlogCommentData {
  int commentId = 0;  // follows from the post and the comment's place below it: only append to them
  int characterId = 0;
  DateTime postTime;
  std::string mainText;
  int likeCount = 0;  // of others
};

struct BlogData {
  enum class Type : int32_t { Text, Sound, TextSound };

  int blogId = 0;
  std::string titleText, mainText;
  int likeCount = 0;  // of others
  Asset<AudioClip> soundData;
  std::vector<BlogCommentData> commentList;

  Type BlogType() const;
  int PostedCommentCount() const;
};

struct BlogCharacterData {
  int characterId = 0;
  std::vector<BlogData> blogList;
  Asset<AudioClip> Voice_BlogList, Voice_Gift;  // a greeting, and thanks for a gift
};

// The file with a character's posts. They still lack their voices, whose names stand beside them.
struct BlogFile {
  explicit BlogFile(const Json& data);  // throws JsonError

  std::string listVoice, giftVoice;
  std::vector<std::pair<BlogData, std::string>> posts;
};

namespace BlogDataManager {

std::string GetCharacterAssetName(int characterId);
Task<BlogCharacterData> LoadResouce(int characterId);  // without posts when they can't be had

}  // namespace BlogDataManager

}  // namespace AF2025
