// What the run's screen works out without a screen, and the rules of the inspiration mode.
#include <gmock/gmock.h>

#include "tests/training/rules_test.h"
#include "training/episodes/episode_player.h"
#include "training/flow/views.h"
#include "training/modes/inspiration/hirameki_data_manager.h"
#include "training/saves/ikusei_save_data.h"

namespace Ikusei {
namespace {

TEST(PartEndTest, AClosedSpotEndsTheRunWhateverIsPressed) {
  using PartResultView::PartResultClickType::Next, PartResultView::PartResultClickType::Kakusei;
  using enum PartEnd;
  using Click = PartResultView::PartResultClickType;
  // Facts that a row doesn't name keep their defaults. Kakusei finishes the run when the spot has
  // only just ended, but has to tell the end first when hadSpotEnded is set too. Once the end was
  // told, even Interrupt finishes.
  const std::tuple<Click, PartEndFacts, PartEnd> cases[] = {
      {Next, {}, NextPart},
      {Next, {.isLastPart = true}, Finish},
      {Kakusei, {}, Finish},
      {Click::Interrupt, {.isLastPart = true}, PartEnd::Interrupt},
      {Click::Interrupt, {.hasSpotEnded = true}, TellSpotEnded},
      {Kakusei, {.hasSpotEnded = true}, Finish},
      {Kakusei, {.hadSpotEnded = true, .hasSpotEnded = true}, TellSpotEnded},
      {Click::Interrupt, {.hadSpotEnded = true, .wasSpotEndTold = true}, Finish},
      {Next, {.isLastPart = true, .hadSpotEnded = true}, Finish},
  };
  for (size_t i = 0; const auto& [click, facts, next] : cases) EXPECT_EQ(DecidePartEnd(click, facts), next) << i++;
}

// Appends byte by byte, so it suits ASCII only. A character of several bytes has to go to Append
// whole, as "。" does below.
static void Type(MessagePage& page, std::string_view text) {
  for (const char c : text) page.Append({&c, 1}, "");
}

TEST(MessagePageTest, WrapsByCountingAndKnowsWhenItIsFull) {
  MessagePage page;
  const std::string line(25, 'x');
  // A break at a line's start is dropped; a written one takes a character's room.
  Type(page, "\n" + line + "a\n" + line);
  // A row holds 25 characters. The a is the 26th and wraps to row 2; the written break then uses
  // one place of row 3, so 24 x fit there and the last x opens row 4.
  EXPECT_EQ(page.Text(), line + "\na\n" + line.substr(1) + "\nx");

  // Four rows are taken, so a text that starts a new line gets row 5: 25 characters fill it and 26
  // would need a sixth.
  EXPECT_TRUE(page.HasRoomFor({line}, 5));
  EXPECT_FALSE(page.HasRoomFor({line + "y"}, 5));
  EXPECT_FALSE(page.HasRoomFor({"y"}, 4));
  // Without a new line the text goes on behind the single x of row 4: 1 + 24 fills the row, 1 + 25
  // overflows it.
  EXPECT_TRUE(page.HasRoomFor({.text = line.substr(1), .startNewLine = false}, 4));
  EXPECT_FALSE(page.HasRoomFor({.text = line, .startNewLine = false}, 4));
}

TEST(MessagePageTest, NeverBeginsALineWithPunctuation) {
  MessagePage page;
  const std::string line(25, 'x');
  Type(page, line);
  // The first row is full already, yet the mark stays on it as a 26th character. The next row
  // still takes its full 25 before the a wraps.
  page.Append("。", "");
  Type(page, line + "a");
  EXPECT_EQ(page.Text(), line + "。\n" + line + "\na");
}

TEST(EpisodeTest, AChanceGrowsWithTheParameterThatItNames) {
  EXPECT_EQ(ChanceOfAnswer({.prob2 = 35.9}, 1, 1), 35);
  // The second argument picks prob1 or prob2, and the fraction is cut before multiplying: 2.9
  // becomes 2, and 2 * 0.25 * 120 = 60. A coefficient that isn't a number makes the chance 0.
  EXPECT_EQ(ChanceOfAnswer({.prob1 = 2.9, .paramCode = "4", .coefficient = "0.25"}, 0, 120), 60);
  EXPECT_EQ(ChanceOfAnswer({.prob1 = 2, .paramCode = "4", .coefficient = "much"}, 0, 120), 0);
}

TEST(EpisodeTest, AutoLeavesFastTextsTimeByTheirLines) {
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(3, {}), 0.5);
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(2, {"a", "\n"}), 0);
  // A break at the end earns no wait; it takes text behind the break to get 0.3.
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(2, {"a", "\n", "b"}), 0.3);
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(3, {"\n", "\n", "\n", "d"}), 0);
}

