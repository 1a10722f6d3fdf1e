/*
 * Fills three tables from master sheets: the items, their effects, and the icons that items of one
 * type share. Each static SheetOf enters its table in the catalogue at start-up, and the
 * constructors then turn rows into entries that are looked up by item id or by type and rarity.
 */
#include "data/items/item_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::item_table> itemSheet(4);
static const SheetOf<&DataManager::item_effect_table> effectSheet(5);
static const SheetOf<&DataManager::item_icon_override_table> iconSheet(247);

// Texts of dishes mark their coloured parts: "restores <1=20>".
static std::string WithoutMarks(std::string text) {
  // Removes the opening marks before the number and the closing bracket after it, so "restores
  // <1=20>" becomes "restores 20". Any other ">" in the text goes as well.
  for (const std::string_view mark : {"<1=", "<2=", ">"}) text = Strings::Replace(text, mark, "");
  return text;
}

ItemTable::ItemTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    Info info{.id = row[0],
              .name = row[2],
              .description = row[3],
              .effect_description = row[4],
              .type = row[5],
              .rarity = row[6],
              .max_num = row[9].Or(9999),
              .trade_en = row[11].Optional(),
              .start = row[7].Optional(),
              .end = row[8].Optional()};
    if (info.type == ItemType::cook) info.effect_description = WithoutMarks(info.effect_description);
    AddOnce(dict, row[0], std::move(info));
  }
}

ItemEffectTable::ItemEffectTable(const Sheet& sheet) {
  // An item can have several rows; its effects stay in the order of the sheet, and the icon choice
  // looks at the first.
  for (const Row& row : sheet.EnabledRows(0)) dict[row[1]].push_back({.effect_type = row[3]});
}

ItemIconOverrideTable::ItemIconOverrideTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    if (row[1].Or(0) != 0 && !row[2].IsEmpty() && !row[4].IsEmpty()) _iconMap[row[2]].Add(row[3], row[4]);
}

std::string ItemIconOverrideTable::GetIconFileName(ItemType type, Rarity rarity) const {
  const auto& names = _iconMap.Get(type);
  // An entry for the exact rarity wins over the one for Rarity::none.
  const std::string* own = names.Find(rarity);
  return own ? *own : names.Get(Rarity::none);
}

}  // namespace Manager
