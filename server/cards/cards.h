// The training cards that a player owns, and where they stand.
#pragma once

#include "server/base/call.h"
#include "server/base/owned_rows.h"

namespace Server {

constexpr int noRow = -1;  // an empty slot

struct Card {  // ToJson gives what clients read
  int row_id = noRow;
  CardId card_id{};
  int exp = 0, level = 1, max_level = 0, limit_break_count = 0;
  std::vector<int> commu_bonus_rates;  // as a partner, in per cent for each parameter
  bool lock = false, favorite = false;
  DateTime get_time;
  MemberList<&Card::row_id, &Card::card_id, &Card::exp, &Card::level, &Card::max_level, &Card::limit_break_count,
             &Card::commu_bonus_rates, &Card::lock, &Card::favorite, &Card::get_time>
      members;
};

struct Cards {
  static constexpr auto savedAs = "cards";
  std::vector<Card> owned;           // rows are numbered from 1, the oldest first
  std::map<CardId, DateTime> album;  // every kind ever owned, and since when
  std::set<CardId> removed;          // kinds whose last copy is gone
  int lastRow = 0;
  MemberList<&Cards::owned, &Cards::album, &Cards::removed, &Cards::lastRow> members;

  auto* Find(this auto& self, int row) { return FindRow(self.owned, row); }
  auto& Owned(this auto& self, int row) { return RequireRow(self.owned, row, "card"); }
  void Remove(int row);  // refuses a row that isn't the player's
};
extern template const SavedState savedState<Cards>;

struct Parties {
  static constexpr auto savedAs = "training_parties";
  struct Party {  // ToJson gives what clients read
    int party_no = 0;
    std::string name;
    std::vector<int> cards{noRow, noRow, noRow, noRow};
    MemberList<&Party::party_no, &Party::name, &Party::cards> members;
  };
  std::vector<Party> parties;  // five, numbered from 1
  // The rows of three cards: the one that runs train, the one on Home, and the one that other players can borrow.
  int user_scenario_card_id = noRow, home_card_id = noRow, lend_card_id = noRow;
  int special_illust_id = 0, home_card_status = 0;  // home_card_status: a HomeCardStatus
  MemberList<&Parties::parties, &Parties::user_scenario_card_id, &Parties::home_card_id, &Parties::lend_card_id,
             &Parties::special_illust_id, &Parties::home_card_status>
      members;
};
extern template const SavedState savedState<Parties>;

Card NewCard(const Call& call, CardId id);  // at level 1, without a row; refuses an unknown id
// Raises its level as far as its limit allows, and its bonus rates with it. Experience beyond that level is lost.
void AddCardExp(const Call& call, Card& card, int exp);
std::vector<CardId> ReleasedCards(const Call& call);
Json AlbumReply(const Call& call);  // "character_card_album"
// Replies which cards are trained, stand on Home and are lent. `where` is the path of these members, such as
// "user/training_data/".
void ReplyCardRoles(Call& call, const std::string& where);
// A player as others see them, with the card that they lend; nothing if they lend none. `lender` is call.For(player).
std::optional<Json> LenderReply(const Call& lender);

// Grants one card. Returns it, valid until another is added, or null when it went to the present box.
const Card* GrantCard(Call& call, CardId id);
Card& AddCard(Call& call, CardId id);  // even beyond the limit; replies it in "character_cards"

}  // namespace Server
