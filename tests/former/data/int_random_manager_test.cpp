/*
 * Checks that GetRandom(4) gives each of 0 to 3 exactly once, in whatever order, and that a
 * negative count gives an empty list.
 */
#include "former/data/int_random_manager.h"

#include <gmock/gmock.h>

TEST(IntRandomManagerTest, GivesEachNumberOnce) {
  EXPECT_THAT(IntRandomManager::GetRandom(4), testing::UnorderedElementsAre(0, 1, 2, 3));
  EXPECT_TRUE(IntRandomManager::GetRandom(-1).empty());
}
