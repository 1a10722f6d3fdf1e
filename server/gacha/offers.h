// Which draws a player is offered, and on what terms.
#pragma once

#include "server/base/call.h"
#include "server/gacha/sheets.h"

namespace Server {

struct Draws {
  static constexpr auto savedAs = "draws";
  std::map<GachaButtonId, int> total, today;  // how often each button was used
  std::map<GachaId, std::vector<CardId>> pickUps;
  std::set<GachaId> openedTitles;
  std::vector<CardId> candidates;  // paid for; the player has yet to keep one
  CardId lastKept{};
  std::vector<CardId> tutorialCards;          // until they are confirmed
  int birthdayYear = 0;                       // of the last birthday's draw: there is one a year
  std::vector<GachaButtonId> openForUnowned;  // as the client knows it
  MemberList<&Draws::total, &Draws::today, &Draws::pickUps, &Draws::openedTitles, &Draws::candidates, &Draws::lastKept,
             &Draws::tutorialCards, &Draws::birthdayYear, &Draws::openForUnowned>
      members;
};

struct Offer {  // a button, as it is for a player now
  const GachaButtonTable::Info& button;
  const GachaOffers::Info& terms;
  int step = 0, stepCount = 0;  // from 1; 0 without steps

  int CardCount() const { return button.IsVariableStep() ? terms.cardCount : button.card_count; }
  GachaButtonTypeId Guarantee() const { return button.IsVariableStep() ? terms.guarantee : button.type_id; }
};

std::optional<int> CelebratedYear(const Call& call);  // of the player's birthday, on that day and the next
bool IsOpen(const Call& call, const GachaTable::Info& gacha);
std::optional<Offer> OfferOf(const Call& call, const GachaButtonTable::Info& button);  // none when it is used up

}  // namespace Server
