// 10,000 pictures of 8 x 8 pixels, which ./bench measures at rest and in motion.
#pragma once

#include <epoxy/gl.h>

#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"
#include "tests/engine/bare_quads.h"

// Keeps a world with a canvas full of images that share one sprite, shown in a picture of 720 x
// 1280. Between calls of Frame the caller may move the objects.
class SpriteScene {
 public:
  static constexpr int count = 10000;
  // Scatters by remainders, so that i has the same place in each run: 20 gives 740 % 700 = 40 and
  // 1820 % 1260 = 560, hence (-320, -80).
  static Vec2 PlaceOf(int i) { return Vec2{float(i * 37 % 700), float(i * 91 % 1260)} - Vec2{360, 640}; }
  static Bitmap Picture() { return Bitmap(8, 8, {1, 0.5f, 0.2f}); }

  SpriteScene() {
    world_.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
    const auto sprite = std::make_shared<Sprite>("square", std::make_shared<Texture>(Picture()));
    Object& canvas = Object::Create("canvas");
    canvas.SetLocalScale(10.f / 1280);
    for (int i = 0; i < count; ++i) {
      Object& object = Object::Create("sprite", &canvas);
      object.SetLocalPosition(Vec3(PlaceOf(i)));
      auto& image = object.Add<Image>();
      image.SetSprite(sprite);
      image.SetNativeSize();
      objects.push_back(&object);
    }
  }

  void Frame() {
    world_.Step(0.016);
    // Waits until the drawing is done; otherwise a measurement could end with commands still
    // queued.
    glFinish();
  }

 private:
  World world_;

 public:
  // Belong to the world and must not be used after the scene is gone. Number i began at
  // PlaceOf(i).
  std::vector<Object*> objects;
};

// The same pictures, written by a plain loop that asks placeOf for the lower left corner of each.
class BareSprites {
 public:
  template <class PlaceOf>
  void Frame(PlaceOf placeOf) {
    quads_.Draw(SpriteScene::count, [&](int i, Quad& quad) {
      constexpr uint32_t white = 0xffffffff;
      const Vec2 low = placeOf(i), high = low + Vec2{8, 8};
      quad = {Vertex{low, {0, 0}, white}, Vertex{{low.x, high.y}, {0, 1}, white}, Vertex{high, {1, 1}, white},
              Vertex{{high.x, low.y}, {1, 0}, white}};
    });
  }

 private:
  BareQuads quads_{SpriteScene::Picture()};
};
