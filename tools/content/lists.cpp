#include "tools/content/lists.h"

#include <fmt/ranges.h>

#include "core/log.h"
#include "core/parallel.h"
#include "core/text.h"
#include "tools/content/art/figures.h"
#include "tools/content/patterns.h"
#include "tools/content/stand_in.h"
#include "tools/content/text_file.h"
#include "tools/content/written.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

struct Entry;
struct Tools {
  const Composer& composer;
  const Voices& voices;
};
using Make = OrError<std::vector<Source>> (*)(const Entry&, const Tools&);

// One asset of a list.
struct Entry {
  std::string list, place;  // the file, and with it the line, for messages
  size_t row;               // of the list, from 0
  Cells cells;              // the name first
  Make make;
  bool isStandIn;

  const std::string& Name() const { return cells[0]; }
  std::string_view AssetName() const { return std::string_view(Name()).substr(Name().rfind('/') + 1); }
};

// Replaces a picture that can't be made. It has the same scale, since an atlas can't mix scales.
std::string EmptyPicture(std::string_view look) {
  constexpr std::string_view setting = "pixels=";
  const size_t at = look.find(setting);
  const std::string_view scale = at == look.npos ? "2" : Strings::Split(look.substr(at + setting.size()), " ")[0];
  return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8" data-scale="{}"/>)", scale);
}

OrError<std::vector<Source>> MakePicture(const Entry& entry, const Tools& tools) {
  constexpr int largest = 2048;
  const int width = Strings::ToInt(entry.cells[1]).value_or(0), height = Strings::ToInt(entry.cells[2]).value_or(0);
  if (std::min(width, height) < 1 || std::max(width, height) > largest)
    return std::unexpected("a name, a width and a height are needed");
  const OrError<std::string> svg = entry.isStandIn ? StandInPicture(tools.composer, entry.AssetName(), width, height)
                                                   : tools.composer.Picture(entry.cells[3], width, height);
  if (!svg) return std::unexpected(svg.error());
  return std::vector<Source>{{entry.Name(), "sprite", entry.place, *svg}};
}

OrError<std::vector<Source>> MakeFigure(const Entry& entry, const Tools& tools) {
  return ComposeFigure(tools.composer, entry.Name(), entry.cells[1]);
}

OrError<std::vector<Source>> MakeVoice(const Entry& entry, const Tools& tools) {
  OrError<Source> voice = tools.voices.Speak(entry.Name(), entry.cells[1], entry.cells[2]);
  if (!voice) return std::unexpected(voice.error());
  voice->file = entry.place + ".sound";
  return std::vector{*voice};
}

OrError<std::vector<Source>> MakeSound(const Entry& entry, const Tools&) {
  const std::string recipe =
      entry.isStandIn ? StandInSound(entry.AssetName()) : Strings::Replace(entry.cells[1], ";", "\n");
  return std::vector<Source>{{entry.Name(), "sound", entry.place + ".sound", recipe}};
}

struct Kind {
  std::string_view ending, columns;
  Make make;
  bool hasStandIns;  // for rows whose last cell is empty
};
constexpr Kind kinds[] = {{"pictures.csv", "name,width,height,look", &MakePicture, true},
                          {"figures.csv", "name,look", &MakeFigure, false},
                          {"voices.csv", "name,speaker,text", &MakeVoice, false},
                          {"sounds.csv", "name,recipe", &MakeSound, true}};

void ReadList(const fs::path& file, Patterns& patterns, std::vector<Entry>& entries) {
  const auto kind = std::ranges::find_if(kinds, [&](const Kind& k) { return file.string().ends_with(k.ending); });
  if (kind == std::end(kinds)) return Log::Error("{}: no kind of list ends so", file.string());
  const CsvTable list = CsvTable::Read(file);
  if (fmt::format("{}", fmt::join(list.columns, ",")) != kind->columns)
    return Log::Error("{}: the columns are {}", file.string(), kind->columns);
  for (size_t i = 0; i < list.rows.size(); ++i) {
    const Cells& row = list.rows[i];
    const std::string place = fmt::format("{}: line {}: {}", file.string(), list.lines[i], row[0]);
    if (row.size() > list.columns.size()) Log::Error("{}: more than {} cells", place, list.columns.size());
    const OrError<std::vector<Cells>> rows = patterns.Expand(row);
    if (!rows) Log::Error("{}: {}", place, rows.error());
    for (const Cells& cells : rows.value_or(std::vector<Cells>()))
      entries.push_back({file, place, i, cells, kind->make, kind->hasStandIns && cells.back().empty()});
  }
}

