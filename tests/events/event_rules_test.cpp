/*
 * Checks two small sets of rules by numbers alone: the lines of a bingo card, and how many draws
 * one press may make.
 */
#include <gtest/gtest.h>

#include "events/bingo/bingo_rules.h"
#include "events/box/box_stock.h"

TEST(EventRules, BingoKnowsItsLines) {
  EXPECT_EQ(Bingo::PanelsOf(2, 4), (Bingo::Panels{5, 6, 7, 8}));
  EXPECT_EQ(Bingo::PanelsOf(6, 4), (Bingo::Panels{2, 6, 10, 14}));
  EXPECT_EQ(Bingo::PanelsOf(9, 4), (Bingo::Panels{1, 6, 11, 16}));
  EXPECT_EQ(Bingo::PanelsOf(10, 4), (Bingo::Panels{13, 10, 7, 4}));
  EXPECT_EQ(Bingo::FullLines(4, {1, 2, 3, 4, 7, 10, 13}), (std::vector{1, 10}));
}

TEST(EventRules, SeveralDrawsAreAsManyAsOneCanPay) {
  struct Case {
    int numbersLeft, cost, held, several, next;  // next: after a draw of three
  };
  // Several draws are capped at 5, by the numbers left and by what is held, but 2 are offered at
  // least; the next count may fall to 0.
  for (const Case& one : {Case{12, 1, 3, 3, 3},
                          {12, 1, 1, 2, 1},
                          {3, 1, 90, 3, 3},
                          {1, 1, 90, 2, 1},
                          {12, 1, 5, 5, 3},
                          {12, 2, 5, 2, 2},
                          {12, 0, 0, 5, 3},
                          {12, 2, 1, 2, 0}}) {
    SCOPED_TRACE(fmt::format("{} left, {} held at {}", one.numbersLeft, one.held, one.cost));
    EXPECT_EQ(Bingo::MultiPlayCount(one.numbersLeft, one.cost, one.held), one.several);
    EXPECT_EQ(Bingo::NextPlayCount(3, one.numbersLeft, one.cost, one.held), one.next);
  }
  // 25 at 2 each would pay for 12, cut to 10.
  EXPECT_EQ(BoxGacha::DrawsAtOnce(25, 2, 30), 10);
  EXPECT_EQ(BoxGacha::DrawsAtOnce(25, 2, 3), 3);
  EXPECT_EQ(BoxGacha::DrawsAtOnce(1, 2, 30), 0);
}
