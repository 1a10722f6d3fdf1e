/*
 * Walks two folder trees below the catalogue's sources and adds an asset for each regular file
 * that IsHidden doesn't pick out. The table of endings gives the asset's kind, its path gives the
 * name. A file that can't be read, has an unknown ending or is refused by the catalogue is logged
 * and left out, and the walk goes on.
 */
#include "tools/content/sources.h"

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "tools/content/text_file.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

constexpr std::pair<std::string_view, const char*> fileKinds[] = {
    {".svg", "sprite"}, {".png", "sprite"}, {".sound", "sound"}, {".wav", "sound"}, {".ogg", "sound"},
    {".flac", "sound"}, {".txt", "text"},   {".json", "text"},   {".csv", "text"},  {".ui", "template"},
    {".data", "data"},  {".otf", "font"},   {".ttf", "font"}};

// Only the file itself is packed, so a picture that it links to would be missing. So would the text of old Inkscapes.
void TellMissing(const std::string& file, std::string_view svg) {
  if (svg.contains("<flowRoot")) Log::Error("{}: flowed text isn't drawn: convert it to text", file);
  constexpr std::string_view link = "href=\"";
  for (size_t at = 0; (at = svg.find("<image", at)) != svg.npos; ++at) {
    // If no ">" follows, the length becomes huge and substr() cuts it to the rest of the text.
    const std::string_view element = svg.substr(at, svg.find('>', at) - at);
    const size_t start = element.find(link);
    if (start == element.npos || element.substr(start + link.size()).starts_with("data:")) continue;
    const std::string_view target = element.substr(start + link.size());
    Log::Error("{}: line {}: {} is only linked: embed it", file, 1 + std::count(svg.begin(), svg.begin() + at, '\n'),
               target.substr(0, target.find('"')));
  }
}

// Each asset is named by its path below `base`.
void AddFolder(Catalogue& catalogue, const fs::path& folder, const fs::path& base) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file() || IsHidden(entry)) continue;
    const std::string file = entry.path(), ending = entry.path().extension();
    const auto kind = std::ranges::find(fileKinds, ending, &std::pair<std::string_view, const char*>::first);
    OrError<Bytes> data = Files::Read(file);
    // "art/town/lamp.gen.svg" becomes "art/town/lamp". The ending is dropped, so lamp.svg and
    // lamp.png in one folder get the same name.
    const std::string name =
        fs::path(Strings::Replace(entry.path().lexically_relative(base).string(), ".gen.", ".")).replace_extension();
    if (data && data->starts_with("\xEF\xBB\xBF")) data->erase(0, 3);  // a text's byte order mark
    if (data && ending == ".svg") TellMissing(file, *data);
    // The order matters: `kind` may be dereferenced only after it was compared with the table's
    // end.
    if (!data)
      Log::Error("{}", data.error());
    else if (kind == std::end(fileKinds))
      Log::Error("{}: no kind of asset ends in {}", file, ending);
    else if (!catalogue.Add({name, kind->second, file, std::move(*data)}, true))
      Log::Error("{}: its package has another asset of that name", file);
  }
}

}  // namespace

void AddFolders(Catalogue& catalogue) {
  // The bases differ: art/a/b.png is named "art/a/b", but files/a/b.txt just "a/b".
  AddFolder(catalogue, catalogue.sources / "art", catalogue.sources);
  AddFolder(catalogue, catalogue.sources / "files", catalogue.sources / "files");
}

}  // namespace Content
