/*
 * Loads the levels of love and their rewards, and filters both by start time. Each table keeps all
 * its rows beside a copy with only the started ones, which the Refresh methods rebuild at the
 * server's time and the ordinary lookups read. LevelAt and RewardsAt take the time as a parameter
 * and filter all the rows at each call.
 */
#include "data/characters/love_tables.h"

#include "data/master/catalogue.h"
#include "data/master/level_rows.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::loveLevelTable> levelSheet(64);
static const SheetOf<&MasterTables::love_reward_tabel> rewardSheet(65);

// A row counts from the very moment of its start. The default time is read anew at each call. The
// level lookups take the last row for the highest level, so the rows must stay in rising order.
template <class Info>
static std::vector<Info> Started(const std::vector<Info>& rows, DateTime now = ServerNow()) {
  return RowsWhere(rows, [=](const Info& row) { return row.start <= now; });
}

// ---- levels

LoveLevelTable::LoveLevelTable(const Sheet& sheet) {
  ForEachLevel(sheet, [this](const Row& row, int next, int total) {
    list.push_back({row[0], next, row[3], total, row[4].Optional()});
  });
}

void LoveLevelTable::RefreshStartedList() { started_list = Started(list); }

LoveLevelTable::Info LoveLevelTable::GetInfoByLove(int actual_love) const {
  // The first level whose end lies above the love is the current one. With ends at 100 and 300, a
  // love of 99 is in the first level, 100 is already in the second, and 300 or more gives the
  // highest.
  const auto found =
      std::ranges::find_if(started_list, [=](const Info& info) { return info.total_love > actual_love; });
  return found == started_list.end() ? Highest() : *found;
}

// Any level without a started row gives the highest, even a number below the first level.
LoveLevelTable::Info LoveLevelTable::GetInfoByLevel(int level) const {
  const Info* info = FindRow(started_list, &Info::level, level);
  return info ? *info : Highest();
}

float LoveLevelTable::GetLovePercentual(int actual_love) const {
  const Info info = GetInfoByLove(actual_love);
  // Without started rows both sides are an empty Info with level 0, so this also returns before a
  // division by zero.
  if (info.level == Highest().level) return 1;
  // With 200 from this level to the next and its end at 300, a love of 150 gives 1 - 150 / 200 =
  // 0.25.
  return 1 - float(info.total_love - actual_love) / float(info.next_level_love);
}

int LoveLevelTable::LevelAt(int actual_love, DateTime now) const {
  // The list needs a name because the pointer found below points into it.
  const std::vector<Info> levels = Started(list, now);
  const Info* info = FindRowWhere(levels, [=](const Info& row) { return row.total_love > actual_love; });
  // Love beyond the last end gives the last started level; with no started level the result is 0.
  return info ? info->level : levels.empty() ? 0 : levels.back().level;
}

// ---- rewards

LoveRewardTable::LoveRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2))
    dict[row[0]].push_back({.character_id = row[0],
                            .level = row[1],
                            .reward_group_id = row[3].Optional(),
                            .story_id = row[4].Optional(),
                            .phonographId = row[7].Optional(),
                            .start = row[5].Optional()});
  // The stable sort keeps rewards of the same level in the order of the sheet.
  for (auto& [chara, rewards] : dict) std::ranges::stable_sort(rewards, {}, &Info::level);
}

void LoveRewardTable::RefreshStartedDict() {
  started_dict.clear();
  // A character whose rewards are all still to come gets an empty list.
  for (const auto& [chara, rewards] : dict) started_dict[chara] = Started(rewards);
}

std::vector<LoveRewardTable::Info> LoveRewardTable::GetInfoListByChara(CharaId chara_id) const {
  // This second filter can only drop rows: a reward that starts after the last refresh stays out
  // until the next one.
  return Started(started_dict.Get(chara_id));
}

// The lower bound is excluded and the upper included: from 3 to 5 gives the rewards of levels 4
// and 5, and equal levels give none.
static std::vector<LoveRewardTable::Info> Between(const std::vector<LoveRewardTable::Info>& rewards, int before,
                                                  int after) {
  return RowsWhere(rewards, [=](const auto& reward) { return before < reward.level && reward.level <= after; });
}

std::vector<LoveRewardTable::Info> LoveRewardTable::GetInfoList(CharaId chara_id, int before_level,
                                                                int after_level) const {
  return Between(GetInfoListByChara(chara_id), before_level, after_level);
}

std::vector<LoveRewardTable::Info> LoveRewardTable::RewardsAt(CharaId chara_id, int before_level, int after_level,
                                                              DateTime now) const {
  // Reads dict, not started_dict, so that the caller's time alone decides.
  return Between(Started(dict.Get(chara_id), now), before_level, after_level);
}

}  // namespace Manager
