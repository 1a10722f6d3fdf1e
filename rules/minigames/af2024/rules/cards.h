// The cards of the April game of 2024, a hand of them, and the deck.
#pragma once

#include "core/random.h"

namespace Af2024::InGame {

enum class GameCardType : int32_t { Club, Diamond, Heart, Spade };
enum class GameCardNumber : int32_t { Ace = 1, Ten = 10, Jack, Queen, King };
// The cards in the order of their ranks, and within a rank of their suits.
enum class GameCardID : int32_t { None = -1, LastCount = 52 };

constexpr int Blackjack = 21;  // the highest total that doesn't lose

struct GameCard {
  GameCardID ID = GameCardID::None;

  GameCardType Type() const { return GameCardType(int(ID) % 4); }
  GameCardNumber Number() const { return ID == GameCardID::None ? GameCardNumber{} : GameCardNumber(int(ID) / 4 + 1); }
  int Value() const { return Number() == GameCardNumber::Ace ? 11 : std::min(int(Number()), 10); }
  std::string ToString() const;  // "H10", as Parse reads it
};

class CardHand {
 public:
  static CardHand Parse(std::string_view text);  // reads a hand that developers enter, such as "CA D10 hk"

  void Add(GameCardID cardID) { cards.push_back({cardID}); }
  void Draw() { ViewedCount = std::min(ViewedCount + 1, Count()); }  // shows one more card

  int Count() const { return int(cards.size()); }
  int CountShown() const { return ViewedCount; }
  bool HasUnshown() const { return ViewedCount < Count(); }
  GameCard GetCard(int index) const { return index < Count() ? cards[index] : GameCard(); }

  int Sum() const { return Sum(Count()); }
  int SumShown() const { return Sum(ViewedCount); }
  int Sum(int first) const;      // the total of the first cards: one ace counts 11 if the total stays within 21
  bool IsSoftHand() const;       // one of the shown aces counts 11
  std::string ToString() const;  // "CA,H6=17"

 private:
  std::vector<GameCard> cards;  // in the order in which they are dealt, also those that aren't shown yet
  int ViewedCount = 0;
};

// The deck. The same seed must always give the same cards: a hand is dealt again from its seed after a restart, and by
// the server.
class CardStock {
 public:
  explicit CardStock(Random& chance);

  void SetCard(const CardHand& hand);  // puts these cards on top of the deck; only before the first draw
  GameCardID Draw();
  // Two cards: an ace and a picture card, or else two that don't make 21.
  std::pair<GameCardID, GameCardID> TwoDraw(bool isNaturalBlackJack);

 private:
  GameCardID Draw(int position);
  GameCardID DrawAny(bool (*isWanted)(GameCard card));

  Random& chance;
  std::vector<GameCardID> cardStock;    // the cards that were dealt come first
  int drawCount = 0, confirmCount = 0;  // how many cards were dealt, and how many SetCard has put on top
};

}  // namespace Af2024::InGame
