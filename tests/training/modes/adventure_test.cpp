/*
 * Plays the adventure mode, in which interactions fill the pages of three books and completing
 * books brings bonuses and raises a gauge. The fixture gives the whole-run suite a way to choose
 * the special command, and its own tests drive a run by hand through Start, Fill and the stage
 * functions. Stages::OnStartActionSelect stands for the next turn there: it brings the waiting
 * books and allows another replacement. The tests follow the gauge to its limit, the single
 * replacement a turn and a completion with unlucky rolls.
 */
#include "training/modes/adventure/adventure_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Adventure {
namespace {

// Completes every book that is certain to shine, while the stamina lasts.
class AdventureTest : public ModeRunTest<AdventureDataManager> {
 protected:
  AdventureTest()
      : ModeRunTest(52, [](AdventureDataManager& data) -> std::optional<StageResult> {
          Books full;
          const auto pages = data.GetPageList();
          // A book counts from 80% of its pages, in whole numbers: 6 of 7 gives 60 >= 56, while 5
          // of 7 gives 50 and is left out.
          for (size_t i = 0; i < pages.size(); ++i)
            if (pages[i].first * 10 >= pages[i].second * 8) full.push_back(int(i));
          // An empty result means that no books are completed now. Waiting for two books at once
          // saves turns, as one action can take several.
          if (data.InSubTurn() || full.size() < 2 || !data.CanComplete(full)) return {};
          return Stages::ExecSpecial(data, true, [&] { return data.ExecComplete(full); });
        }) {}

  // The setup is kept in the fixture because ResumeRun needs the same one later. The stages have
  // to follow StartRun in this order, as they would in a run.
  void Start(AdventureDataManager& data) {
    setup = SampleSetup(1);
    setup.resin_id = ResinId(52);
    data.StartRun(setup);
    Stages::OnStartPart(data);
    Stages::OnStartActionSelect(data);
  }
  // Interactions that all partners join, until the books are full.
  static void Fill(AdventureDataManager& data) {
    for (const PartnerType partner : data.GetPartnerTypeList())
      data.ChangePartnerJoinProb(partner, ParamType::Cool, 100, true);
    // The interactions use up stamina, so it is set back to 100 to give the checks of costs a
    // known start.
    for (int i = 0; i < 6; ++i) data.SuccessedCommu(ParamType::Cool);
    data.SetStamina(100);
  }

  RunSetup setup;
};

INSTANTIATE_TYPED_TEST_SUITE_P(Adventure, WholeRuns, AdventureTest);

TEST_F(AdventureTest, FiveFullBooksEndTheWritingForThreeTurns) {
  AdventureDataManager run;
  Start(run);
  EXPECT_EQ(run.GetPageList(), (std::vector<std::pair<int, int>>{{0, 7}, {0, 11}, {0, 17}}));
  EXPECT_FALSE(run.CanComplete({0}));
  Fill(run);
  EXPECT_TRUE(run.IsMaxPage());
  // Each book costs 12: two cost 24, and the three completed next take stamina from 100 to 64.
  EXPECT_EQ(run.GetConsumeStamina({0, 2}), 24);
  run.ExecComplete({2, 0, 1});
  EXPECT_EQ(run.Stamina(), 64);
  // Each completed book adds 100 to the gauge.
  EXPECT_EQ(run.ExpressionGauge(), 300);
  EXPECT_EQ(run.GetExpressionEffectNum(), 9);
  // The waiting books stand in the order of their places, not in the order 2, 0, 1 of the call.
  EXPECT_EQ(run.GetWaitingBooks(), (std::vector{BookType::Small, BookType::Middle, BookType::Big}));
  EXPECT_FALSE(run.CanReplace({0}));  // a book that is still to come

  Stages::OnStartActionSelect(run);
  Fill(run);
  const Notices notices = run.ExecComplete({0, 1, 2});
  EXPECT_EQ(notices.back().value1, int(AdventureNoticeType::EffectCutIn));
  EXPECT_EQ(notices.back().value2, 1);
  // 300 + 300 would be 600, but the gauge stops at 500, and reaching it adds the cut-in as the
  // last notice.
  EXPECT_EQ(run.ExpressionGauge(), 500);
  for (int turn = 0; turn < 3; ++turn) {
    Stages::OnStartActionSelect(run);
    Fill(run);
    EXPECT_FALSE(run.CanComplete({0})) << turn;
    EXPECT_EQ(run.ExpressionGauge(), 500);
  }
  // The fourth start of a turn empties the gauge. No Fill follows it, so the pages gathered during
  // the pause still count.
  Stages::OnStartActionSelect(run);
  EXPECT_EQ(run.ExpressionGauge(), 0);
  EXPECT_TRUE(run.CanComplete({0}));
}

TEST_F(AdventureTest, OneEmptyBookATurnMayBeReplaced) {
  AdventureDataManager run;
  Start(run);
  EXPECT_FALSE(run.CanReplace({0, 1}));
  EXPECT_TRUE(run.CanReplace({0}));
  run.ReplaceBook(BookType::Big, 0);
  EXPECT_FALSE(run.CanReplace({1}));

  AdventureDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(run.Encode({}, true)), setup);
  EXPECT_EQ(resumed.GetBookList(), (std::vector{BookType::Big, BookType::Middle, BookType::Big}));
  // The save also keeps that this turn's replacement is used up; otherwise a resume would grant a
  // second one.
  EXPECT_FALSE(resumed.CanReplace({1}));
  Stages::OnStartActionSelect(resumed);
  EXPECT_TRUE(resumed.CanReplace({1}));
}

TEST_F(AdventureTest, AFailedBookStillBringsItsCertainBonus) {
  AdventureDataManager run;
  Start(run);
  // With one partner certain to join and the others kept away, the books get few pages and
  // completing them stays a matter of luck.
  for (const PartnerType partner : run.GetPartnerTypeList())
    run.ChangePartnerJoinProb(partner, ParamType::Cool, partner == PartnerType::Partner1 ? 100 : 0, true);
  run.SuccessedCommu(ParamType::Cool);
  run.SetStamina(100);
  // The source rules the rolls while it lives. It returns the highest one, with which no book
  // shines.
  const RandomManager::Source nothingShines([](int sides) { return sides - 1; });
  // The preview has to be taken before ExecComplete, which uses the books up.
  const auto preview = run.GetBonus({0, 1, 2});
  ASSERT_EQ(preview.complete.size(), 2u);
  const int before = run.GetCurrentParamSum();
  const Notices notices = run.ExecComplete({0, 1, 2});
  EXPECT_EQ(notices[0].value2, 0);
  EXPECT_EQ(notices[2].type, NoticeType::Characteristic);
  EXPECT_EQ(notices.size(), 4u);
  // The sum may grow by more than the certain bonus, so this is only a lower bound.
  EXPECT_GE(run.GetCurrentParamSum(), before + preview.complete[0].value);
}

}  // namespace
}  // namespace Ikusei::Adventure
