/*
 * Tracks the stamps of the rally in two lists in memory, those already obtained and those that are
 * new, and keeps a third in storage for new stamps earned by reading. SetNewStampIds adds to the
 * new ones, and SetAlreadyGetStampIds moves stamps from there to the obtained ones. The stored
 * list is independent of that move and lasts until ClearScenarioReadStamps.
 */
#include "data/stories/stamp_rally.h"

#include "core/contains.h"
#include "core/json.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "util/storage/stored_collections.h"

namespace Manager::HomeData {

constexpr std::string_view stampsToTell = "story_read_stamps";

static const std::vector<int>& StampsOf(int page_id) { return Store().stampRallyCardTable->GetInfo(page_id).stamp_ids; }

StampRallyInfo::Ids StampRallyInfo::StoryReadStamps() { return Util::LoadList<int>(stampsToTell); }
void StampRallyInfo::ClearScenarioReadStamps() { Util::Delete(stampsToTell); }

void StampRallyInfo::SetNewStampIds(const Ids& ids, bool scenarioRead) {
  Ids toTell = StoryReadStamps();
  for (const int id : ids) {
    // A stamp that is already new is skipped entirely, so a repeated reply doesn't put it back on
    // the stored list after that was cleared.
    if (NewStampIdContain(id)) continue;
    newStampIds.push_back(id);
    if (scenarioRead) AddIfMissing(toTell, id);
  }
  if (!toTell.empty()) Util::SaveList(stampsToTell, toTell);
}

std::vector<std::pair<int, bool>> StampRallyInfo::GetStampClearState(int page_id) const {
  std::vector<std::pair<int, bool>> states;
  // A stamp that is still new counts as not cleared, even if it is obtained. With stamps 1, 2, 3
  // on the page, 1 and 2 obtained and 2 new, only 1 gets true.
  for (const int id : StampsOf(page_id)) states.emplace_back(id, AlreadyStampIdContain(id) && !NewStampIdContain(id));
  return states;
}

StampRallyInfo::Ids StampRallyInfo::GetNewStampIds(int page_id) const {
  return RowsWhere(StampsOf(page_id), [this](int id) { return NewStampIdContain(id); });
}

bool StampRallyInfo::IsPageAllClear(float part_id) const {
  // A single stamp for the whole part decides; the stamps on the page aren't checked.
  return AlreadyStampIdContain(Store().stampRallyRewardTable->GetPartClearStampId(part_id));
}

bool StampRallyInfo::AlreadyStampIdContain(int stampId) const { return Contains(alreadyGetStampIds, stampId); }
bool StampRallyInfo::NewStampIdContain(int stampId) const { return Contains(newStampIds, stampId); }

// The ids are taken by value, so the loop stays valid even if a caller passes newStampIds itself,
// from which it erases.
void StampRallyInfo::SetAlreadyGetStampIds(Ids ids) {
  for (const int id : ids) {
    std::erase(newStampIds, id);
    AddIfMissing(alreadyGetStampIds, id);
  }
}

StampRallyPresentInfo::StampRallyPresentInfo(const Json& user)
    : stamp_rally_present_flag(user.Bool("stamp_rally_present_flag", false)) {}

}  // namespace Manager::HomeData
