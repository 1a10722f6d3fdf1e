// The state of a run through an ordeal room. It is saved on the device, so that the player can leave at any time and
// resume the run.
#pragma once

#include <array>

#include "caulis/dungeon/rules/disaster_battle.h"
#include "data/caulis/dungeon_run.h"
#include "data/caulis/dungeon_tables.h"

namespace CaulisEvent {

enum class BeastSympathySkills : int32_t { None, SurpriseAttack, TreasureBox, Heal };

struct DungeonPlace {  // a room on the map
  int phase = 0, room = 0;
  bool operator==(const DungeonPlace&) const = default;
};

// The save is a text that contains these members by name and in this order.
struct DungeonSaveData {
  static constexpr int none = -1;

  int mapId = none, playDungeonId = 0;
  std::vector<Manager::CaulisDungeonMap::Info> mapInfos;  // the map with everything that was drawn for this run
  std::vector<int> clearedPhaseId, clearedRoomId;
  std::vector<Manager::CaulisDungeonProcessData::RoomDetail> clearedRoomDetails;  // one for each phase
  std::array<int, 3> partyMiniKyaraIds{}, partyHp{};
  std::array<int, 4> skillValues{};  // in the order of CaulisSkillType
  int NormalItemCount = 0, RareItemCount = 0;
  std::array<int, 4> BeastSkillCount{};    // by BeastSympathySkills
  int LastGetBlessingType = none;          // the blessing that the player has accepted in this run
  int NewBeastBlessingType = 0;            // a blessing that is offered, while the player hasn't decided yet
  std::vector<BattleReport> battelReport;  // newest first
  int actualPhaseid = 1, actualRoomId = 5;
  int nextPhaseId = none, nextRoomId = none;  // the room that the player has chosen, until it is finished
  std::optional<BattleResult> battleResult;   // set until the battle has been shown completely
  std::optional<BattleInfo> battleInfo;
  int disasterRank = 0;
  int useKeyRate = 0;  // a row's id in CaulisDungeonKeyRateTable
  // How often the player has paid to continue; the server counts one more if the game was closed right after a payment.
  int usedRetries = 0;

  // False while the server's reply to the start is missing: the save then holds only the chosen room and key rate.
  bool HasBegun() const { return mapId != none; }
  void SetNextRoom(DungeonPlace room) { nextPhaseId = room.phase, nextRoomId = room.room; }
  // Replaces the details of the same phase.
  void AddCleardRoomDetail(const Manager::CaulisDungeonProcessData::RoomDetail& detail);
  // Moves the party into the room that it had chosen.
  void FinishRoom(const Manager::CaulisDungeonProcessData::RoomDetail& detail);
  void AddBeastSkillCount(BeastSympathySkills skill) { ++BeastSkillCount.at(size_t(skill)); }
  void DeleteBattleResult();
  std::vector<BattleReport> GetBattleReportExclusionNotBattle() const;  // without battles that had no turn
  DungeonPlace Position() const { return {actualPhaseid, actualRoomId}; }
};

std::string WriteSave(const DungeonSaveData& save);
// Throws JsonError if the text is no save, or if the map lacks the room where the party stands.
DungeonSaveData ReadSave(std::string_view text);

// Reads and writes the save on this device.
namespace CaulisDungeonSaveController {
void Save(const DungeonSaveData& save);
std::optional<DungeonSaveData> Load();  // also restores the player's choice of room and key rate in the store
std::optional<DungeonSaveData> GetSaveData();
}  // namespace CaulisDungeonSaveController

}  // namespace CaulisEvent
