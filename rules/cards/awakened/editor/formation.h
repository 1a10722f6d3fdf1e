// The rules of parties of awakened characters. They need no store, so the server shares them.
#pragma once

#include "data/mission/character_rules.h"
#include "data/mission/my_mini_parties.h"
#include "data/mission/nine_slots.h"

class Random;

namespace Awakened {

// ---- ten slots against disasters: the leader, then three for each position

using Slots = Manager::MyMiniParties::Slots;
constexpr int leaderSlot = 0, slotCount = 10;
constexpr int leaderSelectPos = 1;  // a select position is a slot's place within its position; the leader is central
constexpr Slots emptyParty{noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow, noRow};

MissionCharaPosition GetMissionCharaPosition(int slot);
int GetMissionCharaPositionNum(MissionCharaPosition position);                       // the position's first slot
int GetMissionCharaPositionSerialNum(MissionCharaPosition position, int selectPos);  // the party's slot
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

// Fills the position with the fewest candidates first; nothing when a slot would stay empty.
std::optional<NineSlots> TrainingAutoHensei(std::vector<Candidate> candidates);

}  // namespace Awakened
