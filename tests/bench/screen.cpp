/*
 * Times the frames of a whole screen against those of one full-screen picture. BenchDevice points
 * the program's data at a temporary folder, and BenchScreen puts a world on it that renders into a
 * texture. Its Measure draws both sides in alternating turns, collects wall and processor time for
 * each, and prints the medians with their ratio. Outside of Measure the renderer paints nothing,
 * so setting up a screen costs no drawing.
 */
#include "tests/bench/screen.h"

#include <unistd.h>

#include <chrono>

#include "core/files.h"
#include "engine/draw/renderer.h"
#include "tests/bench/bench.h"
#include "tests/framework/network_picture.h"
#include "tools/walk/bare_quads.h"
#include "util/servers/environment.h"
#include "util/storage/files.h"

namespace {

// One picture that covers the screen: what all screens are held against.
class BareScreen {
 public:
  void Draw() {
    // The origin is the middle of the screen: the quad runs from -360 to 360 across and from -640
    // to 640 down.
    quads_.Draw(1, [](int, Quad& quad) { quad = MakeQuad({-360, -640, 720, 1280}); });
  }

 private:
  BareQuads quads_{NetworkPicture("bg_harbour_1")->texture};
};

const Bench bare("bare-screens", [] {
  BareScreen screen;
  Measure("bare-screen", 1, [&] { screen.Draw(); }, 200);
});

struct Timings {  // in milliseconds
  std::vector<double> wall, cpu;

  // std::clock counts the processor time of the whole process, so with several threads at work cpu
  // can exceed wall.
  void Add(const std::function<void()>& frame) {
    const auto start = std::chrono::steady_clock::now();
    const std::clock_t cpuStart = std::clock();
    frame();
    cpu.push_back(double(std::clock() - cpuStart) * 1000 / CLOCKS_PER_SEC);
    wall.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
  }
};

// The root counts as well, so a scene without children gives 1.
int CountObjects(const Object& root) {
  int count = 1;
  for (const Object* child : root.Children()) count += CountObjects(*child);
  return count;
}

void PrintError(Log::Level level, std::string_view text) {
  if (level == Log::Level::Error) fmt::print(stderr, "{}\n", text);
}

}  // namespace

// The process id in the name keeps measurements apart, as each runs in its own process.
BenchDevice::BenchDevice()
    : folder(std::filesystem::temp_directory_path() / fmt::format("bench-{}", getpid())), quiet_(PrintError, true) {
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
}

BenchDevice::~BenchDevice() { (void)Files::Delete(folder); }

// BenchDevice is a base class, so the folder is set before the world is made and deleted after the
// world is gone.
BenchScreen::BenchScreen() {
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  world.renderer->paintsNothing = true;
}

void BenchScreen::Measure(std::string_view name, int frames, const std::function<void()>& beforeFrame) {
  constexpr int turn =
      10;  // frames in a row: each side finds its pictures in the processor's caches, as it would alone
  BareScreen bareScreen;
  Timings own, bare;
  world.renderer->paintsNothing = false;
  // Frames are measured in whole turns: 60 makes six turns for each side, and 65 is rounded up to
  // 70.
  for (int done = 0; done < frames; done += turn) {
    for (int i = 0; i < turn; ++i) bare.Add([&] { bareScreen.Draw(); });
    // beforeFrame is inside the timed part, so its cost counts towards the screen. The step is a
    // fixed sixtieth of a second, however long the frame really took.
    for (int i = 0; i < turn; ++i) own.Add([&] { beforeFrame(), world.Step(1.0 / 60); });
  }
  world.renderer->paintsNothing = true;
  fmt::print("{} n={} frame ms {:.3f} cpu ms {:.1f} bare ms {:.3f} bare cpu ms {:.1f} times {:.1f}\n", name,
             CountObjects(world.Scene()), Median(own.wall), Median(own.cpu), Median(bare.wall), Median(bare.cpu),
             Median(own.wall) / Median(bare.wall));
  std::fflush(stdout);
  if (const char* folder = std::getenv("BENCH_PICTURES"))
    (void)Files::Write(fmt::format("{}/{}.png", folder, name), WritePng(world.renderer->ReadScreen()));
}
