// The dress rehearsal, of the content with a month that has one of everything: tests/month/.
#include "tools/rehearsal/rehearsal.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/counted_files.h"
#include "core/formats/master_data.h"
#include "core/log.h"
#include "core/text.h"
#include "data/events/event_tables.h"
#include "server/base/players.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "tests/server/prepared_home.h"
#include "tests/tools/free_speakers.h"
#include "tools/content/builder.h"
#include "tools/content/references.h"
#include "tools/content/sheets.h"
#include "tools/rehearsal/stage.h"

namespace {

namespace fs = std::filesystem;
using testing::AllOf, testing::EndsWith, testing::IsEmpty, testing::StartsWith, testing::UnorderedElementsAre;

// Each test works in a folder of its own, holding a copy of the content to which the month's files
// are added, so that it can spoil plans and sheets freely. All source paths are relative, so the
// tests must run where `content` and `tests` lie.
class RehearsalTest : public testing::Test {
 protected:
  // The content is copied before the month is added, since Add looks at what is already there to
  // decide whether a csv keeps its column row.
  RehearsalTest() {
    fs::create_directories(folder_);
    fs::copy("content", content_, fs::copy_options::recursive);
    // The targets are absolute because a relative one would be looked up from the folder that
    // holds the link.
    for (const char* code : {"engine", "game", "rules"})
      fs::create_directory_symlink(fs::absolute(code), folder_ / code);
    for (const auto& entry : fs::recursive_directory_iterator("tests/month"))
      if (entry.is_regular_file()) {
        std::string text = Files::Read(entry.path()).value();
        text = Strings::Replace(text, "CAMPAIGN_SPEAKER", NextCampaignSpeaker());
        text = Strings::Replace(text, "SHOP_SPEAKER", NextShopSpeaker());
        // Only dates with a slash move to the coming year. The file name `2027-04.txt` and the
        // serial code `HANAMI2027` stay as they are, and the tests below count on both.
        text = Strings::Replace(text, "2027/", fmt::format("{}/", year_));
        Add(entry.path().lexically_relative("tests/month"), text);
      }
  }
  // remove_all deletes the links to the code themselves and doesn't follow them.
  ~RehearsalTest() override { fs::remove_all(folder_); }

  // What a file of this name has already stays above.
  void Add(const fs::path& file, std::string_view text) {
    const bool hasColumns = file.extension() == ".csv" && fs::exists(content_ / file);
    // Rows added to a csv that exists must therefore begin with a line to lose: in "\n950,1" that
    // is the empty one before 950. Text without any line break loses nothing, as npos + 1 is 0.
    if (hasColumns) text.remove_prefix(text.find('\n') + 1);
    ASSERT_TRUE(Files::Append(content_ / file, text));
  }

  // What a build would tell, without making a picture or a sound. `spoil` changes what is generated.
  std::vector<std::string> Faults(bool ofReferences, const std::function<void()>& spoil = [] {}) {
    // Whatever the generator writes to its error stream ends up here. If there is anything, it is
    // returned as the only fault and nothing is checked; the exit status plays no part.
    const std::string told = folder_ / "told.txt";
    (void)std::system(fmt::format("'{}' 2>'{}'", (content_ / "generate/run").string(), told).c_str());
    if (const std::string fault = Files::Read(told).value(); !fault.empty()) return {fault};
    // This has to come after generating, as the files to be spoiled must exist, and before the
    // checks that should notice them.
    spoil();
    std::vector<std::string> faults;
    // Errors are gathered from here to the end of the function; lower levels are passed over. The
    // temporary folder is cut from the text, so that faults begin with "content/" wherever the
    // test runs.
    const Log::Listener listener(
        [&](Log::Level level, std::string_view text) {
          if (level == Log::Level::Error) faults.push_back(Strings::Replace(text, folder_.string() + "/", ""));
        },
        true);
    const fs::path sheets = content_ / "sheets";
    // A fixed day, a week before the planned April, keeps the faults from depending on the day of
    // the run: in 2026 it is 2027/3/25 at noon.
    const DateTime now(year_, 3, 25, 12);
    if (ofReferences) Content::CheckReferences(sheets, Content::AssetNamesOf(Content::ReadCatalogue(content_)), now);
    // Sheets that can't be read give no rows. Then there is no rehearsal, and only what has been
    // logged so far is returned.
    if (const auto rows = Content::ReadSheets(sheets))
      Content::Rehearse(Deflate::Pack(Z8MasterData::Build(*rows)), content_, now);
    return faults;
  }

