// Plays every walk of this folder, each on a normal and a tall screen and in a process of its own.
#include <fmt/core.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <future>

#include "core/files.h"

namespace {

namespace fs = std::filesystem;

constexpr std::string_view unbrokenRoad = "new_player", killedRoad = "new_player_killed";

std::vector<std::string> WalksOnTheirOwn() {
  std::vector<std::string> names;
  for (const auto& file : fs::directory_iterator("tests/walks"))
    if (file.path().extension() == ".walk") names.push_back(file.path().stem());
  std::erase(names, unbrokenRoad);
  std::erase(names, killedRoad);
  std::ranges::sort(names);
  return names;
}

// TEST_WALKS=build-sanitize plays them with the game of that build.
std::string BuildFolder() {
  const char* const wished = std::getenv("TEST_WALKS");
  return wished ? fs::absolute(wished) : fs::read_symlink("/proc/self/exe").parent_path();
}
std::string Results() { return BuildFolder() + "/pictures/walks"; }

testing::AssertionResult Play(std::string_view name, bool isTall) {
  const std::string command =
      fmt::format("'{}/walk' {} tests/walks/{}.walk '{}' 2>&1", BuildFolder(), isTall ? "--tall" : "", name, Results());
  FILE* const output = popen(command.c_str(), "r");
  std::string told;
  for (int letter; (letter = std::getc(output)) != EOF;) told += char(letter);
  return pclose(output) == 0 ? testing::AssertionSuccess() : testing::AssertionFailure() << told;
}

struct Walks : testing::TestWithParam<std::tuple<std::string, bool>> {};

// The two longest walks are played side by side, one on each kind of screen.
TEST(WalksOfANewPlayer, EndAlikeHoweverOftenTheGameIsKilled) {
  auto killed = std::async(std::launch::async, Play, killedRoad, false);
  ASSERT_TRUE(Play(unbrokenRoad, true));
  ASSERT_TRUE(killed.get());
  EXPECT_EQ(Files::Read(fmt::format("{}/{}.tall.snapshot.txt", Results(), unbrokenRoad)).value(),
            Files::Read(fmt::format("{}/{}.snapshot.txt", Results(), killedRoad)).value());
}

TEST_P(Walks, LeadToTheirEnd) {
  const auto& [name, isTall] = GetParam();
  const char* const quick = std::getenv("TEST_QUICK");
  if (isTall && quick && quick == std::string_view("1")) GTEST_SKIP();
  EXPECT_TRUE(Play(name, isTall));
}

INSTANTIATE_TEST_SUITE_P(, Walks, testing::Combine(testing::ValuesIn(WalksOnTheirOwn()), testing::Bool()),
                         [](const auto& walk) {
                           return std::get<0>(walk.param) + (std::get<1>(walk.param) ? "_tall" : "");
                         });

}  // namespace
