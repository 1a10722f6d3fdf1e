/*
 * Times whole frames of the running world against one grey picture drawn over the full screen.
 * MeasureFrame takes turns of four bare draws and four painted frames, six times over, so each
 * side gets 24 timings and keeps its smallest. Afterwards painting is switched off, and
 * ChangedWithoutTime runs one more frame with no time passing to collect the paths that the draw
 * list reports.
 */
#include "tools/walk/frame_cost.h"

#include <algorithm>
#include <ctime>

#include "engine/draw/renderer.h"
#include "engine/draw/visual.h"
#include "engine/world.h"
#include "tools/walk/bare_quads.h"

namespace Walks {

static double Milliseconds(const std::function<void()>& frame) {
  const std::clock_t start = std::clock();
  frame();
  return double(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
}

static std::set<std::string> ChangedWithoutTime(World& world) {
  std::set<std::string> changed;
  const auto note = [&](const Visual& visual) { changed.insert(visual.object.Path()); };
  world.renderer->list.whenChanged = note;
  world.Step(0);
  // The callback refers to the local set, so it must be gone before this returns.
  world.renderer->list.whenChanged = {};
  return changed;
}

FrameCost MeasureFrame(const std::function<void()>& afterFrame) {
  constexpr int rounds = 6, turn = 4;  // each side finds its pictures in the processor's caches, as it would alone
  World& world = World::Current();
  const Vec2 size = world.renderer->screen.size;
  static BareQuads bare(std::make_shared<Texture>(Bitmap(720, 1280, Colour{0.5f, 0.5f, 0.5f, 1})), size);
  double own = 1e9, least = 1e9;
  world.renderer->paintsNothing = false;
  for (int i = 0; i < rounds * turn; ++i) {
    const auto cover = [&](int, Quad& quad) { quad = MakeQuad({-size.x / 2, -size.y / 2, size.x, size.y}); };
    least = std::min(least, Milliseconds([&] { bare.Draw(1, cover); }));
    if ((i + 1) % turn) continue;
    for (int j = 0; j < turn; ++j) {
      // glFinish waits for the queued drawing, which then counts towards this frame.
      own = std::min(own, Milliseconds([&] { world.Step(0), glFinish(); }));
      afterFrame();
    }
  }
  world.renderer->paintsNothing = true;
  return {own, own / least, ChangedWithoutTime(world)};
}

}  // namespace Walks
