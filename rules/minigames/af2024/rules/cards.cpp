/*
 * Converts cards to and from text, totals hands, and deals from a deck of 52. CardStock keeps the
 * dealt cards in front of drawCount and the rest behind it, so dealing is a swap and no card comes
 * twice. SetCard can fix the first cards, which are dealt without using the random source. The
 * other draws depend on the sequence of calls to that source, so changing their order or number
 * changes the cards that a seed gives.
 */
#include "minigames/af2024/rules/cards.h"

#include "core/text.h"

namespace Af2024::InGame {

// ---- a card

std::string GameCard::ToString() const {
  constexpr std::string_view suits[] = {"C", "D", "H", "S"};
  constexpr std::string_view numbers[] = {"A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"};
  // None is -1 and would index outside the arrays below, so it must return first.
  if (ID == GameCardID::None) return "**";
  return fmt::format("{}{}", suits[int(Type())], numbers[int(Number()) - 1]);
}

// Reads a suit's letter and a rank, such as "h10"; None for any other text.
static GameCardID CardIn(std::string_view text) {
  constexpr std::string_view suits = "cdhs", pictures = "jqk";
  // The text must not be empty; Parse checks that before it calls.
  const size_t suit = suits.find(text.front());
  const std::string_view rank = text.substr(1);
  int number = Strings::ToInt(rank).value_or(0);
  if (rank == "a") number = 1;
  if (rank.size() == 1 && pictures.contains(rank[0])) number = int(GameCardNumber::Jack) + int(pictures.find(rank[0]));
  const bool isCard = suit != std::string_view::npos && number >= 1 && number <= int(GameCardNumber::King);
  // The inverse of Type and Number: "h10" is 2 + 4 * 9 = 38, and 38 % 4 = 2, 38 / 4 + 1 = 10.
  return isCard ? GameCardID(int(suit) + 4 * (number - 1)) : GameCardID::None;
}

// ---- a hand

CardHand CardHand::Parse(std::string_view text) {
  CardHand hand;
  std::string card;
  const auto finish = [&] {
    if (const GameCardID id = card.empty() ? GameCardID::None : CardIn(card); id != GameCardID::None) hand.Add(id);
    card.clear();
  };
  for (const char one : text) {
    const char letter = char(std::tolower(one));
    // A suit's letter ends the card before it, so separators are optional: "CAD10" is two cards.
    // The last card has no successor and needs the finish after the loop.
    if (std::string_view("cdhs").contains(letter)) finish();
    if (letter != ' ' && letter != ',') card += letter;
  }
  finish();
  return hand;
}

static int SumWithSmallAces(std::span<const GameCard> cards) {
  int sum = 0;
  for (const GameCard card : cards) sum += std::min(int(card.Number()), 10);
  return sum;
}

// At most one ace can count 11, since two would make 22. An ace and a 6 make 7 + 10 = 17; with a 9
// added, 16 + 10 exceeds 21, so the ace counts 1.
static bool HasLargeAce(std::span<const GameCard> cards) {
  return std::ranges::any_of(cards, [](GameCard card) { return card.Number() == GameCardNumber::Ace; }) &&
         SumWithSmallAces(cards) + 10 <= Blackjack;
}

int CardHand::Sum(int first) const {
  const std::span counted = std::span(cards).first(std::min(first, Count()));
  return SumWithSmallAces(counted) + (HasLargeAce(counted) ? 10 : 0);
}

bool CardHand::IsSoftHand() const { return HasLargeAce(std::span(cards).first(ViewedCount)); }

std::string CardHand::ToString() const {
  std::string text;
  for (int i = 0; i < Count(); ++i) text += (i ? "," : "") + cards[i].ToString();
  return text.empty() ? "Empty" : fmt::format("{}={}", text, Sum());
}

// ---- the deck

CardStock::CardStock(Random& chance) : chance(chance) {
  for (int id = 0; id < int(GameCardID::LastCount); ++id) cardStock.push_back(GameCardID(id));
}

// The position must not be below drawCount, or a dealt card would be dealt again. The card that
// was at drawCount moves to the freed position and stays in the deck.
GameCardID CardStock::Draw(int position) {
  std::swap(cardStock.at(position), cardStock.at(drawCount));
  return cardStock[drawCount++];
}

GameCardID CardStock::Draw() {
  if (drawCount < confirmCount) return cardStock[drawCount++];
  return Draw(chance.Int(drawCount, int(cardStock.size())));
}

void CardStock::SetCard(const CardHand& hand) {
  for (int i = 0; i < hand.Count(); ++i) {
    // Searches only the cards not yet placed, so a repeated card is skipped and not counted in
    // confirmCount.
    const auto card = std::find(cardStock.begin() + drawCount, cardStock.end(), hand.GetCard(i).ID);
    if (card != cardStock.end()) Draw(int(card - cardStock.begin()));  // a card is there only once
  }
  // Going back to 0 makes the placed cards the next to be dealt.
  confirmCount = std::exchange(drawCount, 0);
}

GameCardID CardStock::DrawAny(bool (*isWanted)(GameCard card)) {
  std::vector<int> positions;
  for (int i = drawCount; i < int(cardStock.size()); ++i)
    if (isWanted({cardStock[i]})) positions.push_back(i);
  return Draw(positions.at(chance.Int(0, int(positions.size()))));
}

std::pair<GameCardID, GameCardID> CardStock::TwoDraw(bool isNaturalBlackJack) {
  // Two placed cards take precedence over isNaturalBlackJack.
  if (drawCount + 2 <= confirmCount) {
    const GameCardID first = Draw();
    return {first, Draw()};
  }
  if (isNaturalBlackJack) {
    const GameCardID ace = DrawAny([](GameCard card) { return card.Number() == GameCardNumber::Ace; });
    // A ten is excluded here, although it would also make 21 with the ace.
    const GameCardID picture = DrawAny([](GameCard card) { return card.Number() > GameCardNumber::Ten; });
    // Random order, so that the ace isn't always the first card.
    return chance.Int(0, 2) == 0 ? std::pair(ace, picture) : std::pair(picture, ace);
  }
  // Lists each pair of undealt cards once and picks among them, so no draw has to be repeated.
  // Value counts an ace as 11, which excludes an ace with a ten or picture; two aces make 22 and
  // remain possible.
  std::vector<std::pair<int, int>> pairs;
  for (int i = drawCount; i < int(cardStock.size()); ++i)
    for (int j = i + 1; j < int(cardStock.size()); ++j)
      if (GameCard{cardStock[i]}.Value() + GameCard{cardStock[j]}.Value() != Blackjack) pairs.emplace_back(i, j);
  const auto [i, j] = pairs.at(chance.Int(0, int(pairs.size())));
  const GameCardID first = Draw(i);  // moves no card behind i, so j is still valid
  return {first, Draw(j)};
}

}  // namespace Af2024::InGame
