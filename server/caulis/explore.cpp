// Explorations of the tower: who goes, when they are back, and what they bring.
#include "core/contains.h"
#include "data/caulis/explore_rules.h"
#include "server/awakened/characters.h"
#include "server/boot/missed_results.h"
#include "server/caulis/caulis.h"
#include "server/caulis/drops.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

namespace {

using Slot = CaulisExploreSlotTable::SlotDateInfo;

constexpr int noRow = -1;

// The lookup's answer is told apart by its slot_id: a row with slot_id 0 means that the table
// doesn't have the requested slot. The endpoints below ask here before they use the id as a key,
// so unknown slots leave no entries in the saved maps.
const Slot& RequestedSlot(const Call& call) {
  const Slot& slot = call.Master<CaulisExploreSlotTable>().GetSlotInfo(call.Body<int>("slot_id"));
  Require(slot.slot_id != 0, "there is no such slot", WrongInput);
  return slot;
}

// Gives an iterator into caulis.explorations, or its end when nobody has left the slot. One match
// is enough, since start refuses a slot that is away already. Adding or erasing an exploration
// makes the iterator invalid.
auto FindExploration(Caulis& caulis, const Slot& slot) {
  return std::ranges::find(caulis.explorations, slot.slot_id, &CaulisExploration::slot_id);
}

bool IsAway(Caulis& caulis, const Slot& slot) { return FindExploration(caulis, slot) != caulis.explorations.end(); }

// ---- parties

bool IsInOtherSlot(const Caulis& caulis, const Slot& slot, int row) {
  return std::ranges::any_of(
      caulis.explorers, [&](const auto& party) { return party.first != slot.slot_id && Contains(party.second, row); });
}

const Endpoint updateParty("game/caulisExplorePartyUpdate", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  const Slot& slot = RequestedSlot(call);
  const auto rows = call.Body<std::vector<int>>("explore_party");
  Require(rows.size() == (slot.IsForBeast() ? 1 : 3), "a slot has another number of places", WrongInput);
  Require(!IsAway(caulis, slot), "they are away");
  // Compares characters and not rows, because two owned rows can be forms of one character.
  // insert(...).second is false when the chara_id is there already.
  std::set<CharaId> members;
  for (const int row : rows) {
    if (row == noRow) continue;
    const auto& form = call.Master<MissionCharacterTable>(call.State<Characters>().Owned(row).mission_char_id);
    Require(MayExplore(form, slot.IsForBeast(), CaulisEventData(call).character_id), "they can't go there");
    Require(!IsInOtherSlot(caulis, slot, row), "they are in another party");
    Require(members.insert(form.chara_id).second, "a character has two places");
  }
  // Reached once the whole list has passed, so a refused request leaves the former party as it
  // was. Places with noRow are stored too: a party may be saved half filled, and start is what
  // refuses it then.
  caulis.explorers[slot.slot_id] = rows;
});

// ---- away and back

CaulisHaul HaulOf(const Call& call, const CaulisExploration& exploration) {
  // The haul fixed at the start wins, so later changes to the tables don't touch an exploration
  // under way. start calls this before a haul is set and so gets the numbers to keep. An
  // exploration without a haul is reckoned from the present tables.
  if (exploration.haul) return *exploration.haul;
  const auto& time =
      call.Master<CaulisExploreSlotTimeTable>().GetSlotTimeDateInfo(exploration.slot_id, exploration.slot_time_no);
  const bool withBeast = call.Master<CaulisExploreSlotTable>().GetSlotInfo(exploration.slot_id).IsForBeast();
  const ExploreGains gains = GainsOf(time, withBeast, exploration.mp_boost_flag);
  return {gains.keys, gains.rankExp, gains.sympathy, time.drop_box_min, time.drop_box_max};
}

