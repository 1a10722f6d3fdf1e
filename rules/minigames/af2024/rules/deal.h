// How a hand of the April game of 2024 is dealt and decided. Client and server do both, and come to the same result.
//
// All cards are drawn at the start: those that the player gets if they draw until they have 21 or more, and all cards
// of the house (the character who deals). Playing only reveals them.
#pragma once

#include "data/april/af2024_tables.h"
#include "minigames/af2024/rules/cards.h"

namespace Af2024::InGame {

struct Deal {
  int seed = 0;
  // Whether they have a natural (21 with two cards); the server decides.
  bool isUserNatural = false, isCharacterNatural = false;
  std::vector<HitProbTable::Info> houseDraws;  // see HitProbTable::GetGroup
  CardHand first;                              // cards that developers have put on top of the deck
};

struct Hands {
  explicit Hands(const Deal& deal);

  void ShowOpening();  // two cards each
  void Hit();          // the player takes a card; the house shows one, too
  ResultType Judge() const;

  CardHand user, character;

 private:
  bool hasNatural;
};

// A natural is a total of 21 with two cards.
ResultType GetResult(int userSum, int characterSum, int userCount, int characterCount);

enum class ThisResult : int32_t { None, Win, Lose, Draw };
ThisResult GetThisResult(bool isUser, ResultType type);  // the result for the player, or for the character

}  // namespace Af2024::InGame
