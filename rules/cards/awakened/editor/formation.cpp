/*
 * Converts between slot numbers and positions, and fills parties automatically. FormParty seats a
 * leader and members in ten slots and may leave some empty; TrainingAutoHensei fills nine slots or
 * returns nothing. Both go through the candidates from the highest value down and never move one
 * who is already seated.
 */
#include "cards/awakened/editor/formation.h"

#include "core/shuffle.h"

namespace Awakened {

using enum MissionCharaPosition;

static bool IsMembers(MissionCharaPosition position) { return position >= sky && position <= marine; }

// ---- ten slots

MissionCharaPosition GetMissionCharaPosition(int slot) {
  // With three slots to a position, slot 5 gives 4 / 3 + 1 = 2. Slots beyond the last position
  // count as marine.
  return slot <= leaderSlot ? leader : std::min(marine, MissionCharaPosition((slot - 1) / slotsPerPosition + 1));
}

int GetMissionCharaPositionNum(MissionCharaPosition position) {
  return IsMembers(position) ? 1 + slotsPerPosition * int(IndexOf(position)) : leaderSlot;
}

int GetMissionCharaPositionSerialNum(MissionCharaPosition position, int selectPos) {
  return position == leader ? leaderSlot : GetMissionCharaPositionNum(position) + selectPos;
}

// The place within the position, from 0: slot 5 gives 4 % 3 = 1.
int SelectPosOf(int slot) { return slot == leaderSlot ? leaderSelectPos : (slot - 1) % slotsPerPosition; }

std::array<int, slotsPerPosition> RowsOf(const Slots& party, MissionCharaPosition position) {
  // The leader stands alone in the middle of the three.
  if (position == leader) return {noRow, party[leaderSlot], noRow};
  const auto first = size_t(GetMissionCharaPositionNum(position));
  return {party[first], party[first + 1], party[first + 2]};
}

// Takes the first free slot whose position suits the candidate. If there is none, the party stays
// as it is and the candidate is left out.
static void SetAutoChara(Slots& party, const Candidate& candidate) {
  for (int slot = leaderSlot + 1; slot < slotCount; ++slot) {
    if (party[slot] != noRow || !candidate.mayTake[IndexOf(GetMissionCharaPosition(slot))]) continue;
    party[slot] = candidate.row;
    return;
  }
}

Slots FormParty(std::vector<Candidate> candidates, Random& chance) {
  Shuffle(candidates, chance);  // breaks ties
  std::ranges::stable_sort(candidates, std::greater(),
                           [](const auto& one) { return std::pair(one.value, one.rarity); });

  Slots party = emptyParty;
  // Of several with the same highest bonus this finds the first, which after sorting is the one of
  // highest value.
  const auto eventPick = std::ranges::max_element(candidates, {}, &Candidate::eventBonus);
  if (eventPick != candidates.end() && eventPick->eventBonus > 0) {
    // Seated before the others, so that they can't take its slot and it doesn't become the leader.
    SetAutoChara(party, *eventPick);
    candidates.erase(eventPick);
  }
  for (const Candidate& candidate : candidates) {
    if (party[leaderSlot] == noRow)
      party[leaderSlot] = candidate.row;
    else
      SetAutoChara(party, candidate);
  }
  return party;
}

// ---- nine slots

std::optional<NineSlots> TrainingAutoHensei(std::vector<Candidate> candidates) {
  // Positions that the fewest candidates can take are filled first, before others use those
  // candidates up. If 5, 3 and 9 suit them, the order is 1, 0, 2.
  std::array<size_t, 3> positions{0, 1, 2};
  std::ranges::stable_sort(positions, {}, [&](size_t position) {
    return std::ranges::count_if(candidates, [=](const Candidate& one) { return one.mayTake[position]; });
  });
  std::ranges::stable_sort(candidates, std::greater(), &Candidate::value);
  NineSlots party;
  for (const size_t position : positions)
    for (int& row : party.rows[position]) {
      // The candidates are sorted, so the first that fits has the highest value.
      const auto best = std::ranges::find_if(candidates, [=](const Candidate& one) { return one.mayTake[position]; });
      // A single slot that can't be filled means no party at all.
      if (best == candidates.end()) return {};
      row = best->row;
      candidates.erase(best);
    }
  return party;
}

}  // namespace Awakened
