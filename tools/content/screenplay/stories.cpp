// Adds what content/stories/ holds to the catalogue: scripts, their voices, and the effects.
#include <set>

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "tools/content/catalogue.h"
#include "tools/content/patterns.h"
#include "tools/content/screenplay/compiler.h"
#include "tools/content/text_file.h"

namespace Content::Screenplay {

namespace {

namespace fs = std::filesystem;

// Each template of the file is an effect, and a package of its own.
void AddEffects(Catalogue& catalogue) {
  // The heading starts with a newline, so "template" within a line doesn't split the file.
  constexpr std::string_view heading = "\ntemplate ";
  const fs::path file = catalogue.sources / "stories/effects.ui";
  const Bytes text = Files::Read(file).value_or("");
  const std::vector<std::string_view> blocks = Strings::Split(text, heading);
  // Block 0 is what stands before the first heading and belongs to no effect. Split takes the
  // heading off, so it is put back in front of the block. The package's name is the block's text
  // up to the first space or line end.
  for (size_t i = 1; i < blocks.size(); ++i)
    catalogue.Add({std::string(blocks[i].substr(0, blocks[i].find_first_of(" \n"))), "template", file,
                   fmt::format("{}{}\n", heading, blocks[i])});
}

std::vector<CastMember> ReadCast(const fs::path& sources) {
  const CsvTable table = CsvTable::Read(sources / "cast/cast.csv", "chara,key,called");
  std::vector<CastMember> cast;
  for (const Cells& row : table.rows)
    cast.push_back({Strings::ToInt(table.Cell(row, "chara")).value_or(0), std::string(table.Cell(row, "key")),
                    std::string(table.Cell(row, "called"))});

  // Own lines are joined to the cast by the speaker's key, so the cast must be complete before
  // they are read. A row with an unlisted speaker adds nothing.
  const CsvTable lines = CsvTable::Read(sources / "stories/own_lines.csv", "speaker,cue,text");
  for (const Cells& row : lines.rows) {
    const auto speaker = std::ranges::find(cast, lines.Cell(row, "speaker"), &CastMember::key);
    if (speaker != cast.end()) speaker->ownLines.emplace(lines.Cell(row, "cue"), lines.Cell(row, "text"));
  }
  return cast;
}

// What a story can load by name, with its kind: downloads, and what the application keeps loaded.
std::map<std::string, std::string> LoadableAssets(const Catalogue& catalogue) {
  // emplace keeps the first entry, so of two assets with one name the kind met first counts.
  std::map<std::string, std::string> kinds;
  for (const auto& [path, package] : catalogue.packages)
    if (path.starts_with("network/") || path.starts_with("app/Permanent/"))
      for (const Source& asset : package.assets) kinds.emplace(asset.name, asset.kind);
  return kinds;
}

bool IsFor(story::ParamResourceType use, const std::string& name, std::string_view kind) {
  using enum story::ParamResourceType;
  if (use == Image) return kind == "sprite" || kind == "atlas";
  // Effects and layered pictures are both templates, told apart by the ending of the name:
  // "head_ase_ec" passes for Effect and fails for Layered2D.
  if (use == Layered2D || use == Effect) return kind == "template" && name.ends_with("_ec") == (use == Effect);
  // A sound with neither "_bgm" nor "_se" in its name passes both as music and as another sound.
  // With both, it counts as music.
  const bool isMusic = name.contains("_bgm");
  return kind == "sound" && (use == BGM ? isMusic || !name.contains("_se") : !isMusic);
}

Compiled CompileAll(const fs::path& folder, const Stock& stock) {
  // The set sorts the paths, as a directory is listed in no fixed order; so the files compile in
  // the same order on each run.
  std::set<fs::path> files;
  // With an error code, a folder that can't be opened gives no entries instead of an exception.
  std::error_code missing;
  for (const auto& entry : fs::recursive_directory_iterator(folder, missing))
    if (entry.path().extension() == ".story" && !IsHidden(entry.path())) files.insert(entry.path());
  Compiled compiled;
  for (const fs::path& file : files) Compile(file.string(), ReadText(file), stock, compiled);
  return compiled;
}

void AddStories(Catalogue& catalogue) {
  const std::map<std::string, std::string> assets = LoadableAssets(catalogue);
  Patterns sheets(catalogue.sources / "sheets");
  // Both checks refer to the local `assets` and `sheets`, so the Stock must not outlive this
  // function.
  const Stock stock{ReadCast(catalogue.sources),
                    [&](const std::string& file, story::ParamResourceType use) {
                      const auto asset = assets.find(file);
                      return asset != assets.end() && IsFor(use, file, asset->second);
                    },
                    [&](int sheet, int id) {
                      const CsvTable& table = sheets.Sheet(sheet);
                      // The ids are compared as text: a cell "007" doesn't match the id 7.
                      return std::ranges::count(table.rows, std::to_string(id),
                                                [&](const Cells& row) { return table.Cell(row, "id"); }) > 0;
                    }};
  const Compiled compiled = CompileAll(catalogue.sources / "stories", stock);
  for (const std::string& fault : compiled.faults) Log::Error("{}", fault);
  for (const auto& [name, line] : compiled.voices) {
    const OrError<Source> voice = catalogue.voices.Speak(name, line.speaker, line.text, line.expression);
    // Both branches of ?: must be void, hence the cast. A voice that fails is logged, and the
    // others go on.
    voice ? void(catalogue.Add(*voice)) : Log::Error("{}: {}", name, voice.error());
  }
  for (const auto& [name, story] : compiled.scripts) {
    // The lambda keeps its own copy of the bytes, so it can still be called when `compiled` is
    // gone.
    const Bytes file = story.Save();
    catalogue.AddFile(fmt::format("network/Scripts/{}{}", name, story::scriptExtension), file, [file] { return file; });
  }
}

// AddStories looks at the catalogue's packages once, at its start. A package added later would be
// unknown to the stories, so it has to come last.
const Step effects(AddEffects), stories(AddStories, Step::last);

}  // namespace

}  // namespace Content::Screenplay
