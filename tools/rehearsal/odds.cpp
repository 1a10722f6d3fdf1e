// Odds: the page of a draw prints the chances that its cards have.
#include "core/contains.h"
#include "core/files.h"
#include "core/text.h"
#include "data/cards/character_card_table.h"
#include "server/cards/cards.h"
#include "server/gacha/lot.h"
#include "server/gacha/offers.h"
#include "tools/rehearsal/draws.h"

namespace Rehearsal {

namespace {

using Percentages = std::map<std::string, double>;  // by the names of cards, and of rarities

// A column's heading gives the rarity, and each row below it adds one percentage by name.
struct Column {  // of the page's tables: the chances of cards that have at least this rarity
  Rarity least = Rarity::n;
  Percentages printed;
};

Rarity LeastIn(std::string_view heading) {
  // Headings are matched at their start: a search anywhere would find "R" in "SSR" as well. A
  // heading with none of these marks stands for all cards, from N up.
  constexpr std::pair<std::string_view, Rarity> marks[] = {{"SSR", Rarity::ssr}, {"SR", Rarity::sr}, {"R", Rarity::r}};
  for (const auto& [mark, rarity] : marks)
    if (heading.starts_with(mark)) return rarity;
  return Rarity::n;
}

// The texts of a table's row, without their tags.
std::vector<std::string> CellsOf(std::string_view row) {
  std::vector<std::string> cells;
  for (size_t i = 0; i < row.size(); ++i) {
    if (row[i] == '<') {
      // A tag that begins with "<t" but not "<tr" opens a cell, so "<th>" and "<td>" both do.
      // Other tags are skipped, and their text stays in the current cell.
      if (row.substr(i).starts_with("<t") && !row.substr(i).starts_with("<tr")) cells.emplace_back();
      i = row.find('>', i);
    } else if (!cells.empty()) {
      cells.back() += row[i];
    }
  }
  return cells;
}

std::vector<Column> ReadPage(const std::string& page) {
  std::vector<Column> columns;
  for (const std::string_view line : Strings::Split(page, "\n")) {
    if (!line.starts_with("<tr>")) continue;
    const std::vector<std::string> cells = CellsOf(line);
    // The first cell of a heading row stands above the names, so five cells make four columns.
    // Resizing keeps what is there, so the rows of several tables gather in the same columns.
    if (line.contains("<th>")) columns.resize(cells.size() - 1);
    // A row with more cells than its heading has throws at columns.at. The conversion stops after
    // the number, so "0.750%" is read as 0.75.
    for (size_t i = 0; i + 1 < cells.size(); ++i)
      if (line.contains("<th>"))
        columns[i].least = LeastIn(cells[i + 1]);
      else
        columns.at(i).printed[cells[0]] = std::stod(cells[i + 1]);
  }
  return columns;
}

// The page doesn't name the cards that players can choose.
std::string NameOf(const CharacterCardTable::Info& card, const GachaPools::Info& pool,
                   const std::vector<CardId>& chosen) {
  // All chosen cards share one label and all the others that could be chosen another, just as the
  // page prints them.
  if (!Contains(pool.selectable, card.id)) return card.name;
  return Contains(chosen, card.id) ? "選んだカード" : "ほかのカード";
}

Percentages ChancesOf(const Call& call, const GachaPools::Info& pool, Rarity least) {
  const auto& chosen = ValueAt(call.State<Draws>().pickUps, pool.id);
  const Lot lot(call, call.Master<GachaButtonTable>().GetList(pool.id).front());
  Percentages chances;
  // A card's own chance is assigned, while its rarity's is summed: two SSRs with 0.015 and 0.005
  // give entries of 1.5 and 0.5, and 2 for "SSR". Cards under one label thus show the chance of a
  // single card, not of all together.
  for (const auto& [id, chance] : lot.Chances(least)) {
    const auto& card = call.Master<CharacterCardTable>(id);
    chances[NameOf(card, pool, chosen)] = 100 * chance;
    chances[std::string(rarityNames[size_t(card.rarity)])] += 100 * chance;
  }
  return chances;
}

void RequireSame(const Percentages& printed, const Percentages& chances) {
  // The page prints three decimals, which can be off by 0.0005; the rest leaves room for the
  // inexactness of doubles.
  constexpr double rounding = 0.00051;
  for (const auto& [name, chance] : chances)
    Require(
        std::abs(ValueAt(printed, name) - chance) < rounding,
        fmt::format("its page says {:.3f}% for {}, which comes with {:.3f}%", ValueAt(printed, name), name, chance));
  // The other direction: a name on the page that the lot doesn't know is wrong, unless the page
  // itself gives it 0%.
  for (const auto& [name, chance] : printed)
    Require(chance == 0 || chances.contains(name), fmt::format("its page names {}, which never comes", name));
}

const Kind odds([](Stage& stage) {
  const auto& draws = stage.Master<GachaTable>();
  for (const auto& [id, pool] : stage.Master<GachaPools>().dict) {
    const GachaTable::Info& draw = draws.GetInfo(id);
    if (stage.IsOver(draw.end_date) || std::ssize(pool.selectable) < pool.selectCount) continue;  // nobody can draw
    stage.Play({25, std::to_string(int(id))}, draw.start_date, [&](Scene& scene) {
      Admit(scene.call, draw);
      ChoosePickUps(scene, draw);
      // The chances are worked out for a player without cards, so they don't depend on what
      // somebody owns.
      scene.call.State<Cards>().owned.clear();
      const std::string page = stage.sources / fmt::format("html/gacha/{}.gen.html", draw.html_name);
      const std::vector<Column> columns = ReadPage(Files::Read(page).value());
      // Without this check, a page with no readable table would pass, as the loop below would have
      // nothing to compare.
      Require(!columns.empty(), "its page prints no odds");
      // The lot is worked out anew for each column with its least rarity, as a place that is sure
      // to be SR or better has other chances than an ordinary one.
      for (const Column& column : columns) RequireSame(column.printed, ChancesOf(scene.call, pool, column.least));
    });
  }
});

}  // namespace

}  // namespace Rehearsal
