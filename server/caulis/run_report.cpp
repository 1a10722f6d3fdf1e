/*
 * Turns what a client reports about a dungeon run into a RunReport, refusing what breaks the map's
 * rules and lowering numbers that are too high. TermsOf supplies the rate, the price in keys and
 * the map; ReadRunReport reads the rooms and lets Checks compare them with that map. The order
 * matters: the rooms are checked first, since the blessing relies on their kinds being right. The
 * damage of the battles comes last, because its limit needs the power summed up over the party.
 */
#include "server/caulis/run_report.h"

#include "core/contains.h"
#include "data/caulis/caulis_rules.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/dungeon_tables.h"
#include "data/mission/character_info_base.h"
#include "server/awakened/characters.h"
#include "server/base/to_json.h"

namespace Server {

namespace {

using RoomDetail = CaulisRoomDetail;
constexpr int treasure = 1;

// Keeps an absent field apart from a 0, as the checks ask whether a field was sent at all.
std::optional<int> Find(const Json& json, std::string_view name) {
  return json.Has(name) ? std::optional(json.Int(name)) : std::nullopt;
}

RoomDetail ReadRoom(int phase, const Json& json) {
  return {.phase_id = phase,
          .space_no = json.Int("space_no"),
          .quest_type = CaulisRoomType(json.Int("quest_type")),
          .treasure_type = Find(json, "treasure_type"),
          .drop_n = Find(json, "drop_n"),
          .drop_r = Find(json, "drop_r"),
          .disaster_rank = Find(json, "disaster_rank"),
          .beast_interaction_no = Find(json, "beast_interaction_no"),
          .drop_rarity_beast_skill = Find(json, "drop_rarity_beast_skill")};
}

struct Checks {
  const Call& call;
  const CaulisRun& run;
  const std::vector<CaulisRoom>& map;

  void Kind(const RoomDetail& room, const CaulisRoom& row) const {
    // Without the beast, its rooms turn into breaks: a beast_skill room of the map then has to be
    // reported as little_break, and a report of beast_skill is refused.
    const bool isForBeast = row.kind == CaulisRoomType::beast_contact || row.kind == CaulisRoomType::beast_skill;
    const auto kind = isForBeast && !run.hasBeast ? CaulisRoomType::little_break : row.kind;
    Require(room.quest_type == kind, "the room is of another kind");
    Require(room.disaster_rank.has_value() == (kind == CaulisRoomType::battle), "a disaster has lost its way");
    Require(!room.disaster_rank || Contains(row.disasterRanks, *room.disaster_rank), "the disaster's rank");
    Require(room.beast_interaction_no.has_value() == (kind == CaulisRoomType::beast_contact), "a contact elsewhere");
  }

  int MostTreasures(const RoomDetail& room) const {
    if (room.disaster_rank)
      return call.Master<CaulisDungeonDisasterTable>().GetInfo(int(run.dungeon), *room.disaster_rank).drop_max;
    // A bool becomes the count: one box for a room of the kind tresure whose treasure_type is 1,
    // or for a contact with the beast, otherwise 0.
    return room.quest_type == CaulisRoomType::tresure ? room.treasure_type == treasure
                                                      : room.beast_interaction_no.has_value();
  }

  void Treasures(RoomDetail& room) const {
    int most = MostTreasures(room);
    // Rare ones go first, so a report that claims too much loses normal ones. With most at 3,
    // drop_r at 2 and drop_n at 4, both rare ones stay and 1 normal one is left. The box from the
    // beast's skill is outside this limit.
    for (std::optional<int>* count : {&room.drop_r, &room.drop_n}) {
      if (!*count) continue;
      *count = AtMost(most, **count, "treasures of a room");
      most -= **count;
    }
    if (!room.drop_rarity_beast_skill) return;
    Require(run.hasBeast && room.disaster_rank && *room.disaster_rank != bossRank, "the beast wasn't there");
    Require(*room.drop_rarity_beast_skill == 1 || *room.drop_rarity_beast_skill == CaulisDropGroup::rare, "a rarity");
  }

  void Way(std::vector<RoomDetail>& rooms) const {
    // Phases have to run from 1 to last without a gap, and space_no has to change by exactly one:
    // from 3 the way leads to 2 or 4, not to 3 again. rooms must not be empty, as back() is read
    // at the end; ReadRunReport sees to that.
    int last = 0;
    for (const CaulisRoom& room : map) last = std::max(last, room.phase);
    Require(std::ssize(rooms) == last, "the run isn't finished");
    for (size_t i = 0; i < rooms.size(); ++i) {
      const auto row = std::ranges::find_if(
          map, [&](const auto& room) { return room.phase == int(i) + 1 && room.column == rooms[i].space_no; });
      Require(rooms[i].phase_id == int(i) + 1 && row != map.end(), "there is no such room");
      Require(i == 0 || std::abs(rooms[i].space_no - rooms[i - 1].space_no) == 1, "no way leads there");
      Kind(rooms[i], *row);
      Treasures(rooms[i]);
    }
    Require(rooms.back().disaster_rank == bossRank, "the last disaster");
  }

