/*
 * Finds phases and rooms of a dungeon map by their ids and records where the party is and where it
 * is heading. Positions are kept as bare ids and are not checked against the map; a room is looked
 * up through its phase, and an unknown phase or room gives null.
 */
#include "data/caulis/caulis_battle_info.h"

#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "util/debug.h"

namespace Manager {

using Data = CaulisBattleInfo;

Data::DungeonRoom* Data::DungeonPhase::GetRoom(int roomId) {
  const auto room = std::ranges::find(RoomList, roomId, &DungeonRoom::roomId);
  // The pointer leads into RoomList itself, so changes reach the map, but it dangles once that
  // vector reallocates or SetMapData replaces the map.
  return room == RoomList.end() ? nullptr : &*room;
}

Data::DungeonPhase* Data::DungeonMap::GetPhase(int phaseId) {
  const auto phase = std::ranges::find(PhaseList, phaseId, &DungeonPhase::PhaseId);
  return phase == PhaseList.end() ? nullptr : &*phase;
}

Data::DungeonRoom* Data::DungeonMap::GetRoom(int phaseId, int roomId) {
  DungeonPhase* phase = GetPhase(phaseId);
  return phase ? phase->GetRoom(roomId) : nullptr;
}

std::vector<MissionCharaId> Data::UserDungeonData::GetDungeonParty() const {
  std::vector<MissionCharaId> forms;
  for (const int rowId : DungeonParty) forms.push_back(Store().my_mini->GetCardInfo(rowId)->card_id);
  return forms;
}

void Data::UserDungeonData::UpdateMapCurrentRoom(int currentFloorId, int currentPhaseId, int currentRoomId) {
  SetCurrentMapPosition(currentFloorId, currentPhaseId, currentRoomId);
  Debug::LogFormat("現在位置更新。floorId:{}, phaseId: {}, roomId:{}", currentFloorId, currentPhaseId, currentRoomId);
}

void Data::UserDungeonData::UpdateGoalMapPosition(int floorId, int phaseId, int roomId) {
  goalMapPosition = {floorId, phaseId, roomId};
  Debug::LogFormat("目的地更新。floorId:{}, phaseId: {}, roomId:{}", floorId, phaseId, roomId);
}

bool Data::UserDungeonData::IsInRoom(const DungeonRoom& room) const {
  // The floor is not compared: a room with the same phase and number counts, whatever the current
  // floor is.
  return currentMapPosition.phase == room.phaseId() && currentMapPosition.room == room.roomId();
}

}  // namespace Manager
