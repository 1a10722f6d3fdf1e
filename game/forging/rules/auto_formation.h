// Forms the strongest party that a stage's constraints allow.
#pragma once

#include "forging/rules/constraints.h"

namespace Forging {

struct AutoCandidate {
  Fighter fighter;
  std::array<bool, 3> mayTake{};  // whether the fighter may stand in sky, land and marine
};

// Returns none if a place would stay empty or a condition unmet.
std::optional<Awakened::NineSlots> ChallengeAutoHensei(const std::vector<AutoCandidate>& candidates,
                                                       const Constraints& constraints);

}  // namespace Forging
