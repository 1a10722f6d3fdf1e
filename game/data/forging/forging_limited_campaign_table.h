// The training ground's limited campaigns.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

class ForgingLimitedCampaignTable {
 public:
  ForgingLimitedCampaignTable() = default;
  explicit ForgingLimitedCampaignTable(const Sheet& sheet);
  bool IsEndEvent(int campaignId) const;

 private:
  OrderedMap<int, DateTime> ends;  // by campaign
};

}  // namespace Manager
