// What differs in practice by the day of the week, 1 (Monday) to 7 (Sunday): the drops, and the text that advertises
// them.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Forging {

class ForgingPracticeDropWeeklyTable {
 public:
  struct Info {
    std::vector<int> dropGroups;  // by country; only the server uses them
    std::string text;
  };

  ForgingPracticeDropWeeklyTable() = default;
  explicit ForgingPracticeDropWeeklyTable(const Sheet& sheet);
  const std::string& GetCampaignText(int dayOfWeek) const { return dict.Get(dayOfWeek).text; }
  int GetDropGroup(int dayOfWeek, Manager::KuniType country) const;  // 0 without one

 private:
  OrderedMap<int, Info> dict;
};

class ForgingPracticePeriodTable {
 public:
  static constexpr int CAMPAIGN_TEXT_TYPE = 3;

  struct Info {
    int PeriodGroupId = 0;
    int Type = 0;                 // CAMPAIGN_TEXT_TYPE: texts of its own advertise practice in this period
    DateTime StartTime, EndTime;  // EndTime is exclusive
  };

  ForgingPracticePeriodTable() = default;
  explicit ForgingPracticePeriodTable(const Sheet& sheet);
  std::optional<int> IsUsePeriodCampaignText() const;  // the id of the current period with its own texts, if any

 private:
  OrderedMap<int, Info> dict;
};

class ForgingPracticeTextWeeklyLimitedTermsTable {
 public:
  struct Info {
    int PeriodGroupId = 0, DayOfWeek = 0;
    std::string Text;
  };

  ForgingPracticeTextWeeklyLimitedTermsTable() = default;
  explicit ForgingPracticeTextWeeklyLimitedTermsTable(const Sheet& sheet);
  const std::string& GetCampaignText(int periodGroupId, int dayOfWeek) const;

 private:
  std::vector<Info> list;
};

int DayOfWeek(DateTime time);  // 1 (Monday) to 7 (Sunday)

}  // namespace Forging
