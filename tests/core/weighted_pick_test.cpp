/*
 * Checks that IndexByWeight finds the entry whose stretch holds the drawn value: weights 1, 1, 2
 * end at 1, 2, 4.
 */
#include "core/weighted_pick.h"

#include <gtest/gtest.h>

TEST(WeightedPickTest, EachEntryTakesItsStretchWithItsEnd) {
  const float weights[] = {1, 1, 2};
  for (const auto& [drawn, index] : {std::pair{0.f, 0u}, {1, 0}, {1.01f, 1}, {2, 1}, {2.01f, 2}, {4, 2}})
    EXPECT_EQ(IndexByWeight(weights, drawn), index) << drawn;
  EXPECT_FALSE(IndexByWeight(weights, 4.01f));
  EXPECT_FALSE(IndexByWeight({}, 0));
}
