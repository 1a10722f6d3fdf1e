// An older event, in which a party fights battles in a row: its dungeons, and the party that enters them. The ordeal
// rooms (caulis/ordeal) have replaced it.
#pragma once

#include "data/caulis/old_dungeon_tables.h"

namespace CaulisEvent {

struct ContinuousBattleDungeon : Manager::EventDungeon::Info {
  int clearCount = 0;

  // Whether the characters include the one that the dungeon requires, if any.
  bool IsEnoughChar(std::span<const Manager::MissionCharaId> characters) const;
};

class ContinuousBattleParty {
 public:
  explicit ContinuousBattleParty(std::vector<int> rows);  // made exactly three: missing rows are added as empty places

  const std::vector<int>& PartyRowIdList() const { return rowIds; }
  bool IsCompletePartyMember() const;
  std::vector<Manager::MissionCharaId> GetMissionCharaIds() const;  // one for each place of the party
  static int CalcBasePower(int rowId);

  int Power = 0, MaxHp = 0;

 private:
  std::vector<int> rowIds;
};

// The player's choices on the event's top screen. The dungeon that was entered last is selected again.
class ContinuousBattlePreScreenData {
 public:
  ContinuousBattlePreScreenData();  // reads the current event

  const ContinuousBattleDungeon& Dungeon() const { return dungeons[size_t(selected)]; }
  const ContinuousBattleDungeon& Neighbour(int offset) const;  // the dungeons form a ring
  void AddSelectDungeonNumber(int num);                        // 1 selects the next dungeon, -1 the previous one
  void SaveSelectDungeon() const;
  bool IsUnlocked(const ContinuousBattleDungeon& dungeon) const;
  const ContinuousBattleDungeon* GetDungeon(int id) const;  // null for an unknown id

  int GetKeyFreeCount() const;  // keys that fit only the selected dungeon; they are used up before the bought ones
  static int GetKeyPaidCount();
  static Manager::ItemID PaidKey();
  bool IsEnoughKey() const { return GetKeyFreeCount() + GetKeyPaidCount() >= Dungeon().challenge_item_num; }

  std::vector<ContinuousBattleDungeon> dungeons;
  ContinuousBattleParty Party;

 private:
  int selected = 0;
};

bool IsChallenging();  // whether the player has started a run and not finished it

}  // namespace CaulisEvent
