// The map of a run: what is drawn when it begins, and the ways through its rooms.
#pragma once

#include "caulis/dungeon/rules/dungeon_save.h"
#include "caulis/dungeon/rules/run_tables.h"

class Random;

namespace CaulisEvent {

using MapRow = Manager::CaulisDungeonMap::Info;

constexpr int movablePhases = 3;  // so far ahead can a room be chosen

bool IsSkillRoom(Manager::CaulisRoomType type);
Manager::CaulisSkillType SkillOf(Manager::CaulisRoomType type);

// Draws each battle's rank and the trait that its disaster is weak to, and the skill of each skill room. Without the
// beast its rooms are rests.
std::vector<MapRow> DrawMap(std::vector<MapRow> rows, Manager::EventId event, bool hasBeast, const RunTables& tables,
                            Random& chance);

const MapRow* RoomAt(const std::vector<MapRow>& rows, DungeonPlace place);  // or null
bool IsMiddleSize(const std::vector<MapRow>& rows, DungeonPlace place);     // one that the player taps
int LastPhase(const std::vector<MapRow>& rows);

// The rooms from the party's next one to the target, one for each phase. None when no way or more than one leads there.
std::vector<DungeonPlace> GetRoomAndPath(const std::vector<MapRow>& rows, DungeonPlace party, DungeonPlace target);
bool CanReach(const std::vector<MapRow>& rows, DungeonPlace party, DungeonPlace target);  // by whatever way

}  // namespace CaulisEvent
