/*
 * Loads the tables of a fan club game and looks up their rows by id. A missing reward or blog
 * gives null, or 0 for a blog's share id, whereas a missing gift, stream or share text throws.
 * Blogs and streams refer to their share text by its id. Whether a post is out is checked against
 * the server's time at each call, so the same question can get another answer later.
 */
#include "data/april/af2025_tables.h"

#include "data/april/constants_sheet.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<Seasonal<AF2025GlobalTable>> constantSheet(225);
static const SheetOf<Seasonal<AF2025RewardTable>> rewardSheet(226);
static const SheetOf<Seasonal<AF2025LiveGiftDataTable>> giftSheet(227);
static const SheetOf<Seasonal<AF2025BlogTable>> blogSheet(228);
static const SheetOf<Seasonal<AF2025LiveDataInfoTable>> liveSheet(229);
static const SheetOf<Seasonal<AF2025ShareDataTable>> shareSheet(230);

AF2025GlobalTable::AF2025GlobalTable(const Sheet& sheet) {
  const ConstantsSheet constants(sheet);
  CostItemId = constants.GetValue(1);
  TitleDisplayMinCount = constants.GetValue(2);
  PublishStart = constants.GetDateTime(3);
  PublishForceEnd = constants.GetDateTime(4);
  PublishEnd = constants.GetDateTime(5);
  CostItemGiveMaxCountPerTime = constants.GetValue(6);
  HelpCount = constants.GetValue(7);
}

// ---- rewards

AF2025RewardTable::AF2025RewardTable(const Sheet& sheet) {
  // An empty group must stay empty and not become 0, because GetVipNeedCount recognises its step
  // by that.
  for (const Row& row : sheet.EnabledRows())
    list.push_back(
        {.rewardId = row[0], .needCount = row[2], .rewardGroupId = row[3].IfFilled(), .rewardImageName = row[4]});
}

const AF2025RewardTable::RewardInfo* AF2025RewardTable::GetRewardInfo(int rewardId) const {
  return FindRow(list, &RewardInfo::rewardId, rewardId);
}

// This is the last enabled row, not the highest count, so the sheet must list the steps in
// ascending order. Without steps, size() - 1 wraps round to a huge index, and at() throws.
int AF2025RewardTable::GetLastRewardNeedCount() const { return list.at(list.size() - 1).needCount; }

int AF2025RewardTable::GetVipNeedCount() const {
  // Searches for the first step without a group. If the steps need 50, 100 and 200 coins and the
  // second has no group, the result is 100; if all have one, it is 200.
  const RewardInfo* step = FindRow(list, &RewardInfo::rewardGroupId, std::nullopt);
  return step ? step->needCount : GetLastRewardNeedCount();
}

// ---- blogs

AF2025BlogTable::AF2025BlogTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back({.blogId = row[0], .characterId = row[2], .postTime = row[3], .shareId = row[4]});
}

const AF2025BlogTable::BlogInfo* AF2025BlogTable::GetInfo(int blogId) const {
  return FindRow(list, &BlogInfo::blogId, blogId);
}

int AF2025BlogTable::GetShareId(int blogId) const { return OrEmpty(GetInfo(blogId)).shareId; }

bool AF2025BlogTable::IsBlogPost(int blogId) const {
  // The comparison is strict: a post isn't out yet at the exact moment of its postTime. An unknown
  // id gives false.
  return FindRowWhere(list, [&](const BlogInfo& blog) { return blog.blogId == blogId && blog.postTime < ServerNow(); });
}

std::vector<int> AF2025BlogTable::GetCharacterAllBlogIdList(int characterId) const {
  return ColumnOf(RowsWith(list, &BlogInfo::characterId, characterId), &BlogInfo::blogId);
}

std::vector<int> AF2025BlogTable::GetCharacterPostBlogIdList(int characterId) const {
  // Each id goes through IsBlogPost, so that the list and the single check follow the same rule.
  return RowsWhere(GetCharacterAllBlogIdList(characterId), [this](int id) { return IsBlogPost(id); });
}

// ---- gifts, streams and texts to share

AF2025LiveGiftDataTable::AF2025LiveGiftDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    InfoList.push_back({.id = row[0], .gift_name = row[2], .cost_num = row[3]});
}

const AF2025LiveGiftDataTable::AF2025LiveGiftDataInfo& AF2025LiveGiftDataTable::GetInfoList(int giftid) const {
  // The reference points into InfoList, which is public: adding or removing rows can invalidate
  // it.
  return RequiredRow(InfoList, &AF2025LiveGiftDataInfo::id, giftid, "AF2025LiveGiftDataTable");
}

AF2025LiveDataInfoTable::AF2025LiveDataInfoTable(const Sheet& sheet) {
  // A guest cell without a number becomes 0, so a stream can have fewer than two guests.
  for (const Row& row : sheet.EnabledRows())
    InfoList.push_back({.live_id = row[0],
                        .streaming_char_id = row[2],
                        .guest_char_id_1 = row[3].TryInt().value_or(0),
                        .guest_char_id_2 = row[4].TryInt().value_or(0),
                        .start_time = row[5],
                        .end_time = row[6],
                        .script_name = row[7],
                        .share_id = row[8]});
}

const AF2025LiveDataInfoTable::AF2025LiveDataInfo& AF2025LiveDataInfoTable::GetInfoList(int liveid) const {
  return RequiredRow(InfoList, &AF2025LiveDataInfo::live_id, liveid, "AF2025LiveDataInfoTable");
}

AF2025ShareDataTable::AF2025ShareDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) InfoList.push_back({.id = row[0], .message = row[2], .image = row[3]});
}

const AF2025ShareDataTable::AF2025ShareDataInfo& AF2025ShareDataTable::GetInfoList(int shareid) const {
  return RequiredRow(InfoList, &AF2025ShareDataInfo::id, shareid, "AF2025ShareDataTable");
}

}  // namespace Manager
