// Drawing: the ordinary draw, the one of which the player keeps one card, and the tutorial's.
#include "data/cards/character_card_table.h"
#include "data/master/global_info.h"
#include "data/player/tutorial_draw.h"
#include "data/tasks/irai_table.h"
#include "server/base/draw_by_rate.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/gacha/lot.h"
#include "server/gacha/offers.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

namespace {

// ---- paying

void RequireNoCardInPresentBox(const Call& call) {
  for (const Present& present : call.State<PresentBox>().presents) {
    // DateTime::Min marks a present that doesn't expire. Any other still waits at the very moment
    // of its end_time.
    const bool waits = !present.received && (present.end_time == DateTime::Min || call.now <= present.end_time);
    const bool isCard = present.item && present.item->type == RewardType::partnerKyara;
    // Refuses only if the present waits, is a card and is released, so a card that isn't released
    // yet doesn't block draws.
    Require(!waits || !isCard || !IsReleased(call, *present.item), "a card waits in the present box",
            CardIsInPresentBox);
  }
}

// Every check here comes before Roll takes the price. The offer keeps the step as it was before
// Roll counts the use.
Offer RequestedOffer(const Call& call) {
  const auto* button = call.Master<GachaButtonTable>().FindButton(call.Body<GachaButtonId>("id"));
  Require(button, "no such button");
  const auto& gacha = call.Master<GachaTable>(button->gacha_id);
  Require(gacha.flag_type != GachaFlagType::tutorial, "the tutorial's draw has requests of its own");
  Require(IsOpen(call, gacha), "the draw is closed", DrawIsClosed);
  Require(!gacha.HasPickUpChoice() || !ChosenPickUps(call, call.Master<GachaPools>(gacha.id)).empty(),
          "no pick-ups are chosen");
  RequireNoCardInPresentBox(call);
  const std::optional<Offer> offer = OfferOf(call, *button);
  Require(offer.has_value(), "the button is used up");
  return *offer;
}

void PayFor(Call& call, const Offer& offer) {
  const ItemID priorityItem{call.body.Int("priority_cost_item_id", int(ItemID::none))};
  if (priorityItem == ItemID::none) return call.Pay(offer.terms.costItem, offer.terms.costCount);
  // The item is named by the client, so it has to match the button's own; otherwise the player
  // could pay with any item.
  Require(priorityItem == offer.button.priority_cost_item_id, "the button doesn't take that item");
  // One such item pays for the whole use, whatever costCount says and however many cards are
  // drawn.
  call.Pay(priorityItem, 1);
}

void GrantBonus(Call& call, RewardGroupId group) {
  for (const RewardInfo& reward : RewardsOf(call, group)) {
    if (reward.type == RewardType::item) {
      call.ReplyDefault("gacha_reward_item_id", reward.id);
      call.ReplyDefault("gacha_reward_count", reward.count);
      // The room has to be read before Grant below can fill it. With 10 items and room for 7, the
      // reply announces 3 as presents, while Grant still gets all 10.
      if (const int rest = reward.count - RoomFor(call, reward); rest > 0)
        call.ReplyAdd("box_presents", ToJson(RewardInfo{reward.type, reward.id, rest}));
    }
    call.Grant(reward);
  }
}

// Takes the price, gives the bonus and counts the use. The cards are not granted yet.
std::vector<CardId> Roll(Call& call, const Offer& offer) {
  const auto& gacha = call.Master<GachaTable>(offer.button.gacha_id);
  PayFor(call, offer);
  const std::vector<CardId> cards = Lot(call, offer.button).Draw(offer.CardCount(), offer.Guarantee(), call.chance);
  GrantBonus(call, RewardGroupId(offer.button.reward_group_id));

  Draws& draws = call.State<Draws>();
  int& total = draws.total[offer.button.id];
  // With endless steps this holds the steps done in the round: step 3 of 5 stores 3, and step 5
  // stores 0, which begins the next round. Without them it counts every use.
  total = offer.button.HasEndlessSteps() ? offer.step % offer.stepCount : total + 1;
  ++draws.today[offer.button.id];
  // Must stay behind the drawing. Once the entry is gone, RequestedOffer refuses a draw with a
  // pick-up choice until the player has chosen again.
  if (gacha.flag_type == GachaFlagType::select_pu_step_gacha) draws.pickUps.erase(gacha.id);  // each step asks anew
  if (gacha.flag_type == GachaFlagType::limited_sage_birthday) draws.birthdayYear = CelebratedYear(call).value();
  // Passes the number of cards, not of uses: a draw of ten passes 10.
  if (gacha.gacha_tab == GachaTab::point) call.Progress(IraiType::point_gacha, Call::anyValue, int(cards.size()));
  return cards;
}

// ---- granting

void ReplyResult(Call& call, const Json::ItemList& cards) {
  call.Reply("result", Json::Object({{"count", cards.size()}, {"cards", cards}}));
}

Json WithoutRow(CardId id) { return Json::Object({{"card_id", id}}); }  // clients show it, but don't add it

// Cards beyond the limit go to the present box and appear in the reply without a row. From then
// on, RequireNoCardInPresentBox refuses further draws while a released one of them waits there.
void GrantCards(Call& call, const std::vector<CardId>& ids) {
  const int limit = CardLimitOfDraws(call.State<Params>().maxCards, call.Master<GlobalInfo>().MAX_HasCard);
  Json::ItemList cards;
  for (const CardId id : ids) {
    // Counted anew for each card, since AddCard changes the number: with 98 owned and a limit of
    // 100, the first two of ten cards are added and eight are sent as presents.
    const bool fits = std::ssize(call.State<Cards>().owned) < limit;
    if (!fits) SendPresent(call, RewardInfo{RewardType::partnerKyara, int(id), 1}, "ガチャで獲得したカードです");
    cards.push_back(fits ? ToJson(AddCard(call, id)) : WithoutRow(id));
  }
  ReplyResult(call, cards);
}

void TellFortune(Call& call, int group) {
  // This list has to outlive the use of fortune, which points to one of its entries.
  const std::vector<RewardLotteryTable::Info> fortunes = call.Master<RewardLotteryTable>().GetGroup(group);
  const auto* fortune = DrawByRate(call.chance, fortunes);
  Require(fortune != nullptr, "the draw has no fortunes");
  SendPresents(call, fortune->reward_group_id, fmt::format("おみくじ「{}」の景品です", fortune->name));
  call.Reply("lottery_reward",
             Json::Object({{"lottery_id", fortune->id},
                           {"lottery_box_presents", ToJson(RewardsOf(call, fortune->reward_group_id))}}));
}

const Endpoint roll("game/gachaRoll", By::Player, [](Call& call) {
  const Offer offer = RequestedOffer(call);
  // Refused before Roll, so nothing is paid. GrantCards would hand out all the cards of such a
  // draw.
  Require(!offer.button.IsSelectGacha(), "only one card of this draw may be kept");
  GrantCards(call, Roll(call, offer));
  if (offer.terms.lotteryGroup != 0) TellFortune(call, offer.terms.lotteryGroup);
});

// ---- keeping one of several cards

const Endpoint rollCandidates("game/selectGachaRoll", By::Player, [](Call& call) {
  constexpr int mostCandidates = 5;
  // Candidates that wait are sent again without a second price, even if the draw has closed or its
  // button is used up since. A new draw begins only after keepCandidate has cleared them.
  if (call.State<Draws>().candidates.empty()) {
    const Offer offer = RequestedOffer(call);
    Require(offer.button.IsSelectGacha() && offer.CardCount() <= mostCandidates, "this draw has no candidates");
    call.State<Draws>().candidates = Roll(call, offer);
  }
  call.Reply("card_ids", call.State<Draws>().candidates);
});

const Endpoint keepCandidate("game/selectGachaReflect", By::Player, [](Call& call) {
  Draws& draws = call.State<Draws>();
  const auto card = call.Body<CardId>("card_id");
  // A repeated request for the card just kept is answered without granting it twice. This applies
  // only while no candidates wait; in a new draw the same card can be kept again by the usual way
  // below.
  if (draws.candidates.empty() && card != CardId::none && card == draws.lastKept)
    return ReplyResult(call, {WithoutRow(card)});
  Require(std::ranges::count(draws.candidates, card) > 0, "that card is no candidate");
  // The other candidates are lost here, and with them the chance to keep a second card of this
  // draw.
  draws.candidates.clear();
  draws.lastKept = card;
  GrantCards(call, {card});
});

const Hook waitingCandidates(When::LogIn, [](Call& call) {
  if (call.State<Draws>().candidates.empty()) return;
  call.Reply("select_gacha_card_ids", call.State<Draws>().candidates);
  call.Reply("character_card_album", AlbumReply(call));
});

// ---- the tutorial's draw, which may be repeated until it is confirmed

constexpr size_t firstPartySize = 5;  // the scenario card and four partners

// The places of the rarest cards, in the order in which the guide forms the first party of them.
std::vector<size_t> FirstParty(const Call& call, const std::vector<CardId>& cards) {
  std::vector<size_t> places;
  for (size_t place = 0; place < cards.size(); ++place) places.push_back(place);
  // Sorts places instead of cards, so that confirmTutorial can look up the rows of the same
  // places. Among equal rarities the higher card id comes first.
  std::ranges::sort(places, std::greater(), [&](size_t place) {
    return std::tuple(call.Master<CharacterCardTable>(cards[place]).rarity, cards[place]);
  });
  places.resize(std::min(places.size(), firstPartySize));
  return places;
}

// Looks only at the cards that FirstParty picks: if two of those five show the same character, the
// draw fails, even if a sixth card would bring another. Fewer than five cards fail as well, so
// cards that pass fill each place that confirmTutorial reads.
bool MakesAParty(const Call& call, const std::vector<CardId>& cards) {
  std::set<CharaId> cast;
  for (const size_t place : FirstParty(call, cards))
    cast.insert(call.Master<CharacterCardTable>(cards[place]).chara_id);
  return cast.size() == firstPartySize;
}

std::vector<CardId> RollFirstCards(const Call& call) {
  // Bounds the search, so that data which can hardly or never fill a party ends in a refusal
  // instead of an endless loop.
  constexpr int mostAttempts = 100;
  const auto& buttons = call.Master<GachaButtonTable>().GetList(TutorialUtil::tutorial_gacha);
  Require(!buttons.empty(), "there is no tutorial draw");
  const Lot lot(call, buttons.front());
  for (int attempt = 0; attempt < mostAttempts; ++attempt) {
    const std::vector<CardId> cards = lot.Draw(buttons.front().card_count, buttons.front().type_id, call.chance);
    if (MakesAParty(call, cards)) return cards;
  }
  throw Refusal{"the tutorial draw can't fill a party"};
}

const Endpoint rollTutorial("game/tutorialGachaRoll", By::Player, [](Call& call) {
  Require(call.State<Tutorials>().forced < Tutorials::afterDraw, "the tutorial draw is over");
  std::vector<CardId>& drawn = call.State<Draws>().tutorialCards;
  // With the flag set, the cards drawn last are shown again; without it, they are replaced. The
  // first request draws in either case.
  if (!call.Body<bool>("save_data_flag") || drawn.empty()) drawn = RollFirstCards(call);
  Json::ItemList cards;
  // A copy, so nothing is reserved: after a last row of 40 the cards are shown as 41, 42 and so
  // on. The real rows come from AddCard in confirmTutorial.
  int row = call.State<Cards>().lastRow;
  for (const CardId id : drawn) cards.push_back(ToJson(NewCard(call, id)).Set("row_id", ++row));  // their later rows
  ReplyResult(call, cards);
});

const Endpoint confirmTutorial("game/tutorialGachaReflect", By::Player, [](Call& call) {
  int& status = call.State<Tutorials>().forced;
  // A repeated confirmation succeeds without granting anything or touching the parties.
  if (status >= Tutorials::afterDraw) return;
  const std::vector<CardId> cards = std::exchange(call.State<Draws>().tutorialCards, {});
  Require(!cards.empty(), "nothing has been drawn");
  status = Tutorials::afterDraw;

  std::vector<int> rows;
  // Keeps rows parallel to cards, so that a place from FirstParty fits both. GrantCards wouldn't
  // do here, as a card sent as a present has no row to put into a party.
  for (const CardId id : cards) rows.push_back(AddCard(call, id).row_id);
  const std::vector<size_t> best = FirstParty(call, cards);
  Parties& parties = call.State<Parties>();
  parties.user_scenario_card_id = parties.home_card_id = parties.lend_card_id = rows[best.at(0)];
  // The best card is the scenario card, set above; places 1 to 4 of the order become partners 0 to
  // 3 of the first party.
  for (size_t i = 1; i < firstPartySize; ++i) parties.parties.at(0).cards.at(i - 1) = rows[best.at(i)];
});

}  // namespace

}  // namespace Server
