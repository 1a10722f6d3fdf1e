// A stage's constraint in words, with inline pictures.
#pragma once

#include "forging/rules/constraints.h"

namespace Forging {

// maxMemberCount: the stage's, for constraints that count characteristics.
std::string TextOf(const Constraints::Row& row, int maxMemberCount);
std::string TitleOf(ConstraintGroupType type);

}  // namespace Forging
