#include "tests/bench/bench.h"
#include "tests/engine/sprite_scene.h"

static const Bench sprites("sprites", [] {
  SpriteScene scene;
  Measure("sprites", SpriteScene::count, [&] { scene.Frame(); });
});

static const Bench bareSprites("bare-sprites", [] {
  BareSprites scene;
  Measure("bare-sprites", SpriteScene::count, [&] { scene.Frame(&SpriteScene::PlaceOf); });
});
