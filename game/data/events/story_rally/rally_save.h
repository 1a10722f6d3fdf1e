// What this device remembers of the story rally: the walk that is under way, so that it can go on after a restart, and
// the countries whose opening was shown.
#pragma once

#include "util/ids.h"

namespace Manager {

struct StoryRallySaveData {  // -1: none
  int EventId = -1;
  int EffectiveSelectId = -1;  // id of the character who walks along
  int CourseId = -1;
  int PeekScenarioId = -1;  // id of the short extra story that the walk plays
  // How often the course had been finished before this walk; if the server has a higher count, this walk is over.
  int PlayCount = -1;
  bool operator==(const StoryRallySaveData&) const = default;
};

namespace StoryRallySaveController {

void SetSaveData(const StoryRallySaveData& data);
std::optional<StoryRallySaveData> GetSaveData();  // returns nothing if there is no walk, or if it can't be read
void DeleteSaveData();

bool IsGroupUnlockEffectPlayed(EventId event, int group);
void SetGroupUnlockEffectPlayed(EventId event, const std::vector<int>& groups);

}  // namespace StoryRallySaveController

}  // namespace Manager
