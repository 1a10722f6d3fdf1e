/*
 * Plays whole runs at spot 59 that give a tea party whenever the gauge is full, and checks its
 * costs, its limits and its gauge. Gains fill the gauge, a choice of teas and sweets is made, and
 * ExecTeaparty() spends both and leaves an effect for some turns. Turn data has to be rebuilt
 * after a start or a resume before teas are chosen, which Start() does for new runs.
 */
#include "training/modes/teaparty/teaparty_data_manager.h"

#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Teaparty {
namespace {

using enum TeaType;
using TeaItemType::Trifle, TeaItemType::Shortbread, TeaItemType::MincePie, TeaItemType::Scone;

// Serves the best teas there are, with sweets.
class TeapartyTest : public ModeRunTest<TeapartyDataManager> {
 protected:
  TeapartyTest()
      : ModeRunTest(59, [](TeapartyDataManager& data) -> std::optional<StageResult> {
          if (data.InSubTurn() || data.JunnbiGauge() < 100) return {};
          Choose(data);
          if (!data.CanExecTeaparty()) return {};
          return Stages::EndAction(data, data.ExecTeaparty());
        }) {}

  static void Choose(TeapartyDataManager& data) {
    // Clears what an earlier call may have chosen without a party following, so that it can't take
    // up a cup.
    data.ResetSelectTeaAndTeaItem();
    const bool isLate = data.CurrentPartNo() >= 3;  // higher levels would no longer pay
    // The order is the preference: CanSelect() turns down a tea once the cups are taken, so the
    // first ones in the list win.
    for (const TeaType tea : isLate ? std::vector{Specialty, Blended, Ice} : std::vector{Specialty, Ice, Straight})
      if (data.IsOffered(tea) && data.CanSelect(tea)) data.SelectTea(tea);
    // Goes over a copy, because SelectTeaItem() changes the choice during the loop. The break
    // leaves it at one sweet for a cup.
    for (const Cup& cup : Cups(data.Choice()))
      for (const TeaItemType sweet : {Trifle, Shortbread, MincePie, Scone})
        if (IsMatching(cup.tea, sweet) && data.CanSelect(sweet)) {
          data.SelectTeaItem(sweet);
          break;
        }
  }

  void Start(TeapartyDataManager& data) {
    data.StartRun(setup);
    data.RebuildTurnData();
  }

  // Skill gains stand in for training. Two of them make 16 in a test below, and at that rate 13
  // fill an empty gauge.
  static void Prepare(TeapartyDataManager& data) {
    while (data.JunnbiGauge() < 100) data.CountGain({NoticeType::ParamAtSkill});
  }

  // The party's level is looked at after the start of the action select, so that step follows the
  // new levels. Raising by 4 brings the party from level 1 to 5.
  static void Raise(TeapartyDataManager& data, int levels) {
    for (const ParamType param : IkuseiUtil::ParamTypeList) data.AddCommuLevel(param, levels);
    data.ExecSpecialCommandProcessOnStartActionSelect();
  }

