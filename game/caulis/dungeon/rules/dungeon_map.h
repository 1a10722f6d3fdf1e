// The map of a run: what is randomly drawn when the run begins, and the ways through its rooms. A phase is a row of
// rooms, from the bottom up.
#pragma once

#include "caulis/dungeon/rules/dungeon_save.h"
#include "caulis/dungeon/rules/run_tables.h"

class Random;

namespace CaulisEvent {

using MapRow = Manager::CaulisDungeonMap::Info;

constexpr int movablePhases = 3;  // how many phases ahead the player can choose a room

bool IsSkillRoom(Manager::CaulisRoomType type);
Manager::CaulisSkillType SkillOf(Manager::CaulisRoomType type);

// Draws the disaster's rank and weakness (a trait) for each battle room, and the skill of each skill room. Without the
// beast in the party, its rooms become resting places.
std::vector<MapRow> DrawMap(std::vector<MapRow> rows, Manager::EventId event, bool hasBeast, const RunTables& tables,
                            Random& chance);

const MapRow* RoomAt(const std::vector<MapRow>& rows, DungeonPlace place);  // null if there is none
// Whether the player may choose this room; the others are only passed on the way.
bool IsMiddleSize(const std::vector<MapRow>& rows, DungeonPlace place);
int LastPhase(const std::vector<MapRow>& rows);

// The rooms from the party's next one to the target, one per phase. Empty if there is no way, or more than one.
std::vector<DungeonPlace> GetRoomAndPath(const std::vector<MapRow>& rows, DungeonPlace party, DungeonPlace target);
bool CanReach(const std::vector<MapRow>& rows, DungeonPlace party, DungeonPlace target);  // by any way

}  // namespace CaulisEvent
