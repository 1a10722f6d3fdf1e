// The one stable sorter of all lists. An order is a table of keys, the first of which counts most:
//
//   SortBy(cards, {{rarity, jun_direction}, {level, descending}, {card_id, ascending}});
#pragma once

namespace Sorter {

constexpr bool ascending = false, descending = true;

template <class T>
struct Key {
  std::function<int64_t(const T&)> of;
  bool descends = ascending;
};
template <class T>
using Order = std::vector<Key<T>>;

// keys holds `width` numbers for each element. Returns the elements' indices in ascending, stable order.
std::vector<uint32_t> StableOrder(std::span<const int64_t> keys, size_t width);

// Each key is computed once for each element. An empty order leaves the list as it is.
template <class T>
void SortBy(std::vector<T>& elements, const std::type_identity_t<Order<T>>& order) {
  if (order.empty()) return;
  std::vector<int64_t> keys;
  keys.reserve(elements.size() * order.size());
  for (const T& element : elements)
    for (const Key<T>& key : order) keys.push_back(key.descends ? ~key.of(element) : key.of(element));
  std::vector<T> sorted;
  sorted.reserve(elements.size());
  for (const uint32_t index : StableOrder(keys, order.size())) sorted.push_back(std::move(elements[index]));
  elements = std::move(sorted);
}

}  // namespace Sorter
