// How a hand of the April game of 2024 is dealt and decided. Client and server do both, and come to the same result.
//
// All cards are drawn at the start: the cards that the player gets if they go on until 21, and all of the house. Play
// only shows them.
#pragma once

#include "data/april/af2024_tables.h"
#include "minigames/af2024/rules/cards.h"

namespace Af2024::InGame {

struct Deal {
  int seed = 0;
  bool isUserNatural = false, isCharacterNatural = false;  // the server decides that
  std::vector<HitProbTable::Info> houseDraws;              // see HitProbTable::GetGroup
  CardHand first;                                          // developers lay these on top of the deck
};

struct Hands {
  explicit Hands(const Deal& deal);

  void ShowOpening();  // two cards each
  void Hit();          // the house shows one, too
  ResultType Judge() const;

  CardHand user, character;

 private:
  bool hasNatural;
};

// A natural is a total of 21 with two cards.
ResultType GetResult(int userSum, int characterSum, int userCount, int characterCount);

enum class ThisResult : int32_t { None, Win, Lose, Draw };
ThisResult GetThisResult(bool isUser, ResultType type);  // for one of the two

}  // namespace Af2024::InGame
