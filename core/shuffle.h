// Brings a list into a random order.
#pragma once

#include "core/random.h"

void Shuffle(auto& list, Random& random) {
  for (size_t left = list.size(); left > 1; --left) std::swap(list[left - 1], list[size_t(random.Int(0, int(left)))]);
}
