// A set that iterates in the order in which its members were added. Its search is linear: use it for a few dozen
// members.
#pragma once

template <class T>
class OrderedSet {
 public:
  using value_type = T;
  using const_iterator = typename std::vector<T>::const_iterator;

  OrderedSet() = default;
  OrderedSet(std::initializer_list<T> members) : OrderedSet(members.begin(), members.end()) {}
  template <class Iterator>
  OrderedSet(Iterator first, Iterator last) {
    for (; first != last; ++first) Add(*first);
  }

  const_iterator begin() const { return members_.begin(); }
  const_iterator end() const { return members_.end(); }
  size_t size() const { return members_.size(); }
  bool empty() const { return members_.empty(); }
  bool contains(const T& member) const { return std::ranges::find(members_, member) != end(); }

  // Returns false if the member exists already; it keeps its place then.
  bool Add(T member) {
    if (contains(member)) return false;
    members_.push_back(std::move(member));
    return true;
  }
  bool erase(T member) { return std::erase(members_, member) > 0; }
  void clear() { members_.clear(); }

  bool operator==(const OrderedSet&) const = default;  // in the same order, too

 private:
  std::vector<T> members_;
};
