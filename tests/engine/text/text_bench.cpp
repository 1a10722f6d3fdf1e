#include <epoxy/gl.h>

#include "engine/draw/renderer.h"
#include "engine/text/text.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

namespace {

constexpr int count = 10000;

void MeasureLabels() {
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  Object& canvas = Object::Create("canvas");
  canvas.SetLocalScale(10.f / 1280);
  for (int i = 0; i < count; ++i) {
    Object& object = Object::Create("label", &canvas);
    object.SetLocalPosition({float(i * 37 % 700) - 360, float(i * 91 % 1260) - 640});
    Text& label = object.Add<Text>();
    label.SetText("item " + std::to_string(i));
    label.SetFontSize(14);
    label.SetAlign(Align::BottomLeft);
  }
  Measure("labels", count, [&] {
    world.Step(0.016);
    glFinish();
  });
}

void MeasurePage() {
  std::string page;
  for (int i = 0; i < 5; ++i)
    page +=
        "　灯台守の娘は、年に一度だけ港へやってくる〈青い汽船〉の灯りを、丘の上から数えて待っていた。けれど今年の月"
        "は、"
        "<color=#ff1568>いつもより</"
        "color>ずっと静かに、ずっと早く着いた――。「ねえ、船長さん。ちょっとだけ、乗せてもらっていい"
        "ですか……？」\n";
  const TextFormat format{.font = FindAsset<Font>("body")};
  size_t letters = 0;
  Measure("page", 1, [&] { letters += LayOut(page, format, {0, 0, 600, 1000}).glyphs.size(); });
}

const Bench labels("labels", MeasureLabels);
const Bench page("page", MeasurePage);

}  // namespace
