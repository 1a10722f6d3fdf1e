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

constexpr int laneCount = 3;  // the number of assets of a list that are loaded side by side

constexpr int opening = 1, fetching = 10;  // the work for a file on the device, and for a small one to be downloaded

// The work that lists of assets haven't begun yet. The loading bar leaves room for it.
class Ahead {
 public:
  Ahead() = default;
  Ahead(const Ahead&) = delete;
  ~Ahead() { Set(0); }
  void Set(int work) { ofAll += work - std::exchange(own_, work); }
  static float InSmallFiles() { return float(ofAll) / fetching; }

 private:
  // Outlives accounts: lists leave it as they end.
  inline static int ofAll = 0;
  int own_ = 0;
};

// Returns the work that is left at each index of a list.
static std::vector<int> WorkFrom(const ResourceManager::Resources& resources, const Downloads& downloads) {
  std::vector<int> work(resources.size() + 1);
  for (size_t i = resources.size(); i-- > 0;) {
    const auto& [name, type] = resources[i];
    const bool isSprite = type == ResourceManager::FileType::Sprite;
    const std::string file = isSprite ? ResourceManager::SplitStringSpriteSheet(name) : name;
    work[i] = work[i + 1] + (ResourceManager::CheckFile(file) ? opening : int(fetching * downloads.WorkFor(file)));
  }
  return work;
}

struct LoadList {
  ResourceManager::Resources resources;
  Callback<> end_callback;
  bool isPerm;
  std::vector<int> workFrom;
  size_t index = 0;  // the next asset to load, for all lanes
  int lanes = laneCount;
  Ahead ahead = {};
  std::optional<LoadingScreen> untilLoaded{std::in_place};
};

static ResourceManager::Resources AllOf(ResourceManager::FileType type, const ResourceManager::Names& names) {
  ResourceManager::Resources resources;
  for (const std::string& name : names) resources.emplace_back(name, type);
  return resources;
}

void ResourceManager::LoadObjectbyList(const Names& necessaryResources, Callback<> end_callback, bool isPerm) {
  LoadMultipleByList(AllOf(FileType::Object, necessaryResources), std::move(end_callback), isPerm);
}

void ResourceManager::LoadSpritesbyList(const Names& necessaryResources, Callback<> end_callback, bool isPerm) {
  LoadMultipleByList(AllOf(FileType::Sprite, necessaryResources), std::move(end_callback), isPerm);
}

void ResourceManager::LoadMultipleByList(Resources necessaryResources, Callback<> end_callback, bool isPerm) {
  if (necessaryResources.empty()) return end_callback ? end_callback() : void();
  std::vector<int> workFrom = WorkFrom(necessaryResources, *downloads);
  const auto list =
      std::make_shared<LoadList>(std::move(necessaryResources), std::move(end_callback), isPerm, std::move(workFrom));
  for (int lane = 0; lane < laneCount; ++lane) cache->lists.StartTask(LoadLane(list));
}

