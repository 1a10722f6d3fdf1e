// Helpers for sequences and their keys, and dictionaries that are stored as two lists.
#pragma once

#include <ranges>
#include <stdexcept>
#include <unordered_set>

#include "core/ordered_map.h"

namespace EnumerableExtension {

// for (const auto& [card, index] : WithIndex(cards))
template <class T>
auto WithIndex(const std::vector<T>& self) {
  return std::views::iota(0, int(self.size())) |
         std::views::transform([&self](int index) { return std::pair<const T&, int>(self[index], index); });
}

// Returns the elements of first whose key is neither one of second's nor that of an earlier element. Throws if first is
// empty.
template <class T, class Selector>
std::vector<T> Except(const std::vector<T>& first, const std::vector<T>& second, Selector selector) {
  if (first.empty()) throw std::invalid_argument("Sequence contains no elements");
  std::unordered_set<std::decay_t<std::invoke_result_t<Selector, const T&>>> met;
  for (const T& element : second) met.insert(std::invoke(selector, element));
  std::vector<T> rest;
  std::ranges::copy_if(first, std::back_inserter(rest),
                       [&](const T& element) { return met.insert(std::invoke(selector, element)).second; });
  return rest;
}

// Returns the first element of each key, in the order of source. Throws if source is empty.
template <class T, class Selector>
std::vector<T> Distinct(const std::vector<T>& source, Selector selector) {
  return Except(source, {}, selector);
}

}  // namespace EnumerableExtension

namespace Util {
inline void RemoveNullId(std::vector<int>& rowIds) { std::erase(rowIds, -1); }  // -1 stands for an empty slot
}  // namespace Util

// A dictionary that JSON stores as {"keys":[...],"values":[...]}.
template <class TKey, class TValue>
struct SerializableDictionary {
  std::vector<TKey> keys;
  std::vector<TValue> values;

  OrderedMap<TKey, TValue> ToDictionary() const {
    OrderedMap<TKey, TValue> dictionary;
    for (size_t i = 0; i < keys.size(); ++i) dictionary[keys[i]] = values.at(i);
    return dictionary;
  }
  void FromDictionary(const OrderedMap<TKey, TValue>& dictionary) {
    keys.clear();
    values.clear();
    for (const auto& [key, value] : dictionary) {
      keys.push_back(key);
      values.push_back(value);
    }
  }
};
using IntIntDictionary = SerializableDictionary<int, int>;
