/*
 * Keeps a map's order in a ring of links and, separately, a hash index of pointers to the entries.
 * The ring has no null ends: empty, it points to itself, so inserting and removing need no special
 * cases. A text key in the index is only a view, so it must be removed before its entry is
 * deleted.
 */
#include "core/ordered_map.h"

template <class Key>
MapLinks* MapIndex<Key>::Find(Key key) const {
  const auto found = entries_.find(key);
  return found == entries_.end() ? nullptr : found->second;
}

template <class Key>
void MapIndex<Key>::Add(Key key, MapLinks& entry) {
  entries_.emplace(key, &entry);
}

template <class Key>
void MapIndex<Key>::Remove(Key key) {
  entries_.erase(key);
}

template class MapIndex<int64_t>;
template class MapIndex<float>;
template class MapIndex<std::string_view>;

void MapLinks::InsertBefore(MapLinks& place) {
  previous = place.previous;
  next = &place;
  previous->next = next->previous = this;
}

void MapLinks::Remove() {
  previous->next = next;
  next->previous = previous;
}

void MapLinks::Swap(MapLinks& other) {
  std::swap(previous, other.previous);
  std::swap(next, other.next);
  // The neighbours still point to the old ends. Links taken from an empty list point to that
  // list's own ends, and must become a ring of one again.
  for (MapLinks* one : {this, &other}) {
    MapLinks* formerly = one == this ? &other : this;
    if (one->next == formerly) one->next = one->previous = one;  // the list was empty
    one->next->previous = one->previous->next = one;
  }
}
