// Image: a sprite that fills its object's rectangle.
#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/visual.h"

class Image : public Visual {
 public:
  const Asset<Sprite>& GetSprite() const { return sprite_; }  // none: plain colour
  void SetSprite(Asset<Sprite> sprite);
  void SetNativeSize();  // the object becomes as large as its sprite

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Asset<Sprite> sprite_;
};
