/*
 * Times the frames of a vertical list, three cells to a line, that keeps flying from one end to
 * the other. MeasureList fills the list with the numbers from 1 up and hands Measure a function
 * that sets the speed, steps the world and waits for the drawing. It runs with 100 and with
 * 100,000 elements, so the two results show whether a frame costs more in a longer list.
 */
#include <epoxy/gl.h>

#include <numeric>

#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/scroll_view.h"
#include "engine/world.h"
#include "framework/lists/content_loop_vertical.h"
#include "tests/bench/bench.h"

namespace Cards {

struct Cell : LoopContentBase<int> {
  static void Describe(Description& d) { d.Members<&Cell::label>(); }
  Ref<Text> label;
};
struct List : ContentLoopVertical<int, Cell> {
  void ContentSetInfo(Cell& cell, const int& card) override { cell.label->SetText("No. " + std::to_string(card)); }
};
const KnownComponent<Cell> knownCell;
const KnownComponent<List> knownList;

const TemplateFile templates("cards.ui", R"(
template Cards::Cell image window_s 210x120
  Icon  image badge @l 14,0 60x60
  Label rich.m @r -10,0 120x40 -> label
template Cards::List list 700x1100
  + Cards::List contentBaseTemplate=Cards::Cell horizontalContentCount=3 verticalSpace=10
)");

// A frame of the list while it flies up and down.
void MeasureList(int cards) {
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  List& list = Instantiate<List>(&Object::Create("Canvas").Add<Canvas>().object);
  std::vector<int> all(cards);
  std::iota(all.begin(), all.end(), 1);
  list.Init(all);
  ScrollView& scroll = list.GetScrollRect();
  float speed = 2000;
  const auto frame = [&] {
    // Position 1 is the top and 0 the bottom. The speed is set anew in each frame, so the flight
    // doesn't slow down and turns round at the ends.
    if (scroll.VerticalPosition() <= 0) speed = -2000;
    if (scroll.VerticalPosition() >= 1) speed = 2000;
    scroll.velocity.y = speed;
    world.Step(0.016);
    // Waits for the GPU, so that the time of a frame includes its drawing.
    glFinish();
  };
  Measure("list", cards, frame, 300);
}

const Bench list("list", [] {
  for (int cards : {100, 100'000}) MeasureList(cards);
});

}  // namespace Cards
