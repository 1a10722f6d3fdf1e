/*
 * Runs a whole build. A catalogue of packages and files is gathered from the sources, and each
 * entry becomes a job with a fingerprint of its inputs and of the code that makes it. Packages
 * also pass through the shared cache. Once all jobs have run, the list for the clients is written,
 * as it needs the sizes and contents of what was built.
 */
#include "tools/content/builder.h"

#include "core/contains.h"
#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/counted_files.h"
#include "core/log.h"
#include "tools/content/cache.h"
#include "tools/content/lists.h"
#include "tools/content/output.h"
#include "tools/content/sheets.h"
#include "tools/content/sources.h"
#include "tools/content/speech/speech.h"
#include "tools/content/work_list.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

constexpr const char* masterData = "network/Tables/Z8MasterData";
constexpr const char* fileList = "network/Tables/Z8FileAssetList.z8dedo";

// The names and contents of all files in or below a folder whose names begin so.
Bytes TextOf(const fs::path& folder, std::string_view start = "") {
  // The map puts the files in the order of their paths. The walk through a folder promises no
  // order, and a fingerprint of the text would change with it.
  std::map<std::string, Bytes> files;
  // With an error code, a folder that can't be opened counts as empty instead of throwing.
  std::error_code missing;
  for (const auto& entry : fs::recursive_directory_iterator(folder, missing))
    if (entry.is_regular_file() && entry.path().filename().string().starts_with(start))
      files[entry.path().lexically_relative(folder)] = Files::Read(entry.path()).value_or("");
  Bytes all;
  // The size marks where a file ends, so text that moves from one file to the next changes the
  // result.
  for (const auto& [name, data] : files) all += fmt::format("{}\n{}\n{}\n", name, data.size(), data);
  return all;
}

// The order of the sources counts, so they must be sorted before. Their file isn't included: the
// same data from another file gives the same fingerprint.
int64_t OriginOf(int64_t code, std::string_view path, const std::vector<Source>& sources) {
  std::string all = fmt::format("{} {}\n", code, path);
  for (const Source& source : sources)
    all += fmt::format("{} {} {}\n", source.name, source.kind, Fingerprint(source.data));
  return Fingerprint(all);
}

OrError<Bytes> MakeMasterData(const fs::path& folder) {
  const auto sheets = ReadSheets(folder);
  if (!sheets) return std::unexpected(sheets.error());
  const Bytes data = Z8MasterData::Build(*sheets);
  // Reads the tables back before they are packed, so that data which the reader refuses fails the
  // build here.
  if (const auto read = Z8MasterData::GetRootAsMasterData(data); !read) return std::unexpected(read.error());
  return Deflate::Pack(data);
}

// The asset that is named like its package comes first, the others in alphabetical order.
void Sort(std::string_view path, std::vector<Source>& assets) {
  // For a path without a slash, npos + 1 is 0 and the whole path is the name.
  const std::string_view main = path.substr(path.rfind('/') + 1);
  // False sorts before true, which puts the asset with the package's name in front.
  std::ranges::sort(assets, {}, [&](const Source& asset) { return std::pair(asset.name != main, asset.name); });
}

// A guess. Music and speech take longest, and the more so the longer their recipes are.
double SecondsFor(const Catalogue::Package& package) {
  // A sound recipe of 10,000 bytes counts as ten seconds, any other asset of that size as a
  // hundredth of one.
  double seconds = 0;
  for (const Source& asset : package.assets)
    seconds += double(asset.data.size()) * (asset.file.ends_with(".sound") ? 1e-3 : 1e-6);
  return seconds;
}

// A fingerprint of the code that makes a package's assets, and of the models that speak. Speech takes longest, so
// little else counts for it.
class PackingCode {
 public:
  // Each fingerprint covers only the code that matters for its kind of package. The one for sounds
  // includes all that counts for pictures. The one for speech leaves out the packing folder, so a
  // change there doesn't make speech anew.
  explicit PackingCode(const fs::path& program) {
    const fs::path tools = program / "tools/content", sounds = tools / "sounds";
    const Bytes format = TextOf(program / "core/formats", "package."), packing = format + TextOf(tools / "packing");
    pictures_ = Fingerprint(packing);
    sounds_ = Fingerprint(packing + TextOf(sounds));
    speech_ = Fingerprint(format + TextOf(sounds, "loudness.") + TextOf(sounds, "samples.") + TextOf(tools / "speech") +
                          TextOf(program / "content/cast/models"));
  }

  int64_t For(const std::vector<Source>& assets) const {
    // Needs at least one asset, and the first alone decides whether the package is speech.
    if (assets[0].data.starts_with(speechHeading)) return speech_;
    const bool hasSound = std::ranges::find(assets, "sound", &Source::kind) != assets.end();
    return hasSound ? sounds_ : pictures_;
  }

 private:
  int64_t pictures_, sounds_, speech_;
};

void AddPackages(const Catalogue& catalogue, const fs::path& program, const Cache& cache, Output& output,
                 WorkList& work) {
  const PackingCode code(program);
  // The jobs run after this function has returned, so they hold a copy of the code's fingerprints.
  // All else is a reference: the catalogue, the cache and the output must outlive the work, and
  // the map of packages mustn't change until then.
  for (const auto& [path, package] : catalogue.packages)
    work.Add(SecondsFor(package), [&, code] {
      const auto make = [&]() -> OrError<Bytes> {
        const OrError<Bytes> file = MakePackage(package.assets);
        // Only packages for the network are compressed here. A fault is passed on as it is.
        return file && path.starts_with("network/") ? Lzma::Pack(*file) : file;
      };
      // One fingerprint serves both the output and the cache. As the path is part of it, a
      // compressed package and an uncompressed one with the same assets get different entries.
      const int64_t origin = OriginOf(code.For(package.assets), path, package.assets);
      output.Make(path, origin, [&] { return cache.Get(origin, make); });
    });
}

