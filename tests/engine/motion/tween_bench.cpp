#include "engine/motion/tween.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

// The tween step alone: no picture is drawn.
static const Bench bench("tween-step", [] {
  constexpr int count = 10'000;
  World world;
  std::vector<Object*> objects;
  for (int i = 0; i < count; ++i) {
    objects.push_back(&Object::Create("Picture"));
    MoveTo(*objects.back(), {float(i), 100}, 1).SetLoops(-1, Loop::BackAndForth);
  }
  world.Step(0.01);
  Measure("tween-step", count, [&] { world.Step(0.01); });
  int frame = 0;
  Measure("bare-tween-step", count, [&] {
    ++frame;
    for (int i = 0; i < count; ++i) objects[i]->SetLocalPosition({float(i + frame), 100});
  });
  Measure(
      "make-tween", count,
      [&] {
        for (int i = 0; i < count; ++i) MoveTo(*objects[i], {float(i), 100}, 1);
        world.Step(0.01);
        for (int i = 0; i < count; ++i) objects[i]->SetLocalPosition({});
        CompleteAllTweens();
        world.Step(0.01);
      },
      10);
});
