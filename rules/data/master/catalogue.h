// Which sheet fills which table. A table is a member of MasterTables, and its .cpp says in one line:
//
//   static const SheetOf<&MasterTables::rank_table> sheet(1);
//
// A table that comes and goes with its season is named by its class. As long as findInSeason returns null, the sheet
// isn't read:
//
//   static const SheetOf<Seasonal<BlogTable>> sheet(228);
#pragma once

#include "core/type_name.h"
#include "data/master/sheet.h"
#include "data/master_tables.h"

namespace Manager {

struct SheetBinding {
  int index;
  std::string_view table;
  bool (*isThere)(MasterTables& tables);
  std::shared_ptr<void> (*read)(const Sheet& sheet);  // runs on any thread, so it must not access anything else
  // Returns the former table.
  std::shared_ptr<const void> (*replace)(MasterTables& tables, std::shared_ptr<void> table);
};

// Reads the sheet and replaces the table.
void Load(const SheetBinding& binding, const Sheet& sheet, MasterTables& tables);

// All bindings, sorted by index. Two tables with the same index are an error at start-up.
const std::vector<SheetBinding>& SheetCatalogue();
void AddToCatalogue(const SheetBinding& binding);

template <class T>
Table<T>* Address(Table<T>& table) {
  return &table;
}
template <class T>
Table<T>* Address(Table<T>* table) {
  return table;
}

template <class T>
inline Table<T>* (*findInSeason)() = nullptr;  // set by the client; returns null while the table's season is over
template <class T>
Table<T>* Seasonal(MasterTables&) {
  return findInSeason<T> ? findInSeason<T>() : nullptr;
}

template <auto place>
struct SheetOf {
  static auto* In(MasterTables& tables) { return Address(std::invoke(place, tables)); }
  using T = std::remove_pointer_t<decltype(In(std::declval<MasterTables&>()))>::Type;

  explicit SheetOf(int index) { AddToCatalogue({index, TypeName<T>(), IsThere, Read, Replace}); }

  static bool IsThere(MasterTables& tables) { return In(tables) != nullptr; }
  static std::shared_ptr<void> Read(const Sheet& sheet) { return std::make_shared<T>(sheet); }
  static std::shared_ptr<const void> Replace(MasterTables& tables, std::shared_ptr<void> table) {
    Table<T>* const former = In(tables);
    return former ? former->Replace(std::static_pointer_cast<T>(std::move(table))) : nullptr;
  }
};

}  // namespace Manager
