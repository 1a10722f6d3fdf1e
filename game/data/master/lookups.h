// How tables answer. What isn't there is an empty row that lives for ever. For maps see also OrderedMap::Get.
#pragma once

#include "core/ordered_map.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"

namespace Manager {

// The first of a list whose field has the value.
template <class Info, class Field>
const Info& FirstWith(const std::vector<Info>& list, Field Info::* field, const std::type_identity_t<Field>& value) {
  static const Info none{};
  const auto found = std::ranges::find(list, value, field);
  return found == list.end() ? none : *found;
}

// The key's row, once its start_time has come.
template <class Id, class Info>
const Info& GetStarted(const OrderedMap<Id, Info>& dict, Id id) {
  const Info& info = dict.Get(id);
  return info.start_time <= ServerNow() ? info : dict.None();
}

}  // namespace Manager
