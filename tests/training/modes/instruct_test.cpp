/*
 * Plays whole runs of the instruct mode with a player who picks a target form once and then writes
 * whenever possible. The single-rule tests force parameters, stamina and characteristics, and then
 * read the grades, ink and necessary characteristics that follow from them. A target has to be set
 * before grades or ink are asked for, which is why Start does both steps.
 */
#include "training/modes/instruct/instruct_data_manager.h"

#include "data/mission/awakening_tables.h"
#include "data/mission/mission_character_table.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Instruct {
namespace {

// Aims for the first SR form, and writes as soon as there is ink.
class InstructTest : public ModeRunTest<InstructDataManager> {
 protected:
  InstructTest()
      : ModeRunTest(53, [](InstructDataManager& data) -> std::optional<StageResult> {
          // True at the first action of a run. Ink is checked right after the choice, so that a
          // write can already follow in the same call.
          if (data.TargetMissionCharaId() == MissionCharaId::none) {
            data.SetTargetMissionChara(data.GetMissionIdList()[5]);
            data.CheckGetInk();
          }
          if (!data.CanWriteCharacteristic()) return {};
          return Stages::EndAction(data, data.WriteSpecialCommand());
        }) {}

  // Uses the fixture's setup, so that a test can resume its save with the same one.
  void Start(InstructDataManager& data, int form) {
    setup.resin_id = ResinId(53);
    data.StartRun(setup);
    data.SetTargetMissionChara(data.GetMissionIdList()[size_t(form)]);
  }

  RunSetup setup = SampleSetup(1);
};

INSTANTIATE_TYPED_TEST_SUITE_P(Instruct, WholeRuns, InstructTest);

TEST_F(InstructTest, GradesFollowTheFormsRanges) {
  InstructDataManager data;
  Start(data, 0);
  const auto& ranges = store.mission_character_terms_table->GetInfo(data.TargetMissionCharaId());
  const int least = ranges.p_min[0], most = ranges.p_max[0];
  const auto gradeOf = [&](int value) {
    data.DebugForceCurrentParam(ParamType::Passion, value);
    return int(data.GetHyoukaList()[0]);
  };
  // Both ends of the range are tested: the minimum itself still grades 4, while the maximum still
  // grades 5 and one more gives 6.
  EXPECT_EQ(gradeOf(least), 4);
  EXPECT_EQ(gradeOf(least + 1), 5);
  EXPECT_EQ(gradeOf(most), 5);
  EXPECT_EQ(gradeOf(most + 1), 6);

  using enum InstructHyouka;
  using Value = std::pair<int, int>;
  // The first number adds 5 for a Hyouka_5 and 4 for a Hyouka_6, and the second counts the grades
  // that aren't Hyouka_5. Four sixes and one five give 4 * 4 + 5 = 21 and 4.
  EXPECT_EQ(data.GetHyoukaValue({Hyouka_6, Hyouka_6, Hyouka_6, Hyouka_6, Hyouka_6}), Value(20, 5));
  EXPECT_EQ(data.GetHyoukaValue({Hyouka_6, Hyouka_6, Hyouka_6, Hyouka_6, Hyouka_5}), Value(21, 4));
  EXPECT_EQ(data.GetHyoukaValue({Hyouka_5, Hyouka_5, Hyouka_5, Hyouka_5, Hyouka_5}), Value(25, 0));
  for (const ParamType param : IkuseiUtil::ParamTypeList) data.DebugForceCurrentParam(param, 999);
  EXPECT_EQ(data.GetHyoukaRank(), 5);
}

TEST_F(InstructTest, InkWritesAndErases) {
  InstructDataManager data;
  Start(data, 0);
  for (const ParamType param : IkuseiUtil::ParamTypeList) data.DebugForceCurrentParam(param, 50);  // in each range
  EXPECT_EQ(data.CheckGetInk().text1, "インク +4");
  // The same parameters don't pay ink twice.
  EXPECT_EQ(data.CheckGetInk(), NoticeInfo());

  // With nothing held there is nothing to erase, and the characteristic written below is sure to
  // be at index 0.
  data.DebugForceCurrentCharacteristic({});
  EXPECT_FALSE(data.CanDeleteCharacteristic());
  // One short of the cost: writing takes 15, as the drop from 100 to 85 shows.
  data.SetStamina(14);
  EXPECT_FALSE(data.CanWriteCharacteristic());
  data.SetStamina(100);
  EXPECT_EQ(data.WriteSpecialCommand().size(), 3u);
  EXPECT_EQ(data.Stamina(), 85);
  const CharacteristicId written = data.GetPossessCharacteristicIdList().at(0);

  // Fetches the list anew at each call, so that it shows the state after the write and after the
  // erasure.
  const auto termOf = [&] {
    const auto list = data.GetNecessaryCharacteristicList();
    return *std::ranges::find(list, written, &InstructDataManager::Necessary::id);
  };
  EXPECT_TRUE(termOf().isHeld);
  data.DeleteSpecialCommand(written);
  EXPECT_TRUE(!termOf().isHeld && termOf().isErased);
  // Writing and erasing have together used two of the four.
  EXPECT_EQ(data.InkCount(), 2);

  InstructDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, false)), setup);
  EXPECT_EQ(resumed.InkCount(), 2);
  // The save also keeps what has been paid for, or resuming would give the ink again.
  EXPECT_EQ(resumed.CheckGetInk(), NoticeInfo());
  // Regaining the characteristic by other means than ink lifts the erased mark, once the next
  // action select starts.
  resumed.AddCharacteristic(written, false);
  resumed.ExecSpecialCommandProcessOnStartActionSelect();
  EXPECT_FALSE(resumed.GetNecessaryCharacteristicList()[0].isErased);
}

}  // namespace
}  // namespace Ikusei::Instruct
