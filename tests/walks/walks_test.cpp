// Plays every walk of this folder, each on a normal and a tall screen and in a process of its own.
#include <fmt/core.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

namespace {

namespace fs = std::filesystem;

std::vector<std::string> AllWalks() {
  std::vector<std::string> names;
  for (const auto& file : fs::directory_iterator("tests/walks"))
    if (file.path().extension() == ".walk") names.push_back(file.path().stem());
  std::ranges::sort(names);
  return names;
}

struct Walks : testing::TestWithParam<std::tuple<std::string, bool>> {};

TEST_P(Walks, LeadToTheirEnd) {
  const auto& [name, isTall] = GetParam();
  const char* const quick = std::getenv("TEST_QUICK");
  if (isTall && quick && quick == std::string_view("1")) GTEST_SKIP();
  const std::string folder = fs::read_symlink("/proc/self/exe").parent_path();
  const std::string command = fmt::format("'{0}/walk' {1} tests/walks/{2}.walk '{0}/pictures/walks' 2>&1", folder,
                                          isTall ? "--tall" : "", name);
  FILE* const output = popen(command.c_str(), "r");
  std::string told;
  for (int letter; (letter = std::getc(output)) != EOF;) told += char(letter);
  EXPECT_EQ(pclose(output), 0) << told;
}

INSTANTIATE_TEST_SUITE_P(, Walks, testing::Combine(testing::ValuesIn(AllWalks()), testing::Bool()),
                         [](const auto& walk) {
                           return std::get<0>(walk.param) + (std::get<1>(walk.param) ? "_tall" : "");
                         });

}  // namespace
