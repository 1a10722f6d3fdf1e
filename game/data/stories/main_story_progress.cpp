/*
 * Turns parts of server replies into state about the main story, and derives more from it with the
 * master tables. The constructors read the JSON. UpdateLastUnlockMainChapterId and UpdateReadInfo
 * then look up tables and the player's unlocked and read stories through Store(), so those must be
 * current before either runs. The share constructor calls UpdateReadInfo itself and so has the
 * same need.
 */
#include "data/stories/main_story_progress.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/scenario_select_info.h"
#include "util/json_extension.h"

namespace Manager {

using namespace StorySelectData;

MainScenarioCompensationInfo::MainScenarioCompensationInfo(const Json& compensation)
    : event_key_num(compensation.Int("event_key_num", 0)), free_mana_num(compensation.Int("free_mana_num", 0)) {}

// ---- key experience

MainScenarioExp::MainScenarioExp(const Json& user) {
  for (const Json& entry : Reply::ItemsOf(user, "main_scenario_exp"))
    dic[entry.Int("key_exp_id", 0)] = entry.Int("user_exp", 0);
}

int MainScenarioExp::GetExp(int id) const { return dic.contains(id) ? dic.at(id) : -1; }

// Returns whether the player has reached the chapter: its last story is unlocked, and one of its started stories has an
// unlocked key story and lacks no experience.
static bool IsReached(MainScenarioChapterId chapter, const OrderedMap<int, int>& experience) {
  const DataManager& store = Store();
  const HomeData::ScenarioSelectInfo& stories = *store.scenario_select_info;
  const auto& scenarios = store.main_scenario_table->GetScenarioChapterList(chapter);
  // back() needs a chapter with at least one story, so the test for an empty list has to come
  // first.
  if (scenarios.empty() || !stories.MainIsUnlock(scenarios.back().id)) return false;

  const DateTime now = store.GetAcutalServerTime();
  for (const MainScenarioTable::Info& scenario : scenarios) {
    // Stories are taken to be in order of their start, so the first one still to come ends the
    // search.
    if (now < scenario.start_time) break;
    const MainScenarioKeyExpTable::Info& key = store.main_scenario_key_exp_Table->GetInfo(scenario.key_exp_id);
    const int* exp = experience.Find(scenario.key_exp_id);
    // A missing entry counts as enough here, although GetExp reports it as -1. With a key_exp of
    // 100, no entry or 100 passes and 99 doesn't.
    if (key.key_scenario_id != 0 && stories.MainIsUnlock(key.key_scenario_id) && (!exp || *exp >= key.key_exp))
      return true;
  }
  return false;
}

void MainScenarioExp::UpdateLastUnlockMainChapterId(float part) {
  const MainScenarioChapterTable& chapters = *Store().main_scenario_chapter_table;
  int& last = expLastUnlockMainChapterId;
  // The loop doesn't stop at a match, so the last reached chapter in the list's order wins, even
  // if an earlier one isn't reached.
  for (const auto& chapter : chapters.GetScenarioPartChapterList(part))
    if (IsReached(chapter.id, dic)) last = int(chapter.id);

  const bool isNextUnpublished = !chapters.IsChapter(MainScenarioChapterId(last + 1)) &&
                                 chapters.GetSingleScenarioChapter(MainScenarioChapterId(last)).final_flag == 0;
  // Points one past the table when the story is to go on: if last is 12, there is no chapter 13
  // and chapter 12 isn't final, the result is 13.
  if (isNextUnpublished) ++last;
}

// ---- sharing

MainScenarioShareRewardReceiveInfo::MainScenarioShareRewardReceiveInfo(const Json& data) : IsInit(true) {
  for (const Json& part : Reply::ItemsOf(data, "share_reward_received_part_ids"))
    receivePartIdList.push_back(JsonExtension::GetFloat(part));
  // Only these parts are checked at the start; another part is noted only by its own call of
  // UpdateReadInfo.
  for (const float part : {1.f, 1.5f, 2.f}) UpdateReadInfo(part);
}

void MainScenarioShareRewardReceiveInfo::UpdateReadInfo(float part_id) {
  if (Store().main_scenario_table->GetScenarioIsReadByPartId(part_id)) AddIfMissing(readPartIdList, part_id);
}

void MainScenarioShareRewardReceiveInfo::UpdateReceiveInfo(float part_id) {
  // A part that isn't noted is ignored without a sign, so after the player finishes a part,
  // UpdateReadInfo has to run before this.
  if (HasReadAll_PartId(part_id)) AddIfMissing(receivePartIdList, part_id);
}

bool MainScenarioShareRewardReceiveInfo::HasReadAll_PartId(float part_id) const {
  return Contains(readPartIdList, part_id);
}
bool MainScenarioShareRewardReceiveInfo::HasReceive_PartId(float part_id) const {
  return Contains(receivePartIdList, part_id);
}

}  // namespace Manager
