/*
 * Keeps a party as a grid of row ids, three slots for each of three positions, with noRow in the
 * empty ones. UpdateRowId makes the player's changes and takes a character out of its old slot
 * before it enters a new one. Gaps are kept, not closed up, in editing as in writing.
 */
#include "data/mission/nine_slots.h"

#include "core/json.h"

namespace Awakened {

// In the order of IndexOf: sky is 1 in the enumeration and so has index 0, land 1, marine 2.
constexpr std::array memberNames{"sky", "land", "marine"};

NineSlots NineSlots::Read(const Json& party) {
  NineSlots slots;
  for (const MissionCharaPosition position : memberPositions) {
    const char* name = memberNames[IndexOf(position)];
    const auto& members = party[name].Items();
    // Must precede the copying, which would otherwise write past the end of the position's array.
    if (members.size() > slotsPerPosition) throw JsonError(fmt::format("\"{}\" has too many members", name));
    for (size_t i = 0; i < members.size(); ++i) slots.rows[IndexOf(position)][i] = members[i].Int();
  }
  return slots;
}

Json NineSlots::Write() const {
  Json party = Json::Object();
  WriteTo(party);
  return party;
}

// Empty slots are written as -1 too, so that Read puts each member back into the same slot.
void NineSlots::WriteTo(Json& party) const {
  for (const MissionCharaPosition position : memberPositions)
    party.Set(memberNames[IndexOf(position)], Json::ItemList(At(position).begin(), At(position).end()));
}

void NineSlots::UpdateRowId(MissionCharaPosition position, int selectPos, int rowId) {
  auto& edited = rows.at(IndexOf(position));
  const bool leaves = selectPos == bulk && std::ranges::count(edited, rowId);
  // With bulk, a position holding 7, -1, 9 takes character 4 as 7, 4, 9, while character 7 leaves
  // it as -1, -1, 9. A slot number outside 0 to 2 throws before anything has changed.
  const auto place = selectPos == bulk ? std::ranges::find(edited, noRow) : &edited.at(size_t(selectPos));
  // The position is full: the character keeps the slot that it has elsewhere.
  if (!leaves && place == edited.end()) return;
  // Must come before the new slot is written, or it would erase the new entry as well.
  for (auto& members : rows) std::ranges::replace(members, rowId, noRow);
  if (!leaves) *place = rowId;
}

bool NineSlots::CheckDiffPos(MissionCharaPosition position, int selectPos, int rowId) const {
  const auto& edited = At(position);
  const bool isThere = selectPos == bulk ? std::ranges::count(edited, rowId) : edited.at(size_t(selectPos)) == rowId;
  // Members() leaves out empty slots, so the answer for noRow is false.
  return !isThere && std::ranges::count(Members(), rowId);
}

bool NineSlots::Holds(MissionCharaPosition position, int rowId) const {
  return std::ranges::count(At(position), rowId);
}

bool NineSlots::Holds(int rowId) const {
  return std::ranges::any_of(memberPositions, [&](auto position) { return Holds(position, rowId); });
}

std::vector<int> NineSlots::MembersFrom(MissionCharaPosition first) const {
  auto positions = memberPositions;
  // The other positions keep their order: land first gives land, sky, marine.
  std::ranges::stable_partition(positions, [first](MissionCharaPosition position) { return position == first; });
  std::vector<int> members;
  for (const MissionCharaPosition position : positions)
    std::ranges::remove_copy(At(position), std::back_inserter(members), noRow);
  return members;
}

// The remaining members don't move up, and isGone is not asked about empty slots.
void NineSlots::EmptyWhere(const std::function<bool(int)>& isGone) {
  for (auto& members : rows)
    for (int& row : members)
      if (row != noRow && isGone(row)) row = noRow;
}

}  // namespace Awakened
