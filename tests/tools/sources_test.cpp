// Whatever a player can own comes from somewhere, and no feature waits for a table that the sample world leaves empty.
#include <gmock/gmock.h>

#include "core/date_time.h"
#include "core/text.h"
#include "data/master/catalogue.h"
#include "tools/content/csv_table.h"
#include "tools/content/sheets.h"

namespace {

using Ids = std::set<int>;
using Content::SheetFile;
using testing::IsEmpty;

// What reward groups give, by the type in their rows.
constexpr struct Kind {
  int type;
  size_t sheet;
  std::string_view column;
} kinds[] = {
    {1, 4, "item_id"},        {2, 7, "card_id"},   {7, 47, "background_id"},       {8, 48, "title_id"},
    {9, 97, "phonograph_id"}, {10, 163, "bgm_id"}, {11, 129, "special_illust_id"}, {12, 179, "special_voice_id"}};

// Columns that lead to something without a reward group.
constexpr struct {
  size_t sheet;
  std::string_view column;
  size_t ofSheet;
} ways[] = {{300, "cards", 7},          {152, "item_id", 4},   {152, "character_card_id", 7},
            {152, "background_id", 47}, {209, "reward_id", 4}, {350, "drop_item_id", 4},
            {92, "point_item_id", 4},   {354, "item_id", 4},   {134, "caulis_key_id", 4},
            {65, "phonograph_id", 97},  {242, "value", 48},    {335, "title_id", 48}};

// What the server's rules give.
constexpr struct {
  size_t sheet;
  int first, last;
} ruled[] = {{4, 3, 3},          // paid stones are bought
             {4, 10, 15},        // sugar and shells: farewells and runs
             {4, 28, 28},        // the cauldron is bought
             {4, 112, 118},      // the ship's finds, as the next
             {4, 300, 304},      //
             {4, 3101, 3121},    // candles come for birthdays
             {4, 17000, 17000},  // the fan club's coins
             {47, 1, 1},         // everybody has the first background and piece
             {163, 1, 1},        //
             {47, 5, 5},         // replaces others on birthdays
             {47, 6, 15},        // only seen behind special voices
             {48, 2501, 2521},   // the fan club's
             {97, 9001, 9021}};  // its campaign opens them

class SourcesTest : public testing::Test {
 protected:
  using Row = std::function<std::string_view(std::string_view column)>;  // empty for a column that isn't there

  void ForEachRow(const std::vector<SheetFile>& files, const std::function<void(const Row&)>& use) {
    for (const SheetFile& file : files)
      for (const auto& cells : file.rows) {
        const Row row = [&](std::string_view column) {
          const auto found = std::ranges::find(file.columns, column) - file.columns.begin();
          return size_t(found) < cells.size() ? std::string_view(cells[size_t(found)]) : std::string_view();
        };
        if (row("enabled") != "0") use(row);
      }
  }
  void ForEachRow(size_t sheet, const std::function<void(const Row&)>& use) { ForEachRow(sheets[sheet], use); }

  // Dates before 2002 are those of the calendar, which comes round again.
  static bool HasEnd(const Row& row) {
    return std::ranges::any_of(std::array{"end", "end_time", "end_date"}, [&](const char* column) {
      const auto end = DateTime::Parse(row(column));
      return end && end->Year() > 2001 && end->Year() < 2098;
    });
  }

  static void AddParts(std::string_view list, Ids& ids) {
    for (const std::string_view part : Strings::Split(list, "#"))
      if (const auto id = Strings::ToInt(part); id && *id > 0) ids.insert(*id);
  }

  // The groups that anything leads to. A spot's rare drops are the group after its own.
  Ids GivenGroups() {
    Ids groups;
    for (const auto& [sheet, files] : sheets)
      for (const std::string& column : files[0].columns)
        if (column.contains("reward_group")) ForEachRow(files, [&](const Row& row) { AddParts(row(column), groups); });
    ForEachRow(34, [&](const Row& row) {
      Ids drops;
      AddParts(row("drop_group_id"), drops);
      for (const int group : drops) groups.insert({group, group + 1});
    });
    return groups;
  }

