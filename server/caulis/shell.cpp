// Entering the event, its party, and the exchange of keys.
#include "data/caulis/beast_tables.h"
#include "data/caulis/dungeon_tables.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/boot/missed_results.h"
#include "server/caulis/caulis.h"
#include "server/caulis/drops.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

// An empty place in the party the client sends. It may occur more than once, as the check for
// doubles skips it.
constexpr int noRow = -1;

// The special treasures that can't drop any more, by the kind of reward.
Json LimitedItems(const Call& call, const Caulis& caulis) {
  // Kinds without an exhausted treasure get no entry at all, rather than an empty list.
  std::map<int, std::vector<int>> exhausted;
  for (const auto& limit : call.Master<CaulisSpeciapDropItemLimitTable>().GetInfoList(caulis.event))
    if (IsExhausted(call, limit)) exhausted[limit.type].push_back(limit.item_id);
  return ToJson(exhausted);
}

const Endpoint info("game/caulisInfo", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  // A run belongs to the device that began it. Entering from another one drops it, and the flag
  // makes the reply below tell the player.
  if (caulis.run && caulis.run->device != call.did) {
    caulis.run.reset();
    caulis.hasLostRun = true;
  }
  GainSympathy(call, 0);
  PayReachedCaulisTasks(call);
  call.Reply("caulis_tasks", CaulisTasksReply(call));
  call.Reply("explore_get_reward_count", ToJson(caulis.exploredToday));
  call.Reply("beast_interaction_data", ToJson(caulis.beast));
  // The flag is read and cleared in one step, so a loss is told once and not at the next visit.
  call.TellIf(std::exchange(caulis.hasLostRun, false), "transfer_dialog_flag");
  // Comes after the check of the device, so a run that was just dropped isn't reported as open.
  call.Reply("dungeon_data", DungeonReply(call));
  call.Reply("dungeon_high_scores", ToJson(caulis.highScores));
  const int prologue = CaulisEventData(call).prologue_id;
  UnlockStory(call, StoryType::Caulis, prologue);
  // The id is sent at each visit until the story counts as read; unlocking it above isn't enough
  // to end that.
  if (!call.State<Stories>().read[StoryType::Caulis].contains(prologue)) call.Reply("prologue_id", prologue);
});

const Endpoint updateParty("game/caulisDungeonPartyUpdate", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  // The run has taken over the party and its beast flag at the start, so the two would differ if
  // the party changed now.
  Require(!caulis.run, "a run is under way");
  const auto rows = call.Body<std::vector<int>>("dungeon_party");
  Require(rows.size() == caulis.party.size(), "a party has three places", WrongInput);
  // Doubles are found by character, not by row: if rows 4 and 9 lead to the same chara_id, the
  // second insert fails. A party of 4, -1, -1 passes.
  std::set<CharaId> members;
  for (const int row : rows)
    if (row != noRow)
      Require(
          members
              .insert(call.Master<MissionCharacterTable>(call.State<Characters>().Owned(row).mission_char_id).chara_id)
              .second,
          "a character has two places");
  // Stored only when all the rows have passed, empty places included.
  caulis.party = rows;
  call.Reply("beast_flag", HasEventCharacter(call, rows));
  GainSympathy(call, 0);
});

const Endpoint exchange("game/caulisKeyExchange", By::Player, [](Call& call) {
  const auto& constants = call.Master<CaulisGlobalTable>();
  const ItemID from = constants.GetExChangeCaulisKeyItemId(), to = ItemID(CaulisEventData(call).caulis_key_id);
  const int count = call.Count("exchange_key_count");
  // The client states how many it believes the player has. A repeated or outdated request no
  // longer matches once the first exchange has been paid.
  Require(call.Body<int>("original_key_count") == call.State<Items>().Count(from), "the counts differ", DataHasChanged);
  // Three items at a rate of 2 give 6 keys. The room for them is checked before the payment, so
  // that no items are spent on keys that can't be held.
  const int gained = count * constants.GetExchangeKeyRate();
  Require(gained <= RoomFor(call, {.type = RewardType::item, .id = int(to)}), "the player can't hold so many keys");
  call.Pay(from, count);
  call.Grant(to, gained);
});

}  // namespace

// An open run comes before a finished one, and a finished one counts only while its result is
// missed. Null also when the run belongs to another device. The pointer leads into the saved
// state, so it mustn't be used after the run is reset or replaced.
const CaulisRun* OpenRun(const Call& call) {
  const Caulis& caulis = call.State<Caulis>();
  const auto& run = caulis.run ? caulis.run : caulis.finished;
  if (!run || run->device != call.did) return nullptr;
  return caulis.run || IsResultMissed(call, dungeonReport) ? &*run : nullptr;
}

Json DungeonReply(const Call& call) {
  const Caulis& caulis = call.State<Caulis>();
  const CaulisRun* run = OpenRun(call);
  // There are two shapes of reply. A run whose `before` has members is answered with exactly that,
  // marked as having a result due; otherwise the object below is built from the current state.
  if (run && !run->before.Members().empty()) return Json(run->before).Set("is_result_due", true);
  return Json::Object({{"start_flag", run != nullptr},
                       {"beast_flag", run ? run->hasBeast : HasEventCharacter(call, caulis.party)},
                       {"retry_count", run ? run->retries : 0},
                       {"beast_blessing_type", caulis.blessing},
                       {"beast_blessing_clear_count", caulis.blessingClears},
                       {"total_clear_counts", ToJson(caulis.clears)},
                       {"clear_counts", ToJson(caulis.clearsToday)},
                       {"last_dungeon_id", caulis.lastDungeon},
                       {"limited_special_items", LimitedItems(call, caulis)}});
}

}  // namespace Server
