/*
 * Exercises how a run is saved and resumed through two files, the comeback file and the safety
 * file. The fixture starts a run on the in-memory server and keeps its data manager in an
 * optional, so that emplacing it again acts as a restart of the app. A save requested with
 * SaveData waits until SaveSafetyFile ends the frame, so the tests call them in that order. Some
 * tests then rewrite, cut or delete the files and look at what a fresh read makes of them.
 */
#include "tests/training/rules_test.h"
#include "training/saves/ikusei_save_data.h"
#include "training/saves/save_files.h"

namespace Ikusei {
namespace {

using IkuseiUtil::comebackDataPath, IkuseiUtil::safetyDataPath;
using Stage = ComebackTimingType;

// Fields hands the points to the archive under the number 77, which is how a mode's own state
// travels in the same save as the run.
struct ModeWithPoints : IkuseiDataManager {
  struct Saved {
    int points = 0;
  };
  void Fields(SaveArchive& a) override { a(77, own->points); }
  int& Points() { return own->points; }
  ModeState<Saved> own{*this};
};

class SavesTest : public TrainingTest {
 protected:
  // Bread is granted before the run starts with it. The last two lines leave a comeback file with
  // stamina 40, the value later tests compare against.
  SavesTest() {
    Connect();
    server->Arrange(uid, [](Server::Call& call) { call.Grant(bread, 1); });
    StartOnServer(23, {bread});
    Reopen();
    data->SetStamina(40);
    EndFrameWithSave(Stage::OnStartTurn);
  }

  // Emplacing destroys the former manager before the new one reads the files, so nothing survives
  // in memory.
  bool Reopen() { return data.emplace().Initialize(); }
  void EndFrameWithSave(Stage stage) {
    data->SaveData(stage);
    data->SaveSafetyFile();
  }
  // Encodes the changed record anew, so the file still parses and only the check can notice the
  // change.
  void Tamper(const std::function<void(IkuseiSaveData&)>& change) {
    IkuseiSaveData record = SaveFiles::ReadComeback();
    change(record);
    ASSERT_TRUE(Files::Write(comebackDataPath(), record.Write()));
  }
  bool HasLogged(std::string_view text) {
    AllowError("");
    return std::ranges::any_of(log, [&](const std::string& line) { return line.contains(text); });
  }

