/*
 * Loads the cooking sheets: cookware levels, dishes, ingredients, the backgrounds for meals and
 * the numbers of party cooking. The constructors copy cells by column number, and the lookups then
 * search by id or by time. Cookware levels are read from a started copy that changes only at a
 * refresh, while dishes and backgrounds compare their periods with the server's clock at each
 * call. The sheet of party cooking differs from the rest: there the position of a row gives its
 * meaning.
 */
#include "data/cooking/cooking_tables.h"

#include "core/contains.h"
#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/level_rows.h"
#include "data/master/lookups.h"

namespace Manager {

using namespace Cooking;

static const SheetOf<&MasterTables::cookingFoodBasicTable> basicSheet(61);
static const SheetOf<&MasterTables::cookingFoodTable> foodSheet(62);
static const SheetOf<&MasterTables::cooking_ingredient_terms_table> termsSheet(63);
static const SheetOf<&MasterTables::cookware_level_table> levelSheet(67);
static const SheetOf<&MasterTables::cookingIngredientTable> ingredientSheet(68);
static const SheetOf<&MasterTables::cooking_global_table> globalSheet(128);
static const SheetOf<&MasterTables::cooking_background_table> backgroundSheet(165);

// ---- cookware

CookwareLevelTable::CookwareLevelTable(const Sheet& sheet) {
  ForEachLevel(sheet, [this](const Row& row, int next, int total) {
    levelInfo.push_back({row[0], next, total, row[4].Optional()});
  });
}

// The order of the rows matters to the callers, which take the last started row for the highest
// level.
CookwareLevelTable::Levels CookwareLevelTable::StartedBy(DateTime now) const {
  return RowsWhere(levelInfo, [=](const Info& row) { return row.start <= now; });
}

void CookwareLevelTable::RefreshStartedLevelInfo() { startedLevelInfo = StartedBy(ServerNow()); }

// Shared by the lookup on the refreshed copy and by LevelAt. With ends at 50 and 120, an exp of 49
// is in the first level, 50 is in the second, and 120 or more gives the last. It returns a copy
// because LevelAt passes a temporary list.
CookwareLevelTable::Info CookwareLevelTable::InfoAt(const Levels& levels, int exp) {
  if (const Info* info = FindRowWhere(levels, [=](const Info& row) { return exp < row.total_exp; })) return *info;
  return levels.empty() ? Info() : levels.back();
}

// A level without a started row gives the highest started one, or an empty Info if there is none.
CookwareLevelTable::Info CookwareLevelTable::GetInfoByLevel(int level) const {
  if (const Info* info = FindRow(startedLevelInfo, &Info::level, level)) return *info;
  return startedLevelInfo.empty() ? Info() : startedLevelInfo.back();
}

float CookwareLevelTable::GetExpPercentual(int exp) const {
  const Info info = GetInfoByExp(exp);
  // An empty table has level 0 on both sides and so gives 1 too. The second test prevents a
  // division by zero.
  if (info.level == GetMaxLevel() || info.need_next_exp == 0) return 1;
  // With 70 needed in this level and its end at 120, an exp of 85 gives 1 - 35 / 70 = 0.5.
  return 1 - float(info.total_exp - exp) / float(info.need_next_exp);
}

int CookwareLevelTable::LevelAt(int exp, DateTime now) const { return InfoAt(StartedBy(now), exp).level; }

// ---- dishes

CookingFoodBasicTable::CookingFoodBasicTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    // The number is checked before it becomes a Cooktool: 1 to 3 name a tool, and anything else,
    // such as 0 or 4, becomes All. A dish without an end gets DateTime::Max, so that IsIn needs no
    // special case for it.
    const int tool = row[4];
    dict.Add(row[0], {.food_id = row[0],
                      .name = row[2],
                      .description = row[3],
                      .tool = 1 <= tool && tool <= 3 ? Cooktool(tool) : Cooktool::All,
                      .day = row[9].Or(Cookday::Other),
                      .key_level = row[5],
                      .start = row[6].Optional(),
                      .end = row[7].Or(DateTime::Max),
                      .order = row[10].Optional()});
  }
}

bool CookingFoodBasicTable::Info::Exist() const { return IsIn(ServerNow()); }

