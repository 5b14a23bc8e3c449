#pragma once

/// What a map holds for a key; nullptr when it has no such key.
template <class Map>
auto Lookup(Map& map, const typename Map::key_type& key) -> decltype(&map.begin()->second) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

/// The same for plain values.
template <class Map>
typename Map::mapped_type ValueAt(const Map& map, const typename Map::key_type& key,
                                  typename Map::mapped_type otherwise = {}) {
  auto* value = Lookup(map, key);
  return value ? *value : otherwise;
}
