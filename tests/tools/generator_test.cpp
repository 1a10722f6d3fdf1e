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
    for (const char* part : {"cast/pictures", "generate", "lines", "modes", "sheets", "stories"})
      fs::copy(fs::path("content") / part, folder_ / "content" / part, fs::copy_options::recursive);
  }
  ~GeneratorTest() override { fs::remove_all(folder_); }

  // What is told when a file has one text instead of another.
  std::string ToldOf(const std::string& file, std::string_view text, std::string_view by) {
    const std::string path = folder_ / "content" / file, before = Files::Read(path).value();
    EXPECT_TRUE(before.contains(text)) << file << text;
    EXPECT_TRUE(Files::Write(path, Strings::Replace(before, text, by)));
    const std::string told = folder_ / "told.txt";
    EXPECT_NE(std::system(fmt::format("'{}/content/generate/run' 2>'{}'", folder_.string(), told).c_str()), 0);
    EXPECT_TRUE(Files::Write(path, before));
    return Files::Read(told).value();
  }

  const fs::path folder_ = fs::path(testing::TempDir()) / ("generator" + std::to_string(getpid()));
};

TEST_F(GeneratorTest, AMistakeIsToldInOneSentence) {
  EXPECT_EQ(ToldOf("lines/cards.csv", "\n70,draw,", "\n9999,draw,"),
            "lines/cards.csv: card 70 has nothing to say for draw\n");
  EXPECT_EQ(ToldOf("lines/home.csv", "\nmiori,ssr2,", "\nmiori,ssr1,"),
            "lines/home.csv: miori has two lines for ssr1\n");
  EXPECT_EQ(ToldOf("lines/home.csv", "\nmiori,ssr2,", "\nmiori,ssr3,"), "lines/home.csv: miori has no line for ssr2\n");
  EXPECT_EQ(ToldOf("lines/heard.csv", "\nmiori,magic,", "\nmioru,magic,"),
            "lines/heard.csv: mioru is none of the main cast\n");
  EXPECT_THAT(ToldOf("generate/gachas.py", "\"星まつり|の夜\"", "\"星まつり\""),
              testing::MatchesRegex(
                  "content/generate/gachas.py: line .*: \"星まつり\" needs one \".\" between its two lines\n"));
  EXPECT_THAT(ToldOf("generate/gachas.py", "pick_ups=[50, 53, 55]", "pick_ups=[50, 69]"),
              testing::MatchesRegex("content/generate/gachas.py: line .*: it shows card 69, but never gives it\n"));
  EXPECT_THAT(ToldOf("generate/gachas.py", "face=50,", "face=50, start_date=\"2027/2/31\","),
              testing::MatchesRegex("content/generate/gachas.py: line .*: start_date= and end_date= take dates .*\n"));
  EXPECT_THAT(ToldOf("generate/events.py", "\"main\", \"market\"", "\"main\" \"market\""),
              testing::MatchesRegex("content/generate/events.py: line .*: place= takes str, not 2\n"));
  EXPECT_THAT(ToldOf("generate/cooking.py", "    (14, \"", "    (15, \""),
              testing::MatchesRegex("content/generate/cooking.py: line .*: cast/pictures/ has no part food_15\n"));
  EXPECT_THAT(ToldOf("stories/characters/love.story", "== scenario_love_1-1 ", "== scenario_love_1-9 "),
              testing::MatchesRegex("content/generate/stories.py: line .*: LOVE_LEVELS.no.: there is no 9\n"));
}

}  // namespace
