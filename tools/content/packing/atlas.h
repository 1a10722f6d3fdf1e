// Puts many drawings into few textures.
#pragma once

#include "core/formats/bytes.h"
#include "tools/content/packing/drawing.h"

namespace Content {

// The data of each texture, in the packages' form. Sprites keep their order within a texture.
std::vector<Bytes> PackTextures(const std::vector<Drawing>& drawings);

}  // namespace Content
