// Sprite: a picture as the game knows it: a part of a texture with a name and a size in canvas units.
#pragma once

#include "engine/draw/texture.h"

class Sprite {
 public:
  Sprite(std::string name, Asset<Texture> texture);  // shows the whole texture, with one canvas unit for each pixel

  std::string name;
  Asset<Texture> texture;
  Rect part;               // the part of the texture, in pixels from its lower left corner
  Vec2 size;               // in canvas units
  Edges border;            // the edges that keep their size when the sprite is stretched, in canvas units
  Vec2 pivot{0.5f, 0.5f};  // the point that lies at its object, when it is shown without a rectangle

  Rect Uv() const;  // the part of the texture in coordinates from 0 to 1
};
