// The parties of training cards with the cards' flags and roles, and the cards that other players lend.

#include "cards/training/model/party_limits.h"
#include "core/text.h"
#include "data/training/training_ids.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/daily/friends.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/training/runs.h"

namespace Server {

template const SavedState savedState<Parties>;

namespace {

// A place or role may be left empty: noRow is returned as it is, and only other rows are looked up
// among the player's cards.
int OwnedOrNone(const Call& call, int row) { return row == noRow ? row : call.State<Cards>().Owned(row).row_id; }

// Overwrites a whole party, found by its number, so a request can change parties but not add one.
// All checks come before the assignment at the end, which leaves the party as it was when one of
// them fails.
void UpdateParty(Call& call, const Parties::Party& sent) {
  auto& parties = call.State<Parties>().parties;
  const auto party = std::ranges::find(parties, sent.party_no, &Parties::Party::party_no);
  Require(party != parties.end() && sent.cards.size() == party::partnerCount, "no such party", WrongInput);
  // The length is counted in UTF-16 units, not in bytes: three kana take nine bytes in UTF-8 but
  // count as 3.
  Require(!sent.name.empty() && Strings::ToUtf16(sent.name).size() <= party::maxPartyNameLength, "the name doesn't fit",
          WrongInput);
  // Only noRow may repeat: 5, noRow, noRow passes, but 5, 5, noRow is refused.
  for (const int row : sent.cards)
    Require(OwnedOrNone(call, row) == noRow || std::ranges::count(sent.cards, row) == 1, "a card stands twice");
  // A party in a run can still be renamed, since sending its present cards passes. The same cards
  // in another order count as a change.
  Require(sent.cards == party->cards || !call.State<Training>().HoldsParty(sent.party_no), "the party is in a run");
  *party = sent;
}

// Each role that the request leaves out keeps its value, because the present one is given as the
// fallback.
void UpdateRoles(Call& call) {
  Parties& state = call.State<Parties>();
  const int scenarioCard = OwnedOrNone(call, call.body.Int("user_scenario_card_id", state.user_scenario_card_id));
  // The card that would be replaced is the one looked up in the runs, so this must come before the
  // assignment below.
  Require(scenarioCard == state.user_scenario_card_id || !call.State<Training>().HoldsCard(state.user_scenario_card_id),
          "the scenario card is in a run");
  state.user_scenario_card_id = scenarioCard;
  state.home_card_id = OwnedOrNone(call, call.body.Int("home_card_id", state.home_card_id));
  state.lend_card_id = OwnedOrNone(call, call.body.Int("lend_card_id", state.lend_card_id));
  state.special_illust_id = call.body.Int("special_illust_id", state.special_illust_id);
  state.home_card_status = call.body.Int("home_card_status", state.home_card_status);
  // 0 means no illustration and needs no ownership.
  Require(state.special_illust_id == 0 || call.State<Collections>().illustrations.contains(state.special_illust_id),
          "the player doesn't have that illustration");
  // The cast turns a negative status into a huge number, so one comparison checks both bounds.
  Require(size_t(state.home_card_status) <= size_t(HomeCardStatus::SpecialIllust), "no such status", WrongInput);
}

// Nobody is their own partner: as on the party screen, the scenario card leaves its former places empty.
void FreePlacesOfScenarioCard(Parties& state) {
  // Goes through all parties, not just those sent. Without a scenario card it replaces noRow by
  // noRow, which changes nothing.
  for (Parties::Party& party : state.parties) std::ranges::replace(party.cards, state.user_scenario_card_id, noRow);
}

// Rows that the player no longer has are passed over.
Json UpdateFlags(Call& call) {
  Json taken = Json::ItemList();
  if (!call.body.Has("card_flags")) return taken;
  for (const Json& flags : call.body["card_flags"].Items())
    if (Card* card = call.State<Cards>().Find(flags.Int("row_id"))) {
      card->favorite = flags.Bool("favorite");
      card->lock = flags.Bool("lock");
      // Lists just the cards that were found, with their flags after the change.
      taken.Add(Json::Object({{"row_id", card->row_id}, {"favorite", card->favorite}, {"lock", card->lock}}));
    }
  return taken;
}

const Endpoint update("game/trainingPartyUpdate", By::Player, [](Call& call) {
  if (call.body.Has("training_parties"))
    for (const auto& sent : call.Body<std::vector<Parties::Party>>("training_parties")) UpdateParty(call, sent);
  UpdateRoles(call);
  // Needs the new scenario card, so it follows UpdateRoles, and it precedes the reply so that
  // clients see the emptied places. With scenario card 7, a party sent as 7, 8 comes back as
  // noRow, 8.
  FreePlacesOfScenarioCard(call.State<Parties>());
  call.Reply("card_flags", UpdateFlags(call));
  call.Reply("training_parties", ToJson(call.State<Parties>().parties));
  ReplyCardRoles(call, "");
});

const Endpoint lenders("game/trainingFriendList", By::Player, [](Call& call) {
  // Makes the result an empty list first, for the case that nobody lends a card.
  call.Reply("result", Json::ItemList());
  for (Player* other : FollowedAndOthers(call))
    if (const auto lender = LenderReply(call.For(*other))) call.ReplyAdd("result", *lender);
});

}  // namespace

// The prefix goes before each key; an empty one, as in the update above, adds nothing to them.
void ReplyCardRoles(Call& call, const std::string& where) {
  const Parties& state = call.State<Parties>();
  call.Reply(where + "user_scenario_card_id", state.user_scenario_card_id);
  call.Reply(where + "home_card_id", state.home_card_id);
  call.Reply(where + "lend_card_id", state.lend_card_id);
  call.Reply(where + "special_illust_id", state.special_illust_id);
  call.Reply(where + "home_card_status", state.home_card_status);
}

// Expects a call made for the lending player, as call.For gives it, since all state here is read
// from it. Returns nothing if the lent card isn't found.
std::optional<Json> LenderReply(const Call& lender) {
  const Card* card = lender.State<Cards>().Find(lender.State<Parties>().lend_card_id);
  if (!card) return {};
  const Profile& profile = lender.State<Profile>();
  const int daysAway = (lender.now - LastLoginOf(lender)).Days();
  // Here lend_card_id is the card's card_id, while in Parties it is a row. The last login is sent
  // as 1 to 4: today gives 1, two days ago 3, and three days or more 4.
  return Json::Object({{"friend_id", profile.friend_id},
                       {"player_name", profile.NameForOthers()},
                       {"rank", lender.State<Params>().rank},
                       {"comment", profile.comment},
                       {"lend_card_id", card->card_id},
                       {"lend_card_exp", card->exp},
                       {"lend_card_limit_break", card->limit_break_count},
                       {"last_login_day", std::clamp(daysAway + 1, 1, 4)},
                       {"title_id", profile.title_id},
                       {"title_id2", profile.title_id2.value_or(ShougouId::none)}});
}

}  // namespace Server
