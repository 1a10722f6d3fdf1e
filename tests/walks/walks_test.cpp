// Plays every walk of this folder, each on a normal and a tall screen and in a process of its own.
#include <gtest/gtest.h>

#include <future>

#include "core/files.h"
#include "tests/walks/play_walk.h"
#include "tools/walk/number_record.h"

namespace {

constexpr std::string_view unbrokenRoad = "new_player", killedRoad = "new_player_killed";

// The longest comes first, so that no core is left alone with it at the end.
std::vector<std::string> WalksOnTheirOwn() {
  std::vector<std::string> names = WalkFiles::Names();
  std::erase(names, unbrokenRoad);
  std::erase(names, killedRoad);
  std::ranges::sort(names, std::greater(), [](const std::string& name) {
    return std::pair(std::filesystem::file_size("tests/walks/" + name + ".walk"), name);
  });
  return names;
}

testing::AssertionResult Play(std::string_view name, bool isTall) {
  const bool losesReplies = isTall && name.starts_with("killed_");  // both kinds of interruption, one on each screen
  const WalkFiles::Outcome outcome = WalkFiles::Play(name, losesReplies ? "--tall --lose"
                                                           : isTall     ? "--tall"
                                                                        : "--numbers");
  return outcome.isDone ? testing::AssertionSuccess() : testing::AssertionFailure() << outcome.told;
}

// On the normal screen: a tall one shows the same, only more of it at once.
testing::AssertionResult CompareNumbers(std::string_view name) {
  const std::string record = fmt::format("tests/walks/numbers/{}.txt", name);
  const std::string shown = fmt::format("{}/{}.numbers.txt", WalkFiles::Results(), name);
  std::string told;
  if (!Files::Exists(record) && Files::Exists(shown))
    told = fmt::format("\ntools/renew-numbers {} begins its record", name);
  for (const std::string& difference : Walks::DifferencesOf(record, shown))
    told += fmt::format("\n{}, {}; if that is meant: tools/renew-numbers {}", name, difference, name);
  return told.empty() ? testing::AssertionSuccess() : testing::AssertionFailure() << told;
}

// What differs only by chance, as on a crowded machine, doesn't when the walk is played again.
testing::AssertionResult ShowsRecordedNumbers(std::string_view name) {
  if (CompareNumbers(name)) return testing::AssertionSuccess();
  const testing::AssertionResult again = Play(name, false);
  return again ? CompareNumbers(name) : again;
}

struct Walks : testing::TestWithParam<std::tuple<std::string, bool>> {};

// The two longest walks are played side by side, one on each kind of screen.
TEST(WalksOfANewPlayer, EndAlikeHoweverOftenTheGameIsKilled) {
  auto killed = std::async(std::launch::async, Play, killedRoad, false);
  ASSERT_TRUE(Play(unbrokenRoad, true));
  ASSERT_TRUE(killed.get());
  EXPECT_TRUE(ShowsRecordedNumbers(killedRoad));
  EXPECT_EQ(Files::Read(fmt::format("{}/{}.tall.snapshot.txt", WalkFiles::Results(), unbrokenRoad)).value(),
            Files::Read(fmt::format("{}/{}.snapshot.txt", WalkFiles::Results(), killedRoad)).value());
}

TEST_P(Walks, LeadToTheirEnd) {
  const auto& [name, isTall] = GetParam();
  const char* const quick = std::getenv("TEST_QUICK");
  if (isTall && quick && quick == std::string_view("1")) GTEST_SKIP();
  ASSERT_TRUE(Play(name, isTall));
  if (!isTall) EXPECT_TRUE(ShowsRecordedNumbers(name));
}

INSTANTIATE_TEST_SUITE_P(, Walks, testing::Combine(testing::ValuesIn(WalksOnTheirOwn()), testing::Bool()),
                         [](const auto& walk) {
                           return std::get<0>(walk.param) + (std::get<1>(walk.param) ? "_tall" : "");
                         });

}  // namespace
