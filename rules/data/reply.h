// Reads values in replies that have no type of their own in JSON, such as dates and ids. They throw JsonError for a
// wrong value.
#pragma once

#include "core/date_time.h"
#include "core/json.h"
#include "core/text.h"

namespace Reply {

inline DateTime ToDate(const Json& value) {
  if (const auto date = DateTime::Parse(value.String())) return *date;
  throw JsonError(fmt::format("\"{}\" is no date", value.String()));
}

// Converts a member's name to an id, for objects whose members are named by ids.
template <class Id>
Id ToId(std::string_view name) {
  if (const auto id = Strings::ToInt(name)) return Id(*id);
  throw JsonError(fmt::format("\"{}\" is no id", name));
}

// Reads a list of numbers or enumerations.
template <class T = int>
std::vector<T> ToList(const Json& list) {
  std::vector<T> values;
  for (const Json& item : list.Items()) values.push_back(T(item.Int()));
  return values;
}

// Returns the results of `read` for all items.
template <class Read>
auto ToList(const Json::ItemList& items, Read read) {
  std::vector<std::invoke_result_t<Read, const Json&>> values;
  values.reserve(items.size());
  for (const Json& item : items) values.push_back(read(item));
  return values;
}

// The items of the member `key`; none if it is missing or null.
inline const Json::ItemList& ItemsOf(const Json& data, std::string_view key) {
  static const Json::ItemList none;
  return data.Has(key) ? data[key].Items() : none;
}

// The member `key` as numbers or enumerations; none if it is missing or null.
template <class T = int>
std::vector<T> IdsOf(const Json& data, std::string_view key) {
  return data.Has(key) ? ToList<T>(data[key]) : std::vector<T>();
}

// The member `key` as a date, or `missing` if it is missing or null.
inline DateTime DateOf(const Json& data, std::string_view key, DateTime missing) {
  return data.Has(key) ? ToDate(data[key]) : missing;
}

}  // namespace Reply
