#include "tools/content/references.h"

#include <regex>

#include "core/date_time.h"
#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "engine/assets.h"
#include "engine/text/layout.h"
#include "gacha/show/voice_line_layout.h"
#include "tools/content/catalogue.h"
#include "tools/content/csv_table.h"
#include "tools/content/sheets.h"

namespace Content {

namespace {

using Z8MasterData::Row;
using Names = std::set<std::string>;

struct BadRule : std::runtime_error {
  using runtime_error::runtime_error;
};

struct Condition {
  std::string column;
  bool isExcepted;  // rows with one of these values, instead of all others
  Names values;
};

// What is wrong with a row, in words, and the column where that can be mended.
struct Fault {
  size_t column;
  std::string text;
  Log::Level level = Log::Level::Error;
};

// One line of a .refs file: "picture card_eff_{id} if card_visual_type=2".
struct Rule {
  std::string target, pattern;  // for "owned", which content/generate/kept_ids.py checks further, the target is "once"
  std::string meaning;          // of "once": what the id stands for, such as "{name}"
  std::string during;           // the part of the row's period in which it needs what it names, such as "{change}-"
  std::vector<Condition> conditions;  // all must hold
  std::string remark;                 // " (why)", from what follows a "#"
  std::string place;                  // its file and line

  bool IsOfSheet() const {  // "4.id", whose rows may have a period
    return !target.contains(',') && Strings::ToInt(target.substr(0, target.find('.')));
  }
};

// From when until when a row is there, and the names of what sets these limits, for messages.
struct Period {
  DateTime first = DateTime::Min, last = DateTime::Max;
  std::string firstThing{}, lastThing{};