std::vector<FoodId> CookingFoodBasicTable::GetAllFoodIdList() const {
  // The time is read once, so that all dishes are judged at the same moment.
  return IdsWhere(dict, [now = ServerNow()](const Info& row) { return row.IsIn(now); });
}

CookingFoodTable::CookingFoodTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    Info info{.id = row[0],
              .taste = row[2],
              .name_br = row[3],
              .favorite = row[4].Optional(),
              .like = row[5].Optional(),
              .dislike = row[6].Optional(),
              .hint_text = row[7]};
    info.name = info.name_br;
    // Line breaks are removed, not replaced by spaces, so two words parted only by a break are
    // joined.
    std::erase(info.name, '\n');
    // The key is read before push_back moves the contents of info away.
    dict[info.id].push_back(std::move(info));
  }
}

const CookingFoodTable::Info& CookingFoodTable::GetInfo(FoodId id, Taste taste) const {
  // The loop runs on after a match, so that a later row for the same taste wins.
  const Info* found = nullptr;
  for (const Info& row : GetInfoList(id))
    if (row.taste == taste) found = &row;
  return OrEmpty(found);
}

// ---- ingredients

CookingIngredientTable::CookingIngredientTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.item_id = row[0],
                      .taste = row[2],
                      .event_id = row[9].Optional(),
                      .birthday_chara_id = row[10].Optional(),
                      .back_color = row[11].Optional(),
                      .ingredient_no = row[12].Optional(),
                      .second_taste = row[3].Optional()});
}

CookingIngredientTermsTable::CookingIngredientTermsTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[0]].push_back({.id = row[0], .request = row[2], .itemId = row[3]});
}

// GetInfoList also holds the ingredients that ruin the dish; this leaves them out.
std::vector<ItemID> CookingIngredientTermsTable::Required(FoodId id) const {
  return ColumnOf(RowsWith(GetInfoList(id), &Info::request, true), &Info::itemId);
}

// ---- where a dish is eaten

CookingBackgroundTable::CookingBackgroundTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(1, &Cell::Optional))
    info.push_back({.id = row[0].Optional(),
                    .character_id = row[2].Optional(),
                    .background_id = row[3].Optional(),
                    .start_time = row[4].Optional(),
                    .end_time = row[5].Optional(),
                    .priority_group_no = row[6].Optional()});
}

std::vector<CookingBackgroundTable::Info> CookingBackgroundTable::GetList() const {
  const auto isNow = [now = ServerNow()](const Info& row) {
    // The end is inclusive here, unlike that of a dish. DateTime::Min needs its own test, or a row
    // without an end would count as long over.
    return row.start_time <= now && (row.end_time >= now || row.end_time == DateTime::Min);
  };
  return SortedBy(RowsWhere(info, isNow), &Info::priority_group_no, std::ranges::greater());
}

BackgroundId CookingBackgroundTable::GetBackgroundId(CharaId chara_id) const {
  // The list is kept in a variable because the pointer found below points into it. It is sorted by
  // priority, so the first row that names the character is the one that counts.
  const std::vector<Info> rows = GetList();
  const Info* row = FindRowWhere(rows, [=](const Info& it) { return Contains(it.character_id, chara_id); });
  return row ? row->background_id : BackgroundId();
}

// ---- party cooking

CookingGlobalTable::CookingGlobalTable(const Sheet& sheet) {
  std::vector<int> values;
  // All rows are read, not just the enabled ones: a skipped row would shift every number after it.
  for (const Row& row : sheet.Rows()) values.push_back(row[2]);
  // A short sheet is filled up with zeros, so that the indexes up to 8 below are valid.
  values.resize(std::max<size_t>(values.size(), 9));
  ingredientValueDic = {{Rarity::n, values[0]}, {Rarity::r, values[1]}, {Rarity::sr, values[2]}};
  // A zero or missing number becomes 1, so that a serving needs at least one point.
  oneServingsNum = std::max(values[3], 1);
  oneServingsMinutes = values[4];
  cauldronPrice = values[6];
  releaseLevel = values[7];
  id = FoodId(values[8]);
}

int CookingGlobalTable::ValueOf(Rarity rarity) const {
  // Rarities above sr are lowered to sr, which has the last entry in the dictionary. This relies
  // on the order of the values in Rarity. A stored 0 still counts as 1 point.
  return std::max(ingredientValueDic.Get(std::min(rarity, Rarity::sr)), 1);
}

}  // namespace Manager
