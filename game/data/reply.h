// What records read from replies beyond what Json reads itself. Anything else there throws JsonError.
#pragma once

#include "core/date_time.h"
#include "core/json.h"
#include "core/text.h"

namespace Reply {

inline DateTime ToDate(const Json& value) {
  if (const auto date = DateTime::Parse(value.String())) return *date;
  throw JsonError(fmt::format("\"{}\" is no date", value.String()));
}

// Of a member's name: objects whose members are named by ids.
template <class Id>
Id ToId(std::string_view name) {
  if (const auto id = Strings::ToInt(name)) return Id(*id);
  throw JsonError(fmt::format("\"{}\" is no id", name));
}

// A list of numbers or enumerations.
template <class T = int>
std::vector<T> ToList(const Json& list) {
  std::vector<T> values;
  for (const Json& item : list.Items()) values.push_back(T(item.Int()));
  return values;
}

}  // namespace Reply
