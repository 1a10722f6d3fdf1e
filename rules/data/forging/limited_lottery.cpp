/*
 * Loads four sheets of weighted choices and turns a group number into the ids that can be drawn
 * from it. The place, weather and parameter sheets share one row layout and one reader, while the
 * environment rows carry the numbers of a place group and a weather group that lead on into two of
 * the others. The lookups here go through GetLotteryInfo, so a choice without a positive weight
 * stays loaded but is missing from their results.
 */
#include "data/forging/limited_lottery.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::forgingLimitedEnvironmentLotteryGroupTable> environmentSheet(234);
static const SheetOf<&MasterTables::forgingLimitedPlaceLotteryGroupTable> placeSheet(235);
static const SheetOf<&MasterTables::forgingLimitedWeatherLotteryGroupTable> weatherSheet(236);
static const SheetOf<&MasterTables::forgingLimitedParamLotteryGroupTable> paramSheet(237);

static std::vector<ForgingLotteryInfo> LotteriesIn(const Sheet& sheet) {
  std::vector<ForgingLotteryInfo> rows;
  // Filled by position as group, id and weight, so the order must follow the struct. Column 2 is
  // skipped: cells 4, 12, _, 30 become group 4, id 12, weight 30.
  for (const Row& row : sheet.EnabledRows(2)) rows.push_back({row[0], row[1], row[3].Optional()});
  return rows;
}

ForgingLimitedPlaceLotteryGroupTable::ForgingLimitedPlaceLotteryGroupTable(const Sheet& sheet) {
  list = LotteriesIn(sheet);
}
ForgingLimitedWeatherLotteryGroupTable::ForgingLimitedWeatherLotteryGroupTable(const Sheet& sheet) {
  list = LotteriesIn(sheet);
}
ForgingLimitedParamLotteryGroupTable::ForgingLimitedParamLotteryGroupTable(const Sheet& sheet) {
  list = LotteriesIn(sheet);
}
ForgingLimitedEnvironmentLotteryGroupTable::ForgingLimitedEnvironmentLotteryGroupTable(const Sheet& sheet) {
  // The weight moves to column 5 because a country brings two further group numbers.
  for (const Row& row : sheet.EnabledRows(2)) list.push_back({row[0], row[1], row[3], row[4], row[5].Optional()});
}

std::vector<int> ForgingLimitedPlaceLotteryGroupTable::GetLotteryPlaceIds(int placeLotteryGroupId) const {
  const auto places = GetLotteryInfo(placeLotteryGroupId);
  // Empty for an unknown group and also for one whose weights are all 0. After the log entry the
  // caller still gets an empty list.
  if (places.empty())
    Debug::LogErrorFormat("抽選可能な場所が存在しません。場所抽選グループID：{}", placeLotteryGroupId);
  return ColumnOf(places, &ForgingLotteryInfo::id);
}

std::vector<int> ForgingLimitedWeatherLotteryGroupTable::GetLotteryWeatherIds(int weatherLotteryGroupId) const {
  return ColumnOf(GetLotteryInfo(weatherLotteryGroupId), &ForgingLotteryInfo::id);
}

std::vector<int> ForgingLimitedParamLotteryGroupTable::GetPossibleParamGroupIds(int paramLotteryGroupId) const {
  return ColumnOf(GetLotteryInfo(paramLotteryGroupId), &ForgingLotteryInfo::id);
}

}  // namespace Manager
