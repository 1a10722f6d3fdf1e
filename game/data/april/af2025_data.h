// What the client knows of the April game of 2025 while that is on.
#pragma once

namespace AF2025 {

struct Info {
  bool IsOpenTop = false;  // its top screen is open
};

// What the player does in the blog that is open: the server learns of it later, all at once.
struct TopInfo {
  int TmpBlogId = 0;  // 0: none is open
  bool TmpLikeBlogFlag = false;
  std::vector<int> TmpLikeBlogCommentIds;
  int TmpVoicePlayCount = 0;

  bool IsHaveTmpData() const { return TmpLikeBlogFlag || !TmpLikeBlogCommentIds.empty() || TmpVoicePlayCount > 0; }
  void ResetTmpData() { *this = {.TmpBlogId = TmpBlogId}; }
};

struct Data {
  AF2025::Info Info;
  AF2025::TopInfo TopInfo;
};

}  // namespace AF2025
