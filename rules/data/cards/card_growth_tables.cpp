/*
 * Answers how experience maps to card levels for each rarity, and what a card gains as its level
 * rises. The constructor keeps two views of the level sheet: dict by level, and sum_Info as a
 * rising list of thresholds. GetInfoByExp finds the level in the list and then its details in
 * dict, which works because the levels count up from 1.
 */
#include "data/cards/card_growth_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/master/surroundings.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::card_level_table> levelSheet(11);
static const SheetOf<&MasterTables::card_grown_list_table> grownSheet(6);

// A row holds the experience that reaches its level, so a level's end stands in the next row.
CardLevelTable::CardLevelTable(const Sheet& sheet) {
  for (size_t slot = 0; slot < dict.size(); ++slot) {
    std::vector<int>& thresholds = sum_Info[slot] = {0};
    for (int row = 0; row < sheet.RowCount(); ++row) {
      const int previous = thresholds.back();
      // The last row has no successor, so its end repeats the previous threshold and its
      // difference is 0. Rows of 0, 10 and 30 give the thresholds {0, 10, 30, 30}.
      const int next = row + 1 < sheet.RowCount() ? int(sheet.At(row + 1, int(slot) + 1)) : previous;
      AddOnce(dict[slot], sheet.At(row, 0), {sheet.At(row, 0), next, next - previous});
      thresholds.push_back(next);
      max_exp = std::max(max_exp, next);
    }
  }
}

static size_t SlotOf(int rarity) { return size_t(rarity - 1); }

CardLevelTable::LevelInfo CardLevelTable::GetInfoByRank(int actual_rank, int rarity) const {
  if (const LevelInfo* info = dict.at(SlotOf(rarity)).Find(actual_rank)) return *info;
  Debug::LogFormat("GetInfoByRank{}", actual_rank);
  ReportMissingRow("00221");
  return {};
}

CardLevelTable::LevelInfo CardLevelTable::GetInfoByExp(int actual_exp, int rarity) const {
  const std::vector<int>& thresholds = sum_Info.at(SlotOf(rarity));
  const auto above = std::ranges::find_if(thresholds, [=](int threshold) { return actual_exp < threshold; });
  // The position of the first higher threshold is the level: with {0, 10, 30, 30}, 15 experience
  // gives 2. From 30 on none is higher, and the limit holds the result at level 3.
  return GetInfoByRank(std::min(int(above - thresholds.begin()), int(thresholds.size()) - 1), rarity);
}

float CardLevelTable::GetExpPercentual(int actual_exp, int rarity) const {
  const LevelInfo info = GetInfoByExp(actual_exp, rarity);
  if (info.this_lv_exp_diff == 1) return 0;  // its first point is its last
  // Level 2 from 10 to 30 has a difference of 20: 10 experience gives 1 - 19 / 19 = 0, and 29
  // gives 1 - 0 / 19 = 1.
  return 1 - float(info.next_lv_exp_sum - actual_exp - 1) / float(info.this_lv_exp_diff - 1);
}

int CardLevelTable::GetExpOfLevel(int level, int rarity) const {
  const LevelInfo& info = dict.at(SlotOf(rarity)).at(level);
  return info.next_lv_exp_sum - info.this_lv_exp_diff;
}

CardGrownListTable::CardGrownListTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[2], .level = row[3], .type = row[4], .type_id = row[5], .value = row[6]});
}

std::vector<CardGrownListTable::Info> CardGrownListTable::GetInfo(CardId id, int level) const {
  return RowsWhere(GetAllInfo(id), [level](const Info& gain) { return gain.level <= level; });
}

std::vector<int> CardGrownListTable::BonusRatesAt(int level, CardId id, std::vector<int> first) const {
  if (level < 2) return first;
  for (const Info& gain : GetInfo(id, level))
    if (gain.type == CardGrownType::commu_bairitsu && size_t(gain.type_id - 1) < first.size())
      first[size_t(gain.type_id - 1)] += int(gain.value);
  return first;
}

}  // namespace Manager
