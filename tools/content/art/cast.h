// What the cast wears, does and stands before on cards and as awakened characters. It follows from the master sheets,
// so that a new row there needs no new drawing.
#pragma once

#include "tools/content/art/composer.h"
#include "tools/content/patterns.h"

namespace Content {

// Adds the tables "model" (by a model's name), "card" (sheet 7) and "awakened" (sheet 10).
void AddDerivedTables(Composer& composer, Patterns& sheets);

}  // namespace Content
