// Searches in the rows of a table. A key is one or more pairs of a field and the value it must have:
//
//   const Info* peek = FindRow(rows, &Info::course_id, course, &Info::count, 2);
//   const std::vector<Info> foods = SortedBy(RowsWith(rows, &Info::event_id, event), &Info::food_id);
#pragma once

#include "core/contains.h"
#include "core/ordered_map.h"

namespace Manager {

template <class Info>
bool HasKey(const Info&) {
  return true;
}
template <class Info, class Field>
bool HasKey(const Info& row, Field Info::* field, const std::type_identity_t<Field>& value, const auto&... more) {
  return row.*field == value && HasKey(row, more...);
}

// The first row with the key, or null.
template <class Info>
const Info* FindRow(const std::vector<Info>& rows, const auto&... key) {
  const auto found = std::ranges::find_if(rows, [&](const Info& row) { return HasKey(row, key...); });
  return found == rows.end() ? nullptr : &*found;
}

// The row; for null a static empty one.
template <class Info>
const Info& OrEmpty(const Info* row) {
  static const Info none{};
  return row ? *row : none;
}

template <class Info>
std::vector<Info> RowsWhere(const std::vector<Info>& rows, auto isWanted) {
  std::vector<Info> wanted;
  std::ranges::copy_if(rows, std::back_inserter(wanted), isWanted);
  return wanted;
}

template <class Info>
std::vector<Info> RowsWith(const std::vector<Info>& rows, const auto&... key) {
  return RowsWhere(rows, [&](const Info& row) { return HasKey(row, key...); });
}

// A stable sort: rows with equal values keep their order.
template <class Info, class Order = std::ranges::less>
std::vector<Info> SortedBy(std::vector<Info> rows, auto field, Order order = {}) {
  std::ranges::stable_sort(rows, order, field);
  return rows;
}

// One field of every row.
template <class Info, class Field>
std::vector<Field> ColumnOf(const std::vector<Info>& rows, Field Info::* field) {
  std::vector<Field> values;
  for (const Info& row : rows) values.push_back(row.*field);
  return values;
}

template <class T>
void AddIfMissing(std::vector<T>& values, const std::type_identity_t<T>& value) {
  if (!Contains(values, value)) values.push_back(value);
}

// Searches groups of rows. Returns the last row with the key, or an empty row.
template <class Group, class Info>
const Info& LastInGroups(const OrderedMap<Group, std::vector<Info>>& groups, const auto&... key) {
  const Info* last = nullptr;
  for (const auto& [group, rows] : groups)
    for (const Info& row : rows)
      if (HasKey(row, key...)) last = &row;
  return OrEmpty(last);
}

}  // namespace Manager
