/*
 * Decides which draws a player may take now and on what terms, and puts them in replies. IsOpen
 * judges a draw as a whole, and OfferOf then judges each of its buttons by the counts saved in
 * Draws. The endpoints for opening titles and choosing pick-ups change Draws first and send the
 * offers afterwards, so that the reply shows the new state. Hooks send them on the home screen and
 * when the offers for cards that the player lacks have changed.
 */
#include "server/gacha/offers.h"

#include "core/contains.h"
#include "home/shop/shop_rules.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/gacha/lot.h"
#include "server/shops/item_shop.h"

namespace Server {

// The explicit instantiation creates this object for Draws, though no other line here refers to
// it.
template const SavedState savedState<Draws>;

// ---- what is open

std::optional<int> CelebratedYear(const Call& call) {
  // A birthday is celebrated on the day itself and the day after. The result is the year of the
  // birthday, not of today: for one on 31 December, 1 January still gives the old year, so it
  // counts as the same celebration.
  for (const DateTime day : {call.now.Date(), call.now.Date().AddDays(-1)})
    if (day == call.State<Profile>().BirthdayIn(day.Year())) return day.Year();
  return std::nullopt;
}

bool IsOpen(const Call& call, const GachaTable::Info& gacha) {
  // An end date of DateTime::Min means that the draw has no end.
  if (call.now < gacha.start_date || (gacha.end_date != DateTime::Min && call.now > gacha.end_date)) return false;
  const bool isBeforeFirstDraw = call.State<Tutorials>().forced < Tutorials::afterDraw;
  // Works in both directions: until the first draw is done only tutorial draws are open, and after
  // it they are closed for good.
  if (isBeforeFirstDraw != (gacha.flag_type == GachaFlagType::tutorial)) return false;
  if (gacha.flag_type == GachaFlagType::beginners_only)
    return call.now < Shop::NewUserEnd(call.State<Profile>().play_start_day);
  // An empty optional is less than any year, so without a birthday this is false. It is also false
  // once birthdayYear holds the celebrated year, which allows one celebration per birthday.
  if (gacha.flag_type == GachaFlagType::limited_sage_birthday)
    return CelebratedYear(call) > call.State<Draws>().birthdayYear;
  // The titles of a selective draw stay closed until the player has opened them; other draws need
  // no such step.
  return !call.Master<GachaSelections>().IsTitle(gacha.id) || call.State<Draws>().openedTitles.contains(gacha.id);
}

// Finds the terms of the button's next draw, or nothing if it can't be taken now. The number of
// draws made so far decides the step, so no separate position is stored.
std::optional<Offer> OfferOf(const Call& call, const GachaButtonTable::Info& button) {
  const auto& steps = call.Master<GachaOffers>().steps.Get(button.id);
  const Draws& draws = call.State<Draws>();
  const int total = ValueAt(draws.total, button.id), count = int(steps.size());
  const bool hasSteps = button.step_type != StepType::none;
  // Steps that aren't endless end after the last one. The check for an empty list also protects
  // the remainder below from a division by zero.
  if (steps.empty() || (hasSteps && !button.HasEndlessSteps() && total >= count)) return std::nullopt;

  // Endless steps start over: with three steps and four draws made, 4 % 3 = 1 selects the second,
  // which is shown to the player as step 2.
  const GachaOffers::Info& terms = steps[size_t(total % count)];
  // A limit of 0 means no limit. This one counts all draws of the button, the next one only those
  // of today.
  if (terms.limit > 0 && total >= terms.limit) return std::nullopt;
  if (terms.dailyLimit > 0 && ValueAt(draws.today, button.id) >= terms.dailyLimit) return std::nullopt;
  Offer offer{button, terms};
  if (hasSteps) offer.step = total % count + 1, offer.stepCount = count;
  // Building a lot goes through the whole pool and the player's cards, so it comes after the
  // cheaper checks. The button disappears once too few missing cards are left for a full draw.
  if (button.only_unowned_gacha_flag && !Lot(call, button).CanGive(offer.CardCount(), offer.Guarantee()))
    return std::nullopt;
  return offer;
}

static int64_t OpenedTitles(const Call& call, const GachaSelections::Info& selection) {
  return std::ranges::count_if(selection.titles,
                               [&](GachaId id) { return call.State<Draws>().openedTitles.contains(id); });
}

// Gives the saved choice only if it still fits the pool in number and in cards. Otherwise the
// result is empty, which makes Lot use the pool's own pick-ups and lets the player choose again.
std::vector<CardId> ChosenPickUps(const Call& call, const GachaPools::Info& pool) {
  std::vector<CardId> cards = ValueAt(call.State<Draws>().pickUps, pool.id);
  const auto isOffered = [&](CardId card) { return Contains(pool.selectable, card); };
  const bool fits = std::ssize(cards) == pool.selectCount && std::ranges::all_of(cards, isOffered);
  return fits ? cards : std::vector<CardId>();
}

// ---- replies

static Json PickUpReply(const Call& call, GachaId id) {
  const auto& pool = call.Master<GachaPools>(id);
  return Json::Object({{"select_count", pool.selectCount},
                       {"selectable_card_ids", pool.selectable},
                       {"selected_card_ids", ChosenPickUps(call, pool)}});
}

static Json OfferReply(const Call& call, const GachaTable::Info& gacha, const Offer& offer) {
  constexpr std::string_view dateForm = "yyyy-MM-dd HH:mm:ss";
  const auto& [button, terms, step, stepCount] = offer;
  Json reply = Json::Object({{"id", button.id},
                             {"cost_item_id", terms.costItem},
                             {"cost_count", terms.costCount},
                             {"card_count", offer.CardCount()}});
  // Only offers of buttons with steps have a step above 0, as OfferOf counts them from 1.
  if (step > 0) reply.Set("step", step).Set("max_step", stepCount).Set("text", terms.text);
  if (button.IsVariableStep())
    reply.Set("color", terms.color).Set("button_name", terms.buttonName).Set("kakutei_type", terms.guarantee);
  if (button.priority_cost_item_id != ItemID::none)
    reply.Set("priority_cost_item_id", button.priority_cost_item_id).Set("priority_color", button.priority_color);
  if (terms.lotteryGroup != 0)
    reply.Set("lottery_reward", Json::Object({{"start_time", gacha.start_date.ToText(dateForm)},
                                              {"end_time", gacha.end_date.ToText(dateForm)}}));
  if (gacha.HasPickUpChoice()) reply.Set("select_pu_gacha_info", PickUpReply(call, gacha.id));
  return reply;
}

static void ReplyOffers(Call& call) {
  // Begins with an empty object, so the reply has "gachas" even when nothing is on offer. A draw
  // gets its entry with its first offer, so an open draw without any offer isn't listed.
  call.Reply("gachas", Json::Object());
  for (const auto& [id, gacha] : call.Master<GachaTable>().AllRows()) {
    if (!IsOpen(call, gacha)) continue;
    for (const auto& button : call.Master<GachaButtonTable>().GetList(id))
      if (const auto offer = OfferOf(call, button))
        call.ReplyAdd(fmt::format("gachas/{}", int(id)), OfferReply(call, gacha, *offer));
  }
}

static Json SelectionReply(const Call& call, const GachaSelections::Info& selection) {
  Json titles = Json::ItemList();
  // Titles and tags belong together by position, so the two lists must be kept in the same order;
  // at() throws if a tag is missing.
  for (size_t i = 0; i < selection.titles.size(); ++i)
    titles.Add(Json::Object({{"gacha_title_id", selection.titles[i]},
                             {"tag", selection.tags.at(i)},
                             {"opened", call.State<Draws>().openedTitles.contains(selection.titles[i])}}));
  return Json::Object({{"selection_gacha_id", selection.id},
                       {"target_gacha_titles", titles},
                       {"open_item_id", selection.openItem},
                       {"open_item_count", selection.openCount},
                       {"selectable_count", selection.selectableCount}});
}

void ReplyAllDraws(Call& call) {
  ReplyOffers(call);
  call.Reply("selection_gachas", Json::ItemList());
  // A selection shares its id with a row of the draw table, and that row's dates and type decide
  // whether it is shown.
  for (const auto& [id, selection] : call.Master<GachaSelections>().dict)
    if (IsOpen(call, call.Master<GachaTable>(id))) call.ReplyAdd("selection_gachas", SelectionReply(call, selection));
}

namespace {

const Hook home(When::Home, ReplyAllDraws);

constexpr std::string_view draws[] = {"game/gachaRoll", "game/selectGachaReflect", "game/tutorialGachaRoll"};

// Whenever the player gets or loses cards, draws of cards that they lack can open or close. A draw's own reply leaves
// the offers alone: its result still shows the offer that was taken, and Home is loaded after it.
const Hook unownedCards(When::Summary, [](Call& call) {
  if (Contains(draws, call.path)) return;
  std::vector<GachaButtonId> open;
  for (const auto& [id, gacha] : call.Master<GachaTable>().AllRows())
    for (const auto& button : call.Master<GachaButtonTable>().GetList(id))
      if (button.only_unowned_gacha_flag && IsOpen(call, gacha) && OfferOf(call, button)) open.push_back(button.id);
  // Stores the new list and compares the old one with it in one step. The saved list therefore
  // always matches the last check, and the offers are sent again only when a button has appeared
  // or gone.
  const bool isNews = std::exchange(call.State<Draws>().openForUnowned, open) != open;
  if (isNews || call.reply.Has("gachas")) ReplyOffers(call);  // a repeated result has old ones
});
// Only the daily counts start over. The totals stay, because steps and overall limits are worked
// out from them.
const Hook newDay(When::NewDay, [](Call& call) { call.State<Draws>().today.clear(); });

// ---- opening the titles of a selective draw

void OpenTitles(Call& call, bool isWithItem) {
  const auto& selection = call.Master<GachaSelections>(call.Body<GachaId>("selection_gacha_title_id"));
  Require(IsOpen(call, call.Master<GachaTable>(selection.id)), "the draw is closed", DrawIsClosed);
  // A selection either costs an item or is free, and each of the two endpoints serves one kind.
  // This keeps a paid selection from being opened through the free one.
  Require(isWithItem == (selection.openItem != ItemID::none), "its titles are opened in the other way");
  const auto titles = call.Body<std::vector<GachaId>>("target_gacha_title_ids");
  Require(!titles.empty(), "no title was chosen", WrongInput);

  std::set<GachaId>& opened = call.State<Draws>().openedTitles;
  // The insertion is part of the check: a title that is open already, or is named twice in the
  // request, fails because insert reports no new element. A title outside the selection is refused
  // before it is inserted.
  for (const GachaId title : titles)
    Require(std::ranges::count(selection.titles, title) > 0 && opened.insert(title).second,
            "it has no such closed title");
  // One payment covers all the titles: three at 2 items each cost 6. The free way is held back by
  // a count instead, which already includes the titles just inserted, hence <=. A negative
  // selectableCount means no limit.
  if (isWithItem)
    call.Pay(selection.openItem, int64_t(selection.openCount) * std::ssize(titles));
  else
    Require(selection.selectableCount < 0 || OpenedTitles(call, selection) <= selection.selectableCount,
            "too many titles");

  // Sent after the titles were opened, so that their draws are already among the offers.
  ReplyAllDraws(call);
  call.Reply("item_shop", ItemShopReply(call));
}

const Endpoint open("game/gachaOpen", By::Player, [](Call& call) { OpenTitles(call, true); });
const Endpoint openForFree("game/gachaOpenWithoutItem", By::Player, [](Call& call) { OpenTitles(call, false); });

// ---- choosing pick-up cards

void RequireCurrentStep(const Call& call, const GachaTable::Info& gacha) {
  const auto& buttons = call.Master<GachaButtonTable>().GetList(gacha.id);
  // The first button stands for the whole draw. If there is none, or it has no offer left, there
  // is no current step and the choice is refused.
  const auto offer = buttons.empty() ? std::nullopt : OfferOf(call, buttons.front());
  Require(offer && offer->step == call.Body<int>("step"), "the draw is at another step");
}

const Endpoint choosePickUps("game/gachaSelectPickUp", By::Player, [](Call& call) {
  const auto& gacha = call.Master<GachaTable>(call.Body<GachaId>("gacha_title_id"));
  Require(IsOpen(call, gacha), "the draw is closed", DrawIsClosed);
  Require(gacha.HasPickUpChoice(), "its pick-ups are fixed");
  if (gacha.HasSteps()) RequireCurrentStep(call, gacha);

  const auto& pool = call.Master<GachaPools>(gacha.id);
  const auto cards = call.Body<std::vector<CardId>>("select_card_ids");
  Require(std::ssize(cards) == pool.selectCount, "another number of cards is needed");
  // Each card must be selectable and appear once. Without the second condition, naming one card
  // twice could make up the required number.
  for (const CardId card : cards)
    Require(std::ranges::count(pool.selectable, card) > 0 && std::ranges::count(cards, card) == 1, "no such choice");
  // A choice is final here as long as it fits the pool. One that no longer fits reads as empty, so
  // it can be replaced.
  Require(ChosenPickUps(call, pool).empty(), "they are chosen already");
  call.State<Draws>().pickUps[gacha.id] = cards;
  ReplyOffers(call);
});

}  // namespace

}  // namespace Server
