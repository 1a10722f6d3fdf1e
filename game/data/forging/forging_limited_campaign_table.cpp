/*
 * Keeps the end time of each enabled campaign, from columns 0 and 4, and compares it with the
 * server's time.
 */
#include "data/forging/forging_limited_campaign_table.h"

#include "data/master/catalogue.h"
#include "data/master/server_now.h"

namespace Manager {

static const SheetOf<&DataManager::forgingLimitedCampaignTable> sheet(232);

ForgingLimitedCampaignTable::ForgingLimitedCampaignTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) AddOnce(ends, row[0], row[4]);
}

bool ForgingLimitedCampaignTable::IsEndEvent(int campaignId) const {
  const DateTime* end = ends.Find(campaignId);
  // An unknown campaign counts as not ended.
  return end && Manager::ServerNow() > *end;
}

}  // namespace Manager
