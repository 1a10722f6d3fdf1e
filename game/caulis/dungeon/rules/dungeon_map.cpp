/*
 * Fills in the random parts of a dungeon map and answers questions about the ways through it.
 * DrawMap first gives the battle rooms their ranks and traits, then goes through the rows in order
 * and settles the skill and beast rooms. The rows must list lower phases first, because DrawSkill
 * looks back at the rooms already made. Rooms form a grid in which a way leads from one phase to
 * the next by moving one column to either side; the path functions and DrawSkill share this rule.
 */
#include "caulis/dungeon/rules/dungeon_map.h"

#include <map>

#include "core/contains.h"
#include "core/random.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/event_tables.h"

using namespace Manager;

namespace CaulisEvent {

// Relies on skill_1 to skill_4 being consecutive values of the enum, as do SkillOf and the loop in
// DrawSkill.
bool IsSkillRoom(CaulisRoomType type) { return type >= CaulisRoomType::skill_1 && type <= CaulisRoomType::skill_4; }

// Expects a skill room: skill_1 gives the skill type with the value 1, skill_4 the one with 4.
CaulisSkillType SkillOf(CaulisRoomType type) { return CaulisSkillType(int(type) - int(CaulisRoomType::skill_1) + 1); }

namespace {

// Draws without putting back, so each index from 0 to count - 1 appears exactly once. A count of 0
// gives an empty list and draws nothing.
std::vector<size_t> ShuffledIndexes(size_t count, Random& chance) {
  std::vector<size_t> left(count), order;
  for (size_t i = 0; i < count; ++i) left[i] = i;
  while (!left.empty()) {
    const auto drawn = left.begin() + chance.Int(0, int(left.size()));
    order.push_back(*drawn);
    left.erase(drawn);
  }
  return order;
}

// Deals the traits of one rank in random order; starts over when all have been dealt.
class TraitDeck {
 public:
  TraitDeck(std::vector<CaulisCharacteristicGroupTable::Info> group, Random& chance)
      : traits(std::move(group)), order(ShuffledIndexes(traits.size(), chance)) {}
  // With the order 2, 0, 1, the fourth deal gives trait 2 again. An empty group gives 0, which
  // also avoids the remainder by zero.
  int Deal() { return traits.empty() ? 0 : int(traits[order[next++ % order.size()]].characteristic_id); }

