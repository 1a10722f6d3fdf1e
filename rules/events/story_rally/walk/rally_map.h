// The map of a story rally (see rally_tables.h): a chain of sets. A set has one to three squares, of which the player
// plays one. The client draws it, and the server checks reports against it.
//
// A walk begins with the branch set, where the player chooses a companion, goes on with the group's common sets and
// then with those of a course, whose last set is its epilogue. Where the tables have a row for each companion,
// the set holds only the square of the chosen one.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/rally_tables.h"

namespace StoryRally {

// What the player does on a square. The number is also the index of the square's picture.
enum class SquareType : int32_t { Script, DuoDialogue, MiniGame, Epilogue };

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

// The bonus on a walk's reward for the results of its tea games, in per cent. The rates of the results are multiplied;
// the bonus may be negative.
int MiniGameBonus(const Manager::EventStoryRallyGlobalTable& constants, Manager::EventId event,
                  const std::vector<StoryRallyMiniGameRank>& ranks);
int WithBonus(int count, int bonus);  // the reward's count with the bonus

}  // namespace StoryRally
