#include "story/importer.h"

#include "core/formats/compression.h"
#include "core/log.h"
#include "core/text.h"
#include "framework/not_yet.h"
#include "resources/error_manager.h"
#include "story/script/catalogue.h"
#include "story/script/former_script.h"
#include "util/text.h"

namespace story {

std::optional<StoryInfo> StoryToolScriptImporter::LoadScript(bool is_mission) const {
  if (std::optional<StoryInfo> story = StoryInfo::LoadStory(scriptBytes)) return story;
  Log::Warning("旧型式スクリプトなので、それ用の読み込みします");
  return LoadOldScript(is_mission);
}

std::optional<StoryInfo> StoryToolScriptImporter::LoadOldScript(bool is_mission) const {
  const FormerScriptOptions options{is_mission, [](std::string_view line) { return Util::SelfNameTransForm(line); }};
  const OrError<Bytes> text = Lzma::Unpack(scriptBytes);
  OrError<StoryInfo> story = text ? ReadFormerScript(*text, options) : std::unexpected(text.error());
  if (story) return std::move(*story);
  Log::Info("Fail to load old story script\n{}", story.error());
  return std::nullopt;
}

OrderedMap<std::string, int> StoryToolScriptImporter::charaIconDic() {
  OrderedMap<std::string, int> icons{{std::string(noIconName), 0}};
  NotYet("the table of characters");
  return icons;
}

std::optional<int> IconNumber(std::string_view item) {
  if (const std::optional<int> number = Strings::ToInt(item)) return number;
  const OrderedMap<std::string, int> icons = StoryToolScriptImporter::charaIconDic();
  if (const int* number = icons.Find(item)) return *number;
  if (!item.empty()) Log::Warning("there is no icon called \"{}\"", item);
  return std::nullopt;
}

std::vector<int> IconNumbers(std::span<const std::string> icon) {
  std::vector<int> numbers;
  for (size_t i = 0; i < icon.size(); ++i)
    if (const std::optional<int> number = IconNumber(icon[i]); number && (i == 0 || *number != 0))
      numbers.push_back(*number);
  return numbers;
}

bool CheckDoubleKyaraTalk(std::string_view chatTitle) { return chatTitle.contains("・"); }

void ReportUnreadableScript() {
  Manager::ErrorManager::Instance()->FatalError("00009", "ストーリー読み込み失敗", false);
}

}  // namespace story
