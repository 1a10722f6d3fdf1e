/*
 * Holds the rules for a player's training cards: how they are added, levelled, locked and removed,
 * and what the home reply says of them. New cards get their row, album entry and lock in AddCard,
 * while GrantCard goes through the general grant and finds out whether a card arrived. The hooks
 * set up the parties at sign-up, deal the starter cards when a player is prepared, and renew the
 * bonus rates at each login.
 */
#include "server/cards/cards.h"

#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/items/rewards.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"

namespace Server {

template const SavedState savedState<Cards>;

void Cards::Remove(int row) {
  // Copied before the erase, because the reference to the card doesn't outlive it.
  const CardId kind = Owned(row).card_id;
  std::erase_if(owned, [&](const Card& card) { return card.row_id == row; });
  if (std::ranges::count(owned, kind, &Card::card_id) == 0) removed.insert(kind);
}

Card NewCard(const Call& call, CardId id) {
  const auto& info = call.Master<CharacterCardTable>(id);
  return {.card_id = id, .max_level = info.max_level, .commu_bonus_rates = info.bonus_rate, .get_time = call.now};
}

static void RenewBonusRates(const Call& call, Card& card) {
  const auto& info = call.Master<CharacterCardTable>().GetInfo(card.card_id);
  // GetInfo may give a row with another id. The card then keeps the rates it has.
  if (info.id == card.card_id)  // earlier content may lack it
    card.commu_bonus_rates = call.Master<CardGrownListTable>().BonusRatesAt(card.level, info.id, info.bonus_rate);
}

void AddCardExp(const Call& call, Card& card, int exp) {
  const auto& info = call.Master<CharacterCardTable>(card.card_id);
  const CardLevelTable& levels = call.Master<CardLevelTable>();
  const int top = info.LevelCap(card.limit_break_count);
  const int room = levels.GetExpOfLevel(top, int(info.rarity)) - card.exp;
  // With 100 points of room, a gain of 300 adds 100; with 500 of room it adds all 300. `exp` must
  // not be negative, since clamp needs its upper bound to be at least 0.
  card.exp += std::clamp(room, 0, exp);  // below 0 when newer content, which had more levels, was played before
  card.level = levels.GetInfoByExp(card.exp, int(info.rarity)).level;
  RenewBonusRates(call, card);
}

std::vector<CardId> ReleasedCards(const Call& call) {
  std::vector<CardId> ids = call.master.Ids<CharacterCardTable, CardId>();
  std::erase_if(ids, [&](CardId id) { return call.Master<CharacterCardTable>().GetInfo(id).id != id; });
  return ids;
}

// With card_auto_lock_new set, only the first card of a kind is locked; without it, further copies
// are too. Either way the rarity must reach the chosen one.
static bool LocksByItself(const Call& call, CardId id, bool isFirst) {
  const Profile& choices = call.State<Profile>();
  return choices.card_auto_lock && (isFirst || !choices.card_auto_lock_new) &&
         call.Master<CharacterCardTable>(id).rarity >= choices.card_auto_lock_rarity;
}

Card& AddCard(Call& call, CardId id) {
  Cards& cards = call.State<Cards>();
  Card& card = cards.owned.emplace_back(NewCard(call, id));
  // Counts up even after cards were removed, so a row number isn't given out twice and the newest
  // card has the highest.
  card.row_id = ++cards.lastRow;
  // The album keeps kinds whose copies are gone, so getting such a kind again isn't a first time.
  const bool isFirst = cards.album.emplace(id, call.now).second;
  card.lock = LocksByItself(call, id, isFirst);
  cards.removed.erase(id);
  // Replied last, so that clients see the row and the lock.
  call.ReplyAdd("character_cards/cards", ToJson(card));
  return card;
}

const Card* GrantCard(Call& call, CardId id) {
  const Cards& cards = call.State<Cards>();
  // AddCard raises lastRow, so an unchanged number means that the grant added no card. Otherwise
  // the new card is the last in the list.
  const int before = cards.lastRow;
  call.Grant({.type = RewardType::partnerKyara, .id = int(id), .count = 1});
  return cards.lastRow == before ? nullptr : &cards.owned.back();
}

Json AlbumReply(const Call& call) {
  Json album = Json::ItemList();
  for (const auto& [id, since] : call.State<Cards>().album)
    album.Add(Json::Object({{"card_id", id}, {"created_time", ToJson(since)}}));
  return album;
}

namespace {

const Hook begin(
    When::SignUp,
    [](Call& call) {
      constexpr int partyCount = 5;
      for (int no = 1; no <= partyCount; ++no)
        call.State<Parties>().parties.push_back({.party_no = no, .name = fmt::format("パーティ{}", no)});
    },
    Hook::First);

// The first card of each of eight characters, in rows 1 to 8: row 1 is the scenario, home and lent card, rows 2 to 5
// are the first party, the others are free.
const Hook starterSet(
    When::Prepare,
    [](Call& call) {
      constexpr size_t count = 8;
      std::set<CharaId> cast;
      // The insert fails for a character who is in already, so only their first released card is
      // added. The size is tested first, which stops the adding at eight.
      for (const CardId id : ReleasedCards(call))
        if (cast.size() < count && cast.insert(call.Master<CharacterCardTable>(id).chara_id).second) AddCard(call, id);
      // With fewer released characters than needed, the missing places stay empty instead of
      // naming a row that doesn't exist.
      const auto ownedOrNone = [&](int row) { return call.State<Cards>().Find(row) ? row : noRow; };
      Parties& parties = call.State<Parties>();
      parties.user_scenario_card_id = parties.home_card_id = parties.lend_card_id = ownedOrNone(1);
      // Relies on the parties that the sign-up hook has created.
      parties.parties[0].cards = {ownedOrNone(2), ownedOrNone(3), ownedOrNone(4), ownedOrNone(5)};
    },
    Hook::First);

// An update may have changed them.
const Hook renewRates(When::LogIn, [](Call& call) {
  for (Card& card : call.State<Cards>().owned) RenewBonusRates(call, card);
});

const Hook home(
    When::Home,
    [](Call& call) {
      const Cards& cards = call.State<Cards>();
      call.Reply("user/character_cards/cards", ToJson(cards.owned));
      call.Reply("user/character_card_album", AlbumReply(call));
      call.Reply("user/removed_character_card_ids", ToJson(cards.removed));

      call.Reply("user/training_parties", ToJson(call.State<Parties>().parties));
      ReplyCardRoles(call, "user/training_data/");
    },
    Hook::First);

}  // namespace

}  // namespace Server
