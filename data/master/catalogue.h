// Which sheet fills which table. A table's .cpp says it in one line:  static const SheetOf<&DataManager::rank_table>
// sheet(1);
#pragma once

#include "data/data_manager.h"
#include "data/master/sheet.h"
#include "engine/type_name.h"

namespace Manager {

struct SheetBinding {
  int index;
  std::string_view table;
  void (*load)(const Sheet& sheet, DataManager& store);  // runs on a worker thread: touches its own table only
};

// By index; a second table for one index is an error at start-up.
const std::vector<SheetBinding>& SheetCatalogue();
void AddToCatalogue(const SheetBinding& binding);

template <class T>
T TableIn(Table<T> DataManager::*);

template <auto field>
struct SheetOf {
  using T = decltype(TableIn(field));
  explicit SheetOf(int index) {
    AddToCatalogue({index, TypeName<T>(),
                    [](const Sheet& sheet, DataManager& store) { store.*field = std::make_shared<const T>(sheet); }});
  }
};

}  // namespace Manager
