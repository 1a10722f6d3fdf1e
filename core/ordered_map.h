// A map that iterates in the order in which its keys were added. Entries never move: pointers to them hold until
// their key is erased. Text keys are looked up by string_view.
#pragma once

#include <fmt/core.h>

#include <list>
#include <stdexcept>
#include <unordered_map>

template <class K, class V>
class OrderedMap {
 public:
  using value_type = std::pair<const K, V>;
  using iterator = typename std::list<value_type>::iterator;
  using const_iterator = typename std::list<value_type>::const_iterator;
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) : OrderedMap(entries.begin(), entries.end()) {}
  OrderedMap(const OrderedMap& other) : OrderedMap(other.begin(), other.end()) {}
  OrderedMap(OrderedMap&&) = default;
  OrderedMap& operator=(OrderedMap other) {
    entries_.swap(other.entries_);
    index_.swap(other.index_);
    return *this;
  }

  iterator begin() { return entries_.begin(); }
  iterator end() { return entries_.end(); }
  const_iterator begin() const { return entries_.begin(); }
  const_iterator end() const { return entries_.end(); }
  size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  bool contains(const Key& key) const { return Find(key); }

  // The key's value, or null.
  V* Find(const Key& key) {
    const iterator entry = Locate(key);
    return entry == end() ? nullptr : &entry->second;
  }
  const V* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }

  // The key's value, or an empty one that lives for ever.
  const V& Get(const Key& key) const {
    const V* value = Find(key);
    return value ? *value : None();
  }
  static const V& None() {
    static const V none{};
    return none;
  }

  // The key's value; throws std::out_of_range without one.
  V& at(const Key& key) {
    if (V* value = Find(key)) return *value;
    throw std::out_of_range(fmt::format("no key {}", Printable(key)));
  }
  const V& at(const Key& key) const { return const_cast<OrderedMap*>(this)->at(key); }

  // The key's value, made now if there was none.
  V& operator[](const Key& key) {
    V* value = Find(key);
    return value ? *value : Append(key, V());
  }

  // False, and nothing changes, when the key is there already.
  bool Add(const Key& key, V value) {
    if (contains(key)) return false;
    Append(key, std::move(value));
    return true;
  }

  bool erase(const Key& key) {
    const iterator entry = Locate(key);
    if (entry == end()) return false;
    erase(entry);
    return true;
  }
  iterator erase(iterator entry) {
    index_.erase(entry->first);
    return entries_.erase(entry);
  }
  void clear() { *this = {}; }

  friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries_ == b.entries_; }  // order counts

 private:
  static constexpr size_t maxUnindexed = 12;  // up to here searching entry by entry is as fast, and memory is saved

  template <class Iterator>
  OrderedMap(Iterator first, Iterator last) {
    for (; first != last; ++first) Add(first->first, first->second);
  }

  iterator Locate(const Key& key) {
    if (index_.empty()) return std::ranges::find(entries_, key, &value_type::first);
    const auto found = index_.find(key);
    return found == index_.end() ? end() : found->second;
  }

  V& Append(const Key& key, V value) {
    entries_.emplace_back(K(key), std::move(value));
    if (!index_.empty())
      index_.emplace(entries_.back().first, std::prev(end()));
    else if (size() > maxUnindexed)
      for (iterator entry = begin(); entry != end(); ++entry) index_.emplace(entry->first, entry);
    return entries_.back().second;
  }

  static auto Printable(const Key& key) {
    if constexpr (std::is_enum_v<Key>)
      return std::to_underlying(key);
    else
      return key;
  }

  std::list<value_type> entries_;
  std::unordered_map<Key, iterator> index_;  // empty, or holds every entry
};
