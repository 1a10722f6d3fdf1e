// The indoor training place: item synthesis, and the exchange of items for En.
#include "data/house/synthesis_rules.h"
#include "data/master/global_info.h"
#include "data/master/lookups.h"
#include "data/tasks/irai_table.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {
namespace {

// The finish time is fixed at the start and saved, so whether a synthesis has ended is just a
// comparison with the clock, and nothing has to run when it does.
struct Running {
  DateTime start, finish;
  int richness = 0;  // the materials' rarities together
  MemberList<&Running::start, &Running::finish, &Running::richness> members;
};

// A slot without an entry is empty. Collect erases the entry, which frees the slot for the next
// start.
struct Synthesis {
  static constexpr auto savedAs = "synthesis";
  std::map<int, Running> running;  // by slot
  MemberList<&Synthesis::running> members;
};

// Describes a slot from the saved entry and the current time. An empty slot is NotComplete with
// null times, which is also what the client gets right after a collection.
Json SlotReply(const Call& call, int slot) {
  const auto& running = call.State<Synthesis>().running;
  Json data = Json::Object(
      {{"slot_id", slot}, {"status", SynthesisStatus::NotComplete}, {"start_time", nullptr}, {"finish_time", nullptr}});
  if (!running.contains(slot)) return data;
  const Running& one = running.at(slot);
  data.Set("status", call.now >= one.finish ? SynthesisStatus::Complete : SynthesisStatus::Synthesizing);
  return data.Set("start_time", ToJson(one.start)).Set("finish_time", ToJson(one.finish));
}

int AskedSlot(const Call& call) { return call.Count("synthesis_slot_id", synthesisSlotCount); }

// The reference points into the saved map, so it must not be used after Collect has erased the
// slot.
const Running& RunningIn(const Call& call, int slot) {
  const auto& running = call.State<Synthesis>().running;
  Require(running.contains(slot), "the slot is empty");
  return running.at(slot);
}

// Each item of that rarity that has begun and can be traded is equally likely.
ItemID DrawItem(Call& call, Rarity rarity) {
  const std::vector<ItemID> items = IdsWhere(call.Master<ItemTable>().GetAllItem(), [&](const ItemTable::Info& item) {
    return item.rarity == rarity && item.start <= call.now && IsTradable(item, item.end);
  });
  // Without this an empty list would be read at index 0.
  Require(!items.empty(), "no item of that rarity can be made");
  return items[call.chance.Int(0, int(items.size()))];
}

// Grants one item, the rarer the richer the materials were, and with luck up to two plain ones on top.
void Collect(Call& call, int slot) {
  constexpr int mostBonuses = 2, bonusPercent = 35;
  // The lot is 0 to 99. With a richness of 10, lots 0 to 9 give ssr, 10 to 69 sr and 70 to 99 r.
  // From 15 up, 7 * 15 = 105 covers every lot, so r no longer comes.
  const int richness = RunningIn(call, slot).richness, lot = call.chance.Int(0, 100);
  const auto give = [&](Rarity rarity, int count, bool isBonus) {
    const ItemID item = DrawItem(call, rarity);
    call.Grant(item, count);
    call.ReplyAdd("synthesis_result",
                  Json::Object({{"item_id", item}, {"item_count", count}, {"bonus_flag", isBonus}}));
  };
  give(lot < richness ? Rarity::ssr : lot < 7 * richness ? Rarity::sr : Rarity::r, 1, false);
  // The first failed roll ends the loop, so 65% get no bonus, 22.75% one and 12.25% both. The
  // upper bounds are exclusive: a bonus stays below sr and brings one or two pieces.
  for (int i = 0; i < mostBonuses && call.chance.Int(0, 100) < bonusPercent; ++i)
    give(Rarity(call.chance.Int(int(Rarity::n), int(Rarity::sr))), call.chance.Int(1, 3), true);
  call.State<Synthesis>().running.erase(slot);
  call.Progress(IraiType::ItemSynthesis);
}

// Ends a synthesis for one item, however long it still had to run, and collects it in the same
// call. An empty slot is refused before anything is paid.
void Shorten(Call& call, int slot) {
  const auto& item = call.Master<ItemTable>(call.Body<ItemID>("time_short_item"));
  Require(item.id == freeStones || item.id == paidStones || item.type == ItemType::synthesis_time_shortering,
          "that shortens nothing", WrongInput);
  if (call.now < RunningIn(call, slot).finish) call.Pay(item.id, 1);  // it may have ended while the player confirmed
  Collect(call, slot);
}

const Endpoint start("game/itemSynthesisStart", By::Player, [](Call& call) {
  const int slot = AskedSlot(call);
  const auto materials = call.Body<std::vector<ItemID>>("synthesis_items");
  Require(materials.size() == synthesisMaterialCount, "it takes five items", WrongInput);
  const GlobalInfo& global = call.Master<GlobalInfo>();
  Running running{call.now, call.now + TimeSpan::FromMinutes(global.Item_Synthesis_Time)};
  // A material that is listed twice is paid twice and counts twice towards the richness.
  for (const ItemID id : materials) {
    const auto& item = call.Master<ItemTable>(id);
    Require(IsSynthesisMaterial(item), "no material", WrongInput);
    call.Pay(id, 1);
    running.richness += int(item.rarity);
  }
  call.Pay(en, global.Item_Synthesis_En_Count);
  // emplace leaves an existing entry as it is and returns false, so a running synthesis is never
  // overwritten.
  Require(call.State<Synthesis>().running.emplace(slot, running).second, "the slot is taken");
  // Shorten needs the entry that was just made. It also collects, so the reply below then shows an
  // empty slot.
  if (call.body.Has("time_short_item")) Shorten(call, slot);
  call.Reply("synthesis_slot_data", SlotReply(call, slot));
});

const Endpoint end("game/itemSynthesisEnd", By::Player, [](Call& call) {
  const int slot = AskedSlot(call);
  // The same comparison as in SlotReply, so a slot that is shown as Complete can be collected.
  Require(call.now >= RunningIn(call, slot).finish, "it isn't finished");
  Collect(call, slot);
  call.Reply("synthesis_slot_data", SlotReply(call, slot));
});

const Endpoint shorten("game/itemSynthesisTimeShort", By::Player, [](Call& call) {
  const int slot = AskedSlot(call);
  Shorten(call, slot);
  call.Reply("synthesis_slot_data", SlotReply(call, slot));
});

const Endpoint trade("game/itemTrade", By::Player, [](Call& call) {
  const auto items = call.Body<std::map<ItemID, int>>("trade_items");
  Require(!items.empty(), "nothing to trade", WrongInput);
  // Summed in 64 bits and granted once at the end, cut to what the int of Grant can hold. Three
  // pieces at a trade_en of 50 add 150.
  int64_t total = 0;
  for (const auto& [id, count] : items) {
    const auto& item = call.Master<ItemTable>(id);
    Require(count > 0 && IsTradable(item, item.end), "that can't be traded", WrongInput);
    call.Pay(id, count);
    total += int64_t(count) * item.trade_en;
  }
  if (total > 0) call.Grant(en, int(std::min<int64_t>(total, INT32_MAX)));
});

// Empty slots are listed too, so the client gets one entry for each slot, in order.
const Hook home(When::Home, [](Call& call) {
  for (int slot = 1; slot <= synthesisSlotCount; ++slot) call.ReplyAdd("user/synthesis_data", SlotReply(call, slot));
});

}  // namespace
}  // namespace Server
