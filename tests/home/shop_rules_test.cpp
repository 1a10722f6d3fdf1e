/*
 * Checks the shop's arithmetic and texts with plain values: how many can be bought, how much
 * recovery is offered, how remaining time is written and when the line-up changes.
 */
#include "home/shop/shop_rules.h"

#include <gtest/gtest.h>

#include "util/time_texts.h"

using namespace Shop;

TEST(ShopRulesTest, TheCountStopsAtMoneyRoomAndLimit) {
  // Money for 4.5 allows 4; then the limit of 5 and the room for 2 decide. In the last case two
  // would cost 4,000,000,000, more than a 32-bit int holds, so the sum mustn't wrap around.
  const std::pair<PurchaseChoice, int> cases[] = {
      {{.price = 10, .held = 45, .limit = 5}, 4},
      {{.price = 10, .held = 999, .limit = 5}, 5},
      {{.price = 10, .held = 999, .limit = 50, .room = 2}, 2},
      {{.price = 2'000'000'000, .held = 2'100'000'000, .limit = 50}, 1},
  };
  for (auto [choice, most] : cases) {
    choice.StepAffordably(10);
    EXPECT_EQ(choice.count, most);
    EXPECT_TRUE(choice.CanBuy());
    EXPECT_FALSE(choice.CanStep(1));
  }
}

TEST(ShopRulesTest, ACountThatCannotBePaidCanBeLowered) {
  PurchaseChoice choice{.price = 10, .held = 45, .limit = 20};
  // Unlike StepAffordably, this goes beyond what 45 can pay, and the way back down must stay open.
  choice.Step(10);
  EXPECT_FALSE(choice.CanBuy());
  EXPECT_TRUE(choice.CanStep(-1));
}

TEST(ShopRulesTest, RecoveryOffersNoMoreThanFillsTheGauge) {
  // From 30 to 100 one unit of 50 isn't enough, so the count is rounded up to 2. Holding 1 caps it
  // at 1, and a unit of 0.8 offers none.
  EXPECT_EQ((RecoveryPlan{30, 100, 50}.MostUnits(9)), 2);
  EXPECT_EQ((RecoveryPlan{3, 5, 1}.MostUnits(9)), 2);
  EXPECT_EQ((RecoveryPlan{3, 5, 1}.MostUnits(1)), 1);
  EXPECT_EQ((RecoveryPlan{0, 4, 0.8f}.MostUnits(9)), 0);
}

TEST(ShopRulesTest, Texts) {
  // Parts of a unit are dropped: 30 hours are 1 day, 59 seconds 0 minutes. The countdown keeps 26
  // hours as hours, and negative time shows as zero.
  EXPECT_EQ(TimeText::Left(TimeSpan::FromHours(30)), "あと1日");
  EXPECT_EQ(VoiceTimeLeft(TimeSpan::FromHours(5.5)), "あと05時間");
  EXPECT_EQ(VoiceTimeLeft(TimeSpan::FromSeconds(59)), "あと0分");
  EXPECT_EQ(TimeText::Countdown(TimeSpan::FromHours(26)), "26:00:00");
  EXPECT_EQ(TimeText::HoursAndMinutes(TimeSpan::FromHours(-1)), "00:00");
  EXPECT_EQ(GetEnNameWith3Digit("1000000エン"), "1,000,000エン");
  EXPECT_EQ(GetEnNameWith3Digit("お年玉"), "お年玉");
}

TEST(ShopRulesTest, TheLineUpTurnsAtFourOnTheFirst) {
  // At 3:59 on January 1 December's line-up still holds; the second argument moves on by a month,
  // here across the year's end.
  EXPECT_EQ(LineUpStart({2027, 1, 1, 3, 59}), DateTime(2026, 12, 1, 4));
  EXPECT_EQ(LineUpStart({2026, 12, 1, 4}, 1), DateTime(2027, 1, 1, 4));
}
