/*
 * Answers questions about parts and chapters of the main story by walking from a part to its
 * chapters and on to their scenarios. Dates come from the master tables and are compared with the
 * server's time; what is unlocked or read comes from ScenarioSelectInfo. No result is kept, so
 * each call reflects the state at that moment.
 */
#include "data/stories/main_story_tables.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/stories/scenario_select_info.h"

namespace Manager::StorySelectData {

using Chapter = MainScenarioChapterTable::MainScenarioChapter;
using Scenario = MainScenarioTable::Info;

static const std::vector<Chapter>& ChaptersOf(float part) {
  return Store().main_scenario_chapter_table->GetScenarioPartChapterList(part);
}
static const std::vector<Scenario>& ScenariosOf(MainScenarioChapterId chapter) {
  return Store().main_scenario_table->GetScenarioChapterList(chapter);
}

// ---- chapters

bool MainScenarioChapterTable::IsPartStart(float part_id) const {
  const Chapters& chapters = GetScenarioPartChapterList(part_id);
  // A part without chapters, or whose first chapter has no scenarios, counts as not started.
  // Otherwise the very first scenario decides for the whole part.
  if (chapters.empty()) return false;
  const std::vector<Scenario>& scenarios = ScenariosOf(chapters.front().id);
  return !scenarios.empty() && scenarios.front().start_time <= ServerNow();
}

float MainScenarioChapterTable::GetLargestPart() const {
  float largest = 0;
  // Each started part overwrites the one before, so the result is the largest only while the
  // dictionary runs through the parts in ascending order. It stays 0 if none has started.
  for (const auto& [part, chapters] : main_scenario_chapter_dictionary)
    if (IsPartStart(part)) largest = part;
  return largest;
}

// ---- scenarios

void MainScenarioTable::GetScenarioPartList(float partId, std::vector<Info>& ref_list) const {
  for (const Chapter& chapter : ChaptersOf(partId)) GetScenarioChapterListGood(chapter.id, ref_list);
}

static bool IsRead(const Scenario& info) { return Store().scenario_select_info->MainIsRead(info.id); }
static bool IsUnlocked(const Scenario& info) { return Store().scenario_select_info->MainIsUnlock(info.id); }

bool MainScenarioTable::GetScenarioIsReadByChapterId(MainScenarioChapterId chapterId) const {
  // True for a chapter without scenarios, as all_of is for an empty list.
  return std::ranges::all_of(GetScenarioChapterList(chapterId), IsRead);
}

bool MainScenarioTable::GetScenarioIsUnlockByChapterId(MainScenarioChapterId chapterId) const {
  return std::ranges::any_of(GetScenarioChapterList(chapterId), IsUnlocked);
}

bool MainScenarioTable::GetScenarioIsUnlockAndIsReadByChapterId(MainScenarioChapterId chapterId) const {
  // Locked scenarios are passed over: with two read and a third still locked, the result is true.
  // A chapter that is locked entirely gives true as well.
  return std::ranges::all_of(GetScenarioChapterList(chapterId),
                             [](const Info& info) { return !IsUnlocked(info) || IsRead(info); });
}

bool MainScenarioTable::GetScenarioIsReadByPartId(float partId) const {
  std::vector<Info> scenarios;
  GetScenarioPartList(partId, scenarios);
  // The test for unlocked is needed because MainIsRead returns true even for locked scenarios
  // while the unread list is empty. Without it, a part that the player hasn't opened could count
  // as read.
  return std::ranges::all_of(scenarios, [](const Info& info) { return IsUnlocked(info) && IsRead(info); });
}

// ---- key experience

bool MainScenarioKeyExpTable::IsExpEvent(MainScenarioChapterId id) const {
  const DateTime now = ServerNow();
  int previous = 0;
  for (const Scenario& scenario : ScenariosOf(id)) {
    // Neighbours with the same key experience share a period, which is looked up once. Since
    // previous starts at 0, leading scenarios with id 0 are skipped too: ids 0, 0, 5, 5, 7 lead to
    // lookups of 5 and 7 only.
    if (std::exchange(previous, scenario.key_exp_id) == scenario.key_exp_id) continue;
    const Info& period = GetInfo(scenario.key_exp_id);
    // Both ends are exclusive.
    if (period.start_time < now && now < period.end_time) return true;
  }
  return false;
}

bool MainScenarioKeyExpTable::IsExpEvent(float part) const {
  // The chapter's id selects the overload above, because a scoped enum doesn't convert to float.
  return std::ranges::any_of(ChaptersOf(part), [this](const Chapter& chapter) { return IsExpEvent(chapter.id); });
}

}  // namespace Manager::StorySelectData
