// Turns sources into a package. Built packages are cached by their sources and by the code of this folder. So all code
// that affects the bytes of packages belongs here, and no other code: a change of it would rebuild them in vain.
#pragma once

#include "core/formats/bytes.h"

namespace Content {

struct Source {
  std::string name;  // of the asset
  std::string kind;  // see core/formats/package.h; a picture's data is still its SVG or PNG here
  std::string file;  // for messages; a sound is a recipe when this ends in ".sound"
  Bytes data;
};

OrError<Bytes> MakePackage(const std::vector<Source>& sources);  // keeps their order

}  // namespace Content
