// Puts many images into few textures.
#pragma once

#include "tools/content/image.h"

struct NamedImage {
  std::string name;
  Image image;
};

// The data of each texture, in the packages' form. Sprites keep their order within a texture.
std::vector<Bytes> PackTextures(const std::vector<NamedImage>& images);
