/*
 * Times a press and its release on the rearmost of 1000 buttons, so the cost of finding what was
 * hit dominates over a single nearby hit.
 */
#include "engine/draw/image.h"
#include "engine/input/pointer.h"
#include "engine/widgets/button.h"
#include "engine/widgets/canvas.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

// A tap that has to pass all widgets but the one in the back.
static const Bench pointer("pointer", [] {
  constexpr int count = 1000;
  World world;
  Object& canvas = Object::Create("Canvas").Add<Canvas>().object;
  for (int i = 0; i < count; ++i) {
    Object& row = Object::Create("row", &canvas);
    row.SetSize({300, 50});
    // The first row spans -350 to -50 and the others 50 to 350, so none of them covers the point
    // that is tapped.
    row.SetAnchoredPosition({i == 0 ? -200.f : 200.f, 0});
    row.Add<Image>();
    row.Add<Button>();
  }
  const Vec2 point = Pointer::ScreenPoint(*canvas.Children()[0]);
  int clicks = 0;
  canvas.Children()[0]->Get<Button>()->click.Add(Unowned{[&] { ++clicks; }});
  world.Step(0.01);
  Measure("pointer", count, [&] {
    Pointer::Press(point);
    world.Step(0.01);
    Pointer::Release();
    world.Step(0.01);
  });
  // Guards the measurement: a tap that hits nothing would only look fast.
  if (clicks == 0) throw std::logic_error("no tap arrived");
});
