// Cats: each likes one parameter. An invitation hands them out to partners, anew for each interaction.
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
  ParamType attribute{};  // of their card
  int joinProb = 0;
  bool isMax = false;  // more bonus is no use to them
};

// Partners who gain from it come first, and among them the ones who seldom join; rare cats before normal ones. A cat
// prefers a partner of its parameter.
CatHolders HandOutCats(const std::vector<CatGuest>& guests, const std::vector<Cat>& cats);

}  // namespace Ikusei::Invitation
