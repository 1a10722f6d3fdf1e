// Runs through the ordeal rooms: they begin, stop and go on after a defeat. Keys are paid when a run is finished.
#include "core/contains.h"
#include "data/caulis/caulis_rules.h"
#include "server/boot/missed_results.h"
#include "server/caulis/caulis.h"
#include "server/caulis/drops.h"
#include "server/caulis/run_report.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

// Marks an empty place in the party; a run can't start while one is left.
constexpr int noRow = -1;

// The lock is built from two counts: today's clears of this room and the total clears of the room
// named by its key_dungeon.
void RequireOpen(const Caulis& caulis, const CaulisDungeonData::Info& room, int keyRate) {
  const RoomLock lock =
      LockOf(room, ValueAt(caulis.clearsToday, room.dungeon_id), ValueAt(caulis.clears, DungeonId(room.key_dungeon)));
  Require(lock.IsOpen(), "the room is locked");
  // A daily limit below 1 means there is none. Otherwise the rate is held against the clears that
  // remain: with 2 left, a rate of 2 passes and 3 is refused.
  Require(room.clear_count_limit_per_day < 1 || keyRate <= lock.remaining, "the rate is beyond today's clears");
}

MapId DrawMap(Call& call, const CaulisDungeonData::Info& room) {
  const auto maps = call.Master<CaulisDungeonMapGroupTable>().GetInfoList(room.map_group_id);
  return MapId(DrawRow(call, maps).map_id);
}

// Replaces an open run: the player knows nothing of it when the reply to its start was lost.
const Endpoint start("game/caulisDungeonStart", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  Require(!Contains(caulis.party, noRow), "the party isn't full");
  const auto& room = call.Master<CaulisDungeonData>().GetInfo(call.Body<DungeonId>("dungeon_id"));
  // An unknown id shows itself by the default dungeon_id in the row, so this must come before the
  // row is used.
  Require(room.dungeon_id != DungeonId(), "there is no such room", WrongInput);
  const auto& event = CaulisEventData(call);
  const auto rates = OpenKeyRates(room, call.Master<CaulisDungeonKeyRateTable>(), event.key_rate_open_time, call.now);
  const auto rate = std::ranges::find(rates, call.Body<int>("key_rate_id"), &CaulisDungeonKeyRateTable::Info::id);
  Require(rate != rates.end(), "the rate isn't open");
  RequireOpen(caulis, room, rate->key_rate);
  // The keys are only counted here, not taken. A cost of 2 at a rate of 3 asks for 6.
  Require(call.State<Items>().Count(ItemID(event.caulis_key_id)) >= room.key_cost * rate->key_rate, "too few keys");

  // The whole run is assigned at once, so fields not named here, such as the retries, fall back to
  // their defaults instead of carrying over from the run before.
  caulis.run = CaulisRun{.dungeon = room.dungeon_id,
                         .keyRate = rate->id,
                         .map = DrawMap(call, room),
                         .party = caulis.party,
                         .hasBeast = HasEventCharacter(call, caulis.party),
                         .device = call.did};
  // The terms are worked out from the stored run, so its other fields have to be set first.
  caulis.run->terms = TermsOf(call, *caulis.run);
  call.Reply("map_ids", std::vector{int(caulis.run->map)});
  call.Reply("clear_count", ValueAt(caulis.clears, room.dungeon_id));
  GainSympathy(call, 0);
});

const Endpoint stop("game/caulisDungeonStop", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  // Read before the reset below, which would lose the id. Without a run the reply is 0, and
  // stopping is no error.
  call.Reply("dungeon_id", caulis.run ? int(caulis.run->dungeon) : 0);
  caulis.run.reset();
  // OpenRun still offers a finished run while its result counts as missed, so the report has to go
  // along with the run.
  ForgetResult(call, dungeonReport);
  GainSympathy(call, 0);
});

const Endpoint goOn("game/caulisDungeonContinue", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  Require(caulis.run.has_value(), "there is no run");
  Require(call.Body<ItemID>("item_id") == freeStones, "only mana stones count", WrongInput);
  // A request that is repeated after a lost reply carries the old count and is refused instead of
  // being paid twice: the first sends 1 and makes it 2, the second sends 1 again and fails.
  Require(call.Body<int>("retry_count") == caulis.run->retries, "the counts differ");
  call.Pay(freeStones, call.Master<CaulisGlobalTable>().GetContinueManaIshiCount());
  call.Reply("retry_count", ++caulis.run->retries);
  call.Reply("dungeon_id", int(caulis.run->dungeon));
  GainSympathy(call, 0);
});

}  // namespace

}  // namespace Server
