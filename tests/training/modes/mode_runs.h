// ModeRunTest: whole runs of a training mode, for a player who uses its command. `act` is asked before each action of a
// turn, and gives the command's stage, or nothing for a common action:
//
//   class PotionTest : public ModeRunTest<PotionDataManager> {
//     PotionTest() : ModeRunTest(50, [](PotionDataManager& data) { ... }) {}
//   };
//   INSTANTIATE_TYPED_TEST_SUITE_P(Potion, WholeRuns, PotionTest);
//
// RUNS=10000 plays that many instead of the usual few.
#pragma once

#include <gmock/gmock.h>

#include "server/player/params.h"
#include "tests/server/server_test.h"
#include "tests/training/training_test.h"
#include "training/rules/stages.h"
#include "training/saves/ikusei_save_data.h"

namespace Ikusei {

template <class Data>
class ModeRunTest : public TrainingTest {
 protected:
  using Act = std::function<std::optional<StageResult>(Data&)>;
  ModeRunTest(int spot, Act act) : spot(spot), act(std::move(act)) {}

  // The server takes the report of each part, and pays once.
  void CheckReports() {
    constexpr int mostCharacters = 50;  // of one player: each run awakens one, and thousands would slow the server down
    for (int seed = 0; seed < Runs(4); ++seed) {
      SCOPED_TRACE(seed);
      if (seed % mostCharacters == 0) Connect();
      Data data;
      const Json reply = PlayOnServer(data, seed);
      EXPECT_EQ(reply["mission_character"].Int("score"), data.GetTotalScore());
      CheckReply(reply);
    }
  }

  // Planners change constants from month to month, also while a run is on its way. The server takes its report all the
  // same, and pays all of it unless the constants have just changed: its limits follow them.
  void CheckOtherConstants() {
    const std::vector<float> usual = *store.special_command_constant_table->GetAllValue(
        store.resin_table->GetInfo(ResinId(spot)).special_command_id);
    for (int seed = 0; seed < Runs(1); ++seed)
      for (const float factor : {0.5f, 1.5f}) {
        SCOPED_TRACE(fmt::format("seed {}, factor {}", seed, factor));
        std::vector<float> all = usual;
        for (float& value : all) value *= factor;
        Connect();
        CheckConstants(all, all, seed);
        CheckConstants(usual, all, seed);
        for (size_t place = 0; place < usual.size(); ++place) {
          SCOPED_TRACE(fmt::format("constant {}", place));
          std::vector<float> one = usual;
          one[place] = all[place];
          if (one != usual) CheckConstants(one, one, seed);
        }
      }
    EXPECT_GT(ended, brokenOff);
  }

  // What the mode's command has earned, in the reply to the last part's report.
  virtual void CheckReply(const Json&) {}

  // A run that is killed again and again ends as one that was not.
  void CheckKilledRuns() {
    struct Killed {};
    for (int seed = 0; seed < Runs(3); ++seed) {
      Random chance(seed);
      Bytes save, end;
      while (end.empty()) try {
          end = Play(seed, act, Bytes(save), [&, saves = chance.Int(3, 12)](Bytes bytes) mutable {
                  save = std::move(bytes);
                  if (--saves == 0) throw Killed();
                }).first;
        } catch (const Killed&) {
        }
      EXPECT_EQ(end, Play(seed, act).first) << "seed " << seed;
    }
  }

  // What the command shall raise: by default the score.
  virtual int Worth(Data& data) { return data.GetTotalScore(); }

  // Using the command well beats ignoring it. Prints what runs are worth on average.
  void CheckBalance() {
    const int runs = std::min(Runs(40), 1000);
    const auto typical = [&](const Act& action) {
      double sum = 0;
      for (int seed = 0; seed < runs; ++seed) sum += Play(seed, action).second;
      return sum / runs;
    };
    const double with = typical(act), without = typical([](Data&) { return std::nullopt; });
    fmt::print("{}: {} with the command, {} without\n", store.resin_table->GetInfo(ResinId(spot)).name, with, without);
    EXPECT_GT(with, without);
  }

  // For a test of single rules: nobody else takes part.
  RunSetup SetupAlone() const {
    RunSetup setup = SetupOf(1);
    setup.partners.clear();
    setup.use_items.clear();
    return setup;
  }

