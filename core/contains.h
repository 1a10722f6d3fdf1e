// Whether the range holds the value. Stands in for std::ranges::contains, which the standard library lacks so far.
#pragma once

#include <algorithm>

bool Contains(const auto& range, const auto& value) {
  return std::ranges::find(range, value) != std::ranges::end(range);
}
