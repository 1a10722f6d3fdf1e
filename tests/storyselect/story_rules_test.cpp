/*
 * Checks two rules of the story library on plain values: how far a number of keys reaches, and
 * which stories a goal's title names.
 */
#include <gtest/gtest.h>

#include "data/items/item_tables.h"
#include "data/master/server_now.h"
#include "storyselect/event/key_rules.h"
#include "storyselect/main/main_story_rules.h"

namespace {

TEST(StoryRulesTest, OpenAllStopsAtTheFirstStoryThatItCannotOpen) {
  const Manager::FixedServerNow now({2027, 1, 6});
  const DateTime past{2026, 1, 1}, future{2028, 1, 1};
  const auto run = [&](DateTime second, int keys) {
    // The stories cost 2, 2 and 3 keys, so 7 keys open all and 6 stop before the third.
    return Home::OpenableRun({{1, 2, past}, {2, 2, second}, {3, 3, past}}, keys, Manager::EventId(101), {}).ids;
  };
  EXPECT_EQ(run(past, 7), (std::vector{1, 2, 3}));
  EXPECT_EQ(run(past, 6), (std::vector{1, 2}));
  // Nine keys would pay for story 3, but the run doesn't skip a closed one.
  EXPECT_EQ(run(future, 9), std::vector{1});
  EXPECT_EQ(run(DateTime::Min, 9), std::vector{1});
  EXPECT_TRUE(run(past, 1).empty());
}

TEST(StoryRulesTest, TheTitleOfAnExperienceGoalNamesAllThatItOpens) {
  const auto title = [](std::vector<int> keys, int first) {
    std::vector<Home::MainStory> stories;
    for (const int key : keys) stories.push_back({.key_exp_id = key});
    return Home::KeyExpTitle(3, first, stories);
  };
  // Counting starts at index 3, the fourth story, and runs while the key stays the same.
  EXPECT_EQ(title({1, 1, 1, 2, 2, 2}, 3), "第3章 4話から6話");
  EXPECT_EQ(title({1, 1, 1}, 0), "第3章");
  EXPECT_EQ(title({1, 2, 3}, 1), "第3章 2話");
  EXPECT_EQ(title({1, 1}, 1), "第3章 2話");
}

}  // namespace