 private:
  // Plays a run for a player of the server, which gets its four reports. Returns the reply to the last.
  Json PlayOnServer(Data& data, int seed, const std::function<void()>& beforeLastReport = [] {}) {
    server->SetNow(server->Now().AddDays(1));
    server->Arrange(uid, [](Server::Call& call) { call.State<Server::Params>().rank = 30; });
    StartOnServer(spot);
    data.StartRun(RunSetup::FromStore());
    RunSimulator simulator(data, seed);
    Prepare(simulator, data, act);
    Json reply;
    simulator.report = [&](bool endsRun) {
      if (endsRun) beforeLastReport();
      reply = Post(Manager::TrainingPartEndApi(data.GetPartResultInfo(), endsRun));
      return endsRun ? std::vector<IkuPartId>() : Server::FromJson<std::vector<IkuPartId>>(reply["part_id_candidates"]);
    };
    simulator.afterStage = [stages = 0]() mutable {
      constexpr int longestRun = 5000;
      if (++stages > longestRun) throw std::out_of_range(neverEnds);
    };
    simulator.Play({});
    return reply;
  }

  void SetConstants(const std::vector<float>& values, bool isOnServer) {
    const auto mode = int(store.resin_table->GetInfo(ResinId(spot)).special_command_id);
    using Constants = Manager::IkuseiData::SpecialCommandConstant;
    Z8MasterData::Sheet rows;
    for (const float value : values) rows.push_back({std::to_string(mode), fmt::format("{}", value)});
    if (!isOnServer) {
      store.special_command_constant_table.Edit() = TableOf<Constants>(rows);
      return;
    }
    server->Arrange(uid, [&](Server::Call& call) { SetTable(call, TableOf<Constants>(rows)); });
  }

  // The server has other constants from just before the last report on.
  void CheckConstants(const std::vector<float>& constants, const std::vector<float>& atTheEnd, int seed) {
    SetConstants(constants, false);
    SetConstants(constants, true);
    std::string cut;
    const Log::Listener listener([&](Log::Level level, std::string_view line) {
      if (level == Log::Level::Warning) cut += line;
    });
    try {
      Data data;
      PlayOnServer(data, seed, [&] { SetConstants(atTheEnd, true); });
      if (constants == atTheEnd) EXPECT_EQ(cut, "");
      ++ended;
    } catch (const std::out_of_range& error) {  // no run ends with these, as the build tells: a draw from 5 to 3, say
      EXPECT_THAT(error.what(), testing::AnyOf(testing::StrEq("numberSlides"), testing::StrEq(neverEnds)));
      ++brokenOff;
      Post(Manager::TrainingStopApi());
    }
  }

  static int Runs(int usual) { return std::getenv("RUNS") ? std::atoi(std::getenv("RUNS")) : usual; }

  static void Prepare(RunSimulator& simulator, Data& data, const Act& action) {
    simulator.findScript = SampleScript;
    simulator.modesAction = [&data, action] { return action(data); };
  }

  RunSetup SetupOf(int seed) const {
    RunSetup setup = SampleSetup(seed);
    setup.resin_id = ResinId(spot);
    setup.part_id = {IkuPartId(100 * spot + 1)};
    return setup;
  }

  // From the start or from a save; returns the last state and what the run is worth.
  std::pair<Bytes, int> Play(int seed, const Act& action, const Bytes& save = {},
                             const std::function<void(Bytes)>& onSave = {}) {
    const RunSetup setup = SetupOf(seed);
    Data data;
    save.empty() ? data.StartRun(setup) : data.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(save), setup);
    data.onSave = onSave;
    RunSimulator simulator(data, seed);
    Prepare(simulator, data, action);
    const bool hasReported = data.ComebackTiming == ComebackTimingType::ShowPartSelect;
    simulator.Play({IkuPartId(int(data.CurrentPartID()) + hasReported)});
    data.UpdateCurrentMedalIdList();  // only the last part's result does that, which a killed run may skip
    return {data.Encode({}, false), Worth(data)};
  }

  static constexpr const char* neverEnds = "the run never ends";
  const int spot;
  const Act act;
  int ended = 0, brokenOff = 0;  // how many runs with other constants
};

// What holds for each mode's runs.
template <class ModeTest>
struct WholeRuns : ModeTest {};
TYPED_TEST_SUITE_P(WholeRuns);

TYPED_TEST_P(WholeRuns, AreReportedPartByPartAndPaidOnce) { this->CheckReports(); }
TYPED_TEST_P(WholeRuns, ArePaidWhateverTheConstantsAre) { this->CheckOtherConstants(); }
TYPED_TEST_P(WholeRuns, EndAlikeHoweverOftenTheGameIsKilled) { this->CheckKilledRuns(); }
TYPED_TEST_P(WholeRuns, AreWorthMoreWithTheCommand) { this->CheckBalance(); }
REGISTER_TYPED_TEST_SUITE_P(WholeRuns, AreReportedPartByPartAndPaidOnce, ArePaidWhateverTheConstantsAre,
                            EndAlikeHoweverOftenTheGameIsKilled, AreWorthMoreWithTheCommand);

}  // namespace Ikusei
