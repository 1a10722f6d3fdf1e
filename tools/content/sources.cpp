#include "tools/content/sources.h"

#include <fmt/core.h>

#include <charconv>
#include <sstream>

#include "core/files.h"
#include "core/log.h"
#include "tools/content/stand_in.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

constexpr std::pair<std::string_view, const char*> kinds[] = {
    {".svg", "sprite"}, {".png", "sprite"}, {".sound", "sound"}, {".wav", "sound"}, {".ogg", "sound"},
    {".flac", "sound"}, {".txt", "text"},   {".json", "text"},   {".csv", "text"},  {".ui", "template"},
    {".data", "data"},  {".otf", "font"},   {".ttf", "font"}};

std::optional<Source> Read(const fs::path& file) {
  const auto kind =
      std::ranges::find(kinds, file.extension().string(), [](const auto& k) { return std::string(k.first); });
  OrError<Bytes> data = Files::Read(file);
  if (kind != std::end(kinds) && data) return Source{file.stem(), kind->second, file, std::move(*data)};
  Log::Error("{}", data ? fmt::format("{}: no kind of asset ends in {}", file.string(), file.extension().string())
                        : data.error());
  return std::nullopt;
}

void Sort(Packages& packages) {
  for (auto& [package, sources] : packages) {
    const std::string main = package.substr(package.rfind('/') + 1);
    std::ranges::sort(sources, {}, [&](const Source& source) { return std::pair(source.name != main, source.name); });
  }
}

// Sprites named "sheet-rest" share a package; the icons of items are so many that each has its own.
std::string PackageOf(const Source& source) {
  const std::string_view sheet = std::string_view(source.name).substr(0, source.name.find('-'));
  if (source.kind != "sprite" || sheet == source.name || sheet == "item_icon") return source.name;
  return fmt::format("{}_spr", sheet);
}

// "icon_{1..3}" gives icon_1, icon_2 and icon_3; any other text itself.
std::vector<std::string> Expand(const std::string& pattern) {
  int first = 0, last = 0, end = 0;
  const size_t brace = pattern.find('{');
  if (brace == pattern.npos || std::sscanf(pattern.c_str() + brace, "{%d..%d}%n", &first, &last, &end) != 2 || end == 0)
    return {pattern};
  std::vector<std::string> names;
  constexpr int most = 10'000;
  for (int i = first; i <= std::min(last, first + most); ++i)
    names.push_back(fmt::format("{}{}{}", pattern.substr(0, brace), i, pattern.substr(brace + size_t(end))));
  return names;
}

}  // namespace

Packages FoldersAsPackages(const fs::path& folder) {
  Packages packages;
  for (const auto& entry : fs::recursive_directory_iterator(folder))
    if (entry.is_regular_file())
      if (std::optional<Source> source = Read(entry.path()))
        packages[entry.path().parent_path().lexically_relative(folder)].push_back(std::move(*source));
  Sort(packages);
  return packages;
}

Packages FilesAsPackages(const fs::path& folder) {
  Packages packages;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.is_directory()) {
      for (const auto& file : fs::directory_iterator(entry))
        if (std::optional<Source> source = Read(file.path()))
          packages[entry.path().filename()].push_back(std::move(*source));
    } else if (std::optional<Source> source = Read(entry.path())) {
      packages[PackageOf(*source)].push_back(std::move(*source));
    }
  }
  Sort(packages);
  return packages;
}

void AddStandIns(const fs::path& list, Packages& packages) {
  const OrError<Bytes> text = Files::Read(list);
  if (!text) return Log::Error("{}", text.error());
  std::istringstream lines(*text);
  std::string line;
  std::getline(lines, line);  // the names of the columns
  for (int number = 2; std::getline(lines, line); ++number) {
    const size_t comma = line.find(',');
    int width = 0, height = 0;
    constexpr int largest = 2048;
    if (comma == line.npos || std::sscanf(line.c_str() + comma, ",%d,%d", &width, &height) != 2 || width < 1 ||
        height < 1 || std::max(width, height) > largest) {
      Log::Error("{}: row {}: a name, a width and a height are needed", list.string(), number);
      continue;
    }
    for (const std::string& name : Expand(line.substr(0, comma))) {
      Source source{name, "sprite", list, StandInSvg(name, width, height)};
      std::vector<Source>& package = packages[PackageOf(source)];
      if (std::ranges::find(package, name, &Source::name) == package.end()) package.push_back(std::move(source));
    }
  }
  Sort(packages);
}

}  // namespace Content