  // By sheet: the ids that a player can get.
  std::map<size_t, Ids> Sources() {
    std::map<size_t, Ids> sources;
    const Ids groups = GivenGroups();
    ForEachRow(9, [&](const Row& row) {
      const auto kind = std::ranges::find(kinds, Strings::ToInt(row("type")).value_or(0), &Kind::type);
      const bool isGiven = groups.contains(Strings::ToInt(row("group_id")).value_or(0));
      if (isGiven && kind != std::end(kinds)) AddParts(row(kind->column), sources[kind->sheet]);
    });
    for (const auto& way : ways)
      ForEachRow(way.sheet, [&](const Row& row) { AddParts(row(way.column), sources[way.ofSheet]); });
    for (const auto& [sheet, first, last] : ruled)
      for (int id = first; id <= last; ++id) sources[sheet].insert(id);
    return sources;
  }

  // The workshop makes all that it takes, and a voice may cost tickets.
  static bool HasPrice(size_t sheet, const Row& row) {
    const std::string_view type = row("type");
    if (sheet == 4) return type == "3" || type == "4" || (type == "20" && row("end").empty());
    return sheet == 97 && !row("ticket_count").empty();
  }

  Content::SheetFiles sheets = Content::ReadSheetFiles("content/sheets").value();
};

TEST_F(SourcesTest, APlayerCanGetWhateverThereIs) {
  const std::map<size_t, Ids> sources = Sources();
  std::vector<std::string> missing;
  for (const Kind& kind : kinds)
    ForEachRow(kind.sheet, [&](const Row& row) {
      const bool isReleased = DateTime::Parse(row("start_time")).value_or(DateTime()).Year() < 2098;
      if (isReleased && !HasEnd(row) && !HasPrice(kind.sheet, row) &&
          !sources.at(kind.sheet).contains(*Strings::ToInt(row("id"))))
        missing.push_back(fmt::format("{} {}", sheets[kind.sheet][0].path.filename().string(), row("id")));
    });
  EXPECT_THAT(missing, IsEmpty());
}

TEST_F(SourcesTest, EachShopSellsSomething) {
  const Content::CsvTable plans = Content::CsvTable::Read("content/plans/shops.csv");
  std::set<std::string, std::less<>> passing;  // they may close with their last goods
  for (const Content::Cells& shop : plans.rows)
    if (!plans.Cell(shop, "open").empty()) passing.emplace(plans.Cell(shop, "id"));
  Ids shops{8, 10};  // whose goods are in sheets of their own
  ForEachRow(46, [&](const Row& row) {
    if (!HasEnd(row) || passing.contains(row("shop_id"))) AddParts(row("shop_id"), shops);
  });
  bool hasEventShop = false;
  ForEachRow(46, [&](const Row& row) { hasEventShop |= row("shop_id") == "0"; });
  EXPECT_TRUE(hasEventShop);
  std::vector<int> closed;
  ForEachRow(75, [&](const Row& row) {
    if (const int id = *Strings::ToInt(row("id")); id != 0 && !shops.contains(id)) closed.push_back(id);
  });
  EXPECT_THAT(closed, IsEmpty());
}

TEST_F(SourcesTest, EachTableThatAFeatureNeedsHasRows) {
  // Spots' extra episodes and icons, leagues' classes, renamed pages, overrides, items' icons for a time, and the
  // dungeons that the tower has replaced: all go without.
  const Ids mayBeEmpty{8, 56, 73, 74, 84, 118, 119, 120, 121, 122, 123, 247};
  Ids empty;
  for (const Manager::SheetBinding& binding : Manager::SheetCatalogue()) {
    const auto found = sheets.find(size_t(binding.index));
    const bool hasRows = found != sheets.end() &&
                         std::ranges::any_of(found->second, [](const SheetFile& file) { return !file.rows.empty(); });
    if (!hasRows && !mayBeEmpty.contains(binding.index)) empty.insert(binding.index);
  }
  EXPECT_THAT(empty, IsEmpty());
}

}  // namespace