  const int year_ = DateTime::Now().Year() + 1;  // next spring, when all is out that today's content gives
  // The process id keeps test processes that run side by side out of each other's folders.
  // `content_` is made from this, so it must be declared after it.
  const fs::path folder_ = fs::path(testing::TempDir()) / ("rehearsal" + std::to_string(getpid()));
  const fs::path content_ = folder_ / "content";
};

// The rehearsal takes what is promised from the sheets that are made of the plans. This is what some of these say.
void BuyAsPlanned(Rehearsal::Scene& scene) {
  Server::Call& call = scene.call;
  const auto held = [&](int item) { return Rehearsal::GoodsOf(call)[{Manager::RewardType::item, item}]; };
  constexpr int en = 1, stones = 2, bread = 101, shards = 306;
  // Known amounts replace whatever the player had, so that the sums below can be exact.
  call.State<Server::Items>().counts = {{Server::freeStones, 50}, {Server::en, 2400}};

  const Json draw = Json::Object({{"id", 9011}});
  // The roll takes 25 of the 50 stones. The 25 left would pay for another, so the refusal comes
  // from the limit and not from want of stones.
  EXPECT_EQ(scene.Ask("game/gachaRoll", draw)["result"]["cards"].Items().size(), 11u);
  EXPECT_EQ(held(stones), 25);
  EXPECT_THROW(scene.Ask("game/gachaRoll", draw), Server::Refusal) << "once only";

  const auto buy = [&](int count) {
    // The key "1" is the id of en, and the amount is for all pieces together: 5 of them cost 2000.
    const Json price = Json::Object({{"1", 400 * count}});
    scene.Ask("game/itemBuy", Json::Object({{"shop_item_id", 900}, {"count", count}, {"use_item_ids", price}}));
  };
  // 2400 - 2000 leaves 400, just enough for a sixth piece, so that here too only the limit can
  // refuse it.
  buy(5);
  EXPECT_EQ(held(en), 400);
  EXPECT_EQ(held(bread), 2 * 5);
  EXPECT_EQ(held(shards), 3 * 5);
  EXPECT_THROW(buy(1), Server::Refusal) << "five times only";

  const std::string mail = "haru@example.com", password = "starlight";
  // The serial request carries mail and password, so the player needs both before it is made.
  call.players.SetPassword(call.player.uid, mail, password, Server::Players::TransferBy::MakerId);
  scene.Ask("account/serial", Json::Object({{"mail", mail}, {"password", password}, {"code", "HANAMI2027"}}));
  EXPECT_EQ(held(en), 400 + 3000);
  EXPECT_EQ(held(stones), 25 + 30);
}

// The points stop at 7076, one short of a step, and the next one must bring its 10 stones. The
// stones are counted in between, so that rewards of lower steps don't blur the result.
void EarnAsPlanned(Rehearsal::Scene& scene) {
  const auto stones = [&] { return Rehearsal::GoodsOf(scene.call)[{Manager::RewardType::item, 2}]; };
  Server::AddEventPoints(scene.call, 7076);
  const int64_t before = stones();
  Server::AddEventPoints(scene.call, 1);
  EXPECT_EQ(stones(), before + 10);
}

TEST_F(RehearsalTest, AMonthWithOneOfEverythingComesToThePlayersAsPlanned) {
  // This also generates the sheets that are read below, so it must come first, and it is an ASSERT
  // because playing a faulty month would tell nothing more.
  ASSERT_THAT(Faults(true), IsEmpty());
  const DateTime april(year_, 4, 1, 12);
  const Bytes masterData = Deflate::Pack(Z8MasterData::Build(Content::ReadSheets(content_ / "sheets").value()));
  // The shift is the number of days from the calendar's first day to 1 April.
  const auto moved = Server::Calendar::Move(masterData, Server::DayOf(april) - Server::Calendar::FirstDay());
  ASSERT_TRUE(Files::Write(folder_ / "Tables/Z8MasterData", moved.value()));
  ASSERT_TRUE(Files::Write(folder_ / "Tables/Z8FileAssetList.z8dedo", WriteCountedFiles({})));
  Rehearsal::Stage stage(folder_, content_, april);
  EXPECT_TRUE(stage.Play({}, april, BuyAsPlanned));
  // The event's start is taken from the table rather than written here, so the test follows the
  // plan if its date changes.
  const DateTime itsTurn = stage.Master<Manager::EventTable>().GetEventStart(Manager::EventId(900));
  EXPECT_TRUE(stage.Play({}, itsTurn, EarnAsPlanned));
}

// Each slip is planted beside the good month, and the rehearsal has to name the file and line
// where it was planned. A few rows are right and must stay unmentioned.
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
  Add("sheets/013_mana_shop.csv", "\n950,1,10,夜のパス,300,10,0,,,,pass,pass,,0,2,1,pass_tea,0,4,0,-1,82\n");
  Add("sheets/019_main_stories.csv", "\n950,1,91,砂丘の夜,20,13,12,,,950,\n");
  Add("sheets/101_key_experience.csv", "\n950,1,600,950,2026/1/1 4:00:00,2099/1/1 3:59:59\n");
  // This differs from the month's `HANAMI2027` only in case. Entering it brings the 30 stones of
  // that code instead of its own 50.
  Add("sheets/339_serial_codes.csv", "\nhanami2027,1,13\n");
  // Three of the six are faults: 950 of the first kind wants 99, 951 beside it gets 0 of 1, and
  // 952 of the second kind finds 3 of 4. The years are filled in here because only the month's own
  // files have theirs replaced.
  Add("sheets/045_tasks.csv",  // no event runs in the rehearsal when the last one ends, which is no fault
      fmt::format("\n3,950,1,メインの依頼を99達成しよう,99達成する,3,12,,99,13,,,,,,,,,,\n"
                  "3,951,1,準備をしよう,準備をする,3,22,,1,13,,,,,,,950,,,\n"
                  "3,952,1,料理を9回作ろう,料理を9回作る,3,28,,9,6,,{}/1/1 3:59:59,,,,,950,,,\n"
                  "4,950,1,すべて達成しよう,3つとも達成する,4,12,,3,13,,{}/4/6 3:59:59,,,,,,,,\n"
                  "4,951,1,春に料理を2回作ろう,料理を2回作る,4,28,,2,6,,{}/4/6 3:59:59,,,,,,,,\n"
                  "4,952,1,夏までに達成しよう,4つとも達成する,4,12,,4,13,,{}/6/1 3:59:59,,,,,,,,\n",
                  year_ + 2, year_, year_, year_));

