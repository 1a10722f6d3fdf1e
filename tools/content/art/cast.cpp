/*
 * Derives the tables "model", "card" and "awakened" from the cast's own tables and two master
 * sheets. Each row has a key and a string of settings, which Composer applies when a look names
 * that key. The tables build on each other: a card's settings can name a model, whose settings in
 * turn name a character and an outfit.
 */
#include "tools/content/art/cast.h"

#include <fmt/core.h>

#include "core/text.h"
#include "tools/content/patterns.h"

namespace Content {

namespace {

constexpr int cardSheet = 7, awakenedSheet = 10;

// "ketra_adult_winter" is Ketra, grown up, in her winter clothes.
CsvTable Models(const CsvTable& cast, const CsvTable& outfits) {
  CsvTable models{{"model", "with"}};
  for (const Cells& chara : cast.rows)
    for (const Cells& outfit : outfits.rows) {
      const std::string_view key = cast.Cell(chara, "key");
      models.rows.push_back(
          {fmt::format("{}_{}", key, outfit[0]), fmt::format("chara={} outfit={}", chara[0], outfit[0])});
      models.rows.push_back({fmt::format("{}_adult_{}", key, outfit[0]),
                             fmt::format("chara={} age=adult outfit={}", chara[0], outfit[0])});
    }
  return models;
}

// The settings of every row whose word occurs in the title. The words of a row without any count as nothing.
std::string SettingsOfTitle(const CsvTable* words, std::string title) {
  std::string settings;
  if (!words) return settings;
  for (const Cells& row : words->rows)
    for (const std::string_view word : Strings::Split(row[0], "|")) {
      if (!title.contains(word)) continue;
      // A row without settings takes its words out of the title, so that later rows can't match
      // inside them. Row order therefore matters.
      if (!row[1].empty()) {
        settings += ' ' + row[1];
        break;
      }
      title = Strings::Replace(title, word, "");
    }
  return settings;
}

// A character's cards go through the stances in turn, each character beginning at another.
std::string Stance(const CsvTable& stances, int chara, int turn) {
  // With 8 stances, character 2 starts at 2 * 3 % 8 = 6, and its third card wraps round to 8 % 8 =
  // 0. The table needs at least one row.
  return stances.rows[size_t(chara * 3 + turn) % stances.rows.size()][0];
}

int Number(const CsvTable& sheet, const Cells& row, std::string_view column) {
  return Strings::ToInt(sheet.Cell(row, column)).value_or(0);
}

CsvTable Cards(const Composer& composer, const CsvTable& sheet, const CsvTable& stances) {
  const CsvTable& models = *composer.Table("model");
  CsvTable cards{{"card", "with", "title"}};
  if (const CsvTable* words = composer.Table("word")) cards.file = words->file;  // which names the places
  std::map<int, int> turns;
  for (const Cells& row : sheet.rows) {
    const int chara = std::max(1, Number(sheet, row, "chara_id")), turn = turns[chara]++;
    const std::string_view model = sheet.Cell(row, "model_name"), title = sheet.Cell(row, "name");
    // A model name that fits no row falls back to the character alone.
    const bool isKnown = std::ranges::any_of(models.rows, [&](const Cells& known) { return known[0] == model; });
    const std::string who = isKnown ? fmt::format("model={}", model) : fmt::format("chara={}", chara);
    // The title's settings stand last, so they override the rarity and stance before them.
    cards.rows.push_back(
        {row[0],
         fmt::format("{} rarity={} stance={}{}", who, std::clamp(Number(sheet, row, "rarity"), 1, 4),
                     Stance(stances, chara, turn), SettingsOfTitle(composer.Table("word"), std::string(title))),
         std::string(title)});
  }
  return cards;
}

// Ten ids belong to each character; the table "form" dresses each.
CsvTable Awakened(const CsvTable& sheet, const CsvTable& stances) {
  constexpr int forms = 10, mainCast = 21;
  std::vector<int> ids;
  for (int id = 1; id <= forms * mainCast; ++id) ids.push_back(id);
  for (const Cells& row : sheet.rows) ids.push_back(std::max(1, Number(sheet, row, "id")));
  CsvTable awakened{{"awakened", "with"}};
  for (const int id : ids) {
    // Id 37 gives 36 / 10 = 3, so character 4, and 36 % 10 = 6, so form 7. Id 211 begins again at
    // character 1, form 1.
    const int chara = (id - 1) / forms % mainCast + 1, form = (id - 1) % forms;
    awakened.rows.push_back(
        {std::to_string(id), fmt::format("chara={} form={} stance={}", chara, form + 1, Stance(stances, chara, form))});
  }
  return awakened;
}

}  // namespace

std::unique_ptr<const Composer> OpenCast(const std::filesystem::path& sources) {
  auto composer = std::make_unique<Composer>(sources / "cast");
  Patterns sheets(sources / "sheets");
  const CsvTable *cast = composer->Table("chara"), *outfits = composer->Table("outfit"),
                 *stances = composer->Table("stance");
  // Without these tables the composer still works, but lacks the three derived ones.
  if (!cast || !outfits || !stances) return composer;
  composer->AddTable(Models(*cast, *outfits));
  // Needs the table "model" from the line before, which Cards looks up in the composer.
  composer->AddTable(Cards(*composer, sheets.Sheet(cardSheet), *stances));
  composer->AddTable(Awakened(sheets.Sheet(awakenedSheet), *stances));
  return composer;
}

}  // namespace Content
