// A stage's constraint in words, with inline pictures.
#pragma once

#include "forging/rules/constraints.h"

namespace Forging {

// maxMemberCount: how many members the stage allows. If a constraint asks for fewer of them, the text says how many.
std::string TextOf(const Constraints::Row& row, int maxMemberCount);
std::string TitleOf(ConstraintGroupType type);

}  // namespace Forging
