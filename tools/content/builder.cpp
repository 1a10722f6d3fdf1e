#include "tools/content/builder.h"

#include <fmt/core.h>

#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/package.h"
#include "core/log.h"
#include "tools/content/atlas.h"
#include "tools/content/output.h"
#include "tools/content/sheets.h"
#include "tools/content/sound.h"
#include "tools/content/sources.h"
#include "tools/content/tables.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

int64_t OriginOf(const std::vector<Source>& sources) {
  Bytes all;
  for (const Source& source : sources) all += fmt::format("{}\n{}\n{}\n", source.name, source.data.size(), source.data);
  return Fingerprint(all);
}

OrError<Bytes> MakePackage(const std::vector<Source>& sources) {
  std::vector<Drawing> drawings;
  std::vector<Bytes> made;
  made.reserve(sources.size());
  std::vector<PackageEntry> entries;
  size_t firstSprite = 0;
  for (const Source& source : sources) {
    if (source.kind == "sprite") {
      OrError<Drawing> drawing = ReadDrawing(source.name, source.data);
      if (!drawing) return std::unexpected(fmt::format("{}: {}", source.file, drawing.error()));
      if (drawings.empty()) firstSprite = entries.size();
      drawings.push_back(std::move(*drawing));
    } else if (source.file.ends_with(".sound")) {
      OrError<Bytes> sound = PlayRecipe(source.data);
      if (!sound) return std::unexpected(fmt::format("{}: {}", source.file, sound.error()));
      entries.push_back({source.kind, source.name, {made.emplace_back(std::move(*sound))}});
    } else {
      entries.push_back({source.kind, source.name, {source.data}});
    }
  }
  const std::vector<Bytes> textures = PackTextures(drawings);
  for (const Bytes& texture : textures) {
    const OrError<Picture> picture = ReadPicture(texture);
    if (!picture) return std::unexpected(picture.error());
    entries.insert(entries.begin() + ptrdiff_t(firstSprite++), {"sprite", picture->sprites[0].name, {texture}});
  }
  const Bytes file = WritePackage(entries);
  if (const OrError<Package> read = Package::Open(file); !read) return std::unexpected(read.error());
  return file;
}

OrError<Bytes> MakeMasterData(const fs::path& folder) {
  const auto sheets = ReadSheets(folder);
  if (!sheets) return std::unexpected(sheets.error());
  const Bytes data = Z8MasterData::Build(*sheets);
  if (const auto read = Z8MasterData::GetRootAsMasterData(data); !read) return std::unexpected(read.error());
  return Deflate::Pack(data);
}

int64_t OriginOf(const fs::path& folder) {
  std::vector<Source> files;
  if (!fs::exists(folder)) return 0;
  for (const auto& entry : fs::directory_iterator(folder))
    files.push_back({entry.path().filename(), "", "", Files::Read(entry.path()).value_or("")});
  std::ranges::sort(files, {}, &Source::name);
  return OriginOf(files);
}

// Another builder may make other files of the same sources.
int64_t OriginOfTool(const fs::path& program) {
  return OriginOf(program / "tools/content") ^ OriginOf(program / "core/formats");
}

// The web pages that the game shows.
void CopyPages(const fs::path& folder, Output& output) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    const OrError<Bytes> page = Files::Read(entry.path());
    output.Make("network/HTML/" + entry.path().lexically_relative(folder).string(), Fingerprint(page.value_or("")),
                [&] { return page; });
  }
}

constexpr std::pair<std::string_view, AssetType> networkFolders[] = {{"network/Files/Android/", AssetType::AssetBundle},
                                                                     {"network/Scripts/", AssetType::Script},
                                                                     {"network/Tables/", AssetType::Table}};

// What the network's folders hold, for the clients.
std::vector<AssetInfo> ListFiles(const Output& output) {
  std::vector<AssetInfo> list;
  for (const auto& [file, built] : output.Files())
    for (const auto& [start, type] : networkFolders) {
      if (!file.starts_with(start)) continue;
      constexpr float megabyte = 1 << 20;
      const ActionType action = built.isGone ? ActionType::Delete : ActionType::Normal;
      list.push_back({file.substr(start.size()), built.version, type, action, float(built.size) / megabyte, {}});
    }
  return list;
}

}  // namespace

void BuildContent(const ContentFolders& folders) {
  Output output(folders.output, OriginOfTool(folders.program));
  for (const auto& [name, sources] : FoldersAsPackages(folders.sources / "art"))
    output.Make("app/" + name, OriginOf(sources), [&] { return MakePackage(sources); });

  Packages packages = FilesAsPackages(folders.sources / "files");
  AddStandIns(folders.sources / "pictures.csv", packages);
  for (const auto& [name, sources] : packages)
    output.Make("network/Files/Android/" + name, OriginOf(sources), [&]() -> OrError<Bytes> {
      const OrError<Bytes> package = MakePackage(sources);
      return package ? Lzma::Pack(*package) : package;
    });
  output.Make("network/Tables/Z8MasterData", OriginOf(folders.sources / "sheets"),
              [&] { return MakeMasterData(folders.sources / "sheets"); });
  CheckTables(folders.output / "network/Tables/Z8MasterData", folders.sources / "sheets");
  CopyPages(folders.sources / "html", output);
  output.Finish();

  const Bytes list = Deflate::Pack(WriteAssetList(ListFiles(output)));
  if (const auto written = Files::Write(folders.output / "network/Tables/Z8FileAssetList.z8dedo", list); !written)
    Log::Error("{}", written.error());
}

}  // namespace Content