  void Narrow(const Period& other) {
    if (other.first > first) first = other.first, firstThing = other.firstThing;
    if (other.last < last) last = other.last, lastThing = other.lastThing;
  }
};
using NamedPeriods = std::map<std::string, Period>;

// "1..3"; nothing for what is no range.
std::vector<std::string> NumbersOf(std::string_view range) {
  const auto ends = Strings::Split(range, "..");
  const auto first = Strings::ToInt(ends[0]), last = Strings::ToInt(ends.back());
  std::vector<std::string> numbers;
  if (ends.size() == 2 && first && last)
    for (int64_t number = *first; number <= *last; ++number) numbers.push_back(std::to_string(number));
  return numbers;
}

Rule ParseRule(const std::string& line) {
  static const std::regex form(R"((\S+) +(\S+)(?: +during +(\S+))?((?: +if +\w+!?=\S*)*))"),
      condition(R"(if +(\w+)(!?)=(\S*))");
  std::smatch words;
  if (!std::regex_match(line, words, form))
    throw BadRule("a line reads: TARGET NAME [during PERIOD] [if COLUMN=VALUE,VALUE]");
  Rule rule{.target = words[1], .pattern = words[2], .during = words[3]};
  if (rule.target == "owned") rule.target = "once";
  if (const size_t colon = rule.pattern.find(':'); rule.target == "once" && colon != std::string::npos) {
    rule.meaning = rule.pattern.substr(colon + 1);
    rule.pattern.resize(colon);
  }
  const std::string conditions = words[4];
  for (std::sregex_iterator found(conditions.begin(), conditions.end(), condition), end; found != end; ++found) {
    const std::string values = (*found)[3];
    Condition& added = rule.conditions.emplace_back((*found)[1], (*found)[2] == "!");
    for (const std::string_view value : Strings::Split(values, ",")) {
      added.values.emplace(value);
      std::ranges::move(NumbersOf(value), std::inserter(added.values, added.values.end()));
    }
  }
  return rule;
}

size_t ColumnOf(const SheetFile& file, std::string_view name) {
  const auto found = std::ranges::find(file.columns, name);
  if (found == file.columns.end())
    throw BadRule(fmt::format("{} has no column {}", file.path.filename().string(), name));
  return size_t(found - file.columns.begin());
}

bool IsEnabled(const SheetFile& file, const Row& row) {
  const auto flag = std::ranges::find(file.columns, "enabled");
  return flag == file.columns.end() || Strings::ToInt(row[size_t(flag - file.columns.begin())]).value_or(0) != 0;
}

bool IsFor(const Rule& rule, const SheetFile& file, const Row& row) {
  return IsEnabled(file, row) && std::ranges::all_of(rule.conditions, [&](const Condition& condition) {
           const std::string& cell = row[ColumnOf(file, condition.column)];
           const std::string value = cell.substr(0, cell.find(' '));  // of a moment, its day
           return condition.values.contains(value) != condition.isExcepted;
         });
}

// The values that "{1..3}" or "{column}" stands for. A cell may be a list; an empty cell, 0 and -1 refer to nothing.
std::vector<std::string> ValuesOf(std::string_view field, const SheetFile& file, const Row& row) {
  std::vector<std::string> values = NumbersOf(field);
  if (!values.empty()) return values;
  if (field.contains("..")) throw BadRule(fmt::format("{{{}}} is no range", field));
  for (const std::string_view value : Strings::Split(row[ColumnOf(file, field)], "#"))
    if (!value.empty() && value != "0" && value != "-1") values.emplace_back(value);
  return values;
}

// The first "{field}" of a pattern, with what comes before and after it.
struct Field {
  std::string_view before, name, after;
};
std::optional<Field> FirstField(std::string_view pattern) {
  const size_t open = pattern.find('{'), close = pattern.find('}', open);
  if (close == pattern.npos) return std::nullopt;
  return Field{pattern.substr(0, open), pattern.substr(open + 1, close - open - 1), pattern.substr(close + 1)};
}

std::vector<std::string> Expand(std::string_view pattern, const SheetFile& file, const Row& row) {
  const std::optional<Field> field = FirstField(pattern);
  if (!field) return {std::string(pattern)};
  std::vector<std::string> names;
  for (const std::string& rest : Expand(field->after, file, row))
    for (const std::string& value : ValuesOf(field->name, file, row))
      names.push_back(fmt::format("{}{}{}", field->before, value, rest));
  return names;
}

// The column that a pattern names first.
size_t FirstColumn(std::string_view pattern, const SheetFile& file) {
  for (auto field = FirstField(pattern); field; field = FirstField(field->after))
    if (!field->name.contains("..")) return ColumnOf(file, field->name);
  return 0;
}

// Dates of these years are moved with the calendar of events, so they can be compared with each other alone.
bool IsOfCalendar(DateTime date) { return date.Year() == 2000 || date.Year() == 2001; }
bool AreComparable(DateTime one, DateTime other) { return IsOfCalendar(one) == IsOfCalendar(other); }

// "{start}<{end}": each date comes after the one before it, unless a cell is empty.
std::optional<Fault> FaultInDates(std::string_view pattern, const SheetFile& file, const Row& row) {
  std::string before;
  const std::vector<std::string_view> parts = Strings::Split(pattern, "<");
  for (const std::string_view part : parts)
    for (const std::string& text : Expand(part, file, row)) {
      const std::optional<DateTime> date = DateTime::Parse(text), earlier = DateTime::Parse(before);
      if (!date) return Fault{FirstColumn(part, file), fmt::format("{} is no date", text)};
      if (earlier && AreComparable(*earlier, *date) && *earlier >= *date)
        return Fault{FirstColumn(part, file), fmt::format("{} isn't after {}", text, before)};
      if (part != parts[0] && !text.contains(':'))
        return Fault{FirstColumn(part, file),
                     fmt::format("{} ends as that day begins. If it is the last day, write {} 3:59:59", text,
                                 date->AddDays(1).ToText("yyyy/M/d"))};
      before = text;
    }
  return {};
}

// A sheet as git has it, its files in one; nothing without git, or of a new sheet.
SheetFile CommittedSheet(const std::filesystem::path& folder, size_t sheet) {
  CsvTable table =
      TableFrom(fmt::format("git -C '{}' archive HEAD '{:03}_*.csv' 2>/dev/null | tar -xO", folder.string(), sheet));
  return {folder, std::move(table.columns), std::move(table.rows), std::move(table.lines)};
}

std::optional<double> NumberIn(std::string_view text) { return text.empty() ? 0 : Strings::ToFloat(text); }
std::optional<double> PartsIn(std::string_view text) { return text.empty() ? 0 : Strings::Split(text, "#").size(); }

// "{open}": the cell refers to nothing.
std::optional<Fault> FaultInEmpty(std::string_view pattern, const SheetFile& file, const Row& row) {
  if (Expand(pattern, file, row).empty()) return {};
  const size_t column = FirstColumn(pattern, file);
  return Fault{column, fmt::format("{} has to be empty", file.columns[column])};
}

std::string WithoutBraces(std::string_view pattern) {
  return Strings::Replace(Strings::Replace(pattern, "{", ""), "}", "");
}

// "0<{price}": each number is larger than the one before it. `read` tells what a cell counts as.
std::optional<Fault> FaultInNumbers(std::string_view pattern, const SheetFile& file, const Row& row,
                                    std::optional<double> (*read)(std::string_view)) {
  std::optional<double> before;
  size_t column = 0;
  for (const std::string_view part : Strings::Split(pattern, "<")) {
    const std::optional<Field> field = FirstField(part);
    if (field) column = ColumnOf(file, field->name);
    const std::string_view text = field ? std::string_view(row[column]) : part;
    const std::optional<double> number = field ? read(text) : NumberIn(text);
    if (!number) return Fault{column, fmt::format("{} is no number", text)};
    if (before && *before >= *number)
      return Fault{column,
                   fmt::format("{} can't {} {:g}{}: {}", file.columns[column], read == PartsIn ? "have" : "be",
                               field ? *number : *before, read == PartsIn ? " parts" : "", WithoutBraces(pattern))};
    before = number;
  }
  return {};
}

// "2x13:{title}": the text fits into two lines as wide as 13 letters, also with a player's name of six.
std::optional<Fault> FaultInText(std::string_view pattern, const SheetFile& file, const Row& row) {
  static const std::regex form(R"((\d+)x(\d+):\{(\w+)\})");
  std::cmatch words;
  if (!std::regex_match(pattern.begin(), pattern.end(), words, form))
    throw BadRule("a text fits LINESxLETTERS:{COLUMN}");
  const int lines = std::stoi(words[1]), letters = std::stoi(words[2]);
  const size_t column = ColumnOf(file, words[3].str());
  const std::string& text = row[column];
  constexpr float size = 24;
  const TextLayout layout = LayOut(Strings::Replace(text, "#NN#", "六文字の名前"),
                                   {.font = FindAsset<Font>("body"), .size = size}, {0, 0, size * float(letters), 0});
  if (layout.lineCount <= lines) return {};
  return Fault{column, fmt::format("{} lines of {} letters, where {} fit: {}", layout.lineCount, letters, lines,
                                   Strings::Replace(text, "\n", "/"))};
}

// "{text}": a line that a character says before a draw reveals the card, in vertical columns, has room on the screen.
std::optional<Fault> FaultInVoiceLine(std::string_view pattern, const SheetFile& file, const Row& row) {
  const std::optional<Field> field = FirstField(pattern);
  if (!field) throw BadRule("a voiceline is a {COLUMN}");
  const size_t column = ColumnOf(file, field->name);
  const std::string& text = row[column];
  if (GachaShow::LayOutVoiceLine(text).height <= GachaShow::VoiceLine::mostHeight) return {};
  return Fault{column, fmt::format("the screen has no room for so many letters: {}", text)};
}

// Where the file below the folder is that has this line: "content/stories/main/a.story: line 5".
std::string PlaceOfLine(const std::filesystem::path& folder, std::string_view beginning) {
  std::error_code missing;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
    const Bytes file = entry.is_regular_file() ? Files::Read(entry.path()).value_or("") : "";
    for (int number = 1; const std::string_view line : Strings::Split(file, "\n")) {
      if ((std::string(line) + " ").starts_with(beginning))
        return fmt::format("{}: line {}", entry.path().string(), number);
      ++number;
    }
  }
  return "";
}

// "sheet 23 has no id", to be followed by one; of several targets "there is no picture, and sheet 2 has no id".
std::string LackOf(std::string_view targets) {
  if (targets.ends_with(".atlas"))
    return fmt::format("no picture in {}/ is called", Strings::Replace(targets, ",", "/ or "));
  std::string lack;
  for (const std::string_view target : Strings::Split(targets, ",")) {
    const auto parts = Strings::Split(target, ".");
    lack += lack.empty() ? "" : ", and ";
    lack += parts.size() == 2 ? fmt::format("sheet {} has no {}", parts[0], parts[1])
                              : fmt::format("there is no {}", target);
  }
  return lack;
}

class Checker {
 public:
  Checker(SheetFiles sheets, const AssetNames& assets, DateTime now) : sheets_(std::move(sheets)), now_(now) {
    for (const auto& [kind, names] : assets) {
      NamedPeriods& known = targets_[kind];
      for (const std::string& name : names) known[name];
    }
  }