const Endpoint start("game/caulisExploreStart", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  const Slot& slot = RequestedSlot(call);
  const auto& time =
      call.Master<CaulisExploreSlotTimeTable>().GetSlotTimeDateInfo(slot.slot_id, call.Body<int>("slot_time_no"));
  Require(time.slot_time_no != 0, "there is no such time", WrongInput);
  const auto party = call.Body<std::vector<int>>("explore_party");
  // For a slot without a party, operator[] adds an empty list, and an empty request would equal
  // it, hence the first test. The members must also come in the same order as in the last
  // updateParty.
  Require(!party.empty() && party == caulis.explorers[slot.slot_id], "that isn't the slot's party");
  Require(!Contains(party, noRow), "the party isn't full");
  Require(!IsAway(caulis, slot), "they are away");
  // exploredToday grows in collect and not here. That is enough, since a slot can't have a second
  // exploration open before the first is collected or stopped.
  Require(RewardsLeft(slot.reward_count_limit, caulis.exploredToday[slot.slot_id]) != 0, "nothing is left for today");
  const DateTime finish = call.now + TimeSpan::FromMinutes(time.explore_time_minutes);
  Require(finish <= caulis.turnEnd, "the event ends before", EndsAfterEvent);

  const bool isBoosted = call.Body<bool>("mp_boost_flag");
  call.PayTp(time.consume_tp);
  if (isBoosted) call.PayMp(time.consume_mp);
  CaulisExploration exploration{slot.slot_id, time.slot_time_no, isBoosted, finish};
  exploration.haul = HaulOf(call, exploration);
  caulis.explorations.push_back(exploration);
  call.Reply("explore_finish_time", ToJson(finish));
  call.Reply("user/params", ParamsReply(call));
});

std::vector<RewardInfo> DrawTreasures(Call& call, const CaulisHaul& haul, const CaulisEventDataInfo& event) {
  std::vector<RewardInfo> treasures;
  // The number of boxes is drawn once, before the loop counts down. The upper bound is exclusive,
  // hence the + 1: for 1 to 3 boxes it is Int(1, 4).
  for (int boxes = call.chance.Int(haul.leastBoxes, haul.mostBoxes + 1); boxes > 0; --boxes)
    treasures.push_back(DrawTreasure(call, event.caulis_drop_group_id_explore));
  return treasures;
}

std::string ResultOf(int slot) { return fmt::format("game/caulisExploreEnd {}", slot); }

// Sympathy may have grown since the result was kept.
void RenewResult(Call& call, const Slot& slot) {
  const Caulis& caulis = RenewCaulis(call);
  call.Reply("explore_get_reward_count", ToJson(caulis.exploredToday));
  if (!slot.IsForBeast()) return;
  // Has to be read before the two values are overwritten. The gain stays and the pair moves up to
  // the present total: a kept result from 100 to 130, repeated when sympathy is 150, is sent as
  // 120 to 150. GainSympathy with 0 adds nothing but renews caulis_common.
  const int gained = call.reply.Int("after_sympathy_exp") - call.reply.Int("before_sympathy_exp");
  call.Reply("before_sympathy_exp", caulis.sympathy - gained);
  call.Reply("after_sympathy_exp", caulis.sympathy);
  GainSympathy(call, 0);
}

