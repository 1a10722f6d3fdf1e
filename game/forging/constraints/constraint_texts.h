// A constraint in words, with inline pictures.
#pragma once

#include "forging/rules/constraints.h"

namespace Forging {

std::string TextOf(const Constraints::Row& row, int maxMemberCount);  // the stage's, for counted characteristics
std::string TitleOf(ConstraintGroupType type);

}  // namespace Forging