  void Read(const std::filesystem::path& refs) {
    const std::string text = Files::Read(refs).value_or("");
    for (int number = 1; const std::string_view line : Strings::Split(text, "\n")) {
      const size_t remark = std::min(line.find('#'), line.size());
      const std::string place = fmt::format("{}: line {}", refs.string(), number++);
      if (const std::string written = Strings::Trim(line.substr(0, remark)); !written.empty())
        Try(place, [&] {
          Rule& rule = rules_[SheetNumberOf(refs)].emplace_back(ParseRule(written));
          rule.place = place;
          if (remark < line.size()) rule.remark = fmt::format(" ({})", Strings::Trim(line.substr(remark + 1)));
        });
    }
  }

  void CheckAll() {
    for (const auto& [sheet, rules] : rules_)
      for (const Rule& rule : rules) Try(rule.place, [&] { Check(rule, FilesOf(sheet)); });
  }

 private:
  static void Try(const std::string& place, const auto& step) {
    try {
      step();
    } catch (const BadRule& error) {
      Log::Error("{}: {}", place, error.what());
    }
  }

  const std::vector<SheetFile>& FilesOf(size_t sheet) const {
    const auto found = sheets_.find(sheet);
    if (found == sheets_.end()) throw BadRule(fmt::format("there is no sheet {}", sheet));
    return found->second;
  }

