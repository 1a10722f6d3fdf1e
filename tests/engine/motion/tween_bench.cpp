/*
 * Measures frames in which each sprite is moved by a tween, and beside them frames that work out
 * the places with a bare Mix, which shows what the tweens cost.
 */
#include "engine/motion/tween.h"
#include "tests/bench/bench.h"
#include "tests/engine/sprite_scene.h"

constexpr Vec2 end{-60, 40};

// Every picture is moved by a tween of its own.
static const Bench tweens("tweens", [] {
  SpriteScene scene;
  for (Object* object : scene.objects) MoveTo(*object, end, 100);
  Measure("tweens", SpriteScene::count, [&] { scene.Frame(); });
});

static const Bench bareTweens("bare-tweens", [] {
  BareSprites scene;
  float share = 0;
  Measure("bare-tweens", SpriteScene::count, [&] {
    // At 0.016 s a frame the way of 100 s lasts 6250 frames.
    share += 0.016f / 100;
    scene.Frame([&](int i) { return Mix(SpriteScene::PlaceOf(i), end, share); });
  });
});
