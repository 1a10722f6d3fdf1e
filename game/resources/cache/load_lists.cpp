// Lists of assets that a screen needs before it opens, and the window that shows how far they are.
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "framework/controls/player_waits.h"
#include "resources/assets/downloads.h"
#include "resources/cache/asset_cache.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"

namespace Manager {

constexpr int laneCount = 3;  // so many assets are loaded side by side

struct LoadList {
  ResourceManager::Resources resources;
  Callback<> end_callback;
  bool isPerm;
  size_t index = 0;  // all lanes begin with the first asset; each that is there leads its lane to the next
  int lanes = laneCount;
  std::optional<LoadingScreen> untilLoaded{std::in_place};
};

static ResourceManager::Resources AllOf(ResourceManager::FileType type, const ResourceManager::Names& names) {
  ResourceManager::Resources resources;
  for (const std::string& name : names) resources.emplace_back(name, type);
  return resources;
}

static float Share(size_t index, size_t count) { return float(index) / float(count); }

void ResourceManager::LoadObjectbyList(const Names& necessaryResources, Callback<> end_callback, bool isPerm) {
  LoadMultipleByList(AllOf(FileType::Object, necessaryResources), std::move(end_callback), isPerm);
}

void ResourceManager::LoadSpritesbyList(const Names& necessaryResources, Callback<> end_callback, bool isPerm) {
  LoadMultipleByList(AllOf(FileType::Sprite, necessaryResources), std::move(end_callback), isPerm);
}

void ResourceManager::LoadMultipleByList(Resources necessaryResources, Callback<> end_callback, bool isPerm) {
  if (necessaryResources.empty()) return end_callback ? end_callback() : void();
  const auto list = std::make_shared<LoadList>(std::move(necessaryResources), std::move(end_callback), isPerm);
  for (int lane = 0; lane < laneCount; ++lane) cache->lists.StartTask(LoadLane(list));
}

Task<> ResourceManager::LoadLane(std::shared_ptr<LoadList> list) {
  const size_t count = list->resources.size(), steps = count + laneCount - 1;  // each lane takes the first one
  const auto note = [&] { SetLoadBarValue(Share(list->index, steps), Share(size_t(list->lanes), steps)); };
  LatestRequest request;  // ends with this lane
  for (; list->index < count; ++list->index) {
    note();
    const auto& [name, type] = list->resources[list->index];
    if (type == FileType::Script) {
      if (!CheckFile(name)) co_await downloads->Get({NetworkFolder::Scripts, name});
      continue;
    }
    const Signal loaded;
    const auto give = [loaded](const auto&) { loaded.Give(); };
    const Watched& owner = request.Renew();
    type == FileType::Sprite ? GetSprite(name, {owner, give}, list->isPerm)
                             : GetObject(name, {owner, give}, list->isPerm);
    co_await loaded;
  }
  if (--list->lanes > 0) co_return note();
  list->untilLoaded.reset();
  if (list->end_callback) list->end_callback();
}

// ---- awaited: all are loaded at once

template <class T>
static Task<> Finish(Task<T> load, std::function<void()> note, Signal loaded) {
  co_await load;
  note();
  loaded.Give();
}

Task<> ResourceManager::LoadObjectbyListAsync(Names necessaryResources, bool isPerm) {
  return LoadMultipleByListAsync(AllOf(FileType::Object, necessaryResources), isPerm);
}

Task<> ResourceManager::LoadSpritesbyListAsync(Names necessaryResources, bool isPerm) {
  return LoadMultipleByListAsync(AllOf(FileType::Sprite, necessaryResources), isPerm);
}

Task<> ResourceManager::LoadMultipleByListAsync(Resources necessaryResources, bool isPerm) {
  if (!necessaryResources.empty()) co_await LoadAll(std::move(necessaryResources), isPerm);
}

Task<> ResourceManager::LoadAll(Resources resources, bool isPerm) {
  const LoadingScreen untilLoaded;
  std::vector<Signal> loaded(resources.size());
  SetLoadBarValue(0, 1);
  const auto note = [this, all = resources.size(), count = std::make_shared<size_t>(0)] {
    const float share = Share(++*count, all);
    SetLoadBarValue(share, 1 - share);
  };
  for (size_t i = 0; i < resources.size(); ++i) {
    const auto& [name, type] = resources[i];
    if (type == FileType::Sprite) StartChild(Finish(GetSpriteAsync(name, isPerm), note, loaded[i]));
    if (type == FileType::Object) StartChild(Finish(GetObjectAsync(name, isPerm), note, loaded[i]));
    if (type == FileType::Script) loaded[i].Give();  // it is read when it is played
  }
  for (const Signal& one : loaded) co_await one;
}

// ---- the window and the bars

LoadingScreen::LoadingScreen() : manager(ResourceManager::Instance()) {
  if (manager) manager->ActiveLoadWin(true);
}

LoadingScreen::~LoadingScreen() {
  if (manager) manager->ActiveLoadWin(false);
}

void ResourceManager::ActiveLoadWin(bool active) {
  loads += active ? 1 : -1;
  downloads->isLoadingScreenUp = loads > 0;
  if (!active || loads > 1) return;
  if (total_bar) total_bar->SetFillAmount(0);
  SetLoadBarValue(0, 1);
}

static void ShowProgress(const Ref<Image>& bar, const Ref<Text>& text, float progress) {
  progress = std::clamp(progress, 0.0f, 1.0f);
  if (bar) bar->SetFillAmount(progress);
  if (text) text->SetText(fmt::format("{}%", int(progress * 100)));
}

void ResourceManager::OnUpdate() {
  constexpr int64_t gap = 2;  // frames between two loads that follow each other
  const bool isMissing = PlayerWaits::IsAny() && !AssetCache::Awaited().empty();
  if (isMissing && !untilThere) untilThere.emplace();
  if (!isMissing) untilThere.reset();
  if (loads > 0) loadsUntil = Time::Frame() + gap;
  if (!LoadWindow) return;
  if (loads > 0 && downloads->ArrivedForPlayer()) SetLoadBarValue(loaded, ofFiles);
  const bool isLoading = Time::Frame() <= loadsUntil;
  ShowLoadMessage(isLoading);
  LoadWindow->SetActive(isLoading || load_message->IsActiveSelf());
}

// Tells only of a wait that the player notices, and then for long enough to be read.
void ResourceManager::ShowLoadMessage(bool isLoading) {
  constexpr double noticeable = 0.5 - timeSlack;
  const double now = Time::UnscaledNow();
  const auto show = [&](bool shows) {
    load_message->SetActive(shows);
    messageSince = now;
  };
  const auto& scenes = SceneManager::Instance();
  const bool isShown = load_message->IsActiveSelf();
  if ((scenes && scenes->SaysNowLoading()) || (!isShown && !isLoading)) return show(false);
  if (now - messageSince < noticeable) return;
  if (isShown ? !isLoading : loads > 0) show(!isShown);
}

// The bar only rises, until a list begins, or a file that no list has counted.
void ResourceManager::SetLoadBarValue(float progress, float withFiles) {
  loaded = progress;
  ofFiles = withFiles;
  const float now = loaded + downloads->ArrivedForPlayer().value_or(0) * ofFiles;
  ShowProgress(total_bar, total_bar_text, total_bar && now > 0 ? std::max(now, total_bar->FillAmount()) : now);
}
void ResourceManager::SetDownloadSingleBarValue(float progress) {
  ShowProgress(download_single_bar, download_single_bar_text, progress);
}
void ResourceManager::SetDownloadTotalBarValue(float progress) {
  ShowProgress(download_total_bar, download_total_bar_text, progress);
}

}  // namespace Manager
