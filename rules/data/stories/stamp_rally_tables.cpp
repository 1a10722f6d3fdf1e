/*
 * Loads the stamp rally's cards and stamps from two sheets, and tells which cards are open now and
 * which card holds a stamp. The stamp ids on a card lead to the second table, which gives each
 * stamp's chapters and reward.
 */
#include "data/stories/stamp_rally_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"

namespace Manager::HomeData {

static const SheetOf<&MasterTables::stampRallyCardTable> cardSheet(99);
static const SheetOf<&MasterTables::stampRallyRewardTable> rewardSheet(100);

StampRallyCardTable::StampRallyCardTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    AddOnce(dic, row[0].Optional(),
            {.page_id = row[0].Optional(),
             .stamp_ids = row[2].Optional(),
             .start_time = row[3].Optional(),
             .end_time = row[4].Optional()});
}

std::vector<StampRallyCardTable::Info> StampRallyCardTable::GetActivePageList() const {
  std::vector<Info> pages;
  for (const auto& [id, page] : dic)
    if (IsNowWithin(page.start_time, page.end_time)) pages.push_back(page);
  return pages;
}

int StampRallyCardTable::GetPageId(int stamp_id) const {
  // The card's period plays no part here, so the page found may be closed.
  for (const auto& [id, page] : dic)
    if (Contains(page.stamp_ids, stamp_id)) return id;
  return 0;
}

StampRallyRewardTable::StampRallyRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) {
    const Info stamp{.stamp_id = row[0].Optional(),
                     .part_id = row[2].Optional(),
                     .chapter_ids = row[3].Optional(),
                     .reward_group_id = row[4].Optional()};
    AddOnce(dic, row[0].Optional(), stamp);
    // A stamp without chapters is also filed under its part, which has room for one such stamp.
    if (stamp.chapter_ids.empty()) AddOnce(partClearIdDic, row[2].Optional(), stamp.stamp_id);
  }
}

}  // namespace Manager::HomeData
