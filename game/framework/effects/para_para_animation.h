// ParaParaAnimation: a flip-book. It shows its pictures in turn, the first one longer, and may bob up and down.
#pragma once

#include "engine/asset.h"
#include "engine/motion/tween.h"
#include "engine/object.h"

class Image;
class Particles;
class Sprite;

class ParaParaAnimation : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  Task<> Flip();

  std::vector<Asset<Sprite>> imgs;
  Ref<Image> render;
  Ref<Object> rect;                 // the object that bobs
  Ref<Particles> particle;          // plays while the object is active
  bool move = true;                 // whether the pictures bob
  float speed = 1, wait_speed = 1;  // seconds for each picture, and how many more for the first
  float y_max = 6.36f;              // the height to which it bobs, from its anchors
  int index = 0;

  Work flipping;
  Tween bobbing;
};
