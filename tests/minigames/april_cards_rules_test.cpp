// The cards and rules of the April game of 2024.
#include <gtest/gtest.h>

#include "minigames/af2024/rules/deal.h"
#include "minigames/af2024/table/bet_coin.h"
#include "minigames/af2024/table/coin_count.h"

namespace {

using namespace Af2024;
using namespace Af2024::InGame;

// The cards are read as text and the sum is checked once they are drawn. An ace adds 10 more only
// while the hand stays within 21: ace and 6 make 17 soft, but with a 10 as well they make 17 hard,
// since 27 would be over.
TEST(AprilCards, CountsAnAceAsElevenWhereThatFits) {
  struct Case {
    const char* hand;
    int sum;
    bool isSoft;
  };
  for (const Case& one : {Case{"CA DA hK", 12, false},
                          {"CA D6", 17, true},
                          {"CA D6 S10", 17, false},
                          {"CA DK", 21, true},
                          {"CQ DJ H2", 22, false},
                          {"", 0, false}}) {
    CardHand hand = CardHand::Parse(one.hand);
    // The sum shown stays 0 until Draw has turned a card. The empty hand skips the loop and must
    // end at 0, not soft.
    EXPECT_EQ(hand.SumShown(), 0);
    while (hand.HasUnshown()) hand.Draw();
    EXPECT_EQ(hand.Sum(), one.sum) << one.hand;
    EXPECT_EQ(hand.IsSoftHand(), one.isSoft) << one.hand;
  }
}

TEST(AprilCards, NamesTheResultForBothSides) {
  struct Case {
    int user, character, userCount, characterCount;
    ResultType result;
  };
  using enum ResultType;
  // The first half of a result speaks of the user, the second of the character: 21 against 24 is
  // WinLose. Counts matter only at 21 here: 21 to 21 is a draw with three cards each, but a
  // NaturalBlackjackWin with two each.
  for (const Case& one : {Case{21, 21, 2, 2, NaturalBlackjackWin},
                          {21, 18, 2, 2, NaturalBlackjackLose},
                          {21, 21, 3, 3, GameDraw},
                          {21, 24, 3, 3, WinLose},
                          {20, 21, 2, 2, LoseWin},
                          {23, 18, 3, 2, LoseWin},
                          {23, 25, 3, 3, LoseLose},
                          {15, 22, 2, 3, WinLose},
                          {18, 18, 2, 2, GameDraw},
                          {17, 18, 2, 2, LoseWin},
                          {19, 18, 2, 2, WinLose}})
    EXPECT_EQ(GetResult(one.user, one.character, one.userCount, one.characterCount), one.result)
        << one.user << " against " << one.character;
}

// A saved hand and the server depend on it: the same seed must deal the same cards for ever.
TEST(AprilCards, DealsTheSameCardsForASeed) {
  const std::vector<HitProbTable::Info> odds{{0, 16, 99}};
  // Both hands go into one string with suits, order and sums, so that a change in any draw shows
  // up.
  const auto text = [&](int seed, bool isUserNatural) {
    const Hands hands({.seed = seed, .isUserNatural = isUserNatural, .houseDraws = odds});
    return hands.user.ToString() + " " + hands.character.ToString();
  };
  EXPECT_EQ(text(1, false), "SA,D5,HQ,S7=23 C5,DK,D8=23");
  EXPECT_EQ(text(-5, true), "SA,CQ=21 D2,H2,H3,HJ=17");
}

TEST(AprilCards, DrawsNaturalsOnlyWhenTold) {
  for (int seed = 0; seed < 300; ++seed) {
    // Both deals share a seed and differ only in the two flags, so the flags alone must decide
    // whether the first two cards make 21.
    const Hands plain({.seed = seed}), natural({.seed = seed, .isUserNatural = true, .isCharacterNatural = true});
    EXPECT_NE(plain.user.Sum(2), Blackjack);
    EXPECT_NE(plain.character.Sum(2), Blackjack);
    EXPECT_EQ(natural.user.Sum(2), Blackjack);
    EXPECT_EQ(natural.character.Sum(2), Blackjack);
  }
}

TEST(AprilCards, StepsTheBetWithinItsLimits) {
  // The sum would be 1000, but the player has 950. The next two cases stop at the highest bet of
  // 100 and the lowest of 10.
  EXPECT_EQ(BetAfterStep(900, 100, 950, 10, 2000), 950) << "all in";
  EXPECT_EQ(BetAfterStep(50, 100, 950, 10, 100), 100);
  EXPECT_EQ(BetAfterStep(15, -10, 950, 10, 100), 10);
  EXPECT_EQ(BetAfterStep(60, -10, 30, 10, 100), 50) << "an old bet that is too high may be lowered step by step";
}

TEST(AprilCards, WritesAGainInPictures) {
  // The digits use their own numbers. Picture 10 goes before the first digit and picture 11
  // between the thousands and the hundreds.
  const auto sign = [](int number) { return fmt::format("<sprite name=\"imgfont_AF2024_{}\">", number); };
  EXPECT_EQ(Af2024InGameCoinEffect::GetText(2000), sign(10) + sign(2) + sign(11) + sign(0) + sign(0) + sign(0));
}

}  // namespace