  const std::string columns =
      "id,enabled,group_id,type,item_id,card_id,unused,background_id,title_id,count,phonograph_id,"
      "special_illust_id,bgm_id,special_voice_id\n";
  // Three reward groups for the rows below: 950 gives 5000 of an item of which one can hold 999,
  // 951 a special voice, for which presents have no picture, and 952 background 3, which one can
  // own only once.
  Add("sheets/009_slips.csv", columns + "1,1,950,1,16,,,,,5000,,,,\n2,1,951,12,,,,,,1,,,,101\n3,1,952,7,,,,3,,1,,,,\n");
  constexpr int title = 8, music = 22, card = 10, enAndStones = 6;  // groups; the title comes with stones
  Add("sheets/333_monthly_bonuses.csv", fmt::format("\n951,1,4,17,,{}\n", music));
  Add("sheets/027_high_score_rewards.csv", fmt::format("\n1,1,90,9000,{}\n", enAndStones));
  Add("sheets/336_invitation_steps.csv", fmt::format("\n3,1,91,950\n3,1,92,951\n3,1,93,{}\n", music));
  Add("sheets/013_mana_shop.csv", "\n951,1,120,夜のパック,980,80,40,1,,,pack,pack,,0,1,5,pack_tickets,,,0,-1,70\n");
  Add("sheets/111_packs.csv", fmt::format("\n951,1,12,1440,,{}\n", card));
  // A title together with stones is fine for a serial code, so no fault is expected for this row.
  Add("sheets/339_serial_codes.csv", fmt::format("\nSTARRYTITLE,1,{}\n", title));
  // The line number is left open, as it shifts whenever the content grows.
  const auto told = [](std::string_view file, std::string_view fault) {
    return AllOf(StartsWith(fmt::format("content/{}: line ", file)), EndsWith(fault));
  };
  const auto spoil = [this] {
    Add("sheets/180_special_voice_shop.gen.csv", "\n950,1,9,,12,2,5,,2024/4/1 4:00:00\n");
    // Both steps give background 3, so the second can't be received. The fault is expected at the
    // month's plan, not at this generated sheet.
    Add("sheets/351_event_steps.gen.csv", "\n900,1,7078,952\n900,1,7079,952\n");
    const fs::path pages = content_ / "html/gacha", wrong = pages / "gacha_900.gen.html";
    EXPECT_TRUE(Files::Write(wrong, Strings::Replace(Files::Read(wrong).value(), "3.000%", "4.000%")));
    EXPECT_TRUE(Files::Write(pages / "gacha_901.gen.html", ""));
  };
  // The list is exact: a fault too many fails the test just as a missing one does. References are
  // left out here, so these come from the rehearsal alone.
  EXPECT_THAT(
      Faults(false, spoil),
      UnorderedElementsAre(
          "content/plans/slips.txt: line 2: drawing 1: players choose 2 SSRs, and it has 0",
          "content/plans/slips.txt: line 2: drawing 10: players choose 2 SSRs, and it has 0",
          told("plans/products.csv", ": buying another: one can own it only once"),
          told("plans/dishes.csv", ": cooking it: its ingredients make 星形クッキー instead"),
          told("sheets/333_monthly_bonuses.csv", ": its board shows a gift for 4/1, which doesn't come"),
          told("plans/2027-04.txt", ": earning all points: one can own background 3 only once"),
          told("plans/2027-04.txt", ": its page says 4.000% for SSR, which comes with 3.000%"),
          told("plans/2027-04.txt", ": its page prints no odds"),
          told("sheets/013_mana_shop.csv", ": buying one: the pass isn't valid for a single day"),
          told("sheets/019_main_stories.csv", ": nobody gets to this story, however long they play"),
          told("sheets/180_special_voice_shop.gen.csv", ": buying it: gives 0 マナ石, not 5"),
          told("sheets/339_serial_codes.csv", ": entering it: gives 30 マナ石, not 50"),
          told("sheets/333_monthly_bonuses.csv", " more than once: one can own music 2 only once"),
          told("sheets/027_high_score_rewards.csv", ": players are shown only the first of these rewards: give one"),
          told("sheets/336_invitation_steps.csv",
               ": receiving it: 5000 イベスト開放キー stay in the present box, as one can hold 999"),
          told("sheets/336_invitation_steps.csv", ": presents have no picture of a special voice: sell it in its shop"),
          told("sheets/013_mana_shop.csv",
               ": opening the maker's store: 夜のパック has something else than items and titles, which the shop "
               "can't sell"),
          told("sheets/045_tasks.csv", " of 99"), told("sheets/045_tasks.csv", " 3 of 4"),
          told("sheets/045_tasks.csv", " 0 of 1")));
}

