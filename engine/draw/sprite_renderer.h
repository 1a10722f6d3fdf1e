// SpriteRenderer: a sprite in the world rather than on a canvas. At scale 1 it is as large as on the main canvas of
// 1280 units.
#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/visual.h"

class SpriteRenderer : public Visual {
 public:
  SpriteRenderer() { SetTakesTaps(false); }

  const Asset<Sprite>& GetSprite() const { return sprite_; }
  void SetSprite(Asset<Sprite> sprite);
  Rect SpriteRect() const;  // the area that the sprite covers, relative to the object's pivot

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Asset<Sprite> sprite_;
};
