// The draws that a player is offered, and their terms.
#pragma once

#include "server/base/call.h"
#include "server/gacha/sheets.h"

namespace Server {

struct Draws {
  static constexpr auto savedAs = "draws";
  std::map<GachaButtonId, int> total, today;       // how often each button was used; endless steps: in this round
  std::map<GachaId, std::vector<CardId>> pickUps;  // the cards that the player chose to be more likely
  std::set<GachaId> openedTitles;
  std::vector<CardId> candidates;  // cards of a paid draw, of which the player has yet to keep one
  CardId lastKept{};
  std::vector<CardId> tutorialCards;          // the tutorial's cards until the player confirms them
  int birthdayYear = 0;                       // the year of the last birthday draw, which comes once a year
  std::vector<GachaButtonId> openForUnowned;  // the open buttons for cards that the player lacks, as last replied
  MemberList<&Draws::total, &Draws::today, &Draws::pickUps, &Draws::openedTitles, &Draws::candidates, &Draws::lastKept,
             &Draws::tutorialCards, &Draws::birthdayYear, &Draws::openForUnowned>
      members;
};
extern template const SavedState savedState<Draws>;

struct Offer {  // a draw's button, as a player finds it now
  const GachaButtonTable::Info& button;
  const GachaOffers::Info& terms;
  int step = 0, stepCount = 0;  // step counts from 1; both are 0 without steps

  int CardCount() const { return button.IsVariableStep() ? terms.cardCount : button.card_count; }
  GachaButtonTypeId Guarantee() const { return button.IsVariableStep() ? terms.guarantee : button.type_id; }
};

std::optional<int> CelebratedYear(const Call& call);  // the birthday's year, on that day and the next
bool IsOpen(const Call& call, const GachaTable::Info& gacha);
std::optional<Offer> OfferOf(const Call& call, const GachaButtonTable::Info& button);  // none when it is used up
// The pick-ups that the player has chosen; none if the draw asks for others, or another number of them, by now.
std::vector<CardId> ChosenPickUps(const Call& call, const GachaPools::Info& pool);

}  // namespace Server
