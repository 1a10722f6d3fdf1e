// The rules of parties of awakened characters. They need no store, so the server shares them.
#pragma once

#include "data/mission/character_rules.h"
#include "data/mission/my_mini_parties.h"

class Random;

namespace Awakened {

// ---- ten slots against disasters: the leader, then three for each position

using Slots = Manager::MyMiniParties::Slots;
constexpr int leaderSlot = 0, slotCount = 10, slotsPerPosition = 3;
constexpr int leaderSelectPos = 1;  // a select position is a slot's place within its position; the leader is central
constexpr Slots emptyParty{noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow};

MissionCharaPosition GetMissionCharaPosition(int slot);
int GetMissionCharaPositionNum(MissionCharaPosition position);                       // its first slot
int GetMissionCharaPositionSerialNum(MissionCharaPosition position, int selectPos);  // that slot
int SelectPosOf(int slot);
std::array<int, slotsPerPosition> RowsOf(const Slots& party, MissionCharaPosition position);  // by select position

struct Candidate {
  int row = noRow;
  std::array<bool, 3> mayTake{};  // sky, land, marine
  int value = 0;                  // the more the better
  Manager::Rarity rarity{};
  float eventBonus = 0;
};

// The best one leads. Before that the best of those with an event bonus, if any has one, gets a member's slot.
Slots FormParty(std::vector<Candidate> candidates, Random& chance);

// ---- nine slots in the training ground

struct NineSlots {
  static constexpr int bulk = -1;  // as a select position: taps fill and empty the position's slots in turn

  std::array<std::array<int, slotsPerPosition>, 3> rows{
      {{noRow, noRow, noRow}, {noRow, noRow, noRow}, {noRow, noRow, noRow}}};

  void UpdateRowId(MissionCharaPosition position, int selectPos, int rowId);         // it leaves the place that it had
  bool CheckDiffPos(MissionCharaPosition position, int selectPos, int rowId) const;  // it has such a place
  bool Holds(MissionCharaPosition position, int rowId) const;
  bool CheckNullCardInMissionPos(MissionCharaPosition position) const { return Holds(position, noRow); }
  std::vector<int> MembersFrom(MissionCharaPosition first) const;  // those of this position, then the others
};

// Fills the position with the fewest candidates first; nothing when a slot would stay empty.
std::optional<NineSlots> TrainingAutoHensei(std::vector<Candidate> candidates);

}  // namespace Awakened
