// The April game of 2025, a fan club with blogs, live streams and gifts. AF2025::Data holds these tables.
#pragma once

#include "core/date_time.h"

class Sheet;

namespace Manager {

struct AF2025GlobalTable {
  AF2025GlobalTable() = default;
  explicit AF2025GlobalTable(const Sheet& sheet);

  int CostItemId = 0;            // the game's coin
  int TitleDisplayMinCount = 0;  // the coins that a character must get before the player receives its title
  DateTime PublishStart, PublishForceEnd, PublishEnd;  // not used: the server announces the season
  int CostItemGiveMaxCountPerTime = 0;                 // the most coins in one gift
  int HelpCount = 0;                                   // the number of help pages
};

// The steps of the gauge that gifts fill.
class AF2025RewardTable {
 public:
  struct RewardInfo {
    int rewardId = 0;
    int needCount = 0;                 // coins
    std::optional<int> rewardGroupId;  // none: the step that makes the player a VIP
    std::string rewardImageName;
  };

  AF2025RewardTable() = default;
  explicit AF2025RewardTable(const Sheet& sheet);

  int GetRewardCount() const { return int(list.size()); }
  const RewardInfo* GetRewardInfo(int rewardId) const;  // or null
  int GetLastRewardNeedCount() const;                   // throws std::out_of_range without steps
  // The coins that make the player a VIP. If no step does, the coins of the last step.
  int GetVipNeedCount() const;

 private:
  std::vector<RewardInfo> list;
};

class AF2025BlogTable {
 public:
  struct BlogInfo {
    int blogId = 0, characterId = 0;
    DateTime postTime;
    int shareId = 0;  // the row of AF2025ShareDataTable that the player can share
  };

  AF2025BlogTable() = default;
  explicit AF2025BlogTable(const Sheet& sheet);

  const BlogInfo* GetInfo(int blogId) const;  // or null
  bool IsHasBlogId(int blogId) const { return GetInfo(blogId); }
  int GetShareId(int blogId) const;
  bool IsBlogPost(int blogId) const;  // whether its time has come
  std::vector<int> GetCharacterAllBlogIdList(int characterId) const;
  std::vector<int> GetCharacterPostBlogIdList(int characterId) const;  // only the posts whose time has come

  // Comments are numbered below their post, from 1.
  static int CommentId(int blogId, int number) { return blogId * 100 + number; }
  static bool IsCommentOf(int blogId, int commentId) {
    return CommentId(blogId, 0) < commentId && commentId < CommentId(blogId + 1, 0);
  }

 private:
  std::vector<BlogInfo> list;
};

// In the next three tables, GetInfoList returns the row with the id, and throws std::out_of_range if it is missing.

struct AF2025LiveGiftDataTable {
  struct AF2025LiveGiftDataInfo {
    int id = 0;
    std::string gift_name;
    int cost_num = 0;
  };

  AF2025LiveGiftDataTable() = default;
  explicit AF2025LiveGiftDataTable(const Sheet& sheet);
  const AF2025LiveGiftDataInfo& GetInfoList(int giftid) const;

  std::vector<AF2025LiveGiftDataInfo> InfoList;
};

struct AF2025LiveDataInfoTable {
  struct AF2025LiveDataInfo {
    int live_id = 0;
    int streaming_char_id = 0, guest_char_id_1 = 0, guest_char_id_2 = 0;
    DateTime start_time, end_time;
    std::string script_name;
    int share_id = 0;  // like BlogInfo::shareId
  };

  AF2025LiveDataInfoTable() = default;
  explicit AF2025LiveDataInfoTable(const Sheet& sheet);
  const AF2025LiveDataInfo& GetInfoList(int liveid) const;
  int GetFirstLiveId() const { return InfoList.at(0).live_id; }

  std::vector<AF2025LiveDataInfo> InfoList;
};

struct AF2025ShareDataTable {
  struct AF2025ShareDataInfo {
    int id = 0;
    std::string message, image;
  };

  AF2025ShareDataTable() = default;
  explicit AF2025ShareDataTable(const Sheet& sheet);
  const AF2025ShareDataInfo& GetInfoList(int shareid) const;

  std::vector<AF2025ShareDataInfo> InfoList;
};

}  // namespace Manager