// What is right today may not be when its parts have ended, and a build may come on any day. DAYS=730 plays each of the
// next two years. A failure tells the time in Japan, with which FROM='2027/3/5 12:00' DAYS=1 plays it again.
TEST(RehearsalOnAnyDayTest, TodaysContentStaysRight) {
  constexpr double twoYears = 730;
  const char* const asked = std::getenv("DAYS");
  const int days = asked ? std::atoi(asked) : 12;
  const char* const from = std::getenv("FROM");
  // Nine hours are added to UTC, so the machine's own time zone doesn't matter.
  const DateTime first = from ? DateTime::Parse(from).value() : DateTime::UtcNow() + TimeSpan::FromHours(9);
  const Bytes masterData = Files::Read(SampleContent() / "Tables/Z8MasterData").value();
  const Content::AssetNames assets = Content::AssetNamesOf(Content::ReadCatalogue("content"));
  for (int day = 0; day < days; ++day) {
    // The days are spread evenly over the two years: 12 of them lie about 60.8 days apart, 730
    // exactly one. `twoYears` is a double so that the division keeps its fraction.
    const DateTime now = first.AddDays(twoYears / days * day);
    // The listener lives for one round, so an error is told with the time being played. EXPECT
    // lets the later days run on after a bad one.
    const Log::Listener errors(
        [&](Log::Level level, std::string_view text) {
          EXPECT_NE(level, Log::Level::Error) << now.ToText("yyyy/M/d HH:mm ") << text;
        },
        true);
    Content::CheckReferences("content/sheets", assets, now);
    Content::Rehearse(masterData, "content", now);
  }
}

}  // namespace
