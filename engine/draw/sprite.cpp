/*
 * Sets up sprites and converts their part from pixels to texture coordinates.
 */
#include "engine/draw/sprite.h"

// The picture mustn't be null, as its size is read here.
Sprite::Sprite(std::string name, Asset<Texture> picture)
    : name(std::move(name)),
      texture(std::move(picture)),
      part{0, 0, texture->Size().x, texture->Size().y},
      size(part.Size()) {}

Rect Sprite::Uv() const {
  const Vec2 whole = texture->Size();
  return {part.x / whole.x, part.y / whole.y, part.width / whole.x, part.height / whole.y};
}
