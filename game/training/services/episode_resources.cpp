/*
 * Fetches an episode's script, fits it to the hour of the run, and loads the resources that it
 * lists. LoadEpisodeResource notes the names that it requests, and UnLoadEpisodeResource hands
 * exactly those back, so resources that were loaded before the episode stay.
 */
#include "training/services/episode_resources.h"

#include "data/training/ikusei_util.h"
#include "resources/resource_manager.h"
#include "story/importer.h"
#include "story/script/effect_names.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/services/episode_hours.h"
#include "util/debug.h"
#include "util/storage/settings.h"

namespace Ikusei {

using Manager::ResourceManager, story::ParamResourceType;

namespace {

// The strings are taken by value, since the coroutine may still run when the caller's own strings
// are gone.
Task<std::optional<story::StoryInfo>> ReadScript(IkuEpiId id, std::string fileName, std::string runBackground) {
  std::optional<story::StoryInfo> info = co_await story::FetchScriptFile(std::move(fileName));
  if (!info) {
    IkuseiUtil::DisplayLogIfDebugOrEditor(fmt::format("エピソードがありません ID : {}", int(id)), 5);
    Debug::LogErrorFormat("episode error episode id not found : {}", int(id));
  }
  if (info) FollowHour(*info, runBackground);
  co_return info;
}

Task<> Load(std::vector<std::string> objects, std::vector<std::string> sprites) {
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(objects));
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(sprites));
}

}  // namespace

bool IsPlayVoice() {
  constexpr int withoutVoices = 2;
  // Without a stored setting the value is 0, so voices are on.
  return Util::LoadInt(Util::PPKeys::StoryVoiceData, 0) != withoutVoices;
}

Task<std::optional<story::StoryInfo>> EpisodeResources::GetStoryInfo(IkuseiDataManager& data, IkuEpiId id) {
  if (id == data.GetIkuRecoveryEpisodeId()) data.Trace("ターン開始時怪我回復時エピソード");
  if (id == data.GetIkuKegadeyasumiEpisodeId()) data.Trace("強制休みエピソード");
  return ReadScript(id, data.GetEpisodeFileName(id), data.GetLastBGName());
}

// Not a coroutine itself: the lists are built and noted during the call, and Load owns its copies,
// so the task doesn't refer to info.
Task<> EpisodeResources::LoadEpisodeResource(const story::StoryInfo& info) {
  ResourceManager& resources = *ResourceManager::Instance();
  std::vector<std::string> objects, sprites = info.GetResourceList(ParamResourceType::Image);
  for (const std::string& effect : info.GetResourceList(ParamResourceType::Effect))
    objects.push_back(story::GetEffectName(effect));
  for (const ParamResourceType kind : {ParamResourceType::Layered2D, ParamResourceType::BGM, ParamResourceType::Voice})
    if (kind != ParamResourceType::Voice || IsPlayVoice())
      std::ranges::copy(info.GetResourceList(kind), std::back_inserter(objects));
  // Names that are already loaded must go before the lists are noted, or the unloading would take
  // them from their other users.
  std::erase_if(objects, [&](const std::string& name) { return resources.CheckObjectIsLoad(name); });
  std::erase_if(sprites, [&](const std::string& name) { return resources.CheckSpriteIsLoad(name); });
  // Appended, not assigned: several loads add up until one unload.
  std::ranges::copy(objects, std::back_inserter(loadObjectNameList));
  std::ranges::copy(sprites, std::back_inserter(loadSpriteNameList));
  return Load(std::move(objects), std::move(sprites));
}

void EpisodeResources::UnLoadEpisodeResource() {
  // The exchange leaves the lists empty, so a second unload has no names to release.
  ResourceManager::Instance()->UnloadResource(std::exchange(loadObjectNameList, {}));
  ResourceManager::Instance()->UnloadResource(std::exchange(loadSpriteNameList, {}));
}

}  // namespace Ikusei
