/*
 * Builds four tables from their sheets: the items, their effects, the place of each type in the
 * item list, and shared icons. The static objects put each table in the catalogue, through which
 * its constructor receives the sheet. The texts of dishes are processed while the items are read,
 * so that lookups only return stored strings.
 */
#include "data/items/item_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::item_table> itemSheet(4);
static const SheetOf<&MasterTables::item_effect_table> effectSheet(5);
static const SheetOf<&MasterTables::item_type_table> typeSheet(113);
static const SheetOf<&MasterTables::item_icon_override_table> iconSheet(247);

// Texts of dishes mark their coloured parts: "restores <1=20>". ">" is replaced first, since the tags contain it, too.
constexpr std::pair<std::string_view, std::string_view> colorMarks[] = {
    {">", "</color>"}, {"<1=", "<color=#ff1568>"}, {"<2=", "<color=#21abfb>"}};

static std::string WithColors(std::string text) {
  for (const auto& [mark, tag] : colorMarks) text = Strings::Replace(text, mark, tag);
  return text;
}

// Removes the marks but keeps what they enclose, so a marked 20 stays in the text as a plain 20.
static std::string WithoutMarks(std::string text) {
  for (const auto& [mark, tag] : colorMarks) text = Strings::Replace(text, mark, "");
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
    AddIfMissing(itemTypes, info.type);
    if (info.type == ItemType::cook) {
      // The coloured text must be made first, since the next line strips the marks from the
      // description that it is made from.
      cooking_item_effect_description_dict[info.id] = WithColors(info.effect_description);
      info.effect_description = WithoutMarks(info.effect_description);
    }
    // Comes last because it moves info away; the key is taken from the row, not from the moved
    // object.
    AddOnce(dict, row[0], std::move(info));
  }
}

std::vector<ItemTable::Info> ItemTable::GetItemsbyType(ItemType type) const {
  return RowsWhere(dict, [type](const Info& item) { return item.type == type; });
}

// An item can have several effects, so rows with the same item id gather in one list, in the order
// in which they are read.
ItemEffectTable::ItemEffectTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(0))
    dict[row[1]].push_back({.id = row[1],
                            .no = row[2],
                            .effect_type = row[3],
                            .effect_code = row[4].Optional(),
                            .effect_value = row[5].Optional(),
                            .use_type = row[6].Optional(),
                            .trigger_type = row[7].Optional(),
                            .key_value = row[8].Optional(),
                            .key_prob = row[9].Optional()});
}

// A type without an order gets the largest number and so lands at the end of its tab.
ItemTypeTable::ItemTypeTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    AddOnce(_itemTypeInfos, row[0].Optional(),
            {row[1].Optional(), row[2].Or(INT32_MAX), row[3].Optional(), row[4].Optional()});
}

std::vector<ItemType> ItemTypeTable::GetItemTypeListByTab(ItemTab tab) const {
  std::vector<ItemType> types = IdsWhere(_itemTypeInfos, [tab](const Info& info) { return info.tab == tab; });
  // Types with equal order, such as those without one, keep their order from the table. The lookup
  // by at can't miss, since the types were just taken from the same table.
  std::ranges::stable_sort(types, {}, [this](ItemType type) { return _itemTypeInfos.at(type).order; });
  return types;
}

std::string ItemIconOverrideInfo::GetFileName(Rarity rarity) const {
  const std::string* own = _rarityFileNames.Find(rarity);
  return own ? *own : _rarityFileNames.Get(Rarity::none);
}

ItemIconOverrideTable::ItemIconOverrideTable(const Sheet& sheet) {
  // A row counts only if its flag isn't 0 and both the type and the file name are filled in. The
  // names of one type gather in one entry, by rarity.
  for (const Row& row : sheet.Rows())
    if (row[1].Or(0) != 0 && !row[2].IsEmpty() && !row[4].IsEmpty()) _iconMap[row[2]].AddFileName(row[3], row[4]);
}

}  // namespace Manager
