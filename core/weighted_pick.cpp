/*
 * Subtracts weights from a drawn number until nothing of it is left.
 */
#include "core/weighted_pick.h"

#include <numeric>

#include "core/random.h"

std::optional<size_t> IndexByWeight(std::span<const float> weights, float drawn) {
  for (size_t i = 0; i < weights.size(); ++i) {
    drawn -= weights[i];
    // Weights 1 and 3, drawn 2.5: 1.5 is left, then -1.5, so index 1.
    if (drawn <= 0) return i;
  }
  return std::nullopt;
}

std::optional<size_t> PickByWeight(std::span<const float> weights, Random& random) {
  return IndexByWeight(weights, random.Float(0, std::accumulate(weights.begin(), weights.end(), 0.f)));
}
