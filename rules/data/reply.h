// Reads types from replies that Json can't read itself. Any other value throws JsonError.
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

// The results of `read` for each item.
template <class Read>
auto ToList(const Json::ItemList& items, Read read) {
  std::vector<std::invoke_result_t<Read, const Json&>> values;
  values.reserve(items.size());
  for (const Json& item : items) values.push_back(read(item));
  return values;
}

// The items of a member that may be missing or null: then there are none.
inline const Json::ItemList& ItemsOf(const Json& data, std::string_view key) {
  static const Json::ItemList none;
  return data.Has(key) ? data[key].Items() : none;
}

// The same as numbers or enumerations.
template <class T = int>
std::vector<T> IdsOf(const Json& data, std::string_view key) {
  return data.Has(key) ? ToList<T>(data[key]) : std::vector<T>();
}

// Of a member that may be missing or null.
inline DateTime DateOf(const Json& data, std::string_view key, DateTime missing) {
  return data.Has(key) ? ToDate(data[key]) : missing;
}

}  // namespace Reply