  // A disaster can lose no more than its HP, and the last blow.
  int Damage(const Json& battle, int partyPower) const {
    constexpr int strongestBlow = 10;  // times the party's power, with all skills
    const int hp = call.Master<CaulisDisasterTable>().GetInfo(battle.Int("disaster_id")).hp;
    // For 5000 HP and a party's power of 300, the most is 5000 + 10 * 300 = 8000, and a report of
    // 9000 counts as 8000.
    return AtMost(hp + strongestBlow * partyPower, battle.Int("damage_from_party"), "damage");
  }

  void Battles(const Json& battles, const std::vector<RoomDetail>& rooms) const {
    const auto fought = std::ranges::count_if(rooms, [](const auto& room) { return room.disaster_rank.has_value(); });
    Require(std::ssize(battles.Items()) <= fought, "more battles than disasters");  // opening strikes leave no report
    for (const Json& battle : battles.Items())
      for (const auto& [name, value] : battle.Members()) Require(value.Int() >= 0, "a negative number");
  }
};

}  // namespace

CaulisTerms TermsOf(const Call& call, const CaulisRun& run) {
  if (run.terms) return *run.terms;
  const int rate = call.Master<CaulisDungeonKeyRateTable>().GetInfo(run.keyRate).key_rate;
  CaulisTerms terms{.rate = rate, .keys = rate * call.Master<CaulisDungeonData>().GetInfo(run.dungeon).key_cost};
  // Places of the kind none are left out, so Way finds no room there. keys above is the whole
  // price: a rate of 3 and a key_cost of 2 make 6.
  for (const auto& room : call.Master<CaulisDungeonMap>().GetMap(run.map))
    if (room.quest_type != CaulisRoomType::none)
      terms.map.push_back({room.phase_id, room.space_no, room.quest_type, room.disaster_ranks});
  return terms;
}

RunReport ReadRunReport(const Call& call, const CaulisRun& run, const CaulisTerms& terms) {
  RunReport report{.lastHps = call.Body<std::vector<int>>("last_party_hps")};
  const Checks checks{call, run, terms.map};
  const auto floors = call.Body<std::map<int, std::map<int, Json>>>("caulis_dungeon_result_data");
  Require(floors.size() == 1 && floors.begin()->first == 1, "a run has one floor");
  for (const auto& [phase, room] : floors.at(1)) report.rooms.push_back(ReadRoom(phase, room));
  Require(!report.rooms.empty(), "no rooms");
  checks.Way(report.rooms);
  checks.Battles(call.body["battle_report"], report.rooms);
  Require(report.lastHps.size() == run.party.size(), "the party's HP");
  for (size_t i = 0; i < run.party.size(); ++i) {
    const CharacterInfoBase member = RecordOf(call.State<Characters>().Owned(run.party[i]));
    report.lastHps[i] = AtMost(CaulisHpOf(member), report.lastHps[i], "the party's HP");
    report.partyPower += CaulisPowerOf(member, call.Master<CaulisGlobalTable>());
  }

  if (call.body.Has("beast_blessing_type")) {
    const int blessing = call.Body<int>("beast_blessing_type");
    // Kind has made sure that a beast_skill room passes only in a run with the beast, so this
    // covers the beast's presence, too.
    const bool isGiven = std::ranges::count(report.rooms, CaulisRoomType::beast_skill, &RoomDetail::quest_type) > 0;
    Require(isGiven && blessing >= 1 && blessing <= int(CaulisBeastBlessingType::CaulisKeyReturn), "a blessing");
    report.blessing = CaulisBeastBlessingType(blessing);
  }
  report.skillBonus = call.body["final_battle_score"].Int("skill_bonus_power");
  Require(report.skillBonus >= 0, "a negative score");
  report.battles = Json::ItemList();
  // By value, since Set changes it. The stored battle carries the lowered damage, so the list and
  // report.damage agree.
  for (Json battle : call.body["battle_report"].Items()) {
    const int damage = checks.Damage(battle, report.partyPower);
    report.damage += damage;
    report.battles.Add(battle.Set("damage_from_party", damage));
  }
  return report;
}

}  // namespace Server