Task<> ResourceManager::LoadLane(std::shared_ptr<LoadList> list) {
  LatestRequest request;  // ends with this lane
  for (; list->index < list->resources.size(); ++list->index) {
    list->ahead.Set(list->workFrom[list->index + 1]);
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
  if (--list->lanes > 0) co_return;
  list->untilLoaded.reset();
  if (list->end_callback) list->end_callback();
}

// ---- awaited: all are loaded at once

template <class T>
static Task<> Finish(Task<T> load, Signal loaded) {
  co_await load;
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
  Ahead ahead;
  std::vector<Signal> loaded(resources.size());
  for (size_t i = 0; i < resources.size(); ++i) {
    const auto& [name, type] = resources[i];
    if (type == FileType::Sprite) StartChild(Finish(GetSpriteAsync(name, isPerm), loaded[i]));
    if (type == FileType::Object) StartChild(Finish(GetObjectAsync(name, isPerm), loaded[i]));
    if (type == FileType::Script) loaded[i].Give();  // scripts are only read when they are played
  }
  for (size_t i = 0; i < loaded.size(); ++i) {
    ahead.Set(opening * int(loaded.size() - i));
    co_await loaded[i];
  }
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
  if (loads == 0) MoveLoadBar();  // to its end, also if the next load begins within this frame
  downloads->isLoadingScreenUp = loads > 0;
}

static void ShowProgress(const Ref<Image>& bar, const Ref<Text>& text, float progress) {
  progress = std::clamp(progress, 0.0f, 1.0f);
  if (bar) bar->SetFillAmount(progress);
  if (text) text->SetText(fmt::format("{}%", int(progress * 100)));
}

static bool IsCurtainClosed() {
  const auto& scenes = SceneManager::Instance();
  return scenes && scenes->SaysNowLoading();
}

void ResourceManager::OnUpdate() {
  const bool isMissing = PlayerWaits::IsAny() && !AssetCache::Awaited().empty();
  if (isMissing && !untilThere) untilThere.emplace();
  if (!isMissing) untilThere.reset();
  if (LoadWindow) ShowLoadWindow();
}

// The window catches taps at once, but its message only appears if the player notices the wait, and then stays long
// enough to be read. While the curtain is closed, its own text already says that something loads. So the message waits
// until players wonder how long missing files will take.
void ResourceManager::ShowLoadWindow() {
  constexpr double noticeable = 0.5 - timeSlack, wondering = 3 - timeSlack;
  const double now = Time::UnscaledNow();
  const bool isCurtainClosed = IsCurtainClosed(), wasShown = load_message->IsActiveSelf();
  const bool isLong = now - waitsSince >= (isCurtainClosed ? wondering : noticeable);
  // Loads that follow each other count as one wait. Behind the curtain, a scene does other things between them.
  const int64_t until = Time::Frame() + (isCurtainClosed && isLong ? 60 : 2);
  loadsUntil = loads > 0 ? until : std::min(loadsUntil, until);
  const bool isLoading = Time::Frame() <= loadsUntil;
  if (!isLoading && !isCurtainClosed) waitsSince = now;
  if (!wasShown) messageSince = now;

  const bool isLegible = isCurtainClosed || now - messageSince >= noticeable;
  const bool isNews = !isCurtainClosed || downloads->LeftForPlayer() > 0;
  const bool isShown = wasShown ? (isLoading && isLong) || !isLegible : loads > 0 && isLong && isNews;
  load_message->SetActive(isShown);
  if (!LoadWindow->IsActiveSelf()) BeginLoadBar();
  LoadWindow->SetActive(isLoading || isShown);
  if (LoadWindow->IsActiveSelf()) MoveLoadBar();
}

void ResourceManager::BeginLoadBar() {
  workLeft = 0;
  SetLoadBarValue(0);
}

// The bar follows the files' sizes and never goes back. If more files turn out to be missing, they share the rest of
// the bar; if that is too little, it starts again.
void ResourceManager::MoveLoadBar() {
  const float now = downloads->LeftForPlayer() + Ahead::InSmallFiles();
  constexpr float leastForASmallFile = 0.002f;
  if (now > workLeft && 1 - loaded < leastForASmallFile * now) BeginLoadBar();
  if (now < workLeft) SetLoadBarValue(1 - (1 - loaded) * now / workLeft);
  workLeft = now;
}

void ResourceManager::SetLoadBarValue(float progress) {
  loaded = std::min(progress, 1.0f);
  ShowProgress(total_bar, total_bar_text, loaded);
}
void ResourceManager::SetDownloadSingleBarValue(float progress) {
  ShowProgress(download_single_bar, download_single_bar_text, progress);
}
void ResourceManager::SetDownloadTotalBarValue(float progress) {
  ShowProgress(download_total_bar, download_total_bar_text, progress);
}

}  // namespace Manager
