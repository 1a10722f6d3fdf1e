/*
 * Reads clip and animator blocks from template text, looks the finished assets up by name and
 * checks their fields. The last test does the same with broken blocks and compares the log
 * instead.
 */
#include "engine/asset.h"
#include "engine/motion/clip.h"
#include "engine/motion/state_machine.h"
#include "engine/templates/template_file.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using MotionBlocksTest = WorldTest;

// Neither keys nor calls are written in order of time here: both lists must come out sorted, so
// Begin at 0 precedes Shine at 0.25.
TEST_F(MotionBlocksTest, ReadsClips) {
  const TemplateFile file("star.ui", R"(
clip star_in 0.5 loop=1
  .          alpha     0.25:1 0:0
  Icon/Star  position  0:1,2 0.25:3,4,outBack
  0.25 call Shine "a b"
  0 call Begin
)");
  const Asset<Clip> clip = FindAsset<Clip>("star_in");
  EXPECT_EQ(clip->length, 0.5);
  EXPECT_TRUE(clip->loops);
  ASSERT_EQ(clip->tracks.size(), 2);
  EXPECT_EQ(clip->tracks[0].keys[1].time, 0.25);  // in order of time
  const Clip::Track& moves = clip->tracks[1];
  EXPECT_EQ(moves.object + " " + moves.property, "Icon/Star position");
  EXPECT_EQ(moves.keys[0].value, "1,2");
  // The value itself has commas, so 3,4,outBack must be taken apart into the value 3,4 and the
  // ease at its end.
  EXPECT_EQ(moves.keys[1].value, "3,4");
  EXPECT_EQ(moves.keys[1].ease, Ease::OutBack);
  ASSERT_EQ(clip->calls.size(), 2);
  EXPECT_EQ(clip->calls[0].operation, "Begin");
  EXPECT_EQ(clip->calls[1].argument, "a b");
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(MotionBlocksTest, ReadsStateMachines) {
  const TemplateFile file("hero.ui", R"(
animator hero
  bool RUN
  int mood 2
  state idle  clip=hero_idle
  state run   clip=hero_run loop=1 speed=1.5
  go idle run  RUN mood>1 fade=0.1
  go any idle  !RUN mood!=3 at=0.5
  layer mouth weight=0
  state closed
)");
  const Asset<StateMachine> hero = FindAsset<StateMachine>("hero");
  EXPECT_EQ(hero->parameters[1].value, 2);
  // States before the first layer line belong to layer 0; the line for mouth opens layer 1.
  ASSERT_EQ(hero->layers.size(), 2);
  EXPECT_EQ(hero->layers[0].states[1].speed, 1.5f);
  const auto& ways = hero->layers[0].ways;
  ASSERT_EQ(ways.size(), 2);
  EXPECT_EQ(ways[0].from, "idle");
  EXPECT_EQ(ways[0].fade, 0.1);
  using Test = StateMachine::Test;
  ASSERT_EQ(ways[0].conditions.size(), 2);
  // The test and its number come from one word: mood>1 gives IsAbove and 1, while !RUN gives
  // IsNotSet.
  EXPECT_EQ(ways[0].conditions[1].test, Test::IsAbove);
  EXPECT_EQ(ways[0].conditions[1].value, 1);
  // The word any is kept as an empty name.
  EXPECT_EQ(ways[1].from, "");
  EXPECT_EQ(ways[1].conditions[0].test, Test::IsNotSet);
  EXPECT_EQ(ways[1].conditions[1].test, Test::Differs);
  EXPECT_EQ(ways[1].after, 0.5);
  EXPECT_EQ(hero->layers[1].weight, 0);
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(MotionBlocksTest, TellsWhatIsWrongWithThem) {
  AllowError("bad.ui:");
  const TemplateFile file("bad.ui", R"(
clip short
  . alpha 0
  . alpha 0:1,outBounc
animator bad
  state idle
  go idle run
  go any idle RUN
  jump
)");
  FindAsset<Clip>("short");
  FindAsset<StateMachine>("bad");
  EXPECT_THAT(log, ElementsAre("bad.ui:2: expected a length in seconds", "bad.ui:3: expected TIME:VALUE instead of 0",
                               "bad.ui:4: no such name: outBounc", "bad.ui:7: there is no state run",
                               "bad.ui:8: there is no parameter RUN", "bad.ui:9: expected a name"));
}

}  // namespace