 private:
  std::vector<CaulisCharacteristicGroupTable::Info> traits;
  // Must stay declared after traits: members are initialized in the order of declaration, and this
  // one needs the size of traits.
  std::vector<size_t> order;
  size_t next = 0;
};

void DrawDisasters(std::vector<MapRow>& rows, EventId event, const RunTables& tables, Random& chance) {
  constexpr int highestRoomRank = 3;
  // The pointers stay valid because rows isn't resized in this function.
  std::vector<MapRow*> candidates;
  for (MapRow& row : rows) {
    if (row.quest_type != CaulisRoomType::battle || row.disaster_ranks.empty()) continue;
    row.selected_disaster_rank = row.disaster_ranks[size_t(chance.Int(0, int(row.disaster_ranks.size())))];
    // Rooms with a higher rank keep the rank drawn here but get no trait.
    if (row.selected_disaster_rank <= highestRoomRank) candidates.push_back(&row);
  }
  std::map<int, TraitDeck> decks;
  for (const auto& rank : tables.disasterRanks.GetInfoList(event))
    if (!decks.contains(rank.rank))
      decks.emplace(rank.rank, TraitDeck(tables.traitGroups.GetInfo(rank.characteristic_group_id), chance));

  int ofTheEvent = tables.constants.GetYakusaiEventCharacteristAppearCount();
  // The rooms come in random order, so the event's trait lands on random ones. With a count of 2
  // and five rooms, two get it and the other three are dealt from the decks of their ranks.
  for (const size_t index : ShuffledIndexes(candidates.size(), chance)) {
    MapRow& row = *candidates[index];
    const auto deck = decks.find(row.selected_disaster_rank);
    if (ofTheEvent-- > 0)
      row.yakusai_characteristic = int(tables.events.GetEventCharacteristicId(event));
    else if (deck != decks.end())
      row.yakusai_characteristic = deck->second.Deal();
  }
}

// Excludes the skills of the rooms that lead here, then draws one of the skills that the map has least often.
CaulisRoomType DrawSkill(const std::vector<MapRow>& made, DungeonPlace place, Random& chance) {
  const auto skillAt = [&](int back, int aside) -> std::optional<CaulisRoomType> {
    const MapRow* row = RoomAt(made, {place.phase - back, place.room + aside});
    return row && IsSkillRoom(row->quest_type) ? std::optional(row->quest_type) : std::nullopt;
  };
  std::vector<CaulisRoomType> excluded;
  for (const int side : {1, -1}) {
    // Without a room on this side no way leads here from it, so the rooms behind it don't matter
    // either.
    if (!RoomAt(made, {place.phase - 1, place.room + side})) continue;
    if (const auto behind = skillAt(1, side)) {
      excluded.push_back(*behind);
      continue;
    }
    // The room between isn't a skill room, so the two rooms that lead to it count instead. Both
    // sides share the one in the middle column, so at most three different skills are excluded and
    // at least one of the four is left to draw.
    for (const auto& further : {skillAt(2, 2 * side), skillAt(2, 0)})
      if (further) excluded.push_back(*further);
  }
  std::vector<CaulisRoomType> rarest;
  int fewest = INT_MAX;
  for (int type = int(CaulisRoomType::skill_1); type <= int(CaulisRoomType::skill_4); ++type) {
    if (Contains(excluded, CaulisRoomType(type))) continue;
    const int count = int(std::ranges::count(made, CaulisRoomType(type), &MapRow::quest_type));
    // A lower count discards the skills collected so far, an equal one joins them. Counts of 2, 1,
    // 1 and 3 leave the second and third skill.
    if (count < fewest) rarest.clear();
    if (count <= fewest) rarest.push_back(CaulisRoomType(type));
    fewest = std::min(fewest, count);
  }
  return rarest.at(size_t(chance.Int(0, int(rarest.size()))));
}

}  // namespace

std::vector<MapRow> DrawMap(std::vector<MapRow> rows, EventId event, bool hasBeast, const RunTables& tables,
                            Random& chance) {
  DrawDisasters(rows, event, tables, chance);
  std::vector<MapRow> made;
  for (MapRow& row : rows) {
    const bool isForBeast =
        row.quest_type == CaulisRoomType::beast_skill || row.quest_type == CaulisRoomType::beast_contact;
    if (row.quest_type == CaulisRoomType::skill) row.quest_type = DrawSkill(made, {row.phase_id, row.space_no}, chance);
    if (isForBeast && !hasBeast) row.quest_type = CaulisRoomType::little_break;
    // Added after its type is settled, so that later rooms see the skill drawn here when they
    // exclude and count.
    made.push_back(row);
  }
  return made;
}

// The pointer leads into rows and is valid only as long as that vector isn't changed.
const MapRow* RoomAt(const std::vector<MapRow>& rows, DungeonPlace place) {
  const auto row = std::ranges::find_if(
      rows, [&](const MapRow& room) { return DungeonPlace{room.phase_id, room.space_no} == place; });
  return row == rows.end() ? nullptr : &*row;
}

bool IsMiddleSize(const std::vector<MapRow>& rows, DungeonPlace place) {
  // True for phases 1, 4, 7 and so on, and for the last phase even if it doesn't fit this pattern.
  return place.phase % movablePhases == 1 || place.phase == LastPhase(rows);
}

int LastPhase(const std::vector<MapRow>& rows) {
  return rows.empty() ? 0 : std::ranges::max(rows, {}, &MapRow::phase_id).phase_id;
}

// Works backwards from the target: it looks for a way to each of the two rooms below and appends
// the target to the one found. From phase 1, column 0, to phase 3, column 0, the way may pass
// column -1 or 1; if both rooms exist, the result is empty.
std::vector<DungeonPlace> GetRoomAndPath(const std::vector<MapRow>& rows, DungeonPlace party, DungeonPlace target) {
  if (target.phase <= party.phase) return {};
  std::vector<DungeonPlace> way;
  for (const int side : {-1, 1}) {
    const DungeonPlace below{target.phase - 1, target.room + side};
    if (below == party) return {target};
    if (!RoomAt(rows, below)) continue;
    auto wayBelow = GetRoomAndPath(rows, party, below);
    if (wayBelow.empty()) continue;
    if (!way.empty()) return {};
    way = std::move(wayBelow);
  }
  if (!way.empty()) way.push_back(target);
  return way;
}

// Works forwards and keeps the set of columns that can be reached in each phase, so several ways
// to one room do no harm. From column 0 these are at most -1 and 1, then -2, 0 and 2.
bool CanReach(const std::vector<MapRow>& rows, DungeonPlace party, DungeonPlace target) {
  std::vector<int> columns{party.room};
  for (int phase = party.phase + 1; phase <= target.phase; ++phase) {
    std::vector<int> next;
    for (const MapRow& row : rows)
      if (row.phase_id == phase && (Contains(columns, row.space_no - 1) || Contains(columns, row.space_no + 1)))
        next.push_back(row.space_no);
    columns = std::move(next);
  }
  // The phases are compared because for a target that isn't ahead the loop doesn't run, and
  // columns still holds the party's own column.
  return target.phase > party.phase && Contains(columns, target.room);
}

}  // namespace CaulisEvent
