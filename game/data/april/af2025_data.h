// What the client knows of the April game of 2025 while that is on.
#pragma once

#include "data/record.h"

namespace Manager {
class AF2025BlogTable;
class AF2025GlobalTable;
class AF2025LiveDataInfoTable;
class AF2025LiveGiftDataTable;
class AF2025RewardTable;
class AF2025ShareDataTable;
}  // namespace Manager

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

  // Filled only if this exists when the master data is loaded.
  Table<Manager::AF2025GlobalTable> GlobalTable;
  Table<Manager::AF2025RewardTable> RewardTable;
  Table<Manager::AF2025LiveGiftDataTable> LiveGiftDataTable;
  Table<Manager::AF2025BlogTable> BlogTable;
  Table<Manager::AF2025LiveDataInfoTable> LiveDataInfoTable;
  Table<Manager::AF2025ShareDataTable> ShareDataTable;
};

}  // namespace AF2025