// Where the entry's text or look can be mended.
std::string PlaceOf(const Entry& entry) {
  return PlaceWritten(entry.list, entry.row, entry.cells.size() - 1).value_or(entry.place);
}

// Two lists may ask for the same, such as a card and a past event for somebody's summer clothes.
void TellRepeated(const std::vector<Entry>& sorted) {
  const auto isRepeated = [](const Entry& one, const Entry& next) {
    return one.Name() == next.Name() && one.isStandIn == next.isStandIn && one.list != next.list &&
           one.cells != next.cells;
  };
  for (auto at = sorted.begin(); (at = std::ranges::adjacent_find(at, sorted.end(), isRepeated)) != sorted.end(); ++at)
    Log::Error("{}: {} has {}, too", PlaceOf(at[1]), at->list, at->Name());
}

// The first entry of each name: within a list, a row may except some names from one below it. Stand-ins give way to
// anything else, whichever list has it.
std::vector<Entry> ReadLists(const fs::path& sources, Patterns& patterns) {
  std::vector<fs::path> files;
  std::error_code missing;
  for (const fs::path& file : fs::directory_iterator(sources / "lists", missing))
    if (!IsHidden(file)) files.push_back(file);
  std::ranges::sort(files);
  std::vector<Entry> entries;
  for (const fs::path& file : files) ReadList(file, patterns, entries);
  std::ranges::stable_sort(entries, {}, [](const Entry& entry) { return std::tie(entry.Name(), entry.isStandIn); });
  TellRepeated(entries);
  const auto repeated = std::ranges::unique(entries, {}, &Entry::Name);
  entries.erase(repeated.begin(), repeated.end());
  return entries;
}

// A fault that many rows have is logged once, with the first of them. So is what is wrong with a plan's line: a title
// that is too long has another fault for each size of its pictures.
void TellFaults(const std::vector<Entry>& entries, const std::vector<OrError<std::vector<Source>>>& made) {
  std::map<std::string, std::vector<const Entry*>> faults;
  for (size_t i = 0; i < entries.size(); ++i)
    if (!made[i]) faults[made[i].error()].push_back(&entries[i]);
  std::set<std::string> told;
  for (const auto& [fault, rows] : faults)
    if (const std::string place = PlaceOf(*rows[0]); told.insert(place).second)
      Log::Error("{}: {}{}", place, fault, rows.size() > 1 ? fmt::format(" (and in {} more)", rows.size() - 1) : "");
}

}  // namespace

void AddLists(Catalogue& catalogue) {
  Patterns patterns(catalogue.sources / "sheets");
  const std::vector<Entry> entries = ReadLists(catalogue.sources, patterns);
  const Tools tools{catalogue.Looks(), catalogue.voices};
  std::vector<OrError<std::vector<Source>>> made(entries.size());
  ParallelFor(int(entries.size()),
              [&](int i) { made[size_t(i)] = entries[size_t(i)].make(entries[size_t(i)], tools); });
  if (tools.composer.IsWhole()) TellFaults(entries, made);  // else they lack what the unread file has
  for (size_t i = 0; i < entries.size(); ++i) {
    if (!made[i] && entries[i].make == &MakePicture)  // so that nothing else misses it
      made[i] = std::vector<Source>{{entries[i].Name(), "sprite", entries[i].place, EmptyPicture(entries[i].cells[3])}};
    if (!made[i]) continue;
    for (Source& source : *made[i]) {
      const bool isNew = catalogue.Add(std::move(source));
      if (isNew && entries[i].isStandIn) catalogue.standIns.push_back(entries[i].Name());
      if (!isNew && !entries[i].isStandIn)
        Log::Error("{}: a file or a story has {}, too", PlaceOf(entries[i]), entries[i].Name());
    }
  }
}

}  // namespace Content