TEST_F(TrainingTest, RanksEndWhereARunCanReach) {
  using namespace IkuseiUtil;
  // The border is the lowest value of rank S, so one point less is still A.
  const int borderOfS = GetCurrentRankBorder(ParamRankType::S);
  EXPECT_EQ(GetParamRank(0), ParamRankType::C);
  EXPECT_EQ(GetParamRank(borderOfS - 1), ParamRankType::A);
  store.third_anniv_gacha_release_flag = false;
  EXPECT_EQ(GetParamRank(9999), ParamRankType::S);

  // At the maximum a change of 0 is told as MAX, while a loss is written without its sign.
  EXPECT_EQ(GetParamChangeText(ParamType::Passion, 0, MaxParamValue()), "パッションはMAXだ。");
  EXPECT_EQ(GetParamChangeText(ParamType::Cool, -3, 50), "クールが3下がった。");
  EXPECT_EQ(GetMissionName("【灯台守】ミオリ"), "灯台守");
  // The break comes before の, after 4 characters, though 6 were allowed.
  EXPECT_EQ(GetMissionNameTwoLine("星あかりの魔法使い", 6), "星あかり\nの魔法使い");
}

class InspirationTest : public RulesTest {
 protected:
  void SetUp() override { Start(); }
  // emplace destroys the former mode, so a second Start gives a new run from whatever setup holds
  // by then.
  void Start() {
    mode.emplace().StartRun(setup);
    mode->RebuildTurnData();
  }
  int PointsOf(const std::function<void()>& action) {
    const int before = mode->HiramekiPoint();
    action();
    return mode->HiramekiPoint() - before;
  }

  std::optional<HiramekiDataManager> mode;
};

TEST_F(InspirationTest, RepeatingACommuGivesMorePointsAlsoAfterAResume) {
  const auto train = [&] { mode->SuccessedCommu(Cool); };
  EXPECT_EQ(PointsOf(train), 10);
  // The save has to be taken before emplace destroys the mode that it comes from.
  const Bytes save = mode->Encode(ComebackTimingType::OnEndTurn, true);
  mode.emplace().ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(save), setup);
  mode->RebuildTurnData();
  EXPECT_EQ(mode->HiramekiPoint(), 10);
  // The second Cool in a row gives 10 + 5, which shows that the save keeps what was trained last.
  // The rest then breaks the row, and Cool is back at 10.
  EXPECT_EQ(PointsOf(train), 15);
  EXPECT_EQ(PointsOf([&] { mode->ExecRest(); }), 5);
  EXPECT_EQ(PointsOf(train), 10);
  // The text tells what was really added: 10 + 15 + 5 + 10 = 40 points are there, and the limit of
  // 120 leaves room for 80 of the 200.
  EXPECT_EQ(mode->PlusHiramekiPoint(200).text1, "ひらめき ＋80％");
}

TEST_F(InspirationTest, FullPointsGiveTwoDifferentCharacteristics) {
  using enum NoticeType;
  mode->PlusHiramekiPoint(99);
  EXPECT_FALSE(mode->CanHirameki());
  // 99 + 20 = 119 is enough for an inspiration but one short of full, so it brings a single
  // characteristic; the 120 below bring two.
  mode->PlusHiramekiPoint(20);
  EXPECT_THAT(TypesOf(mode->ExecHirameki()), testing::ElementsAre(SpecialCommand, Characteristic, Stamina));
  EXPECT_EQ(mode->HiramekiPoint(), 0);

  Start();
  mode->PlusHiramekiPoint(120);
  EXPECT_THAT(TypesOf(mode->ExecHirameki()),
              testing::ElementsAre(SpecialCommand, Characteristic, Characteristic, Stamina));

  // The partners have to go before Start, since StartRun is what receives the setup.
  setup.partners.clear();
  Start();
  EXPECT_EQ(mode->ExecHirameki().front(), NoticeInfo(SpecialCommand, HiramekiNoticeType::Failed));
}

}  // namespace
}  // namespace Ikusei
