/*
 * Measures particles at their full number twice, first without a screen and then with one, on the
 * same world and the same sparks.
 */
#include <epoxy/gl.h>

#include "engine/draw/renderer.h"
#include "engine/particles/particles.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

namespace {

struct Sparks : Particles {
  using Particles::Draw;
};

// As many as there may be at a time: first only moved and turned into quads, then drawn.
const Bench bench("particles", [] {
  constexpr int count = 5000;
  World world;
  auto& sparks = Object::Create("Sparks").Add<Sparks>();
  sparks.object.SetLocalScale(10.f / 1280);
  sparks.sprite = std::make_shared<Sprite>("spark", std::make_shared<Texture>(Bitmap(8, 8, {1, 0.5f, 0.2f})));
  sparks.loop = true;
  // At 10000 a second the limit of 5000 is reached within half a second, so SimulateTo(1) fills it
  // before anything is measured.
  sparks.rate = 2 * count;
  sparks.most = count;
  sparks.speed = {100, 300};
  sparks.spin = {-90, 90};
  sparks.size = {4, 12};
  sparks.sizeOverLife = {{0, 0}, {0.2, 1}, {1, 0}};
  sparks.colourOverLife = Gradient({{0, {}}, {1, {1, 0.5f, 0, 0}}});
  sparks.SimulateTo(1);
  Mesh mesh;
  Measure("particle-step", count, [&] {
    world.Step(1.0 / 60);
    mesh.Clear();
    sparks.Draw(mesh);
  });
  const auto screen = std::make_shared<RenderTexture>(720, 1280);
  world.renderer->ShowIn(screen);
  Measure("particles", count, [&] {
    world.Step(1.0 / 60);
    // Waits for the card, or its work would be missing from the time.
    glFinish();
  });
});

}  // namespace
