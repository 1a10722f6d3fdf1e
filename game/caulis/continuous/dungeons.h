// The older event of battles in a row: its dungeons, and the party that enters them. The ordeal rooms have replaced it;
// no calendar lists it any more.
#pragma once

#include "data/caulis/old_dungeon_tables.h"

namespace CaulisEvent {

struct ContinuousBattleDungeon : Manager::EventDungeon::Info {
  int clearCount = 0;

  bool IsEnoughChar(std::span<const Manager::MissionCharaId> characters) const;
};

class ContinuousBattleParty {
 public:
  explicit ContinuousBattleParty(std::vector<int> rows);  // filled up with, or cut to, three

  const std::vector<int>& PartyRowIdList() const { return rowIds; }
  bool IsCompletePartyMember() const;
  std::vector<Manager::MissionCharaId> GetMissionCharaIds() const;  // one for each place
  static int CalcBasePower(int rowId);

  int Power = 0, MaxHp = 0;

 private:
  std::vector<int> rowIds;
};

// What the player prepares on the event's top. The dungeon that was entered last is chosen again.
class ContinuousBattlePreScreenData {
 public:
  ContinuousBattlePreScreenData();  // of the current event

  const ContinuousBattleDungeon& Dungeon() const { return dungeons[size_t(selected)]; }
  const ContinuousBattleDungeon& Neighbour(int offset) const;  // in the ring
  void AddSelectDungeonNumber(int num);                        // 1: the next one
  void SaveSelectDungeon() const;
  bool IsUnlocked(const ContinuousBattleDungeon& dungeon) const;
  const ContinuousBattleDungeon* GetDungeon(int id) const;  // or null

  int GetKeyFreeCount() const;  // the chosen dungeon's own keys, which are used first
  static int GetKeyPaidCount();
  static Manager::ItemID PaidKey();
  bool IsEnoughKey() const { return GetKeyFreeCount() + GetKeyPaidCount() >= Dungeon().challenge_item_num; }

  std::vector<ContinuousBattleDungeon> dungeons;
  ContinuousBattleParty Party;

 private:
  int selected = 0;
};

bool IsChallenging();  // a run is under way

}  // namespace CaulisEvent
