#include "data/stories/stamp_rally.h"

#include "core/json.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "util/storage/stored_collections.h"

namespace Manager::HomeData {

static const SheetOf<&DataManager::stampRallyCardTable> cardSheet(99);
static const SheetOf<&DataManager::stampRallyRewardTable> rewardSheet(100);

// ---- tables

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
    if (stamp.chapter_ids.empty()) AddOnce(partClearIdDic, row[2].Optional(), stamp.stamp_id);
  }
}

// ---- the player's stamps

constexpr std::string_view stampsToTell = "story_read_stamps";

static const std::vector<int>& StampsOf(int page_id) { return Store().stampRallyCardTable->GetInfo(page_id).stamp_ids; }

bool StampRallyInfo::AlreadyStampIdContain(int stampId) const { return Contains(alreadyGetStampIds, stampId); }
bool StampRallyInfo::NewStampIdContain(int stampId) const { return Contains(newStampIds, stampId); }

StampRallyInfo::Ids StampRallyInfo::StoryReadStamps() { return Util::LoadList<int>(stampsToTell); }
void StampRallyInfo::ClearScenarioReadStamps() { Util::Delete(stampsToTell); }

void StampRallyInfo::SetNewStampIds(const Ids& ids, bool scenarioRead) {
  Ids toTell = StoryReadStamps();
  for (const int id : ids) {
    if (NewStampIdContain(id)) continue;
    newStampIds.push_back(id);
    if (scenarioRead) AddIfMissing(toTell, id);
  }
  if (!toTell.empty()) Util::SaveList(stampsToTell, toTell);
}

void StampRallyInfo::SetAlreadyGetStampIds(Ids ids) {
  for (const int id : ids) {
    std::erase(newStampIds, id);
    AddIfMissing(alreadyGetStampIds, id);
  }
}

std::vector<std::pair<int, bool>> StampRallyInfo::GetStampClearState(int page_id) const {
  std::vector<std::pair<int, bool>> states;
  for (const int id : StampsOf(page_id)) states.emplace_back(id, AlreadyStampIdContain(id) && !NewStampIdContain(id));
  return states;
}

StampRallyInfo::Ids StampRallyInfo::GetNewStampIds(int page_id) const {
  return RowsWhere(StampsOf(page_id), [this](int id) { return NewStampIdContain(id); });
}

bool StampRallyInfo::IsPageAllClear(float part_id) const {
  return AlreadyStampIdContain(Store().stampRallyRewardTable->GetPartClearStampId(part_id));
}

StampRallyPresentInfo::StampRallyPresentInfo(const Json& user)
    : stamp_rally_present_flag(user.Bool("stamp_rally_present_flag", false)) {}

}  // namespace Manager::HomeData
