// A map that iterates in the order in which its keys were added. Entries never move: pointers to them hold until
// their key is erased. Text keys are looked up by string_view.
// It is instantiated a dozen times in nearly every file. To compile fast, the code that doesn't depend on the value's
// type is in MapLinks and MapIndex, which all instantiations share.
#pragma once

#include <fmt/core.h>

#include <stdexcept>
#include <unordered_map>

// An entry's links in the ring of all entries. The map's own links stand between the last entry and the first.
struct MapLinks {
  MapLinks() = default;
  MapLinks(const MapLinks&) = delete;
  void InsertBefore(MapLinks& place);
  void Remove();
  void Swap(MapLinks& other);  // swaps the entries of two lists

  MapLinks *previous = this, *next = this;
};

// Finds the entries of a large map.
template <class Key>
class MapIndex {
 public:
  bool IsEmpty() const { return entries_.empty(); }
  MapLinks* Find(Key key) const;  // or null
  void Add(Key key, MapLinks& entry);
  void Remove(Key key);
  void Swap(MapIndex& other) { entries_.swap(other.entries_); }

 private:
  std::unordered_map<Key, MapLinks*> entries_;
};

template <class K, class V>
class OrderedMap {
  struct Entry : MapLinks {
    template <class Key>
    Entry(const Key& key, V value) : pair(K(key), std::move(value)) {}
    std::pair<const K, V> pair;
  };
  template <class Value>
  struct Iterator;

 public:
  using value_type = std::pair<const K, V>;
  using iterator = Iterator<value_type>;
  using const_iterator = Iterator<const value_type>;
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const value_type& entry : entries) Add(entry.first, entry.second);
  }
  OrderedMap(const OrderedMap& other) {
    for (const value_type& entry : other) Append(entry.first, entry.second);
  }
  OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
  OrderedMap& operator=(OrderedMap other) noexcept {
    Swap(other);
    return *this;
  }
  ~OrderedMap() {
    for (MapLinks* entry = ends_.next; entry != &ends_;) delete static_cast<Entry*>(std::exchange(entry, entry->next));
  }

  iterator begin() { return {ends_.next}; }
  iterator end() { return {&ends_}; }
  const_iterator begin() const { return {ends_.next}; }
  const_iterator end() const { return {const_cast<MapLinks*>(&ends_)}; }
  size_t size() const { return size_; }
  bool empty() const { return size_ == 0; }
  bool contains(const Key& key) const { return Locate(key); }

  // The key's value, or null.
  V* Find(const Key& key) {
    MapLinks* entry = Locate(key);
    return entry ? &static_cast<Entry*>(entry)->pair.second : nullptr;
  }
  const V* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }

  // The key's value, or a static empty one.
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
    ThrowNoKey(key);
  }
  const V& at(const Key& key) const { return const_cast<OrderedMap*>(this)->at(key); }

  // The key's value, made now if there was none.
  V& operator[](const Key& key) {
    V* value = Find(key);
    return value ? *value : Append(key, V());
  }

  // Returns false and changes nothing if the key exists already.
  bool Add(const Key& key, V value) {
    if (contains(key)) return false;
    Append(key, std::move(value));
    return true;
  }

  bool erase(const Key& key) {
    MapLinks* entry = Locate(key);
    if (entry) erase(iterator{entry});
    return entry;
  }
  iterator erase(iterator entry) {
    MapLinks* next = entry.links->next;
    if (!index_.IsEmpty()) index_.Remove(IndexKey(entry->first));
    entry.links->Remove();
    delete static_cast<Entry*>(entry.links);
    --size_;
    return {next};
  }
  void clear() { *this = {}; }

  friend bool operator==(const OrderedMap& a, const OrderedMap& b) {  // in the same order, too
    if (a.size() != b.size()) return false;
    for (auto x = a.begin(), y = b.begin(); x != a.end(); ++x, ++y)
      if (!(*x == *y)) return false;
    return true;
  }

 private:
  using IndexKey = std::conditional_t<std::is_enum_v<Key> || std::is_integral_v<Key>, int64_t, Key>;
  static constexpr size_t maxUnindexed = 12;  // up to this size a linear search is as fast, and saves memory

  MapLinks* Locate(const Key& key) const {
    if (!index_.IsEmpty()) return index_.Find(IndexKey(key));
    for (MapLinks* entry = ends_.next; entry != &ends_; entry = entry->next)
      if (static_cast<Entry*>(entry)->pair.first == key) return entry;
    return nullptr;
  }

  V& Append(const Key& key, V value) {
    Entry& added = *new Entry(key, std::move(value));
    added.InsertBefore(ends_);
    ++size_;
    if (!index_.IsEmpty())
      index_.Add(IndexKey(added.pair.first), added);
    else if (size_ > maxUnindexed)
      for (iterator entry = begin(); entry != end(); ++entry) index_.Add(IndexKey(entry->first), *entry.links);
    return added.pair.second;
  }

  void Swap(OrderedMap& other) noexcept {
    ends_.Swap(other.ends_);
    std::swap(size_, other.size_);
    index_.Swap(other.index_);
  }

  [[noreturn]] static void ThrowNoKey(const Key& key) {
    if constexpr (std::is_enum_v<Key>)
      throw std::out_of_range(fmt::format("no key {}", int64_t(key)));
    else
      throw std::out_of_range(fmt::format("no key {}", key));
  }

  MapLinks ends_;
  size_t size_ = 0;
  MapIndex<IndexKey> index_;  // empty, or holds every entry
};

template <class K, class V>
template <class Value>
struct OrderedMap<K, V>::Iterator {
  using iterator_category = std::bidirectional_iterator_tag;
  using value_type = OrderedMap::value_type;
  using difference_type = ptrdiff_t;
  using pointer = Value*;
  using reference = Value&;

  Value& operator*() const { return static_cast<Entry*>(links)->pair; }
  Value* operator->() const { return &**this; }
  Iterator& operator++() {
    links = links->next;
    return *this;
  }
  Iterator& operator--() {
    links = links->previous;
    return *this;
  }
  Iterator operator++(int) { return {std::exchange(links, links->next)}; }
  Iterator operator--(int) { return {std::exchange(links, links->previous)}; }
  bool operator==(const Iterator&) const = default;
  operator Iterator<const value_type>() const { return {links}; }

  MapLinks* links = nullptr;
};