  // A kind of asset, or what the enabled rows of a sheet have: "4.id", or of several columns "12.{id}-{type}".
  const NamedPeriods& NamesOf(const std::string& target) {
    if (const auto known = targets_.find(target); known != targets_.end()) return known->second;
    const auto parts = Strings::Split(target, ".");
    const std::optional<int> sheet = Strings::ToInt(parts[0]);
    if (!sheet || parts.size() != 2) throw BadRule(fmt::format("{} is no kind of asset and no SHEET.COLUMN", target));
    const std::string columns(parts[1]), pattern = columns.contains('{') ? columns : "{" + columns + "}";
    const auto eachName = [&](const auto& take) {
      for (const SheetFile& file : FilesOf(size_t(*sheet)))
        for (const Row& row : file.rows)
          if (IsEnabled(file, row))
            for (const std::string& name : Expand(pattern, file, row)) take(name, file, row);
    };
    NamedPeriods names;
    eachName([&](const std::string& name, const SheetFile&, const Row&) { names[name]; });
    NamedPeriods& known = targets_[target] = std::move(names);  // before the periods, which may lead back here
    Names dated;  // a reward group's rows come together; of another name, the first one counts
    eachName([&](const std::string& name, const SheetFile& file, const Row& row) {
      if (dated.insert(name).second || target == "9.group_id") known[name].Narrow(PeriodOf(file, row));
    });
    return known;
  }

