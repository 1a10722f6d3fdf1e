/*
 * Measures text at three depths: labels as objects in a world, the same letters as bare quads, and
 * the layout of one long page. The first two share count, AddLabel and PlaceOf, so their figures
 * can be set side by side.
 */
#include "engine/draw/renderer.h"
#include "engine/text/text.h"
#include "engine/world.h"
#include "tests/bench/bench.h"
#include "tools/walk/bare_quads.h"

namespace {

constexpr int count = 10000;
// Scatters the labels without chance, so each run draws the same picture: label 1 stands at 37 -
// 360 = -323 and 91 - 640 = -549.
Vec2 PlaceOf(int i) { return {float(i * 37 % 700) - 360, float(i * 91 % 1260) - 640}; }

// Makes Draw public, so that the bare measure can fetch the quads.
struct Label : Text {
  using Text::Draw;
};

Label& AddLabel(int i, Object& canvas) {
  Object& object = Object::Create("label", &canvas);
  object.SetLocalPosition(Vec3(PlaceOf(i)));
  auto& label = object.Add<Label>();
  label.SetText("item " + std::to_string(i));
  label.SetFontSize(14);
  label.SetAlign(Align::BottomLeft);
  return label;
}

void MeasureLabels() {
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  Object& canvas = Object::Create("canvas");
  canvas.SetLocalScale(10.f / 1280);
  for (int i = 0; i < count; ++i) AddLabel(i, canvas);
  Measure("labels", count, [&] {
    world.Step(0.016);
    // Waits for the graphics driver to finish, so that its work falls into the measured time.
    glFinish();
  });
}

void MeasureBareLabels() {
  World world;
  Mesh mesh;
  std::vector<Quad> letters;
  for (int i = 0; i < count; ++i) {
    // Emptied for each label, or earlier letters would be collected again.
    mesh.Clear();
    AddLabel(i, world.Scene()).Draw(mesh);
    for (Quad quad : mesh.Quads()) {
      // The quads are relative to their label, so its place is added by hand.
      for (Vertex& corner : quad) corner.position += PlaceOf(i);
      letters.push_back(quad);
    }
  }
  BareQuads bare(mesh.Parts()[0].texture);
  Measure("bare-labels", count, [&] { bare.Draw(int(letters.size()), [&](int i, Quad& quad) { quad = letters[i]; }); });
}

void MeasurePage() {
  std::string page;
  for (int i = 0; i < 5; ++i)
    page +=
        "　灯台守の娘は、年に一度だけ港へやってくる〈青い汽船〉の灯りを、丘の上から数えて待っていた。けれど今年の月は、<color=#ff1568>いつもより</"
        "color>ずっと静かに、ずっと早く着いた――。「ねえ、船長さん。ちょっとだけ、乗せてもらっていいですか……？」\n";
  const TextFormat format{.font = FindAsset<Font>("body")};
  // The count of glyphs makes the figure one per letter.
  const int letters = int(LayOut(page, format, {0, 0, 600, 1000}).glyphs.size());
  Measure("text-page", letters, [&] { LayOut(page, format, {0, 0, 600, 1000}); });
}

const Bench labels("labels", MeasureLabels);
const Bench bareLabels("bare-labels", MeasureBareLabels);
const Bench page("text-page", MeasurePage);

}  // namespace
