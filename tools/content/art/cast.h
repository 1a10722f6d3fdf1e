// What the cast wears, does and stands before on cards and as awakened characters. It follows from the master sheets,
// so that a new row there needs no new drawing.
#pragma once

#include "tools/content/art/composer.h"

namespace Content {

// The composer of content/cast/, also with the tables "model" (by a model's name), "card" (sheet 7) and "awakened"
// (sheet 10).
std::unique_ptr<const Composer> OpenCast(const std::filesystem::path& sources);

}  // namespace Content