  // Whether one of the targets has it: "300.cards,9.card_id".
  bool IsKnown(const std::string& name, const std::string& targets) {
    return std::ranges::any_of(Strings::Split(targets, ","),
                               [&](std::string_view target) { return NamesOf(std::string(target)).contains(name); });
  }

  // ---- periods: what a row refers to is there as long as the row is

  const Rule* PeriodRuleOf(const SheetFile& file) {
    const std::vector<Rule>& rules = rules_[SheetNumberOf(file.path)];
    const auto found = std::ranges::find(rules, "period", &Rule::target);
    return found == rules.end() ? nullptr : &*found;
  }

  // "{start}-{end}", "{start}-", "-{end}" or "-".
  Period OwnPeriod(std::string_view pattern, const SheetFile& file, const Row& row) {
    const auto date = [&](std::string_view part) {
      const std::vector<std::string> texts = Expand(part, file, row);
      return texts.empty() ? std::nullopt : DateTime::Parse(texts[0]);
    };
    const size_t dash = pattern.find('-');
    const auto first = date(pattern.substr(0, dash)), last = date(pattern.substr(dash + 1));
    const std::string thing = NameOf(file, row);
    return {first.value_or(DateTime::Min), last && last->Year() < never ? *last : DateTime::Max, thing, thing};
  }

  Period PeriodOf(const SheetFile& file, const Row& row) {
    Period period;
    const Rule* const rule = PeriodRuleOf(file);
    if (!rule) return period;
    if (rule->pattern.contains('-')) return OwnPeriod(rule->pattern, file, row);
    for (const Rule& reference : rules_[SheetNumberOf(file.path)])
      if (reference.IsOfSheet() && (rule->pattern == "all" || rule->pattern == reference.pattern) &&
          IsFor(reference, file, row))
        period.Narrow(PeriodOfAll(reference, file, row));
    return period;
  }

  void CheckPeriods(const Rule& rule, const std::vector<SheetFile>& files) {
    const auto isItsSource = [&](const Rule& other) { return other.IsOfSheet() && other.pattern == rule.pattern; };
    if (!rule.pattern.contains('-') && rule.pattern != "all" &&
        std::ranges::none_of(rules_[SheetNumberOf(files[0].path)], isItsSource))
      throw BadRule(fmt::format("no line tells the sheet of {}", rule.pattern));
    for (const SheetFile& file : files)
      for (const Row& row : file.rows) (void)PeriodOf(file, row);
  }

  // What the row's id stands for, as in "owned {id}:{name}".
  std::string NameOf(const SheetFile& file, const Row& row) {
    for (const Rule& rule : rules_[SheetNumberOf(file.path)])
      if (!rule.meaning.empty())
        if (const auto names = Expand(rule.meaning, file, row); !names.empty()) return names[0];
    return row[0];
  }

  // The time in which all is there that the row names by this rule.
  Period PeriodOfAll(const Rule& reference, const SheetFile& file, const Row& row) {
    Period common;
    const NamedPeriods& periods = NamesOf(reference.target);
    for (const std::string& name : Expand(reference.pattern, file, row))
      if (const auto found = periods.find(name); found != periods.end()) common.Narrow(found->second);
    return common;
  }

