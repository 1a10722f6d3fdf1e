// The rules behind the screens of the beast and of the tower's explorations.
#include <gtest/gtest.h>

#include "caulis/contact/food.h"
#include "caulis/contact/item_windows.h"
#include "caulis/explore/slots.h"
#include "data/caulis/explore_rules.h"

using namespace CaulisEvent;
using namespace Manager;

namespace {

TEST(BeastRulesTest, OnlyTheLastItemMayDoMoreThanIsNeeded) {
  // The count starts at 1. Two herbs give 40 of the 50 needed, so a third is allowed although it
  // brings 60.
  ItemUse herbs{.held = 3, .each = 20, .needed = 50};
  int most = 1;
  for (; herbs.MayAddOne(); ++most) ++herbs.count;
  EXPECT_EQ(most, 3);
  EXPECT_EQ(herbs.Gain(), 60);
  // One item already gives 20 where 10 are needed, so a second is refused.
  EXPECT_FALSE((ItemUse{.held = 3, .each = 20, .needed = 10}.MayAddOne()));
  EXPECT_FALSE((ItemUse{.held = 1, .each = 1, .needed = 5}.MayAddOne()));
}

TEST(BeastRulesTest, ThePanelOfFoodSaysWhatThePlayerCanDo) {
  using enum SelectFoodItemState;
  EXPECT_EQ(FoodStateOf(0, false), ShortageItem);
  EXPECT_EQ(FoodStateOf(2, false), PleaseSelectItem);
  EXPECT_EQ(FoodStateOf(1, true), None);
  EXPECT_EQ(FoodStateOf(2, true), CanChangeItem);
}

TEST(ExploreRulesTest, TheBoostRoundsHalvesUp) {
  // Half as much again is 4.5 keys, 7.5 rank experience and 18 sympathy, which become 5, 8 and 18.
  // Without the flags, experience stays at 5 and sympathy is 0.
  const CaulisExploreSlotTimeTable::SlotTimeDateInfo time{
      .mp_reward_prob = 50, .caulis_key_count = 3, .user_exp = 5, .sympathy_exp = 12};
  const ExploreGains boosted = GainsOf(time, true, true), party = GainsOf(time, false, false);
  EXPECT_EQ(boosted.keys, 5);
  EXPECT_EQ(boosted.rankExp, 8);
  EXPECT_EQ(boosted.sympathy, 18);
  EXPECT_EQ(party.rankExp, 5);
  EXPECT_EQ(party.sympathy, 0);
}

TEST(ExploreRulesTest, ASlotWithoutALimitIsNeverUsedUp) {
  // A negative limit means none, told apart from 0 left by an empty optional. Use beyond the limit
  // gives 0, not a negative number.
  EXPECT_EQ(RewardsLeft(-1, 100), std::nullopt);
  EXPECT_EQ(RewardsLeft(5, 4), 1);
  EXPECT_EQ(RewardsLeft(5, 7), 0);
}

TEST(ExploreRulesTest, ChoicesForASlotThatHasChangedAreForgotten) {
  // Names are compared slot by slot: 2 has another name and 4 is gone. Slot 3 is new, so nothing
  // was chosen for it, even though it bears the old name of slot 2.
  const Explore::SlotNames before{{1, "小道"}, {2, "回廊"}, {4, "屋根"}}, now{{1, "小道"}, {2, "階段"}, {3, "回廊"}};
  EXPECT_EQ(Explore::OutdatedSlots(before, now), (std::vector{2, 4}));
  EXPECT_TRUE(Explore::OutdatedSlots({}, now).empty());
}

}  // namespace
