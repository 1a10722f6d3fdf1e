/*
 * Keeps the registry of sheet bindings sorted by index, and loads single tables through them.
 */
#include "data/master/catalogue.h"

namespace Manager {

// The list is created at the first call, as static objects in other files register themselves in
// no fixed order among the files.
static std::vector<SheetBinding>& Bindings() {
  // Outlives accounts: a registry.
  static std::vector<SheetBinding> bindings;
  return bindings;
}

const std::vector<SheetBinding>& SheetCatalogue() { return Bindings(); }

void AddToCatalogue(const SheetBinding& binding) {
  auto& all = Bindings();
  // The first place whose index isn't below the new one: it either reveals a duplicate or is where
  // the binding goes.
  const auto place = std::ranges::lower_bound(all, binding.index, {}, &SheetBinding::index);
  if (place != all.end() && place->index == binding.index)
    throw std::logic_error(fmt::format("sheet {} fills both {} and {}", binding.index, place->table, binding.table));
  all.insert(place, binding);
}

void Load(const SheetBinding& binding, const Sheet& sheet, MasterTables& tables) {
  if (binding.isThere(tables)) binding.replace(tables, binding.read(sheet));
}

}  // namespace Manager