  // A sheet that doesn't tell its periods is only asked whether its gifts have come. When one is over, a row without
  // days should be taken out, but that is no fault of a build that was right before.
  std::optional<Fault> FaultInPeriod(const Rule& rule, const SheetFile& file, const Row& row) {
    const Rule* const own = PeriodRuleOf(file);
    if (!own && rule.target != "9.group_id") return {};
    const bool hasDays = own && own->pattern != "-";
    Period needed = PeriodOf(file, row);
    if (!rule.during.empty()) needed.Narrow(OwnPeriod(rule.during, file, row));
    const Period given = PeriodOfAll(rule, file, row);
    if (!IsOfCalendar(needed.last) && needed.last < now_) return {};
    const DateTime first = IsOfCalendar(needed.first) ? needed.first : std::max(needed.first, now_);
    const size_t column = FirstColumn(rule.pattern, file);
    constexpr std::string_view moment = "yyyy/M/d H:mm";
    if (first < given.first && AreComparable(first, given.first))
      return Fault{column, fmt::format("{} comes on {}: {}", given.firstThing, given.first.ToText(moment),
                                       own && own->pattern.starts_with('{') ? "let this begin then" : "add this then")};
    const DateTime end = given.last.AddSeconds(1);  // a day ends at 3:59:59 or 4:00:00
    if (!hasDays && end < now_ && AreComparable(end, now_))
      return Fault{column,
                   fmt::format("{} was there only until {}: take this out", given.lastThing, given.last.ToText(moment)),
                   Log::Level::Warning};
    if (hasDays && end < needed.last && AreComparable(end, needed.last))
      return Fault{column, fmt::format("{} is there only until {}: {}", given.lastThing, given.last.ToText(moment),
                                       own->pattern.ends_with('-') ? "this has no end, so name what lasts"
                                                                   : "let this end by then")};
    return {};
  }

  // "{id}-{no}:{end}": the end of a new row lies in the future, counted from today, since git tells what is new today.
  // What it knows may end at any time, also at once.
  std::optional<Fault> FaultInEnd(std::string_view pattern, const SheetFile& file, const Row& row) {
    const auto parts = Strings::Split(pattern, ":");
    if (parts.size() != 2) throw BadRule("a new row is known by its id: ahead {ID}:{COLUMN}");
    for (const std::string& text : Expand(parts[1], file, row)) {
      const auto date = DateTime::Parse(text);
      if (!date || date->Year() <= 2001 || *date > DateTime::Now()) continue;
      const size_t sheet = SheetNumberOf(file.path);
      const auto [known, isFirst] = committed_.try_emplace(sheet);
      if (isFirst) {
        const SheetFile committed = CommittedSheet(file.path.parent_path(), sheet);
        for (const Row& old : committed.rows)
          std::ranges::move(Expand(parts[0], committed, old), std::inserter(known->second, known->second.end()));
      }
      const std::vector<std::string> id = Expand(parts[0], file, row);
      if (!known->second.empty() && !id.empty() && !known->second.contains(id[0]))
        return Fault{FirstColumn(parts[1], file), fmt::format("{} is over already", text)};
    }
    return {};
  }

  // `earlier` collects the values that may occur only once.
  std::optional<Fault> FaultIn(const Rule& rule, const SheetFile& file, const Row& row, Names& earlier) {
    if (rule.target == "dates") return FaultInDates(rule.pattern, file, row);
    if (rule.target == "ahead") return FaultInEnd(rule.pattern, file, row);
    if (rule.target == "numbers") return FaultInNumbers(rule.pattern, file, row, NumberIn);
    if (rule.target == "parts") return FaultInNumbers(rule.pattern, file, row, PartsIn);
    if (rule.target == "empty") return FaultInEmpty(rule.pattern, file, row);
    if (rule.target == "fits") return FaultInText(rule.pattern, file, row);
    if (rule.target == "voiceline") return FaultInVoiceLine(rule.pattern, file, row);
    const bool isOnce = rule.target == "once";
    std::vector<std::string> names = Expand(rule.pattern, file, row);
    std::erase_if(names, [&](const std::string& name) {
      return isOnce ? earlier.insert(name).second : IsKnown(name, rule.target);
    });
    if (names.empty()) return rule.IsOfSheet() ? FaultInPeriod(rule, file, row) : std::nullopt;
    const std::string others = names.size() > 1 ? fmt::format(" and {} more", names.size() - 1) : "";
    return Fault{FirstColumn(rule.pattern, file),
                 fmt::format("{} {}{}", isOnce ? "there is another" : LackOf(rule.target), names[0], others)};
  }

