/*
 * Checks that FollowHour moves a scene's background to the hour digit of the run's background,
 * unless the scene has a digit of its own beyond 1 or its words name a time of day.
 */
#include "training/services/episode_hours.h"

#include <gmock/gmock.h>

#include "tests/story/screenplays.h"

namespace Ikusei {

TEST(EpisodeHours, DaylightFollowsTheRunUnlessTheWordsNameAnHour) {
  struct Case {
    std::string_view lines, runBackground, shown;
  };
  // With bg_garden_3 the scene's bg_market_1 becomes bg_market_3. An empty run background, a scene
  // at _2 and the 朝 in the words leave the scene's file as it is.
  for (const Case& one : {Case{"[scene bg_market_1]\n甘い匂いがただよう。", "bg_garden_3", "bg_market_3"},
                          {"[scene bg_market_1]\n甘い匂いがただよう。", "bg_garden_1", "bg_market_1"},
                          {"[scene bg_market_1]\n甘い匂いがただよう。", "", "bg_market_1"},
                          {"[scene bg_market_2]\n甘い匂いがただよう。", "bg_garden_3", "bg_market_2"},
                          {"[scene bg_market_1]\nよく休んだ朝。", "bg_garden_3", "bg_market_1"}}) {
    story::StoryInfo story = StoryOf(one.lines);
    FollowHour(story, one.runBackground);
    // The name stands both in the image list and in the commands, so the two have to change
    // together.
    EXPECT_THAT(story.GetResourceList(story::ParamResourceType::Image), testing::ElementsAre(one.shown));
    for (const story::CommandInfo& command : story.Commands)
      if (const std::string* file = command.prms.Find("filename")) EXPECT_EQ(*file, one.shown);
  }
}

}  // namespace Ikusei