// Any code of the builder may make these files, so they stay out of the shared cache, except for films.
void AddFiles(const Catalogue& catalogue, const fs::path& program, Output& output, WorkList& work) {
  const int64_t code = Fingerprint(TextOf(program / "tools/content") + TextOf(program / "core/formats"));
  // Either a change of the code or one of the file's input changes the combined number.
  for (const auto& [path, file] : catalogue.files)
    work.Add(file.seconds, [&, code] { output.Make(path, code ^ Fingerprint(file.input), file.make); });
}

ActionType ActionOf(const Catalogue& catalogue, const std::string& path, const BuiltFile& built) {
  constexpr int64_t largestFirstDownload = 256 << 10;
  constexpr std::string_view firstMusic[] = {"home_bgm",  "gacha_bgm",   "ikuseistart_bgm", "central_bgm", "result_bgm",
                                             "night_bgm", "mystery_bgm", "calm_bgm",        "comic_bgm"};
  const auto package = catalogue.packages.find(path);
  const auto file = catalogue.files.find(path);
  // For a file, the size doesn't matter. A path that is neither a file nor a package of the
  // catalogue ends up as Normal below.
  if (file != catalogue.files.end() && !file->second.isDownloadedFirst) return ActionType::Replace;
  if (package == catalogue.packages.end()) return ActionType::Normal;
  const bool isHeardFirst = Contains(firstMusic, fs::path(path).filename().string());
  // Even a package that is marked for the first download is put off when it exceeds 256 KiB,
  // unless it is one of the listed pieces of music. So home_bgm with 3 MB stays Normal, while
  // another package of 300 KiB becomes Replace.
  const bool isFirst = package->second.isDownloadedFirst && (isHeardFirst || built.size <= largestFirstDownload);
  return isFirst ? ActionType::Normal : ActionType::Replace;
}

constexpr std::pair<std::string_view, AssetType> networkFolders[] = {{"network/Files/Android/", AssetType::AssetBundle},
                                                                     {"network/Scripts/", AssetType::Script},
                                                                     {"network/Tables/", AssetType::Table}};

// What the network's folders hold, for the clients.
CountedFiles ListFiles(const Catalogue& catalogue, const Output& output) {
  constexpr float megabyte = 1 << 20;
  CountedFiles list;
  // Names are listed without the folder that gives their type: "network/Scripts/a" becomes "a", a
  // Script. What lies outside these three folders isn't listed.
  for (const auto& [path, built] : output.Files())
    for (const auto& [start, type] : networkFolders)
      if (path.starts_with(start))
        list.push_back(
            {{path.substr(start.size()), 0, type, ActionOf(catalogue, path, built), float(built.size) / megabyte},
             built.content});
  return list;
}

void WriteNextList(const fs::path& output, CountedFiles files) {
  // Compares with the list at its final place, while the new one goes to its waiting place. A list
  // that can't be read, as before the first build, counts as empty.
  CountVersions(files, ReadCountedFiles(Files::Read(output / fileList).value_or("")));
  if (const auto written = Files::Write(WaitingPlace(output, fileList), WriteCountedFiles(files)); !written)
    Log::Error("{}", written.error());
}

// Walks report the stand-ins that they meet by this file.
void WriteStandIns(const Catalogue& catalogue, const fs::path& output) {
  std::string names;
  for (const std::string& name : catalogue.standIns) names += name.substr(name.rfind('/') + 1) + '\n';
  if (const auto written = Files::WriteUnflushed(output / "stand_ins.txt", names); !written)
    Log::Error("{}", written.error());
}

}  // namespace

Catalogue ReadCatalogue(const fs::path& sources) {
  Catalogue catalogue(sources);
  AddFolders(catalogue);
  // The text of all sheets is the input, so a change in any of them counts. The function keeps its
  // own copy of the path, since it is called when this parameter may be gone.
  catalogue.AddFile(masterData, TextOf(sources / "sheets"), [sources] { return MakeMasterData(sources / "sheets"); });
  catalogue.files.at(masterData).seconds = 2;
  for (const Step::Function step : Step::All(Step::first)) step(catalogue);
  AddLists(catalogue);
  for (const Step::Function step : Step::All(Step::last)) step(catalogue);
  // Sorting waits for the last step, as any step may still add assets. Their order is part of the
  // fingerprint and decides which asset is the first.
  for (auto& [path, package] : catalogue.packages) Sort(path, package.assets);
  return catalogue;
}

Catalogue BuildContent(const ContentFolders& folders) {
  Catalogue catalogue = ReadCatalogue(folders.sources);
  Output output(folders.output);
  const Cache cache(folders.cache);
  WorkList work;
  AddPackages(catalogue, folders.program, cache, output, work);
  AddFiles(catalogue, folders.program, output, work);
  work.Run(folders.output / "progress");
  // Comes after the work, when the cached packages that this build used have fresh times and are
  // the last to be removed.
  cache.Trim();
  output.Finish();
  WriteStandIns(catalogue, folders.output);
  WriteNextList(folders.output, ListFiles(catalogue, output));
  return catalogue;
}

void Publish(const fs::path& output) { Output(output).Publish(fileList); }

}  // namespace Content
