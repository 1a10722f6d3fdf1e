// What the players' client holds in memory at Home: after a run, a draw and a story, and after an hour of roaming. Its
// servers run in another process; BENCH_SEED chooses the roaming player. With a software renderer the figures include
// all textures.
#include <epoxy/gl.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "core/text.h"
#include "engine/draw/renderer.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/training/run_game.h"
#include "tools/walk/session.h"
#include "util/servers/build_settings.h"

namespace {

constexpr std::string_view firstSteps = R"(
tap TapArea
dismiss HomeScreen/Training

tap HomeScreen/Training
tap ScenarioCardSelectWindow/Ok
tap Tabs/Central
tap Spots/Spot3
tap Bar/Start
tap PartnerCard24ReadyStartWindow/Ok
read CommuButton
tap TokusyuHint/Close
auto-on
patience 1800
see Money/Gain
go-home

tap Tabs/Gacha
tap Strip/Next
see "SSR3種の出現率UP"
wait 1.5
flick Strip -200,0
see "STEP 1"
tap Buttons/Slot1
tap Buttons/Ok
patience 180
mash Presentation/Screen GachaResultController
go-home

tap Tabs/Story
tap Pages/Main
tap Part1
tap Slot4/Story
tap Voiced
tap Controls/Open
tap Buttons/Auto
patience 600
tap Answer1
patience 600
see "初回読了報酬"
go-home
)";

// Servers with one prepared player, in a process that ends with this one.
struct DistantServers {
  DistantServers() {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    if (fork() == 0) Serve(ends[1]);
    close(ends[1]);
    std::ifstream(fmt::format("/proc/self/fd/{}", ends[0])) >> port >> uid;
    close(ends[0]);
  }

  [[noreturn]] static void Serve(int parent) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    Server::StandIn servers(":memory:", SampleContent());
    dprintf(parent, "%d %s\n", servers.Port(), servers.Game().AddPreparedPlayer("ハル", "phone").c_str());
    for (;;) pause();
  }

  int port = 0;
  std::string uid;
};

int Megabytes(std::string_view kind) {
  std::ifstream status("/proc/self/status");
  int kilobytes = 0;
  for (std::string word; status >> word;)
    if (word == kind) status >> kilobytes;
  return int(kilobytes * 1024. / 1e6);
}

void Report(std::string_view name, int minutes) {
  fmt::print("{} n={} resident MB {} private MB {} peak MB {}\n", name, minutes, Megabytes("VmRSS:"),
             Megabytes("RssAnon:"), Megabytes("VmHWM:"));
  std::fflush(stdout);
}

// Pictures take their memory when they are first drawn. Few are shown for less than a second.
void DrawNowAndThen() {
  constexpr int framesApart = 60;
  if (Time::Frame() % framesApart != 0) return;
  Renderer& renderer = *World::Current().renderer;
  renderer.paintsNothing = false;
  renderer.DrawFrame();
  glFinish();  // as showing it in a window does; frames that pile up hold their textures
}

int Seed() {
  const char* const wished = std::getenv("BENCH_SEED");
  return wished ? Strings::ToInt(wished).value_or(1) : 1;
}

const Bench memory("memory", [] {
  const BenchDevice device;
  const DistantServers servers;
  setenv("SERVERS", fmt::format("http://127.0.0.1:{}", servers.port).c_str(), 1);
  setenv("BUNDLEIDENTIFIER", Util::BuildSetting("BUNDLEIDENTIFIER_PRODUCT").c_str(), 1);  // without developers' tools
  Util::InitializeUtilFlag(Util::ServerEnvironment::Product);
  Walks::UseQuietDevice();
  Walks::SignIn(servers.uid, "phone");
  Walks::LinkFiles(SampleContent());
  Ikusei::RunGame::UseAuto(true);
  Random::Shared() = Random(1);

  App app({.isHidden = true});
  Walks::Walk walk(std::string(firstSteps), Walks::BuildFolder() / "pictures/memory");
  walk.afterFrame = DrawNowAndThen;
  walk.Add("auto-on", 0, [](auto) { Ikusei::RunGame::Presenter().SetAuto(true); });
  walk.Add("go-home", 0, [&](auto) {
    for (const char* line : {"wait 2", "scene Home", "wait 5", "dismiss Tabs/Home", "tap Tabs/Home", "wait 10"})
      walk.Do(line);
  });
  StartGlobalTask(GameInitializer::Begin("Splash"));
  walk.Play();
  Report("memory-home", 0);

  Walks::Roamer::Memory roaming;
  Walks::Roamer roamer(walk, roaming, Seed(), Walks::RoamingLimits());
  for (const int minutes : {15, 30, 45, 60}) {
    roamer.Roam(minutes * 60);
    for (const char* line : {"wait 2", "scene Home", "wait 15"}) walk.Do(line);  // whatever Home then asks or shows
    Report("memory-roamed", minutes);
  }
});

}  // namespace
