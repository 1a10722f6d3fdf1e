// The state of a run through an ordeal room, which is also its save: a run can be left at any time and taken up again.
#pragma once

#include <array>

#include "caulis/dungeon/rules/disaster_battle.h"
#include "data/caulis/dungeon_run.h"
#include "data/caulis/dungeon_tables.h"

namespace CaulisEvent {

enum class BeastSympathySkills : int32_t { None, SurpriseAttack, TreasureBox, Heal };

struct DungeonPlace {  // a room of the map
  int phase = 0, room = 0;
  bool operator==(const DungeonPlace&) const = default;
};

// The names and their order are those of the stored text.
struct DungeonSaveData {
  static constexpr int none = -1;

  int mapId = none, playDungeonId = 0;
  std::vector<Manager::CaulisDungeonMap::Info> mapInfos;  // as the run has drawn them
  std::vector<int> clearedPhaseId, clearedRoomId;
  std::vector<Manager::CaulisDungeonProcessData::RoomDetail> clearedRoomDetails;  // one for each phase
  std::array<int, 3> partyMiniKyaraIds{}, partyHp{};
  std::array<int, 4> skillValues{};  // in the order of CaulisSkillType
  int NormalItemCount = 0, RareItemCount = 0;
  std::array<int, 4> BeastSkillCount{};    // by BeastSympathySkills
  int LastGetBlessingType = none;          // taken in this run
  int NewBeastBlessingType = 0;            // offered, and not decided yet
  std::vector<BattleReport> battelReport;  // the newest first
  int actualPhaseid = 1, actualRoomId = 5;
  int nextPhaseId = none, nextRoomId = none;  // chosen, and not finished
  std::optional<BattleResult> battleResult;   // of a battle that hasn't been shown to its end
  std::optional<BattleInfo> battleInfo;
  int disasterRank = 0;
  int useKeyRate = 0;
  int usedRetries = 0;  // the server may know of one more, paid just before the game was killed

  bool HasBegun() const { return mapId != none; }  // else only room and rate are chosen: the start awaits its reply
  void SetNextRoom(DungeonPlace room) { nextPhaseId = room.phase, nextRoomId = room.room; }
  void AddCleardRoomDetail(const Manager::CaulisDungeonProcessData::RoomDetail& detail);  // replaces that of its phase
  void FinishRoom(const Manager::CaulisDungeonProcessData::RoomDetail& detail);           // the party stands there now
  void AddBeastSkillCount(BeastSympathySkills skill) { ++BeastSkillCount.at(size_t(skill)); }
  void DeleteBattleResult();
  std::vector<BattleReport> GetBattleReportExclusionNotBattle() const;
  DungeonPlace Position() const { return {actualPhaseid, actualRoomId}; }
};

std::string WriteSave(const DungeonSaveData& save);
// Throws JsonError for a text that is no save, or one without the room where the party stands.
DungeonSaveData ReadSave(std::string_view text);

// The save on this device.
namespace CaulisDungeonSaveController {
void Save(const DungeonSaveData& save);
std::optional<DungeonSaveData> Load();  // also brings the player's choices of room and rate back
std::optional<DungeonSaveData> GetSaveData();
}  // namespace CaulisDungeonSaveController

}  // namespace CaulisEvent
