// Party cooking: the cauldron, which cooks by the clock, and its dish, which several guests share.
#include "cooking/party/cauldron.h"
#include "core/contains.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/item_tables.h"
#include "data/tasks/irai_table.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

using namespace Cooking;

namespace {

// Keeps one cauldron per player as a small state machine saved in PartyPot: buying fills its
// endurance, starting pays for the ingredients and sets a finish time, and eating shares out the
// servings and empties it. No timer runs. RenewPot compares the clock with the finish time
// instead, so the handlers and the Reply functions go through it before they read the status. The
// Reply functions take a path prefix, which lets Home and the screen's own endpoints send the same
// data.
constexpr int newEndurance = 20, cauldronsAMonth = 3, lovePerServing = 40;

struct PartyPot {
  static constexpr auto savedAs = "party_pot";
  PartyModeStatus status{};
  // A purchase sets it to newEndurance, and each serving cooked takes one off: a dish of 6 leaves
  // 14 of 20.
  int endurance = 0;
  DateTime start, finish;
  Taste taste{};
  int servings = 0;
  DateTime month;  // of the purchases
  int bought = 0;
  // Neither goes back to false here: the cauldron stays known after it has worn out.
  bool isCauldronKnown = false, isHelpSeen = false;
  MemberList<&PartyPot::status, &PartyPot::endurance, &PartyPot::start, &PartyPot::finish, &PartyPot::taste,
             &PartyPot::servings, &PartyPot::month, &PartyPot::bought, &PartyPot::isCauldronKnown,
             &PartyPot::isHelpSeen>
      members;
};

// Ends the cooking once its time is up, and forgets the purchases of another month. A second call
// at the same time changes nothing more, so a handler and its replies can both use it. The
// reference leads to the saved state, so handlers write through it.
PartyPot& RenewPot(Call& call) {
  PartyPot& pot = call.State<PartyPot>();
  if (pot.status == PartyModeStatus::NowCooking && call.now >= pot.finish) pot.status = PartyModeStatus::EndCooking;
  if (pot.month != MonthOf(call.now)) pot.bought = 0;
  pot.month = MonthOf(call.now);
  return pot;
}

void ReplyPot(Call& call, const std::string& where = "") {
  const PartyPot& pot = RenewPot(call);
  // The saved times outlive the dish, so the status decides whether they are sent.
  const bool cooks = pot.status != PartyModeStatus::NotCooking;
  Json data = Json::Object({{"status", pot.status}, {"cookware_id", cauldron}, {"endurance_value", pot.endurance}});
  if (cooks) data.Set("start_time", ToJson(pot.start)).Set("finish_time", ToJson(pot.finish));
  call.Reply(where + "cooking_data_party_mode", data);
}

void ReplyResult(Call& call, const std::string& where = "") {
  const PartyPot& pot = RenewPot(call);
  if (pot.status == PartyModeStatus::EndCooking)
    call.Reply(where + "cooking_result_party_mode", Json::Object({{"food_id", call.Master<CookingGlobalTable>().id},
                                                                  {"food_taste", pot.taste},
                                                                  {"food_count", pot.servings}}));
}

void ReplyLimits(Call& call, const std::string& where = "") {
  // Sends what is left to buy, not what was bought: 2 after the first purchase of a month.
  const Json limit = Json::Object({{"item_id", cauldron}, {"limit", cauldronsAMonth - RenewPot(call).bought}});
  call.Reply(where + "cookware_party_mode", Json::ItemList{limit});
}

Json AffectionsReply(const Call& call, const std::vector<CharaId>& guests) {
  Json affections = Json::Object();
  for (const CharaId chara : guests) affections.Set(std::to_string(int(chara)), AffectionOf(call, chara));
  return affections;
}

Json AllAffections(Call& call) {
  std::vector<CharaId> all;
  for (const Kitchen::Guest& guest : RenewKitchen(call).guests) all.push_back(guest.char_id);
  return AffectionsReply(call, all);
}

const Hook home(When::Home, [](Call& call) {
  ReplyPot(call, "user/");
  ReplyResult(call, "user/");
  ReplyLimits(call, "user/");
  call.Reply("user/cooking_party_mode_released_flag", IsPartyReleased(call));
  call.Reply("user/cooking_party_mode_cookware_already_bought_flag", call.State<PartyPot>().isCauldronKnown);
});

const Endpoint info("game/cookingPartyModeInfo", By::Player, [](Call& call) {
  ReplyPot(call);
  ReplyResult(call);
  ReplyLimits(call);
  call.Reply("cooking_char_affections", AllAffections(call));
  TellOfOpenedLoveLevels(call);
  // std::exchange gives the old value while it sets the flag, so the help is told on the first
  // visit alone.
  call.TellIf(!std::exchange(call.State<PartyPot>().isHelpSeen, true), "cooking_party_mode_help_flag");
  ReplyAllItems(call, "");
});

const Endpoint buy("game/cookingPartyModeCookwareBuy", By::Player, [](Call& call) {
  PartyPot& pot = RenewPot(call);
  Require(IsPartyReleased(call), "party cooking isn't released");
  Require(call.Body<ItemID>("item_id") == cauldron, "it isn't sold here", WrongInput);
  // Both conditions are needed: a dish can use up the last endurance while it still cooks or waits
  // to be eaten.
  Require(pot.endurance == 0 && pot.status == PartyModeStatus::NotCooking, "the cauldron is still good");
  // The third purchase of a month brings the count to 3 and passes; a fourth would make it 4 and
  // is refused.
  Require(++pot.bought <= cauldronsAMonth, "sold out until next month");
  call.Pay(en, call.Master<CookingGlobalTable>().cauldronPrice);
  pot.endurance = newEndurance;
  pot.isCauldronKnown = true;
  ReplyPot(call);
  ReplyLimits(call);
  call.Reply("cooking_party_mode_cookware_already_bought_flag", true);
});

// The taste of most ingredients.
Taste TasteOf(const Call& call, const std::map<ItemID, int>& ingredients) {
  std::map<Taste, int> counts;
  for (const auto& [item, count] : ingredients)
    counts[call.Master<CookingIngredientTable>().GetInfo(item).taste] += count;
  // On a tie, max_element takes the first, and the map is sorted, so the lowest Taste value wins.
  // The ingredients must not be empty, since there would be no element to read.
  return std::ranges::max_element(counts, {}, &std::pair<const Taste, int>::second)->first;
}

const Endpoint start("game/cookingPartyModeStart", By::Player, [](Call& call) {
  PartyPot& pot = RenewPot(call);
  const auto& numbers = call.Master<CookingGlobalTable>();
  const auto ingredients = call.Body<std::map<ItemID, int>>("ingredients");
  Require(IsPartyReleased(call), "party cooking isn't released");
  Require(pot.status == PartyModeStatus::NotCooking, "the cauldron is in use");
  for (const auto& [item, count] : ingredients) {
    Require(count > 0 && call.Master<ItemTable>(item).type == ItemType::cook, "no ingredient", WrongInput);
    call.Pay(item, count);
  }
  // Uses the endurance from before this dish; the servings are taken off only afterwards.
  const int servings = Cauldron{numbers, call.Master<ItemTable>(), pot.endurance, ingredients}.Servings();
  Require(servings > 0, "that makes no serving");
  pot.status = PartyModeStatus::NowCooking;
  pot.endurance -= servings;
  pot.servings = servings;
  pot.taste = TasteOf(call, ingredients);
  pot.start = call.now;
  // The time grows with the servings: if one took 10 minutes, 6 would take an hour.
  pot.finish = call.now + TimeSpan::FromMinutes(servings * numbers.oneServingsMinutes);
  call.Progress(IraiType::cooking);
  ReplyPot(call);
});

// The client asks each time it opens the screen, until the dish has been served.
const Endpoint end("game/cookingPartyModeEnd", By::Player, [](Call& call) {
  ReplyPot(call);
  ReplyResult(call);
  call.Reply("cooking_char_affections", AllAffections(call));
});

const Endpoint eat("game/eatPartyModeCookedFood", By::Player, [](Call& call) {
  PartyPot& pot = RenewPot(call);
  const auto guests = call.Body<std::vector<CharaId>>("char_ids");
  Require(pot.status == PartyModeStatus::EndCooking, "no dish is ready");
  // With no more guests than servings, each guest gets at least one, and the division below never
  // meets a zero.
  Require(!guests.empty() && std::ssize(guests) <= std::min(mostGuests, pot.servings), "too many guests, or none");
  Require(std::set(guests.begin(), guests.end()).size() == guests.size(), "somebody is invited twice", WrongInput);
  // Called only for its refusal, so that a wrong guest stops the request before anybody gains
  // affection.
  for (const CharaId chara : guests) GuestOf(call, chara);

  const int count = int(guests.size());
  Json voices = Json::Object();
  // Must be read before the loop, which raises these values.
  call.Reply("before_affections", AffectionsReply(call, guests));
  for (int i = 0; i < count; ++i) {
    // The first guests in the list share the remainder: 7 servings for 3 guests give 3, 2 and 2,
    // which bring 120, 80 and 80 points.
    const int servings = pot.servings / count + (i < pot.servings % count ? 1 : 0);
    const LoveGain gain = GainLove(call, guests[size_t(i)], lovePerServing * servings);
    GuestOf(call, guests[size_t(i)]).satiety_degree = fullGuest;
    if (!gain.voices.empty()) voices.Set(std::to_string(int(guests[size_t(i)])), gain.voices);
  }
  call.Reply("after_affections", AffectionsReply(call, guests));
  call.Reply("unlock_voice_ids", voices);
  ReplyLoveStories(call);
  pot.status = PartyModeStatus::NotCooking;
  pot.servings = 0;
  // ReplyResult sends nothing once the status is NotCooking, so the emptied result is written out
  // here.
  call.Reply("cooking_result_party_mode", Json::Object({{"food_id", 0}, {"food_taste", 0}, {"food_count", 0}}));
});

}  // namespace
}  // namespace Server
