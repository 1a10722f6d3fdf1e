/*
 * Loads the skills' data, effects and conditions from their sheets, and finishes the descriptions
 * shown to players. Data rows are grouped by skill and searched for a level, while effects and
 * conditions go into RowsByLevel, keyed by skill and then level. For a description, the effects'
 * values are filled in first and the colour marks are converted afterwards.
 */
#include "data/training/skill_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager::IkuseiData {

static const SheetOf<&MasterTables::training_skill_data_table> dataSheet(39);
static const SheetOf<&MasterTables::training_skill_effect_table> effectSheet(40);
static const SheetOf<&MasterTables::training_skill_terms_table> termsSheet(41);

// For cells that hold either a number or a list: returns 0 for a list, and the next function an empty list for a
// number.
static int NumberIn(const Cell& cell) { return Strings::ToInt(cell.As<std::string_view>()).value_or(0); }
static std::vector<int> ListIn(const Cell& cell) {
  return Strings::ToInt(cell.As<std::string_view>()) ? std::vector<int>() : cell.As<std::vector<int>>();
}

TrainingSkillDataTable::TrainingSkillDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2))
    dict[row[0]].push_back({.id = row[0],
                            .level = row[1],
                            .skill_name = row[3],
                            .description = row[4],
                            .type = row[5],
                            .activate_type = row[6],
                            .trigger_time = row[7],
                            .probability = NumberIn(row[8]),
                            .probability_array = ListIn(row[8]),
                            .turn = row[9],
                            .limit = row[10]});
}

const TrainingSkillDataTable::Info& TrainingSkillDataTable::GetSkillinfoByLevelt(IkuSkillId id, int level) const {
  const auto& levels = dict.Get(id);
  const Info& found = FirstWith(levels, &Info::level, level);
  // A row with another id means that the search found no such level. The skill's first row in
  // sheet order then stands in, but only if there is one, since front() on an empty list is
  // undefined.
  return found.id == id || levels.empty() ? found : levels.front();
}

// The order of the rows within a skill and level matters: WithValues numbers its placeholders by
// it, so moving an effect in the sheet changes what "#1" refers to.
TrainingSkillEffectTable::TrainingSkillEffectTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    rows.Add({.id = row[2],
              .level = row[3],
              .effect_type = row[4],
              .value1 = NumberIn(row[5]),
              .value1_array = ListIn(row[5]),
              .value2 = row[6]});
}

// A placeholder is a whole number: "#10" is the tenth value, not the first and a 0.
static std::string WithValues(std::string_view text, const std::vector<TrainingSkillEffectTable::Info>& effects) {
  std::string result;
  for (size_t mark; (mark = text.find('#')) != text.npos;) {
    const size_t end = std::min(text.find_first_not_of("0123456789", mark + 1), text.size());
    // Numbers count from 1 and each effect owns two: "#3" gives index 2, which is value1 of the
    // second effect, and "#4" gives its value2. For "#0" or a "#" without digits, the -1 wraps to
    // a huge size_t, which fails the range check below.
    const auto index = size_t(Strings::ToInt(text.substr(mark + 1, end - mark - 1)).value_or(0) - 1);
    if (index / 2 < effects.size()) {
      result += text.substr(0, mark);
      result += std::to_string(index % 2 == 0 ? effects[index / 2].value1 : effects[index / 2].value2);
    } else {
      // A placeholder without a matching effect stays in the text as it was written.
      result += text.substr(0, end);
    }
    // What has been handled is cut off, so inserted values are never scanned for placeholders.
    text.remove_prefix(end);
  }
  return result += text;
}

std::string TrainingSkillEffectTable::GetValueReplacedDescription(std::string_view skill_description,
                                                                  const std::vector<Info>& skill_effect,
                                                                  bool replaceColorText) {
  // The closing marks have to be replaced before the opening ones, because the opening colour tag
  // itself ends in ">" and would be damaged. Each ">" in the text counts as a closing mark, even
  // without a "<1=" before it.
  const std::string closed =
      Strings::Replace(WithValues(skill_description, skill_effect), ">", replaceColorText ? "</color>" : "");
  return Strings::Replace(closed, "<1=", replaceColorText ? "<color=#ff1568>" : "");
}

TrainingSkillTermsTable::TrainingSkillTermsTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    rows.Add({.id = row[2],
              .level = row[3],
              .term_type = row[4],
              .param_type = row[5],
              .code = row[6],
              .value_min = row[7],
              .value_max = row[8]});
}

}  // namespace Manager::IkuseiData
