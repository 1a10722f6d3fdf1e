// Forms the strongest party that a stage's constraints allow.
#pragma once

#include "forging/rules/constraints.h"

namespace Forging {

struct AutoCandidate {
  Fighter fighter;
  std::array<bool, 3> mayTake{};  // sky, land, marine
};

// Nothing when a place would stay empty or a request unmet.
std::optional<Awakened::NineSlots> ChallengeAutoHensei(const std::vector<AutoCandidate>& candidates,
                                                       const Constraints& constraints);

}  // namespace Forging
