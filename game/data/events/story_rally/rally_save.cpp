/*
 * Stores two separate JSON records in the device's settings: the walk under way, and the groups of
 * each event whose opening effect was played. Every change is written with SaveJson or Delete and
 * then completed by Save. Data of an unexpected shape is treated as absent, so the caller starts
 * afresh.
 */
#include "data/events/story_rally/rally_save.h"

#include "core/json.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "util/debug.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

namespace Manager::StoryRallySaveController {

constexpr std::string_view walk = Util::PPKeys::StoryRallySaveData,
                           openings = Util::PPKeys::StoryRallyGroupUnlockEffectData;

void SetSaveData(const StoryRallySaveData& data) {
  Util::SaveJson(walk, Json::Object({{"EventId", data.EventId},
                                     {"EffectiveSelectId", data.EffectiveSelectId},
                                     {"CourseId", data.CourseId},
                                     {"PeekScenarioId", data.PeekScenarioId},
                                     {"PlayCount", data.PlayCount}})
                           .Write());
  Util::Save();
}

// The handler covers the whole body, so a JsonError from loading or from any member leads to an
// empty result. A member that is merely missing becomes -1 and doesn't spoil the others.
std::optional<StoryRallySaveData> GetSaveData() try {
  const std::optional<Json> text = Util::LoadJson(walk);
  if (!text || !text->IsObject()) return {};
  return StoryRallySaveData{text->Int("EventId", -1), text->Int("EffectiveSelectId", -1), text->Int("CourseId", -1),
                            text->Int("PeekScenarioId", -1), text->Int("PlayCount", -1)};
} catch (const JsonError& error) {
  Debug::LogWarningFormat("savedata 読み込み失敗 {0}", error.what());
  return {};
}

void DeleteSaveData() {
  Util::Delete(walk);
  Util::Save();
}

// {"PlayedGroupIds":{"EVENT":[GROUP, ...]}}
constexpr std::string_view played = "PlayedGroupIds";

// Returns an empty object for anything unusable, so that SetGroupUnlockEffectPlayed can add to the
// result without further checks.
static Json PlayedGroups() {
  const std::optional<Json> text = Util::LoadJson(openings);
  if (!text || !text->IsObject() || !text->Has(played) || !(*text)[played].IsObject()) return Json::Object();
  return (*text)[played];
}

// An unreadable list counts as empty for this event alone; the lists of other events aren't
// affected.
static std::vector<int> GroupsOf(const Json& events, EventId event) try {
  return Reply::IdsOf(events, std::to_string(int(event)));
} catch (const JsonError& error) {
  Debug::LogWarningFormat("グループ開放演出フラグ 読み込み失敗 {0}", error.what());
  return {};
}

bool IsGroupUnlockEffectPlayed(EventId event, int group) { return Contains(GroupsOf(PlayedGroups(), event), group); }

void SetGroupUnlockEffectPlayed(EventId event, const std::vector<int>& groups) {
  if (groups.empty()) return;
  // The record holds all events, so it is loaded, changed for one event and written back whole. If
  // event 7 has [1,2] and the groups are 2 and 3, its new list is [1,2,3].
  Json events = PlayedGroups();
  std::vector<int> known = GroupsOf(events, event);
  for (const int group : groups) AddIfMissing(known, group);
  events.Set(std::to_string(int(event)), known);
  Util::SaveJson(openings, Json::Object({{std::string(played), events}}).Write());
  Util::Save();
}

}  // namespace Manager::StoryRallySaveController