const Endpoint collect("game/caulisExploreEnd", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  const Slot& slot = RequestedSlot(call);
  const auto found = FindExploration(caulis, slot);
  // A client that lost the reply asks again when the exploration is gone; it gets the kept reply
  // and nothing is granted twice. If the slot has been sent out anew, an exploration is found and
  // its finish time decides.
  if (found == caulis.explorations.end() && RepeatResult(call, ResultOf(slot.slot_id))) return RenewResult(call, slot);
  Require(found != caulis.explorations.end() && found->finish_time <= call.now, "nobody is back");
  // A copy, because erase destroys the element that found points to. collected remembers it, so
  // that OpenExplorations and PayExplorations can come back to it if the player has missed the
  // result.
  const CaulisExploration exploration = *found;
  caulis.explorations.erase(found);
  caulis.collected[slot.slot_id] = exploration;
  ++caulis.exploredToday[slot.slot_id];

  const CaulisEventDataInfo& event = CaulisEventData(call);
  const CaulisHaul gains = HaulOf(call, exploration);
  const std::vector<RewardInfo> drops = DrawTreasures(call, gains, event);
  AddRankExp(call, gains.rankExp);
  if (gains.keys > 0) call.Grant(ItemID(event.caulis_key_id), gains.keys);
  for (const RewardInfo& drop : drops) call.Grant(drop);
  if (slot.IsForBeast()) {
    call.Reply("before_sympathy_exp", caulis.sympathy);
    GainSympathy(call, gains.sympathy);
    call.Reply("after_sympathy_exp", caulis.sympathy);
  }
  ProgressCaulis(call, CaulisTask::explorations);

  call.Reply("mp_boost_flag", exploration.mp_boost_flag);
  call.Reply("user_rank_exp", gains.rankExp);
  call.Reply("caulis_key_count", gains.keys);
  call.Reply("explore_get_reward_count", ToJson(caulis.exploredToday));
  call.Reply("drop_items", ToJson(drops));
  call.Reply("user/params", ParamsReply(call));
  call.MoveReply("items", "user/items");
  KeepResult(call, ResultOf(slot.slot_id));
});

const Endpoint stop("game/caulisExploreStop", By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  const auto found = FindExploration(caulis, RequestedSlot(call));
  // The opposite of collect: at finish_time itself, collect is allowed and this is not. The day's
  // count stays as it was, and what start took isn't given back.
  Require(found != caulis.explorations.end() && call.now < found->finish_time, "nobody is away");
  caulis.explorations.erase(found);
});

}  // namespace

std::vector<CaulisExploration> OpenExplorations(const Call& call) {
  const Caulis& caulis = call.State<Caulis>();
  std::vector<CaulisExploration> open = caulis.explorations;
  for (const auto& [slot, exploration] : caulis.collected)
    if (IsResultMissed(call, ResultOf(slot))) open.push_back(exploration);
  return open;
}

Json PayExplorations(Call& call, const CaulisEventDataInfo& event) {
  const int rankBefore = call.State<Params>().rank;
  Json paid = Json::ItemList();
  // collect has granted these already. They are listed from the kept reply, without a second
  // grant.
  for (const auto& [slot, exploration] : call.State<Caulis>().collected)
    if (const auto missed = ForgetResult(call, ResultOf(slot)))
      paid.Add(LateRewards(missed->Int("user_rank_exp"), (*missed)["drop_items"]));
  // exchange empties the list before anything is paid, so no exploration can be paid twice.
  // finish_time isn't looked at: parties still away earn their full haul.
  for (const CaulisExploration& exploration : std::exchange(call.State<Caulis>().explorations, {})) {
    const CaulisHaul gains = HaulOf(call, exploration);
    const std::vector<RewardInfo> drops = DrawTreasures(call, gains, event);
    // Keys are turned into money here instead of being granted: 3 keys with a trade_en of 500 give
    // 1500.
    const int money = gains.keys * call.Master<ItemTable>(ItemID(event.caulis_key_id)).trade_en;
    AddRankExp(call, gains.rankExp);
    AddSympathy(call, gains.sympathy);
    call.Grant(en, money);
    for (const RewardInfo& drop : drops) call.Grant(drop);
    paid.Add(LateRewards(gains.rankExp, ToJson(drops), gains.keys, money));
  }
  if (call.State<Params>().rank > rankBefore)
    call.Notify("user/params/last_rank", rankBefore);  // Home wouldn't notice the new rank by itself
  return paid;
}

Json LateRewards(int rankExp, Json drops, int keys, int money) {
  return Json::Object({{"user_rank_exp", rankExp},
                       {"caulis_key_count", keys},
                       {"exchange_reward_item", ToJson(RewardInfo{RewardType::item, int(en), money})},
                       {"drop_items", std::move(drops)}});
}

}  // namespace Server
