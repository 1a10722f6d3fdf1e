// The dress rehearsal, of the content with a month that has one of everything: tests/month/.
#include "tools/rehearsal/rehearsal.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "core/log.h"
#include "core/text.h"
#include "tests/server/prepared_home.h"
#include "tests/tools/free_speakers.h"
#include "tools/content/builder.h"
#include "tools/content/references.h"
#include "tools/content/sheets.h"

namespace {

namespace fs = std::filesystem;
using testing::AllOf, testing::EndsWith, testing::IsEmpty, testing::StartsWith, testing::UnorderedElementsAre;

class RehearsalTest : public testing::Test {
 protected:
  RehearsalTest() {
    fs::create_directories(folder_);
    fs::copy("content", content_, fs::copy_options::recursive);
    for (const char* code : {"engine", "game", "rules"})
      fs::create_directory_symlink(fs::absolute(code), folder_ / code);
    for (const auto& entry : fs::recursive_directory_iterator("tests/month"))
      if (entry.is_regular_file()) {
        std::string text = Files::Read(entry.path()).value();
        text = Strings::Replace(text, "CAMPAIGN_SPEAKER", NextCampaignSpeaker());
        text = Strings::Replace(text, "SHOP_SPEAKER", NextShopSpeaker());
        Add(entry.path().lexically_relative("tests/month"), text);
      }
  }
  ~RehearsalTest() override { fs::remove_all(folder_); }

  // What a file of this name has already stays above.
  void Add(const fs::path& file, std::string_view text) {
    const bool hasColumns = file.extension() == ".csv" && fs::exists(content_ / file);
    if (hasColumns) text.remove_prefix(text.find('\n') + 1);
    ASSERT_TRUE(Files::Append(content_ / file, text));
  }

  // What a build would tell, without making a picture or a sound.
  std::vector<std::string> Faults(bool ofReferences) {
    const std::string told = folder_ / "told.txt";
    (void)std::system(fmt::format("'{}' 2>'{}'", (content_ / "generate/run").string(), told).c_str());
    if (const std::string fault = Files::Read(told).value(); !fault.empty()) return {fault};
    std::vector<std::string> faults;
    const Log::Listener listener(
        [&](Log::Level level, std::string_view text) {
          if (level == Log::Level::Error) faults.push_back(Strings::Replace(text, folder_.string() + "/", ""));
        },
        true);
    const fs::path sheets = content_ / "sheets";
    if (ofReferences) Content::CheckReferences(sheets, Content::AssetNamesOf(Content::ReadCatalogue(content_)));
    if (const auto rows = Content::ReadSheets(sheets))
      Content::Rehearse(Deflate::Pack(Z8MasterData::Build(*rows)), content_, DateTime(2027, 3, 25, 12));
    return faults;
  }

  const fs::path folder_ = fs::path(testing::TempDir()) / ("rehearsal" + std::to_string(getpid()));
  const fs::path content_ = folder_ / "content";
};

TEST_F(RehearsalTest, AMonthWithOneOfEverythingComesToThePlayersAsPlanned) { EXPECT_THAT(Faults(true), IsEmpty()); }

TEST_F(RehearsalTest, WhatComesToPlayersOtherwiseIsToldWhereItIsPlanned) {
  Add("plans/slips.txt", R"(# Slips
== draw 950 雨の日の/ガチャ
kind: choice
shows: 30
text: 好きなSSR2枚の/出現率がUP！
rates: 0 80 20 0
choices: 2
)");
  Add("plans/products.csv",
      "\n950,エンショップ,風鈴の通り道,ホームに飾る,illustration=風鈴の通り道,80,,短冊がゆれます。,,\n");
  Add("cast/pictures/slips.svg", R"(<svg xmlns="http://www.w3.org/2000/svg"><symbol id="food_950"/></svg>)");
  Add("plans/dishes.csv", "\n950,はちみつパン,oven,2,小麦粉 はちみつ,,ふくらむまで、ひと眠り。\n");
  Add("sheets/333_monthly_bonuses.csv", "\n950,1,6,27,,1#2#3#4#5#6#7#21\n");
  Add("sheets/045_tasks.csv", "\n3,950,1,メインの依頼を99達成しよう,99達成する,3,12,,99,13,,,,,,,,,,\n");
  const auto told = [](std::string_view file, std::string_view fault) {
    return AllOf(StartsWith(fmt::format("content/{}: line ", file)), EndsWith(fault));
  };
  EXPECT_THAT(Faults(false),
              UnorderedElementsAre(
                  "content/plans/slips.txt: line 2: drawing 1: players choose 2 SSRs, and it has 0",
                  "content/plans/slips.txt: line 2: drawing 10: players choose 2 SSRs, and it has 0",
                  told("plans/products.csv", ": buying another: one can own it only once"),
                  told("plans/dishes.csv", ": cooking it: its ingredients make 星形クッキー instead"),
                  told("sheets/333_monthly_bonuses.csv", ": its board shows a gift for 4/1, which doesn't come"),
                  told("sheets/045_tasks.csv", " of 99")));
}

// What is right today may not be when its parts have ended, and a build may come on any day. DAYS=730 plays each of the
// next two years.
TEST(RehearsalOnAnyDayTest, TodaysContentStaysRight) {
  constexpr double twoYears = 730;
  const char* const asked = std::getenv("DAYS");
  const int days = asked ? std::atoi(asked) : 12;
  const Bytes masterData = Files::Read(SampleContent() / "Tables/Z8MasterData").value();
  for (int day = 0; day < days; ++day) {
    const DateTime now = DateTime::UtcNow().AddDays(twoYears / days * day);
    const Log::Listener errors(
        [&](Log::Level level, std::string_view text) {
          EXPECT_NE(level, Log::Level::Error) << now.ToText("yyyy/M/d HH:mm ") << text;
        },
        true);
    Content::Rehearse(masterData, "content", now);
  }
}

}  // namespace
