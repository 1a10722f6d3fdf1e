/*
 * Plays the grazing mode, where flocks eat the grass of their place, have to be moved on and leave
 * bonus points at a part's end. Shepherd adds the spending of these points, which would otherwise
 * wait for a player, so that the whole-run suite can pass the end of a part. The single tests
 * follow the grass, the places and the weather over some turns, then the numbers of the bonus, and
 * finally a part's end after a resume.
 */
#include "training/modes/grazing/houboku_data_manager.h"

#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Grazing {
namespace {

// Spreads its points at the end of a part.
class Shepherd : public HoubokuDataManager {
 public:
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override {
    if (stage == ComebackTimingType::OnEndPart) {
      // The offer has to be set up before points are spent, and both before the mode's own step,
      // which pays them out.
      InitBonus();
      for (const ParamType param : IkuseiUtil::ParamTypeList)
        while (CanPlusParamActionButton(param)) BonusCalcParamByAction(param, CalcAction::PlusTen);
    }
    return HoubokuDataManager::AtStage(stage, common);
  }
};

class GrazingTest : public ModeRunTest<Shepherd> {
 protected:
  GrazingTest()
      : ModeRunTest(61, [](Shepherd& data) -> std::optional<StageResult> {
          // A move is worth an action only when less than 40% of the grass is left.
          if (data.InSubTurn() || !data.CanExecSpecialCommand() || data.HaveFeedPer() >= 40) return {};
          const std::vector<HoubokuPlace> places = data.HaveBokusoutiList();
          // Without this check the index of the last place would be -1.
          if (places.empty()) return {};
          data.SelectBokusoutiIdx(int(places.size()) - 1);
          return Stages::EndAction(data, data.ExecMoveBokusouti());
        }) {}

  const RunSetup setup = SetupAlone();
};

INSTANTIATE_TYPED_TEST_SUITE_P(Grazing, WholeRuns, GrazingTest);

TEST_F(GrazingTest, TheFlocksGrazeMoveAndForeseeTheWeather) {
  const RandomManager::Source lowest{[](int) { return 0; }};  // whatever may happen does
  HoubokuDataManager data;
  data.StartRun(setup);
  data.ExecRest();
  EXPECT_EQ(data.SheepCount(SheepType::White), 2) << "the first turn of a run changes neither flocks nor grass";
  EXPECT_EQ(data.HaveFeedPer(), 100);
  EXPECT_EQ(data.HaveBokusoutiList(), std::vector{HoubokuPlace::Hill});

  // Leaves the first turn of the run, in which nothing changes, so that the rests below count.
  data.PlusTurn();
  for (int i = 0; i < 7; ++i) data.ExecRest();
  // With the lowest roll every chance of a new place comes true; the grass falls from 100 to 16
  // meanwhile.
  EXPECT_EQ(data.HaveBokusoutiList().size(), 6u);
  EXPECT_EQ(data.HaveFeedPer(), 16);
  EXPECT_GT(data.SheepCount(SheepType::White), 2);

  data.SelectBokusoutiIdx(2);
  data.SetStamina(100);
  EXPECT_EQ(data.ExecMoveBokusouti()[0].text1, "丘");
  EXPECT_EQ(data.HaveFeedPer(), 100);
  // The place moved to leaves the list, so six become five, and its grass is fresh.
  EXPECT_EQ(data.HaveBokusoutiList().size(), 5u);

  const auto weather = [&] {
    const Notices notices = data.ExecSpecialCommandProcessOnStartActionSelect();
    return notices.empty() ? "" : notices[0].text1;
  };
  EXPECT_EQ(weather(), "");
  // A change is foreseen one turn ahead, so it is asked between two starts. The return to usual
  // weather that follows isn't announced.
  EXPECT_TRUE(data.NextChangeWeather());
  EXPECT_EQ(weather(), "晴天になった。\n羊が元気になった。");
  EXPECT_FALSE(data.NextChangeWeather());
  EXPECT_EQ(weather(), "天気が戻った。");
  // Counts how many interactions each kind of sheep was dealt to; None stands for one without
  // sheep.
  OrderedMap<SheepType, int> dealt;
  for (const auto& [param, sheep] : data.CommuButtonBySheep()) ++dealt[sheep];
  EXPECT_EQ(dealt.Get(SheepType::None), 1);
  EXPECT_EQ(dealt.Get(SheepType::White), 2);
}

TEST_F(GrazingTest, SomeSheepStayOnAndTheOthersAreWorthPoints) {
  // Pairs of a flock and what stays of it, on both sides of each step: up to 10 all stay, then 10
  // up to 20, 20 up to 50, 30 up to 100, and 50 of 101.
  constexpr std::pair<int, int> staying[] = {{9, 9},   {10, 10}, {20, 10},  {21, 20},
                                             {50, 20}, {51, 30}, {100, 30}, {101, 50}};
  for (const auto& [flock, otomo] : staying) EXPECT_EQ(NextPartOtomo(flock), otomo) << flock;

  const Huriwake points{.huriwakeBonus = 8, .usedBonus = 3};
  // The arguments are the action, the present value and the value at the start. Of 8 points 3 are
  // used, so a step of ten shrinks to the 5 left.
  EXPECT_EQ(points.AmountOf(CalcAction::PlusTen, 100, 90), 5);
  // Here the parameter's limit is nearer than the points: only 2 are missing.
  EXPECT_EQ(points.AmountOf(CalcAction::PlusTen, IkuseiUtil::MaxParamValue() - 2, 90), 2);
  EXPECT_EQ(points.AmountOf(CalcAction::MinusOne, 100, 90), -1);
  // A reset takes back what was added, from 97 to 90.
  EXPECT_EQ(points.AmountOf(CalcAction::Reset, 97, 90), -7);
}

TEST_F(GrazingTest, AResumedPartEndHasTheSameOffer) {
  const RandomManager::Source dice{5};
  HoubokuDataManager data;
  data.StartRun(setup);
  data.PlusTurn();
  for (int i = 0; i < 16; ++i) {
    // Moving before the grass runs out lets the flocks grow enough for the two characteristics and
    // the points that are needed below.
    if (data.HaveFeedPer() < 50 && !data.HaveBokusoutiList().empty()) {
      data.SelectBokusoutiIdx(0);
      data.ExecMoveBokusouti();
    }
    data.ExecRest();
  }
  data.InitBonus();
  const auto offered = data.BonusCharacteristics();
  ASSERT_GE(offered.size(), 2u);
  ASSERT_GT(data.Points().huriwakeBonus, 1);

  HoubokuDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, false)), setup);
  // The offer is set up a second time under the same running source, so it can agree only if it
  // follows from what was saved.
  resumed.InitBonus();
  EXPECT_EQ(resumed.BonusCharacteristics(), offered);
  resumed.ChangeSelectBonusCharacteristic({offered[0].first});
  resumed.BonusCalcParamByAction(ParamType::Cool, CalcAction::PlusOne);
  // Read after the choice and before the part's end. The difference of 1 shows that a chosen point
  // is paid once, and only then.
  const ParamValue before = resumed.GetCurrentParam();
  Stages::OnEndPart(resumed);
  EXPECT_EQ(resumed.GetPossessCharacteristicIdList(), std::vector{offered[0].first});
  EXPECT_EQ(resumed.GetCurrentParam() - before, (ParamValue{.coolVal = 1}));
  // The first run hasn't ended its part, so it still has the flock from which the staying sheep
  // are counted.
  EXPECT_EQ(resumed.SheepCount(SheepType::Black), NextPartOtomo(data.SheepCount(SheepType::Black)));
}

}  // namespace
}  // namespace Ikusei::Grazing
