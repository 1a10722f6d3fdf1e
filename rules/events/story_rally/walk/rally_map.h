// The map of a story rally: a chain of sets, each of one to three squares of which the player plays one. The client
// draws it, and the server checks reports against it.
//
// A walk begins with the branch set, where the player chooses a companion, goes on with the group's common sets and
// then with those of a course, whose last set is its epilogue. Where rows depend on the companion, the set has theirs.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/rally_tables.h"

namespace StoryRally {

enum class SquareType : int32_t { Script, DuoDialogue, MiniGame, Epilogue };  // also the index of its look

struct MapInfo {  // a square
  int scenarioId = -1;
  int iconPosition = 0;  // 1 to 3, from the left
  SquareType playType{};
};

struct MapOrderInfo {  // a set
  std::vector<MapInfo> infos;

  bool IsFork() const { return infos.size() > 1; }
};
using Map = std::vector<MapOrderInfo>;

struct MapTables {
  const Manager::EventStoryRallyGroupDetailTable& groupSteps;
  const Manager::EventStoryRallyCourseDetailTable& courseSteps;
  const EventStoryRallyScenarioTable& scenarios;
};

// Sets without a square for this companion are left out.
Map BranchOf(const MapTables& tables, int group);
Map CommonSetsOf(const MapTables& tables, int group, int companion);
Map SetsOf(const MapTables& tables, int course, int companion);

// The bonus of a walk's tea games on its reward, in per cent. Their rates multiply; it may be negative.
int MiniGameBonus(const Manager::EventStoryRallyGlobalTable& constants, Manager::EventId event,
                  const std::vector<StoryRallyMiniGameRank>& ranks);
int WithBonus(int count, int bonus);

}  // namespace StoryRally
