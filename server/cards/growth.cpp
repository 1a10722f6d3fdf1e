// Growing and selling training cards, and buying slots. The sums are those that the client previews.

#include "cards/training/model/card_rules.h"
#include "core/text.h"
#include "data/master/global_info.h"
#include "data/tasks/irai_table.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/items/gifts.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/training/runs.h"

namespace Server {

namespace {

constexpr int greatSuccessPercent = 10;
constexpr double greatSuccessFactor = 1.5;

// A guarded card can't be sold or used as material: one that is locked, a favourite, in any party,
// in a role such as the home or lent card, on the phonograph, or held by a run.
bool IsGuarded(const Call& call, const Card& card) {
  const Parties& state = call.State<Parties>();
  const int row = card.row_id;
  const auto holds = [row](const Parties::Party& party) { return std::ranges::count(party.cards, row) > 0; };
  return card.lock || card.favorite || row == state.home_card_id || row == state.lend_card_id ||
         row == state.user_scenario_card_id || row == call.State<Profile>().phonograph_card_row_id ||
         std::ranges::any_of(state.parties, holds) || call.State<Training>().HoldsCard(row);
}

party::CardState StateOf(const Card& card) {
  return {card.card_id, card.exp, card.level, card.max_level, card.limit_break_count};
}

// Removes the cards. A row that is named twice is refused, since it is gone by then.
std::vector<party::CardState> UseUp(Call& call, const std::vector<int>& rows) {
  std::vector<party::CardState> used;
  for (const int row : rows) {
    const Card& card = call.State<Cards>().Owned(row);
    Require(!IsGuarded(call, card), "a card is guarded or in use");
    // The values are copied before Remove, which ends the life of the card that the reference
    // points to. Callers work out gains and sugar from these copies.
    used.push_back(StateOf(card));
    call.State<Cards>().Remove(row);
  }
  return used;
}

party::GrowthTables TablesOf(const Call& call) {
  return {call.Master<CharacterCardTable>(), call.Master<CardLevelTable>(), call.Master<ItemEffectTable>(),
          call.Master<GlobalInfo>()};
}

party::GrowItems PayGrowItems(Call& call, CardId target) {
  party::GrowItems items;
  if (!call.body.Has("items")) return items;
  for (const auto& [name, value] : call.body["items"].Members()) {  // in the client's order: floats add up as there
    // A name that isn't a number becomes id 0 and goes through the same checks as the others.
    const auto id = ItemID(Strings::ToInt(name).value_or(0));
    const int count = value.Int();
    Require(count > 0 && items.Add(id, count), "an item's count is wrong", WrongInput);
    Require(call.Master<ItemTable>(id).type == ItemType::power_up && party::GrowItemFits(TablesOf(call), id, target),
            "an item doesn't fit the card");
    // Each item is paid as soon as it has passed its checks, before the cards are used up.
    call.Pay(id, count);
  }
  return items;
}

void Apply(const Call& call, Card& card, const party::GrowthGain& gain, const party::GrownCardInfo& preview,
           bool isGreat) {
  const auto& kind = call.Master<CharacterCardTable>(card.card_id);
  // Only the part of the chance beyond whole multiples of the maximum is left to luck. If the
  // maximum were 100, a chance of 250 would leave a draw at 50.
  const float rest = std::fmod(gain.limitBreakChance, party::max_limit_break_prob);
  // At a remainder of 0 nothing is drawn.
  const bool isLucky = rest > 0 && call.chance.Float(0, party::max_limit_break_prob) < rest;
  // Luck adds at most one, and never beyond what this kind of card allows.
  card.limit_break_count = std::min(kind.release, preview.limitBreakCount + isLucky);
  card.max_level = kind.LevelCap(card.limit_break_count);
  // Must follow the limit break, since AddCardExp reads the new count to find the highest level.
  // The cast drops fractions: 101 points with great success become 151.
  AddCardExp(call, card, int(preview.amountGetExp * (isGreat ? greatSuccessFactor : 1)));
}

const Endpoint grow("game/trainingCardGrow", By::Player, [](Call& call) {
  const int row = call.body.Int("target_card_id");
  // A copy, because UseUp erases cards from the list and would leave a reference dangling.
  const party::CardState target = StateOf(call.State<Cards>().Owned(row));
  // Only a run keeps a card from growing. Locked cards and those in parties can be the target,
  // though not the material.
  Require(!call.State<Training>().HoldsCard(row), "the card is in a run");
  const auto rows = call.Body<std::vector<int>>("cards");
  const party::GrowItems items = PayGrowItems(call, target.card_id);
  const size_t entries = rows.size() + items.size();
  Require(entries > 0 && entries <= party::grow_item_select_limit, "too few or too many materials", WrongInput);

  // The materials are removed here, before the target is fetched again below.
  const party::GrowthGain gain = party::GainOf(TablesOf(call), target.card_id, UseUp(call, rows), items);
  const party::GrownCardInfo preview = party::PreviewGrowth(TablesOf(call), target, gain);
  call.Pay(en, preview.growCostEn);
  // Without any experience to gain there is no draw, so great success isn't announced for it.
  // Otherwise 10 of the numbers from 0 to 99 succeed.
  const bool isGreat = preview.amountGetExp > 0 && call.chance.Int(0, 100) < greatSuccessPercent;
  Card& card = call.State<Cards>().Owned(row);  // refuses a card that was its own material
  Apply(call, card, gain, preview, isGreat);

  call.Reply("target_card", ToJson(card));
  call.Reply("used_cards", rows);
  call.Reply("great_success", isGreat);
  call.ReplyDefault("items", Json::Object());
  call.Progress(IraiType::card_kyoka);
  // The guided growth has used its items up, so a player who is interrupted now must not be led through it again.
  if (int& status = call.State<Tutorials>().training; status >= Tutorials::beforeGrowth)
    Tutorials::Raise(status, Tutorials::afterGrowth);
});

const Endpoint guide("game/tutorialIkuseiStart", By::Player, [](Call& call) {
  // A reference, so the test after Raise sees the raised status.
  int& status = call.State<Tutorials>().training;
  // Must come before Raise: the status is below beforeGrowth only until the guide has been
  // started, so starting it again doesn't repeat the gift.
  if (status < Tutorials::beforeGrowth) call.Grant(GiftOf(call, GiftId::FirstGrowth).OnDay(1));
  Tutorials::Raise(status, Tutorials::beforeGrowth);
  // Past the guided growth nothing needs to be topped up.
  if (status >= Tutorials::afterGrowth) return;
  const party::GrowItems used{{party::guidedGrowthItem, party::guidedGrowthCount}};
  GrantUpTo(call, party::guidedGrowthItem, party::guidedGrowthCount);
  // The cost comes from the same GainOf as in real growth, so the player has enough for the guided
  // one whatever the tables say.
  GrantUpTo(call, en, int(party::GainOf(TablesOf(call), {}, {}, used).costEn));
});

const Endpoint sell("game/trainingCardSell", By::Player, [](Call& call) {
  const auto rows = call.Body<std::vector<int>>("cards");
  Require(!rows.empty() && rows.size() <= party::wakare_select_limit, "too few or too many cards", WrongInput);
  party::Sugar sugar{};
  // UseUp refuses guarded cards and rows named twice, so no card is paid for more than once.
  for (const party::CardState& card : UseUp(call, rows))
    party::AddSugarOf(call.Master<CharacterCardTable>().GetInfo(card.card_id), card.level, card.limit_break_count,
                      sugar);
  // The position in the array decides the country: the first amount is for KuniType 1, the next
  // for 2, and so on.
  for (int country = 1; const int amount : sugar) call.Grant(ItemIds::SugarOf(KuniType(country++)), amount);
  call.Reply("sold_cards", rows);
  call.ReplyDefault("items", Json::Object());
});

// `slots` refers to the saved number, so the purchase is stored by the addition in the last line,
// which also replies the new total. The limit is checked before the stones are paid.
void BuySlots(Call& call, int& slots, int maximum, std::string_view replyAs) {
  const int steps = call.Count("count");
  Require(steps <= party::SlotStepsLeft(slots, maximum), "there can't be so many slots");
  call.Pay(freeStones, steps * party::stonesPerStep);
  call.Reply(replyAs, slots += steps * party::slotsPerStep);
}

const Endpoint cardSlots("game/trainingCardSlotAdd", By::Player, [](Call& call) {
  BuySlots(call, call.State<Params>().maxCards, call.Master<GlobalInfo>().MAX_HasCard, "max_character_cards");
});

const Endpoint characterSlots("game/missionCharacterSlotAdd", By::Player, [](Call& call) {
  // The same purchase as for cards, but with its own counter and maximum.
  BuySlots(call, call.State<Params>().maxCharacters, call.Master<GlobalInfo>().MAX_HasMissionChara,
           "max_mission_characters");
});

}  // namespace

}  // namespace Server
