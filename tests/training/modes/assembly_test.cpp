/*
 * Plays the assembly mode: interactions bring parts of five levels, parts put into a machine raise
 * the risk of an accident, and a completed machine strengthens interactions for some turns.
 * Assemble is the strategy for the whole-run suite and goes from putting parts in to either
 * ExecComplate or ExecFailed. The single tests share a run that SetUp has stocked with parts, and
 * use PutIn to build without chance. They read the expected numbers from the mode's constants, so
 * they hold when those are tuned.
 */
#include "training/modes/assembly/assembly_data_manager.h"

#include "data/training/random_manager.h"
#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Assembly {
namespace {

using enum PartsType;

int Held(AssemblyDataManager& data) {
  int total = 0;
  for (const PartsType parts : partsTypes) total += data.MyPartsNum(parts);
  return total;
}

// Puts in what is there, until it gets dangerous.
std::optional<StageResult> Assemble(AssemblyDataManager& data) {
  constexpr int enough = 5, dangerous = 75;
  // Nothing is built while a machine runs, with fewer than 5 parts, or with fewer than 4 turns
  // left to profit from it.
  if (data.IsOperating() || !data.CanExec() || Held(data) < enough || data.GetTurnRemainingNum() < 4) return {};
  // A machine left over at 75 or more would let the loop below put nothing in, so it is taken
  // apart first.
  if (data.AccidentPercent() >= dangerous) data.ExecDisassembly();
  // High levels go in first, because the risk may reach the limit before the low ones get their
  // turn.
  for (const PartsType parts : {Lv5, Lv4, Lv3, Lv2, Lv1})
    while (data.MyPartsNum(parts) > 0 && data.AccidentPercent() < dangerous) {
      const PartsAssemblyType result = data.ExecPartsAssembly(parts, 123, -456);
      // Both results end the building at once and have to be settled by ExecFailed, which is told
      // which of the two it was.
      if (result == PartsAssemblyType::Malfunction || result == PartsAssemblyType::Failed)
        return Stages::ExecSpecial(data, true,
                                   [&] { return data.ExecFailed(result == PartsAssemblyType::Malfunction); });
    }
  return Stages::ExecSpecial(data, true, [&] { return data.ExecComplate(); });
}

class AssemblyTest : public ModeRunTest<AssemblyDataManager> {
 protected:
  AssemblyTest() : ModeRunTest(57, Assemble) {}

  void SetUp() override {
    ModeRunTest::SetUp();
    setup = SampleSetup(1);
    setup.resin_id = ResinId(57);
    data.StartRun(setup);
    constexpr int ofEach = 8;
    const RandomManager::Source dice(3);
    // Which part an interaction brings is drawn, so training goes on until there are 8 of every
    // level. The fixed source makes the draws repeatable and ends with SetUp.
    while (std::ranges::any_of(partsTypes, [this](PartsType parts) { return data.MyPartsNum(parts) < ofEach; }))
      data.SuccessedCommu(ParamType::Passion);
    data.SetStamina(100);
  }

  // Without luck or breakdown, and with the greatest risk.
  void PutIn(std::initializer_list<PartsType> levels) {
    // The source lives as long as this call, so what a test does afterwards rolls freely again.
    const RandomManager::Source dice([](int sides) { return sides - 1; });
    for (const PartsType parts : levels) data.ExecPartsAssembly(parts, 0, 0);
  }

  RunSetup setup;
  AssemblyDataManager data;
  const ModeConstants constant{SpecialCommandId::Assembly};
};

INSTANTIATE_TYPED_TEST_SUITE_P(Assembly, WholeRuns, AssemblyTest);

TEST_F(AssemblyTest, TwoRunsOfLevelsCalmTheMachine) {
  // Three rising levels don't calm the machine yet; the Lv5 that follows makes 2, 3, 4, 5 and sets
  // the risk to accidentAtRise.
  PutIn({Lv2, Lv3, Lv4});
  EXPECT_GT(data.AccidentPercent(), constant[accidentAtRise]);
  PutIn({Lv5});
  EXPECT_EQ(data.AccidentPercent(), constant[accidentAtRise]);
  PutIn({Lv4});
  EXPECT_GT(data.AccidentPercent(), constant[accidentAtFall]);
  // The Lv5 that closed the rise also opens the fall: 5, 4, 3 sets the risk to accidentAtFall.
  PutIn({Lv3});
  EXPECT_EQ(data.AccidentPercent(), constant[accidentAtFall]);
  // Another 4, 3 isn't a new fall, since it goes up from 3 first, so the risk just grows.
  PutIn({Lv4, Lv3});
  EXPECT_GT(data.AccidentPercent(), constant[accidentAtFall]);
}

TEST_F(AssemblyTest, AMachineRunsATurnForEachPartAndKeepsThem) {
  // Sends gains of 100 through the mode and returns what it added to Cool. The gains are changed
  // in place, hence a new set for each call.
  const auto bonus = [&] {
    ParamValue gains{100, 100, 100, 100, 100};
    data.ChangeCommuEffectBySpecialCommand(gains, ParamType::Passion);
    return gains.coolVal - 100;
  };
  PutIn({Lv5, Lv5});
  // Parts have no effect before the machine is completed.
  EXPECT_EQ(bonus(), 0);
  data.ExecComplate();
  // The constants for the levels lie side by side from bonusValue1, so + 4 is that of Lv5.
  const int ofTwo = 2 * constant[bonusValue1 + 4];
  int turns = 0;
  for (; data.IsOperating(); ++turns) {
    EXPECT_EQ(bonus(), ofTwo);
    data.AtStage(ComebackTimingType::OnStartActionSelect, [] { return StageResult(); });
  }
  EXPECT_EQ(turns, 3);  // with the rest of the turn in which it was completed
  EXPECT_EQ(bonus(), 0);
  PutIn({Lv5});
  data.ExecComplate();
  // The two parts of the first machine still count, so a single new Lv5 makes the bonus that of
  // three.
  EXPECT_EQ(bonus(), ofTwo + constant[bonusValue1 + 4]);
}

TEST_F(AssemblyTest, AnAccidentScrapsTheMachine) {
  PutIn({Lv1, Lv1});
  data.ExecComplate();
  int put = 0;
  {
    // Lv5 and Lv4 take turns so that no rise or fall calms the machine. The risk climbs until even
    // the highest roll fails.
    const RandomManager::Source dice([](int sides) { return sides - 1; });
    while (data.ExecPartsAssembly(put % 2 ? Lv4 : Lv5, 0, 0) != PartsAssemblyType::Failed) ++put;
  }
  const int stamina = data.Stamina();
  EXPECT_EQ(data.ExecFailed(false).size(), 2u);
  // Stamina stops at 0 when less is left than the accident costs.
  EXPECT_EQ(data.Stamina(), std::max(stamina - constant[costStamina], 0));
  EXPECT_EQ(data.AccidentPercent(), 0);
  EXPECT_TRUE(data.AssembledPartsList().empty() && data.AssemblingPartsList().empty());
  EXPECT_TRUE(data.IsOperating());  // it was running, and goes on without an effect
}

TEST_F(AssemblyTest, PartsLieWhereTheyLayAfterARestart) {
  // The position is saved along with the level, negative values included.
  data.ExecPartsAssembly(Lv1, 123, -1568);
  AssemblyDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, false)), setup);
  EXPECT_EQ(resumed.AssemblingPartsList(), (PlacedParts{{Lv1, 123, -1568}}));
  EXPECT_EQ(resumed.MyPartsNum(Lv1), data.MyPartsNum(Lv1));
}

}  // namespace
}  // namespace Ikusei::Assembly
