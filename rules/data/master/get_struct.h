// Lookups in master data that report a missing row to developers, since it is a fault of the data.
#pragma once

#include "core/ordered_map.h"
#include "core/type_name.h"
#include "data/master/surroundings.h"

namespace DebugErrorUtil {

template <class T>
std::string TextOf(const T& key) {
  if constexpr (requires { NamesOf(key); })
    for (const auto& one : NamesOf(key))
      if (one.value == key) return std::string(one.name);
  if constexpr (std::is_enum_v<T>)
    return std::to_string(std::to_underlying(key));
  else
    return fmt::format("{}", key);
}

// The value of the key, or an empty one. Unless allowNull is set, a missing key is reported.
template <class TKey, class TValue>
const TValue& GetStruct(const OrderedMap<TKey, TValue>& dictionary, const TKey& key, bool allowNull = false) {
  static const TValue none{};
  const TValue* value = dictionary.Find(key);
  if (!value && !allowNull)
    Manager::CurrentSurroundings().openErrorWindow(
        fmt::format("Not found {} : {}, in : {}", TypeName<TKey>(), TextOf(key), TypeName<TValue>()));
  return value ? *value : none;
}

}  // namespace DebugErrorUtil
