// The rules of parties of awakened characters.
#pragma once

#include "data/mission/character_rules.h"
#include "data/mission/nine_slots.h"

class Random;

namespace Awakened {

// ---- parties against disasters have ten slots: the leader, then three for each position

constexpr int leaderSlot = 0, slotCount = 10;
using Slots = std::array<int, slotCount>;  // row ids
// A select position is a slot's index within its position, 0 to 2. The leader stands alone, in the middle.
constexpr int leaderSelectPos = 1;
constexpr Slots emptyParty{noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow};

MissionCharaPosition GetMissionCharaPosition(int slot);
int GetMissionCharaPositionNum(MissionCharaPosition position);  // the position's first slot in the party
int GetMissionCharaPositionSerialNum(MissionCharaPosition position, int selectPos);  // the slot in the party
int SelectPosOf(int slot);
// The row ids of the position's members, by select position.
std::array<int, slotsPerPosition> RowsOf(const Slots& party, MissionCharaPosition position);

struct Candidate {
  int row = noRow;                // the character's row id
  std::array<bool, 3> mayTake{};  // whether it may fight at sky, land and marine
  int value = 0;                  // by which candidates are compared; the highest is the best
  Manager::Rarity rarity{};
  float eventBonus = 0;
};

// Forms the strongest party. If any candidate has an event bonus, the one with the highest gets a member's slot. The
// best of the others leads.
Slots FormParty(std::vector<Candidate> candidates, Random& chance);

// ---- parties for the training ground have nine slots, without a leader

// Fills the position with the fewest candidates first. Returns nothing if a slot would stay empty.
std::optional<NineSlots> TrainingAutoHensei(std::vector<Candidate> candidates);

}  // namespace Awakened
