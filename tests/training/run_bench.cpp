/*
 * Times whole simulated runs, then the reading and saving of a run in its last state. The
 * registered lambda at the end first prepares what both measurements use: a data folder of its
 * own, a world, a fixed clock and the sample tables. It deletes the folder once they are done.
 */
#include <unistd.h>

#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/world.h"
#include "net/home_api.h"
#include "tests/bench/bench.h"
#include "tests/training/sample_runs.h"
#include "training/saves/save_files.h"
#include "util/servers/environment.h"
#include "util/storage/files.h"

namespace Ikusei {
namespace {

void MeasureRuns() {
  int seed = 0;
  Measure("training-run", 48, [&] {
    IkuseiDataManager data;
    // The seed grows with each call, so the calls play different runs, but the same series in each
    // process.
    data.StartRun(SampleSetup(++seed));
    RunSimulator simulator(data, seed);
    simulator.findScript = SampleScript;
    simulator.Play({});
  });
}

// With the state at the end of a run, when it is largest.
void MeasureSaves() {
  IkuseiDataManager played;
  played.StartRun(SampleSetup(1));
  RunSimulator(played, 1).Play({});
  (void)Files::Write(IkuseiUtil::comebackDataPath(), played.Encode(ComebackTimingType::OnEndTurn, true));

  Manager::HomeApi().SetResponse(PreparedHome());
  IkuseiDataManager data;
  // Without a run that can be loaded, the three frame measurements are left out.
  if (!data.Initialize()) return;
  data.SaveData(ComebackTimingType::OnEndTurn);
  data.SaveSafetyFile();
  // Each call ends in SaveSafetyFile, so "training-idle" shows what that costs alone and is the
  // base for the other two.
  const auto frame = [&](const char* name, const std::function<void()>& access) {
    Measure(name, 1, [&] { access(), data.SaveSafetyFile(); });
  };
  // Steps by one and wraps, so successive calls ask for different values: with a maximum of 100,
  // 98 is followed by 99, then 0.
  frame("training-save", [&] { data.SetStamina((data.Stamina() + 1) % data.MaxStamina); });
  frame("training-read", [&] { data.Stamina(); });
  frame("training-idle", [] {});
}

const Bench training("training", [] {
  const std::string folder = "/tmp/training-bench-" + std::to_string(getpid());
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  World world;
  Log::SetOn(false);
  Manager::DataManager& store = Object::Create("Managers").Add<Manager::DataManager>();
  store.SetServerTime(DateTime(2027, 1, 6));
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  LoadSampleTables(store);
  MeasureRuns();
  MeasureSaves();
  (void)Files::Delete(folder);
});

}  // namespace
}  // namespace Ikusei
