// Until the standard library has std::ranges::contains.
#pragma once

#include <algorithm>

bool Contains(const auto& range, const auto& value) {
  return std::ranges::find(range, value) != std::ranges::end(range);
}
