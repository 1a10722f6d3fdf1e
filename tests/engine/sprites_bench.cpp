/*
 * Measures 10,000 small sprites drawn by the engine, at rest and under tweens, beside as many
 * quads written by a plain loop. The functions set up their scene first and hand Measure just the
 * work of one frame. The Bench objects at the end tie each variant to its name.
 */
#include <epoxy/gl.h>

#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/motion/tween.h"
#include "engine/world.h"
#include "tests/bench/bench.h"
#include "tools/walk/bare_quads.h"

namespace {

constexpr int count = 10000;
// Gives the centre of a square: 356 is half of 720 less half of 8, so a square at remainder 0
// touches the left edge of the picture.
Vec2 PlaceOf(int i) { return {float(i * 37 % 700) - 356, float(i * 91 % 1260) - 636}; }  // from the middle

// Textured rectangles of 8 x 8 canvas units, drawn into a picture of 720 x 1280 pixels.
void MeasureScene(std::string_view name, const std::function<void(Object& object)>& prepare) {
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  const auto sprite = std::make_shared<Sprite>("square", std::make_shared<Texture>(Bitmap(8, 8, {1, 0.5f, 0.2f})));
  Object& canvas = Object::Create("canvas");
  canvas.SetLocalScale(10.f / 1280);
  for (int i = 0; i < count; ++i) {
    Object& object = Object::Create("sprite", &canvas);
    object.SetLocalPosition(Vec3(PlaceOf(i)));
    auto& image = object.Add<Image>();
    image.SetSprite(sprite);
    image.SetNativeSize();
    prepare(object);
  }
  Measure(name, count, [&] {
    world.Step(0.016);
    // Makes the frame include the drawing itself and not just the issuing of commands.
    glFinish();
  });
}

void MeasureBare(std::string_view name, Vec2 way) {
  BareQuads bare(std::make_shared<Texture>(Bitmap(8, 8, {1, 0.5f, 0.2f})));
  int frame = 0;
  Measure(name, count, [&] {
    ++frame;
    bare.Draw(count, [&](int i, Quad& quad) {
      // Worked out from the start each time, so no rounding adds up: with a way of 0.1, frame 10
      // lies 1 unit on. Taking off 4 leads from the centre to the lower left corner.
      const Vec2 low = PlaceOf(i) + way * float(frame) - Vec2{4, 4};
      quad = MakeQuad({low.x, low.y, 8, 8});
    });
  });
}

const Bench sprites("sprites", [] { MeasureScene("sprites", [](Object&) {}); });
const Bench bareSprites("bare-sprites", [] { MeasureBare("bare-sprites", {}); });

const Bench tweens("tweens", [] { MeasureScene("tweens", [](Object& object) { MoveTo(object, {-60, -40}, 100); }); });
const Bench bareTweens("bare-tweens", [] { MeasureBare("bare-tweens", {0.1f, 0.1f}); });

}  // namespace
