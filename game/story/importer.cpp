/*
 * Fetches story scripts, reads them in either format and works out what a story needs before it
 * starts. FetchScript adds the extension and hands over to FetchScriptFile, which gets the bytes
 * and lets StoryToolScriptImporter try the current format first and the former one second.
 * Failures travel upwards as empty results and are logged on the way. The remaining functions
 * serve a story once it is read: they convert icon names to numbers and list its resource files.
 */
#include "story/importer.h"

#include "core/formats/compression.h"
#include "core/log.h"
#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/player/story_texts.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "story/script/catalogue.h"
#include "story/script/effect_names.h"
#include "story/script/former_script.h"

using Manager::ResourceManager;

namespace story {

std::optional<StoryInfo> StoryToolScriptImporter::LoadScript(bool is_mission) const {
  if (std::optional<StoryInfo> story = StoryInfo::LoadStory(scriptBytes)) return story;
  Log::Warning("旧型式スクリプトなので、それ用の読み込みします");
  return LoadOldScript(is_mission);
}

OrError<Bytes> StoryToolScriptImporter::LoadLZMAText() const { return Lzma::Unpack(scriptBytes); }

std::optional<StoryInfo> StoryToolScriptImporter::LoadOldScript(bool is_mission) const {
  const FormerScriptOptions options{is_mission, [](std::string_view line) { return Util::SelfNameTransForm(line); }};
  const OrError<Bytes> text = LoadLZMAText();
  // A failed decompression is passed on as the story's error, so both kinds of failure are logged
  // in the same place below.
  OrError<StoryInfo> story = text ? ReadFormerScript(*text, options) : std::unexpected(text.error());
  if (story) return std::move(*story);
  Log::Info("Fail to load old story script\n{}", story.error());
  return std::nullopt;
}

Task<std::optional<StoryInfo>> FetchScriptFile(std::string file, bool is_mission) {
  // The first pass does without downloading, the second allows it. A missing file simply leads to
  // the next pass. An unreadable one is deleted first, so the second pass doesn't find the same
  // damaged copy again.
  for (const bool downloads : {false, true}) {
    const std::optional<Bytes> bytes = co_await ResourceManager::Instance()->GetScriptAsync(file, true, downloads);
    if (!bytes) continue;
    Log::Info("story_data.Length:{}", bytes->size());
    if (std::optional<StoryInfo> story = StoryToolScriptImporter(*bytes).LoadScript(is_mission)) co_return story;
    ResourceManager::DeleteFile(file);
  }
  co_return std::nullopt;
}

Task<std::optional<StoryInfo>> FetchScript(std::string scriptName, bool is_mission) {
  const std::string file = scriptName.append(scriptExtension);
  Log::Info("{}", file);
  std::optional<StoryInfo> story = co_await FetchScriptFile(file, is_mission);
  if (!story) Log::Error("{} can't be read", file);
  co_return story;
}

OrderedMap<std::string, int> StoryToolScriptImporter::charaIconDic() {
  OrderedMap<std::string, int> icons{{std::string(noIconName), 0}};
  for (const auto& [id, chara] : Manager::Store().chara_info_table->AllRows()) icons.Add(chara.chara_name, int(id));
  return icons;
}

std::optional<int> IconNumber(std::string_view item) {
  // Numbers are tried first, so a display name made up only of digits would be taken as a number.
  // Looking up a name builds the whole table anew, which matters if many names are converted. An
  // empty item gives none without a warning.
  if (const std::optional<int> number = Strings::ToInt(item)) return number;
  const OrderedMap<std::string, int> icons = StoryToolScriptImporter::charaIconDic();
  if (const int* number = icons.Find(item)) return *number;
  if (!item.empty()) Log::Warning("there is no icon called \"{}\"", item);
  return std::nullopt;
}

std::vector<int> IconNumbers(std::span<const std::string> icon) {
  std::vector<int> numbers;
  // The exception for zero depends on the place in the input, not in the result: "0", "0", "5"
  // gives 0 and 5, but an unknown name followed by "0" gives an empty list.
  for (size_t i = 0; i < icon.size(); ++i)
    if (const std::optional<int> number = IconNumber(icon[i]); number && (i == 0 || *number != 0))
      numbers.push_back(*number);
  return numbers;
}

bool CheckDoubleKyaraTalk(std::string_view chatTitle) { return chatTitle.contains("・"); }

ResourceManager::Resources FilesOf(const StoryInfo& story, bool withVoices) {
  using enum ParamResourceType;
  using FileType = ResourceManager::FileType;
  ResourceManager::Resources files;
  for (const ParamResourceType kind : {Layered2D, BGM, SE, Voice, Effect, Image}) {
    if (kind == Voice && !withVoices) continue;
    // Effects are listed under names that GetEffectName must translate into file names. Images are
    // loaded as sprites, everything else as objects.
    for (const std::string& name : story.GetResourceList(kind))
      files.emplace_back(kind == Effect ? GetEffectName(name) : name,
                         kind == Image ? FileType::Sprite : FileType::Object);
  }
  // Added for every story, whatever its own lists contain.
  files.emplace_back("log_charaicon", FileType::Sprite);
  return files;
}

void ReportUnreadableScript() {
  Manager::ErrorManager::Instance()->FatalError("00009", "ストーリー読み込み失敗", false);
}

}  // namespace story
