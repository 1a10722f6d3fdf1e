// CaulisBattleInfo: the player's state in the former event of consecutive battles: the map, the party's position and
// its battles. Its screens (former/caulis) still read this, though no calendar contains the event any more and no
// reply fills this record. Runs of today's Caulis event are kept in DungeonSaveData.
#pragma once

#include "data/caulis/dungeon_tables.h"
#include "data/caulis/old_dungeon_tables.h"

namespace Manager {

struct CaulisBattleInfo {
  using RoomType = CaulisRoomType;
  using BuffId = DungeonBuffId;
  enum class MapType : int32_t { left = 1, right };
  enum class FinalJudgeStatus : int32_t { lose = -1, notBattle, win, bosswin };

  // A dungeon has floors, a floor has phases, and the party passes through one room of each phase.
  struct MapPosition {
    int floor = 0, phase = 0, room = 0;
    bool operator==(const MapPosition&) const = default;
  };

  struct DungeonRoom {
    DungeonRoom() = default;
    explicit DungeonRoom(CaulisDungeonMap::Info row) : info(std::move(row)) {}
    int phaseId() const { return info.phase_id; }
    int roomId() const { return info.space_no; }
    RoomType roomType() const { return info.quest_type; }

    CaulisDungeonMap::Info info;
    bool IsCleared = false;
    bool IsMiddleSize = false;
    bool IsSelecting = false;  // tapped once
    bool IsDisable = false;    // it can no longer be chosen
  };
  struct DungeonPhase {
    int PhaseId = 0;
    std::vector<DungeonRoom> RoomList;
    DungeonRoom* GetRoom(int roomId);  // or null
  };
  struct DungeonMap {
    CaulisBattleInfo::DungeonRoom* GetRoom(int phaseId, int roomId);  // or null
    DungeonPhase* GetPhase(int phaseId);                              // or null

    Manager::MapId MapId{};
    std::vector<DungeonPhase> PhaseList;
  };
  struct DungeonClearRecord {
    int DungeonId = 0, ClearCount = 0;
  };

  struct UserDungeonData {
    static constexpr int mayStart = 40;  // the value of Status while there is no run

    int Status = 0;
    std::vector<DungeonClearRecord> DungeonClearRecordInfo;
    std::vector<int> DungeonParty;  // row ids of awakened characters
    std::vector<BuffId> AcquiredDungeonLimitedBuffIds, ChoiceDungeonLimitedBuffIds;
    Manager::DungeonId CurrentDungeonId{};
    std::vector<MapType> RoomTypeIds;

    DungeonMap dungeonMap;
    MapPosition currentMapPosition, goalMapPosition;

    std::vector<MissionCharaId> GetDungeonParty() const;
    void SetMapData(DungeonMap map) { dungeonMap = std::move(map); }
    void SetCurrentMapPosition(int floorId, int phaseId, int roomId) {
      currentMapPosition = {floorId, phaseId, roomId};
    }
    void UpdateMapCurrentRoom(int currentFloorId, int currentPhaseId, int currentRoomId);
    void UpdateGoalMapPosition(int floorId, int phaseId, int roomId);
    DungeonRoom* currentRoom() { return GetRoomInfo(currentMapPosition.phase, currentMapPosition.room); }  // or null
    DungeonRoom* GetRoomInfo(int phaseId, int roomId) { return dungeonMap.GetRoom(phaseId, roomId); }      // or null
    bool IsInRoom(const DungeonRoom& room) const;
  };

  struct DungeonRoomSelectInfo {  // the result of entering a room
    RoomType SpaceType{};
    std::vector<CaulisBattleInfo::BuffId> BuffIdList;
    CaulisBattleInfo::BuffId BuffId{};
    std::vector<int> newRewardIds;
  };

  struct DungeonBattleStartInfo {  // the result of a battle
    struct DropItem {
      int Type = 0, Id = 0, Count = 0;
    };
    bool ClearFlag = false;
    std::vector<int> PartyCharasPower, PartyCharasSpecialBonusValue;
    int PartyPowerBuffRate = 0, PartyPowerDebuffRate = 0;
    int GetEventPt = 0;
    float ConstantBuffEffectValue = 0, GetConstantBuffEffectValue = 0, ConstantBuffEffectValueTotal = 0;
    std::vector<DropItem> DropItems;
    std::vector<int> newRewardIds;
  };

  bool IsWin() const { return int(FinalJudgeResult) > 0; }
  void FinalJudgeStatusReset() { FinalJudgeResult = FinalJudgeStatus::notBattle; }

  int PartyMaxHp = 0, PartyActualHp = 0, PartyPower = 0;
  int EnemyId = 0, ModelNo = 0;
  int EnemyMaxHp = 0, EnemyActualHp = 0, EnemyActualHpBeforeBattle = 0;
  int LoseCount = 0;
  FinalJudgeStatus FinalJudgeResult{};
  UserDungeonData userDungeonData;
  std::optional<DungeonBattleStartInfo> DungeonBattleStartInfos;
  std::optional<DungeonRoomSelectInfo> DungeonRoomSelectInfos;
  std::vector<int> dungeonAcquiredRewardIds;
};

}  // namespace Manager
