// Which sheet fills which table. A table is a variable in its own header, and its .cpp says in one line:
//
//   inline Table<CheerTable> cheers;           // cheers->GetInfo(id)
//   static const SheetOf<&cheers> sheet(301);
//
// The first tables are members of the store instead: SheetOf<&DataManager::rank_table>.
//
// A table of something that isn't always there is found by a function; while it returns null, the sheet isn't read:
//
//   static Table<BlogTable>* Blogs(DataManager& store) { return store.AF2025Data ? &store.AF2025Data->Blog : nullptr; }
//   static const SheetOf<Blogs> sheet(228);
#pragma once

#include "data/data_manager.h"
#include "data/master/sheet.h"
#include "engine/type_name.h"

namespace Manager {

struct SheetBinding {
  int index;
  std::string_view table;
  bool (*isThere)(DataManager& store);
  std::shared_ptr<void> (*read)(const Sheet& sheet);  // runs on any thread, so it touches nothing else
  // Returns the former table.
  std::shared_ptr<const void> (*replace)(DataManager& store, std::shared_ptr<void> table);
};

void Load(const SheetBinding& binding, const Sheet& sheet, DataManager& store);  // at once

// By index; a second table for one index is an error at start-up.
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

template <auto place>
struct SheetOf {
  static auto* In(DataManager& store) {
    if constexpr (std::invocable<decltype(place), DataManager&>)
      return Address(std::invoke(place, store));
    else
      return place;
  }
  using T = std::remove_pointer_t<decltype(In(std::declval<DataManager&>()))>::Type;

  explicit SheetOf(int index) { AddToCatalogue({index, TypeName<T>(), IsThere, Read, Replace}); }

  static bool IsThere(DataManager& store) { return In(store) != nullptr; }
  static std::shared_ptr<void> Read(const Sheet& sheet) { return std::make_shared<T>(sheet); }
  static std::shared_ptr<const void> Replace(DataManager& store, std::shared_ptr<void> table) {
    Table<T>* const former = In(store);
    return former ? former->Replace(std::static_pointer_cast<T>(std::move(table))) : nullptr;
  }
};

}  // namespace Manager
