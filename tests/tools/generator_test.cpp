// content/generate/run, on a copy of the content.
#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/text.h"

namespace {

namespace fs = std::filesystem;

class GeneratorTest : public testing::Test {
 protected:
  GeneratorTest() {
    fs::create_directories(folder_ / "content/cast");
    for (const char* table : {"cast.csv", "voices.csv"})
      fs::copy(fs::path("content/cast") / table, folder_ / "content/cast");
    for (const char* part : {"generate", "lines", "modes", "sheets", "stories"})
      fs::copy(fs::path("content") / part, folder_ / "content" / part, fs::copy_options::recursive);
  }
  ~GeneratorTest() override { fs::remove_all(folder_); }

  void Replace(const std::string& file, std::string_view text, std::string_view by) {
    const std::string path = folder_ / "content" / file, before = Files::Read(path).value();
    ASSERT_TRUE(before.contains(text)) << file;
    ASSERT_TRUE(Files::Write(path, Strings::Replace(before, text, by)));
  }
  std::string Told() {
    const std::string told = folder_ / "told.txt";
    EXPECT_NE(std::system(fmt::format("'{}/content/generate/run' 2>'{}'", folder_.string(), told).c_str()), 0);
    return Files::Read(told).value();
  }

  const fs::path folder_ = fs::path(testing::TempDir()) / ("generator" + std::to_string(getpid()));
};

TEST_F(GeneratorTest, AMistakeIsToldInOneSentence) {
  Replace("lines/cards.csv", "\n70,draw,", "\n71,draw,");
  EXPECT_EQ(Told(), "lines/cards.csv: card 70 has nothing to say for draw\n");
  Replace("lines/heard.csv", "\nmiori,magic,", "\nmioru,magic,");
  EXPECT_THAT(Told(), testing::MatchesRegex("content/generate/world.py: line .*: there is no 'mioru'\n"));
}

}  // namespace
