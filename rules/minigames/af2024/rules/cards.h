// The cards of the April game of 2024, a hand of them, and the deck.
#pragma once

#include "core/random.h"

namespace Af2024::InGame {

enum class GameCardType : int32_t { Club, Diamond, Heart, Spade };
enum class GameCardNumber : int32_t { Ace = 1, Ten = 10, Jack, Queen, King };
enum class GameCardID : int32_t { None = -1, LastCount = 52 };  // by rank, and within a rank by suit

constexpr int Blackjack = 21;  // the total that wins

struct GameCard {
  GameCardID ID = GameCardID::None;

  GameCardType Type() const { return GameCardType(int(ID) % 4); }
  GameCardNumber Number() const { return ID == GameCardID::None ? GameCardNumber{} : GameCardNumber(int(ID) / 4 + 1); }
  int Value() const { return Number() == GameCardNumber::Ace ? 11 : std::min(int(Number()), 10); }
  std::string ToString() const;  // "H10", as Parse reads it
};

class CardHand {
 public:
  static CardHand Parse(std::string_view text);  // "CA D10 hk": developers write it

  void Add(GameCardID cardID) { cards.push_back({cardID}); }
  void Draw() { ViewedCount = std::min(ViewedCount + 1, Count()); }  // shows one more

  int Count() const { return int(cards.size()); }
  int CountShown() const { return ViewedCount; }
  bool HasUnshown() const { return ViewedCount < Count(); }
  GameCard GetCard(int index) const { return index < Count() ? cards[index] : GameCard(); }

  int Sum() const { return Sum(Count()); }
  int SumShown() const { return Sum(ViewedCount); }
  int Sum(int first) const;      // of the first cards: an ace counts 11 where that fits
  bool IsSoftHand() const;       // one of the shown aces counts 11
  std::string ToString() const;  // "CA,H6=17"

 private:
  std::vector<GameCard> cards;  // in the order in which they are dealt, also those that aren't shown yet
  int ViewedCount = 0;
};

// The order of its draws is a format: the game is dealt again from its seed after a restart, and by the server.
class CardStock {
 public:
  explicit CardStock(Random& chance);

  void SetCard(const CardHand& hand);  // these come first; before anything is drawn
  GameCardID Draw();
  std::pair<GameCardID, GameCardID> TwoDraw(bool isNaturalBlackJack);  // an ace and a picture, or else no 21

 private:
  GameCardID Draw(int position);
  GameCardID DrawAny(bool (*isWanted)(GameCard card));

  Random& chance;
  std::vector<GameCardID> cardStock;  // the cards that were dealt come first
  int drawCount = 0, confirmCount = 0;
};

}  // namespace Af2024::InGame