  // Each script that is named like the sheet's own has a row there, which may still be disabled.
  void CheckScripts(const std::string& pattern, const std::vector<SheetFile>& files) {
    Names known;
    for (const SheetFile& file : files)
      for (const Row& row : file.rows) std::ranges::move(Expand(pattern, file, row), std::inserter(known, known.end()));
    const std::filesystem::path sheet = files[0].path, stories = sheet.parent_path().parent_path() / "stories";
    for (const auto& [script, period] : targets_["script"])
      if (script.starts_with(pattern.substr(0, pattern.find('{'))) && !known.contains(script))
        Log::Error("{}: there is no row for {}, which {} tells", sheet.string(), script,
                   PlaceOfLine(stories, fmt::format("== {} ", script)));
  }

  void Check(const Rule& rule, const std::vector<SheetFile>& files) {
    if (rule.target == "period") return CheckPeriods(rule, files);
    if (rule.target == "scripts") return CheckScripts(rule.pattern, files);
    Names earlier;
    for (const SheetFile& file : files)
      for (size_t index = 0; index < file.rows.size(); ++index) {
        const Row& row = file.rows[index];
        if (!IsFor(rule, file, row)) continue;
        if (const std::optional<Fault> fault = FaultIn(rule, file, row, earlier))
          Tell(fault->level, fmt::format("{}: {}{}", file.PlaceOf(index, fault->column), fault->text, rule.remark));
      }
  }

  // One mistake in a plan can make the same fault in several rows.
  void Tell(Log::Level level, const std::string& fault) {
    if (told_.insert(fault).second) Log::Write(level, fault);
  }

  SheetFiles sheets_;
  std::map<std::string, NamedPeriods> targets_;  // by kind of asset, and by "SHEET.COLUMN"
  Names told_;
  const DateTime now_;
  std::map<size_t, std::vector<Rule>> rules_;  // by sheet
  std::map<size_t, Names> committed_;          // by sheet, the ids of the rows that git knows
};

}  // namespace

AssetNames AssetNamesOf(const Catalogue& catalogue) {
  AssetNames names{{"package", {}}, {"picture", {}}, {"sound", {}}, {"script", {}}, {"page", {}}, {"film", {}}};
  for (const auto& [path, package] : catalogue.packages) {
    names["package"].insert(std::filesystem::path(path).filename());
    for (const Source& asset : package.assets) {
      if (asset.kind == "sprite" || asset.kind == "atlas") names["picture"].insert(asset.name);
      if (asset.kind == "atlas")
        names[fmt::format("{}.atlas", std::filesystem::path(path).filename().string())].insert(asset.name);
      if (asset.kind == "sound") names["sound"].insert(asset.name);
    }
  }
  for (const auto& [path, file] : catalogue.files)
    if (path.ends_with(".mp4")) {
      names["film"].insert(std::filesystem::path(path).filename());
    } else {
      for (const auto [kind, folder] : {std::pair("script", "network/Scripts/"), {"page", "network/HTML/"}})
        if (path.starts_with(folder))
          names[kind].insert(std::filesystem::path(path).lexically_relative(folder).replace_extension());
    }
  return names;
}

void CheckReferences(const std::filesystem::path& sheets, const AssetNames& assets, DateTime now) {
  OrError<SheetFiles> files = ReadSheetFiles(sheets);
  if (!files) return;
  Checker checker(std::move(*files), assets, now);
  for (const std::filesystem::path& refs : FilesIn(sheets, ".refs")) checker.Read(refs);
  checker.CheckAll();
}

}  // namespace Content
