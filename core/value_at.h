// Looks up a key that the map may lack.
#pragma once

// The key's value, or a static empty one.
template <class Map>
const typename Map::mapped_type& ValueAt(const Map& map, const typename Map::key_type& key) {
  static const typename Map::mapped_type none{};
  const auto found = map.find(key);
  return found == map.end() ? none : found->second;
}