  static constexpr ItemID bread{101};
  std::optional<ModeWithPoints> data;
};

TEST_F(SavesTest, ARunResumesAtItsLastSaveWithTheModesState) {
  data->Points() = 7;
  // Two saves fall into this frame, and the later one counts: OnSubTurn with stamina 30.
  data->SaveData(Stage::OnEndTurn);
  data->SetStamina(30);
  EndFrameWithSave(Stage::OnSubTurn);
  // This 20 reaches the safety file alone, so a resume goes back to 30.
  data->SetStamina(20);
  data->SaveSafetyFile();
  EXPECT_EQ(IkuseiSaveData::GetRootAsIkuseiSaveData(*Files::Read(safetyDataPath())).state.stamina, 20);

  Post(Manager::HomeApi());
  EXPECT_TRUE(IkuseiUtil::CheckComeBackFile());
  ASSERT_TRUE(Reopen());
  EXPECT_EQ(std::tuple(data->ComebackTiming, data->Stamina(), data->Points()), std::tuple(Stage::OnSubTurn, 30, 7));
  EXPECT_FALSE(Files::Exists(safetyDataPath()));
}

TEST_F(SavesTest, EachFrameBeginsWithWhatTheSafetyFileHolds) {
  IkuseiSaveData record = IkuseiSaveData::GetRootAsIkuseiSaveData(*Files::Read(safetyDataPath()));
  EXPECT_EQ(std::pair(record.save_timing, record.data_ckeck_list.size()), std::pair(Stage::None, size_t(0)));
  // A stamina of 250 is beyond the maximum, and the next access reads 100.
  record.state.stamina = 250;
  ASSERT_TRUE(Files::Write(safetyDataPath(), record.Write()));
  EXPECT_EQ(data->Stamina(), 100);

  data->SaveSafetyFile();
  ASSERT_TRUE(Files::Delete(safetyDataPath()));
  data->SaveSafetyFile();
  EXPECT_FALSE(Files::Exists(safetyDataPath())) << "a frame without an access writes nothing";
}

TEST_F(SavesTest, TheCheckNoticesTampering) {
  const Bytes good = *Files::Read(comebackDataPath());
  // The flag tells whether the check still accepts the save. The last case empties the store's
  // list and not the file, and nothing restores it, so it has to stay last.
  const std::pair<std::function<void(IkuseiSaveData&)>, bool> cases[] = {
      {[](auto&) {}, true},
      {[](auto& save) { save.state.currentEpisodeId = IkuEpiId(5); }, true},
      {[](auto& save) { save.state.stamina = 100; }, false},
      {[](auto& save) { ++save.state.currentParam.coolVal; }, false},
      {[](auto& save) { save.data_ckeck_list.pop_back(); }, false},
      {[&](auto&) { store.user_training_data->use_items.clear(); }, false},
  };
  for (size_t i = 0; i < std::size(cases); ++i) {
    ASSERT_TRUE(Files::Write(comebackDataPath(), good));
    Tamper(cases[i].first);
    EXPECT_EQ(IkuseiUtil::CheckComeBackFile(), cases[i].second) << i;
  }
}

TEST_F(SavesTest, ADamagedSaveIsDiscardedAndNothingIsSavedAfterwards) {
  ASSERT_TRUE(Files::Write(comebackDataPath(), Files::Read(comebackDataPath())->substr(0, 200)));
  EXPECT_FALSE(Reopen());
  EndFrameWithSave(Stage::OnStartTurn);
  EXPECT_FALSE(Files::Exists(comebackDataPath()) || Files::Exists(safetyDataPath()));
  EXPECT_TRUE(HasLogged("読み込めませんでした"));
}

TEST_F(SavesTest, ForeignBytesAreRefused) {
  std::vector<std::pair<int, int>> twice{{1, 1}, {1, 2}};
  // A vector of pairs can hold the key 1 twice, which a map cannot.
  const Bytes sameKeyTwice = SaveArchive::Write([&](SaveArchive& a) { a(38, twice); });
  for (const Bytes& bytes : {Bytes(), Bytes("{\"stamina\":100}"), Bytes(64, '\xff'), sameKeyTwice})
    EXPECT_THROW(IkuseiSaveData::GetRootAsIkuseiSaveData(bytes), BadSave);
  // An archive without fields is accepted, and stamina keeps its default.
  EXPECT_EQ(IkuseiSaveData::GetRootAsIkuseiSaveData(SaveArchive::Write([](SaveArchive&) {})).state.stamina, 0);
}

TEST_F(SavesTest, AFailedWriteKeepsTheLastGoodSave) {
  ASSERT_TRUE(Files::Delete(safetyDataPath()));
  // A file beneath the safety path turns that path into a directory, so writing to it fails.
  ASSERT_TRUE(Files::Write(safetyDataPath() + "/in the way", ""));
  data->SetStamina(10);
  data->SaveSafetyFile();
  EXPECT_TRUE(HasLogged("保存できませんでした"));
  EndFrameWithSave(Stage::OnEndTurn);
  EXPECT_EQ(SaveFiles::ReadComeback().state.stamina, 40);
}

TEST_F(SavesTest, DiscontinuingDropsTheSaveThatWaits) {
  data->SaveData(Stage::OnEndTurn);
  IkuseiUtil::DeleteSaveFile();
  data->SaveSafetyFile();
  // Destroying the manager must not write the dropped save either.
  data.reset();
  EXPECT_FALSE(Files::Exists(comebackDataPath()) || Files::Exists(safetyDataPath()));
}

}  // namespace
}  // namespace Ikusei
