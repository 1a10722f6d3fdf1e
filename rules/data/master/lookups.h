// Lookups in tables. Functions that return a reference return a static empty row if none matches. See also rows.h for
// lists, and OrderedMap::Get for maps.
#pragma once

#include "core/ordered_map.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"

namespace Manager {

// The first row of a list that passes the test, or null.
template <class Info>
const Info* FindRowWhere(const std::vector<Info>& rows, auto isWanted) {
  const auto found = std::ranges::find_if(rows, isWanted);
  return found == rows.end() ? nullptr : &*found;
}

// ---- the searches of rows.h, in the values of a map

template <class Id, class Info>
const Info* FindRow(const OrderedMap<Id, Info>& dict, const auto&... key) {
  for (const auto& [id, row] : dict)
    if (HasKey(row, key...)) return &row;
  return nullptr;
}

template <class Id, class Info>
std::vector<Info> RowsWhere(const OrderedMap<Id, Info>& dict, auto isWanted) {
  std::vector<Info> rows;
  for (const auto& [id, row] : dict)
    if (isWanted(row)) rows.push_back(row);
  return rows;
}

template <class Id, class Info>
std::vector<Info> RowsWith(const OrderedMap<Id, Info>& dict, const auto&... key) {
  return RowsWhere(dict, [&](const Info& row) { return HasKey(row, key...); });
}

template <class Id, class Info>
std::vector<Id> IdsWhere(const OrderedMap<Id, Info>& dict, auto isWanted) {
  std::vector<Id> ids;
  for (const auto& [id, row] : dict)
    if (isWanted(row)) ids.push_back(id);
  return ids;
}

// The first row of a list or map whose field has the value.
template <class Rows, class Info, class Field>
const Info& FirstWith(const Rows& rows, Field Info::* field, const std::type_identity_t<Field>& value) {
  return OrEmpty<Info>(FindRow(rows, field, value));
}

// The row with the id. Throws std::out_of_range if it is missing.
template <class Info>
const Info& RequiredRow(const std::vector<Info>& rows, int Info::* key, int id, std::string_view table) {
  if (const Info* row = FindRow(rows, key, id)) return *row;
  throw std::out_of_range(fmt::format("ID {} not found in {}.", id, table));
}

// A test that every row passes, for the functions that take one.
constexpr auto anyRow = [](const auto&) { return true; };

// ---- lookups that ignore rows until their start_time

template <class Id, class Info>
const Info& GetStarted(const OrderedMap<Id, Info>& dict, Id id) {
  const Info& info = dict.Get(id);
  return info.start_time <= ServerNow() ? info : dict.None();
}

template <class Id, class Info>
std::vector<Id> StartedIds(const OrderedMap<Id, Info>& dict) {
  return IdsWhere(dict, [now = ServerNow()](const Info& row) { return row.start_time <= now; });
}

template <class Id, class Info>
std::vector<Info> StartedRows(const OrderedMap<Id, Info>& dict, auto isWanted) {
  return RowsWhere(dict, [&, now = ServerNow()](const Info& row) { return row.start_time <= now && isWanted(row); });
}

}  // namespace Manager
