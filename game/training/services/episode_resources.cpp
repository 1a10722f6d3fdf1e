#include "training/services/episode_resources.h"

#include "data/training/ikusei_util.h"
#include "resources/resource_manager.h"
#include "story/importer.h"
#include "story/script/effect_names.h"
#include "training/rules/ikusei_data_manager.h"
#include "util/debug.h"
#include "util/storage/settings.h"

namespace Ikusei {

using Manager::ResourceManager, story::ParamResourceType;

namespace {

// The scene has fetched all scripts as it opened; one that is missing all the same is fetched now.
Task<std::optional<story::StoryInfo>> ReadScript(IkuEpiId id, std::string fileName) {
  std::optional<Bytes> bytes = ResourceManager::GetBytesDirect(fileName, false);
  if (!bytes) bytes = co_await ResourceManager::Instance()->GetScriptAsync(fileName);

  std::optional<story::StoryInfo> info;
  if (bytes && !bytes->empty()) info = story::StoryToolScriptImporter(*bytes).LoadScript(false);
  if (!info) {
    IkuseiUtil::DisplayLogIfDebugOrEditor(fmt::format("エピソードがありません ID : {}", int(id)), 5);
    Debug::LogErrorFormat("episode error episode id not found : {}", int(id));
  }
  co_return info;
}

Task<> Load(std::vector<std::string> objects, std::vector<std::string> sprites) {
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(objects));
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(sprites));
}

}  // namespace

bool IsPlayVoice() {
  constexpr int withoutVoices = 2;
  return Util::LoadInt(Util::PPKeys::StoryVoiceData, 0) != withoutVoices;
}

Task<std::optional<story::StoryInfo>> EpisodeResources::GetStoryInfo(IkuseiDataManager& data, IkuEpiId id) {
  if (id == data.GetIkuRecoveryEpisodeId()) data.Trace("ターン開始時怪我回復時エピソード");
  if (id == data.GetIkuKegadeyasumiEpisodeId()) data.Trace("強制休みエピソード");
  return ReadScript(id, data.GetEpisodeFileName(id));
}

Task<> EpisodeResources::LoadEpisodeResource(const story::StoryInfo& info) {
  ResourceManager& resources = *ResourceManager::Instance();
  loadObjectNameList.clear();
  for (const std::string& effect : info.GetResourceList(ParamResourceType::Effect))
    loadObjectNameList.push_back(story::GetEffectName(effect));
  for (const ParamResourceType kind : {ParamResourceType::Layered2D, ParamResourceType::BGM, ParamResourceType::Voice})
    if (kind != ParamResourceType::Voice || IsPlayVoice())
      std::ranges::copy(info.GetResourceList(kind), std::back_inserter(loadObjectNameList));
  loadSpriteNameList = info.GetResourceList(ParamResourceType::Image);
  std::erase_if(loadObjectNameList, [&](const std::string& name) { return resources.CheckObjectIsLoad(name); });
  std::erase_if(loadSpriteNameList, [&](const std::string& name) { return resources.CheckSpriteIsLoad(name); });
  return Load(loadObjectNameList, loadSpriteNameList);
}

void EpisodeResources::UnLoadEpisodeResource() {
  ResourceManager::Instance()->UnloadResource(std::exchange(loadObjectNameList, {}));
  ResourceManager::Instance()->UnloadResource(std::exchange(loadSpriteNameList, {}));
}

}  // namespace Ikusei
