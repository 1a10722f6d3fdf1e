/*
 * Checks that the seeded generator repeats its numbers exactly and spreads them evenly, and that
 * the secure one stays in range. The first is tested by fixed values, the others by counts with
 * some tolerance.
 */
#include "core/random.h"

#include <gmock/gmock.h>

#include <climits>

namespace {

using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::Lt;

std::vector<int> Draw(Random& random, int count, int min, int max) {
  std::vector<int> numbers(count);
  for (int& number : numbers) number = random.Int(min, max);
  return numbers;
}

// Saved games depend on these numbers.
TEST(Random, GivesTheSameSeriesForEver) {
  Random random(2024);
  EXPECT_THAT(Draw(random, 6, 0, 100), ElementsAre(73, 37, 67, 18, 6, 50));
  const auto state = random.state;
  const auto next = Draw(random, 5, INT_MIN, INT_MAX);
  // Putting the state back replays the same draws.
  random.state = state;
  EXPECT_EQ(Draw(random, 5, INT_MIN, INT_MAX), next);
}

TEST(Random, CoversItsRangeEvenly) {
  Random random(1);
  std::array<int, 5> counts{};
  // The upper bound is excluded: -2 to 3 gives five values, each expected 10,000 times. An empty
  // range, as 7 to 3 below, gives its lower bound.
  for (int number : Draw(random, 50'000, -2, 3)) ++counts.at(number + 2);
  EXPECT_THAT(counts, Each(AllOf(Ge(9'700), Lt(10'300))));
  EXPECT_EQ(random.Int(7, 7), 7);
  EXPECT_EQ(random.Int(7, 3), 7);

  float sum = 0;
  for (int i = 0; i < 10'000; ++i) {
    const float number = random.Float(-1, 3);
    ASSERT_THAT(number, AllOf(Ge(-1), Lt(3)));
    sum += number;
  }
  // The middle of -1 to 3 is 1.
  EXPECT_NEAR(sum / 10'000, 1, 0.05);
}

TEST(Random, SecureNumbersStayInRangeAndDiffer) {
  std::array<int, 10> counts{};
  for (int i = 0; i < 10'000; ++i) ++counts.at(SecureInt(0, 10));
  EXPECT_THAT(counts, Each(AllOf(Ge(800), Lt(1'200))));
  EXPECT_NE(uint64_t(SecureNumber()) << 32 | SecureNumber(), uint64_t(SecureNumber()) << 32 | SecureNumber());
}

}  // namespace
