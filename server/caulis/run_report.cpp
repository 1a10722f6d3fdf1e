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
constexpr int treasure = 1, trap = 2;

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

  void Kind(const RoomDetail& room, const CaulisDungeonMap::Info& row) const {
    const bool isForBeast =
        row.quest_type == CaulisRoomType::beast_contact || row.quest_type == CaulisRoomType::beast_skill;
    const auto kind = isForBeast && !run.hasBeast ? CaulisRoomType::little_break : row.quest_type;
    Require(room.quest_type == kind, "the room is of another kind");
    Require(room.disaster_rank.has_value() == (kind == CaulisRoomType::battle), "a disaster has lost its way");
    Require(!room.disaster_rank || Contains(row.disaster_ranks, *room.disaster_rank), "the disaster's rank");
    Require(room.beast_interaction_no.has_value() == (kind == CaulisRoomType::beast_contact), "a contact elsewhere");
  }

  void Treasures(const RoomDetail& room) const {
    const int64_t normal = room.drop_n.value_or(0), rare = room.drop_r.value_or(0);
    Require(normal >= 0 && rare >= 0, "less than no treasures");
    int least = 0, most = 0;
    if (room.disaster_rank) {
      const auto& battle = call.Master<CaulisDungeonDisasterTable>().GetInfo(int(run.dungeon), *room.disaster_rank);
      least = battle.drop_min;
      most = battle.drop_max;
    } else if (room.quest_type == CaulisRoomType::tresure) {
      Require(room.treasure_type == treasure || room.treasure_type == trap, "neither a treasure nor a trap");
      least = most = room.treasure_type == treasure;
    } else if (room.beast_interaction_no) {
      most = 1;
    }
    Require(normal + rare >= least && normal + rare <= most, "the number of treasures");
    if (!room.drop_rarity_beast_skill) return;
    Require(run.hasBeast && room.disaster_rank && *room.disaster_rank != bossRank, "the beast wasn't there");
    Require(*room.drop_rarity_beast_skill == 1 || *room.drop_rarity_beast_skill == CaulisDropGroup::rare, "a rarity");
  }

  void Way(const std::vector<RoomDetail>& rooms) const {
    const auto map = call.Master<CaulisDungeonMap>().GetMap(run.map);
    const int last = std::ranges::max(map, {}, &CaulisDungeonMap::Info::phase_id).phase_id;
    Require(std::ssize(rooms) == last, "the run isn't finished");
    for (size_t i = 0; i < rooms.size(); ++i) {
      const auto row = call.Master<CaulisDungeonMap>().GetInfo(run.map, rooms[i].phase_id, rooms[i].space_no);
      Require(rooms[i].phase_id == int(i) + 1 && row.quest_type != CaulisRoomType::none, "there is no such room");
      Require(i == 0 || std::abs(rooms[i].space_no - rooms[i - 1].space_no) == 1, "no way leads there");
      Kind(rooms[i], row);
      Treasures(rooms[i]);
    }
    Require(rooms.back().disaster_rank == bossRank, "the last disaster");
  }

  // A disaster can lose no more than its HP, and the last blow.
  int Damage(const Json& battle, int partyPower) const {
    constexpr int strongestBlow = 10;  // times the party's power, with all skills
    const int damage = battle.Int("damage_from_party");
    const int hp = call.Master<CaulisDisasterTable>().GetInfo(battle.Int("disaster_id")).hp;
    Require(damage <= hp + int64_t(strongestBlow) * partyPower, "more damage than the disaster has HP");
    return damage;
  }

  void Battles(const Json& battles, const std::vector<RoomDetail>& rooms) const {
    const auto fought = std::ranges::count_if(rooms, [](const auto& room) { return room.disaster_rank.has_value(); });
    Require(std::ssize(battles.Items()) <= fought, "more battles than disasters");  // opening strikes leave no report
    for (const Json& battle : battles.Items()) {
      bool isThere = false;
      for (int rank = 1; rank <= bossRank; ++rank) {
        const int group = call.Master<CaulisDungeonDisasterTable>().GetInfo(int(run.dungeon), rank).disaster_group_id;
        isThere |= call.Master<CaulisDisasterGroupTable>().GetInfo(group, battle.Int("disaster_id")).disaster_id != 0;
      }
      Require(isThere, "the disaster lives elsewhere");
      for (const auto& [name, value] : battle.Members()) Require(value.Int() >= 0, "a negative number");
    }
  }
};

}  // namespace

RunReport ReadRunReport(const Call& call, const CaulisRun& run) {
  RunReport report{.lastHps = call.Body<std::vector<int>>("last_party_hps"), .battles = call.body["battle_report"]};
  const Checks checks{call, run};
  const auto floors = call.Body<std::map<int, std::map<int, Json>>>("caulis_dungeon_result_data");
  Require(floors.size() == 1 && floors.begin()->first == 1, "a run has one floor");
  for (const auto& [phase, room] : floors.at(1)) report.rooms.push_back(ReadRoom(phase, room));
  Require(!report.rooms.empty(), "no rooms");
  checks.Way(report.rooms);
  checks.Battles(report.battles, report.rooms);
  Require(report.lastHps.size() == run.party.size(), "the party's HP");
  for (size_t i = 0; i < run.party.size(); ++i) {
    const CharacterInfoBase member = RecordOf(call.State<Characters>().Owned(run.party[i]));
    Require(report.lastHps[i] >= 0 && report.lastHps[i] <= CaulisHpOf(member), "the party's HP");
    report.partyPower += CaulisPowerOf(member, call.Master<CaulisGlobalTable>());
  }

  if (call.body.Has("beast_blessing_type")) {
    const int blessing = call.Body<int>("beast_blessing_type");
    const bool isGiven = std::ranges::count(report.rooms, CaulisRoomType::beast_skill, &RoomDetail::quest_type) > 0;
    Require(isGiven && blessing >= 1 && blessing <= int(CaulisBeastBlessingType::CaulisKeyReturn), "a blessing");
    report.blessing = CaulisBeastBlessingType(blessing);
  }
  report.skillBonus = call.body["final_battle_score"].Int("skill_bonus_power");
  Require(report.skillBonus >= 0, "a negative score");
  for (const Json& battle : report.battles.Items()) report.damage += checks.Damage(battle, report.partyPower);
  return report;
}

}  // namespace Server
