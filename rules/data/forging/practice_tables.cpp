/*
 * Answers what practice offers on a given weekday: the drop group of a country and the text that
 * advertises it. The text can come from the weekly table or, during a special period, from a table
 * keyed by period and weekday; IsUsePeriodCampaignText yields the period id that the latter
 * expects. DayOfWeek produces the day numbers used as keys.
 */
#include "data/forging/practice_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"

namespace Forging {

using namespace Manager;

static const SheetOf<&MasterTables::forging_practice_period_table> periodSheet(202);
static const SheetOf<&MasterTables::forging_practice_drop_weekly_table> weeklySheet(206);
static const SheetOf<&MasterTables::forging_practice_text_weekly_limited_terms_table> textSheet(240);

ForgingPracticeDropWeeklyTable::ForgingPracticeDropWeeklyTable(const Sheet& sheet) {
  constexpr int firstCountry = 2, countries = 5, text = 9;
  for (const Row& row : sheet.EnabledRows()) {
    Info info{.text = row[text].Optional()};
    // A cell without a number becomes 0 instead of being skipped, so that later countries keep
    // their index.
    for (int i = 0; i < countries; ++i) info.dropGroups.push_back(row[firstCountry + i].TryInt().value_or(0));
    AddOnce(dict, row[0], std::move(info));
  }
}

int ForgingPracticeDropWeeklyTable::GetDropGroup(int dayOfWeek, KuniType country) const {
  const std::vector<int>& groups = dict.Get(dayOfWeek).dropGroups;
  // Countries count from 1, so country 3 reads entry 2. Country 0 wraps around to a huge index,
  // which the bounds check turns into 0.
  const size_t index = size_t(country) - 1;
  return index < groups.size() ? groups[index] : 0;
}

ForgingPracticePeriodTable::ForgingPracticePeriodTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) AddOnce(dict, row[0], {row[0], row[2], row[3], row[4]});
}

std::optional<int> ForgingPracticePeriodTable::IsUsePeriodCampaignText() const {
  const DateTime now = ServerNow();
  // If several periods match, the first in the dictionary's order wins. At EndTime itself a period
  // is over, so one that starts at that moment takes its place without overlap.
  for (const auto& [id, period] : dict)
    if (period.Type == CAMPAIGN_TEXT_TYPE && period.StartTime <= now && now < period.EndTime) return id;
  return {};
}

ForgingPracticeTextWeeklyLimitedTermsTable::ForgingPracticeTextWeeklyLimitedTermsTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2)) list.push_back({row[0], row[1], row[3]});
}

const std::string& ForgingPracticeTextWeeklyLimitedTermsTable::GetCampaignText(int periodGroupId, int dayOfWeek) const {
  return OrEmpty(FindRow(list, &Info::PeriodGroupId, periodGroupId, &Info::DayOfWeek, dayOfWeek)).Text;
}

int DayOfWeek(DateTime time) {
  const int day = int(time.DayOfWeek());
  // Sunday arrives as 0 and must become 7 to match the keys in the sheets.
  return day == 0 ? 7 : day;
}

}  // namespace Forging
