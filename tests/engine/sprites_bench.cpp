#include <epoxy/gl.h>

#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"
#include "tests/bench/bench.h"
#include "tests/engine/bare_quads.h"

namespace {

constexpr int count = 10000;
Vec2 PlaceOf(int i) { return {float(i * 37 % 700), float(i * 91 % 1260)}; }

void MeasureSprites() {
  World world;
  const auto screen = std::make_shared<RenderTexture>(720, 1280);
  world.renderer->ShowIn(screen);
  const auto sprite = std::make_shared<Sprite>("square", std::make_shared<Texture>(Bitmap(8, 8, {1, 0.5f, 0.2f})));
  Object& canvas = Object::Create("canvas");
  canvas.SetLocalScale(10.f / 1280);
  for (int i = 0; i < count; ++i) {
    Object& object = Object::Create("sprite", &canvas);
    object.SetLocalPosition(Vec3(PlaceOf(i) - Vec2{360, 640}));
    auto& image = object.Add<Image>();
    image.SetSprite(sprite);
    image.SetNativeSize();
  }
  Measure("sprites", count, [&] {
    world.Step(0.016);
    glFinish();
  });
}

void MeasureBareSprites() {
  BareQuads bare(std::make_shared<Texture>(Bitmap(8, 8, {1, 0.5f, 0.2f})));
  Measure("bare-sprites", count, [&] {
    bare.Draw(count, [](int i, Quad& quad) {
      constexpr uint32_t white = 0xffffffff;
      const Vec2 low = PlaceOf(i) - Vec2{360, 640}, high = low + Vec2{8, 8};
      quad = {Vertex{low, {0, 0}, white}, Vertex{{low.x, high.y}, {0, 1}, white}, Vertex{high, {1, 1}, white},
              Vertex{{high.x, low.y}, {1, 0}, white}};
    });
  });
}

const Bench sprites("sprites", MeasureSprites);
const Bench bareSprites("bare-sprites", MeasureBareSprites);

}  // namespace
