// Several pictures on one sheet, to be looked at in one go.
#pragma once

#include "engine/draw/bitmap.h"

namespace Walks {

struct Shot {
  std::string name;
  Bitmap picture;
};

void WriteSheet(const std::string& path, const std::vector<Shot>& shots);  // a PNG with each picture above its name

}  // namespace Walks
