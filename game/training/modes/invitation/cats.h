// The cats of the invitation mode. Each likes one parameter. For each invitation they are distributed to the partners,
// who then join more often.
#pragma once

#include "core/ordered_map.h"
#include "data/training/run_values.h"

namespace Ikusei::Invitation {

enum class CatType : int32_t { N, R, None };  // normal and rare

struct Cat {
  CatType type = CatType::None;  // None: the slot is empty
  ParamType param{};
  bool operator==(const Cat&) const = default;
};

using CatHolders = OrderedMap<PartnerType, CatType>;

struct CatGuest {
  PartnerType partner{};
  ParamType attribute{};  // the parameter of the partner's card
  int joinProb = 0;       // the chance in per cent that they join the interaction
  bool isMax = false;     // their bonus has reached the maximum
};

// Distributes the cats, rare ones first. Partners whose bonus can still rise come first, and among them those who
// seldom join. A cat prefers partners of its parameter.
CatHolders HandOutCats(const std::vector<CatGuest>& guests, const std::vector<Cat>& cats);

}  // namespace Ikusei::Invitation
