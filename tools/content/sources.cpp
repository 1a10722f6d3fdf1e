#include "tools/content/sources.h"

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

constexpr std::pair<std::string_view, const char*> fileKinds[] = {
    {".svg", "sprite"}, {".png", "sprite"}, {".sound", "sound"}, {".wav", "sound"}, {".ogg", "sound"},
    {".flac", "sound"}, {".txt", "text"},   {".json", "text"},   {".csv", "text"},  {".ui", "template"},
    {".data", "data"},  {".otf", "font"},   {".ttf", "font"}};

// Each asset is named by its path below `base`.
void AddFolder(Catalogue& catalogue, const fs::path& folder, const fs::path& base) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    const std::string file = entry.path(), ending = entry.path().extension();
    const auto kind = std::ranges::find(fileKinds, ending, &std::pair<std::string_view, const char*>::first);
    OrError<Bytes> data = Files::Read(file);
    const std::string name =
        fs::path(Strings::Replace(entry.path().lexically_relative(base).string(), ".gen.", ".")).replace_extension();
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
  AddFolder(catalogue, catalogue.sources / "art", catalogue.sources);
  AddFolder(catalogue, catalogue.sources / "files", catalogue.sources / "files");
}

}  // namespace Content