  // A resumed run is given the same setup as the one that was saved, hence one for the whole test.
  const RunSetup setup = SetupAlone();
};

INSTANTIATE_TYPED_TEST_SUITE_P(Teaparty, WholeRuns, TeapartyTest);

TEST_F(TeapartyTest, SweetsSaveStaminaBestBesideTheirTea) {
  TeapartyDataManager data;
  Start(data);
  const auto cost = [&](TeaType tea, TeaItemType sweet) { return data.SpecialCommandConsumeStamina({tea, sweet}); };
  const int straight = cost(Straight, TeaItemType::None), specialty = cost(Specialty, TeaItemType::None);
  // The matching sweet halves the cost, and another takes a fifth off. Scone saves only a fifth
  // beside Straight but half beside Specialty. Without a tea there is no cost, whatever the sweet.
  EXPECT_EQ(cost(Straight, Trifle), straight / 2);
  EXPECT_EQ(cost(Straight, Scone), straight * 4 / 5);
  EXPECT_EQ(cost(Specialty, Scone), specialty / 2);
  EXPECT_EQ(cost(TeaType::None, Scone), 0);
}

TEST_F(TeapartyTest, ASecondCupComesWithTheHighestLevel) {
  const RandomManager::Source lowest{[](int) { return 0; }};
  TeapartyDataManager data;
  Start(data);
  data.SelectTea(Straight);
  EXPECT_FALSE(data.CanSelect(Ice));
  EXPECT_FALSE(data.CanExecTeaparty()) << "nothing is prepared";
  Prepare(data);
  const int cost = data.SpecialCommandConsumeStamina(data.Choice()[0]);
  // One point below the cost is refused and the exact cost is enough, so a party may use the
  // stamina up completely.
  data.SetStamina(cost - 1);
  EXPECT_FALSE(data.CanExecTeaparty());
  data.SetStamina(cost);
  EXPECT_TRUE(data.CanExecTeaparty());

  data.ExecRest();  // a trifle
  data.ResetSelectTeaAndTeaItem();
  data.SelectTeaItem(Trifle);
  // A chosen sweet is already taken off the count, before any party is held.
  EXPECT_EQ(data.CountLeft(Trifle), 0);
  EXPECT_FALSE(data.CanExecTeaparty()) << "a sweet alone is no party";

  Raise(data, 4);
  ASSERT_EQ(data.TeapartyLevel(), 5);
  data.SetStamina(100);
  // The highest level offers two cups, but not the same tea twice. After Herb both cups are taken
  // and Ice is refused.
  data.SelectTea(Specialty);
  EXPECT_FALSE(data.CanSelect(Specialty));
  data.SelectTea(Herb);
  EXPECT_FALSE(data.CanSelect(Ice));
  ASSERT_TRUE(data.CanExecTeaparty());
  // Added up before the party, while the choice still holds both cups.
  const int costs =
      data.SpecialCommandConsumeStamina(data.Choice()[0]) + data.SpecialCommandConsumeStamina(data.Choice()[1]);
  data.ExecTeaparty();
  EXPECT_EQ(data.Stamina(), 100 - costs);
  EXPECT_EQ(data.JunnbiGauge(), 0);
  // The Trifle was chosen before the teas and goes to the first cup. The second stays without a
  // sweet.
  EXPECT_EQ(data.DuringTeas(), (Cups{Cup{Specialty, Trifle}, Cup{Herb, TeaItemType::None}}));
  data.ResetSelectTeaAndTeaItem();
  EXPECT_FALSE(data.CanSelect(Ice)) << "while the last party has an effect";

  TeapartyDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, false)), setup);
  resumed.RebuildTurnData();
  // The effect came through the save: one success now lifts the level by two.
  const int level = resumed.GetCommuLevel(ParamType::Cool);
  resumed.SuccessedCommu(ParamType::Cool);
  EXPECT_EQ(resumed.GetCommuLevel(ParamType::Cool), level + 2);
  // Four ended turns use the effect up, and the check follows the next start of an action select.
  for (int turn = 0; turn < 4; ++turn) Stages::OnEndTurn(resumed);
  resumed.ExecSpecialCommandProcessOnStartActionSelect();
  EXPECT_FALSE(resumed.IsEffectRunning());
}

TEST_F(TeapartyTest, TheGaugeCountsOneGainInAFrameOfEpisodes) {
  TeapartyDataManager data;
  Start(data);
  EXPECT_EQ(data.CountGain({NoticeType::ParamAtEpisode}).size(), 1u);
  EXPECT_EQ(data.CountGain({NoticeType::ParamAtEpisode}).size(), 0u);
  // Fetching the episodes of a frame opens the count again. Without this call the third gain would
  // be dropped like the second.
  data.GetCurrentFrameEpisode(IkuEpiFrame::before);
  EXPECT_EQ(data.CountGain({NoticeType::ParamAtEpisode}).at(0).text, "準備 +8%");
}

TEST_F(TeapartyTest, GainsCountWhoseNoticesWereMissed) {
  TeapartyDataManager data;
  Start(data);
  // Of these notices only the two skill gains count, 8 each, which makes 16. Stamina adds nothing.
  data.SetRemainingNotice({{NoticeType::ParamAtSkill}, {NoticeType::Stamina}, {NoticeType::ParamAtSkill}});
  Bytes save = data.Encode(ComebackTimingType::OnTheWayActionSelect, false);
  // Closes the game twice at the same point. The second pass resumes from a save that already
  // holds the 16 and must not count the same notices again.
  for (int closed = 0; closed < 2; ++closed) {
    TeapartyDataManager resumed;
    resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(save), setup);
    Stages::OnComeback(resumed, {resumed.CurrentPartID()}, false);
    EXPECT_EQ(resumed.JunnbiGauge(), 16);
    save = resumed.Encode(ComebackTimingType::OnTheWayActionSelect, false);
  }

  // These add to the list, so three skill gains are now waiting and make 24.
  data.SetRemainingNotice({{NoticeType::ParamAtSkill}, {NoticeType::RestEpisode, 6001}});  // after those above
  TeapartyDataManager rested;
  rested.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode(ComebackTimingType::OnEndActionSelect, false)),
                   setup);
  Stages::OnComeback(rested, {rested.CurrentPartID()}, false);
  EXPECT_EQ(rested.JunnbiGauge(), 24);
}

}  // namespace
}  // namespace Ikusei::Teaparty
