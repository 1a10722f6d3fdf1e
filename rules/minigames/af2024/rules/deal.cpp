/*
 * Draws both hands in full from one seed, then decides the result. The constructor fixes the cards
 * and their order. ShowOpening and Hit reveal them, and Judge hands sums and counts to GetResult,
 * whose outcome GetThisResult splits by side.
 */
#include "minigames/af2024/rules/deal.h"

namespace Af2024::InGame {

static void Add(CardHand& hand, std::pair<GameCardID, GameCardID> cards) {
  hand.Add(cards.first);
  hand.Add(cards.second);
}

// Whether the house takes another card.
static bool IsDraw(Random& chance, int sum, const std::vector<HitProbTable::Info>& rows) {
  // The first row whose card_max reaches the sum decides, so the rows must be in ascending order.
  // Above the last card_max the house stops.
  const auto row = std::ranges::find_if(rows, [&](const HitProbTable::Info& one) { return one.card_max >= sum; });
  return row != rows.end() && row->prob >= chance.Int(0, 100);
}

Hands::Hands(const Deal& deal) : hasNatural(deal.isUserNatural || deal.isCharacterNatural) {
  // The draws must keep this order: the house's cards depend on how many the player took from the
  // same stock.
  Random chance(deal.seed);
  CardStock stock(chance);
  stock.SetCard(deal.first);
  Add(user, stock.TwoDraw(deal.isUserNatural));
  Add(character, stock.TwoDraw(deal.isCharacterNatural));
  while (user.Sum() < Blackjack) user.Add(stock.Draw());
  while (IsDraw(chance, character.Sum(), deal.houseDraws)) character.Add(stock.Draw());
}

void Hands::ShowOpening() {
  Hit();
  Hit();
}

void Hands::Hit() {
  user.Draw();
  character.Draw();
}

// All cards of the house count, whether they are shown or not. If anybody has a natural, only its first two count.
ResultType Hands::Judge() const {
  const int characterCount = hasNatural ? 2 : character.Count();
  return GetResult(user.SumShown(), character.Sum(characterCount), user.CountShown(), characterCount);
}

ResultType GetResult(int userSum, int characterSum, int userCount, int characterCount) {
  // The last word of a result's name is the house's outcome. A player's 21 with three cards skips
  // this branch, and against a house natural it ends as GameDraw.
  if (userSum == Blackjack && userCount == 2) {
    const bool hasCharacterNatural = characterSum == Blackjack && characterCount == 2;
    return hasCharacterNatural ? ResultType::NaturalBlackjackWin : ResultType::NaturalBlackjackLose;
  }
  if (userSum > Blackjack) return characterSum > Blackjack ? ResultType::LoseLose : ResultType::LoseWin;
  if (characterSum > Blackjack || userSum > characterSum) return ResultType::WinLose;
  return userSum == characterSum ? ResultType::GameDraw : ResultType::LoseWin;
}

ThisResult GetThisResult(bool isUser, ResultType type) {
  using enum ThisResult;
  // Indexed by the number of the ResultType, 0 to 6, so the pairs must follow that enum's order.
  constexpr std::pair<ThisResult, ThisResult> results[] = {{None, None}, {Win, Win},   {Win, Lose}, {Win, Lose},
                                                           {Lose, Win},  {Lose, Lose}, {Draw, Draw}};
  const auto& [user, character] = results[int(type)];
  return isUser ? user : character;
}

}  // namespace Af2024::InGame
