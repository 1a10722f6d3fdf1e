/*
 * Sorts indices instead of elements: the keys of element i start at i * width and are compared
 * from left to right.
 */
#include "data/filters/sorter.h"

#include <numeric>

std::vector<uint32_t> Sorter::StableOrder(std::span<const int64_t> keys, size_t width) {
  // width must not be 0; SortBy returns early for an empty order.
  std::vector<uint32_t> indices(keys.size() / width);
  std::iota(indices.begin(), indices.end(), 0);
  std::ranges::stable_sort(indices, [first = keys.data(), width](uint32_t a, uint32_t b) {
    const int64_t *left = first + a * width, *right = first + b * width;
    return std::lexicographical_compare(left, left + width, right, right + width);
  });
  return indices;
}
