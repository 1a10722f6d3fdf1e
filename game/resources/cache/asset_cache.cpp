/*
 * Turns names into loaded assets. ResourceManager's methods describe a request as a Wanted;
 * AssetCache opens its package from the device or downloads it, and enters the contents into
 * dictSprite or dictObject, from which the ...Direct methods read. loadingFiles holds the names
 * being loaded, so that a second request for a name waits instead of opening the package again. An
 * entry with an empty value means that the name was asked for and not found. Names that aren't
 * permanent are also listed in actual_scene_res, by which UnloadSceneResources lets them go.
 */
#include "resources/cache/asset_cache.h"

#include "core/files.h"
#include "engine/draw/sprite_package.h"
#include "engine/time.h"
#include "resources/assets/at_end.h"
#include "resources/assets/downloads.h"
#include "resources/assets/lasting_task.h"
#include "resources/models/chara_model_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

namespace Manager {

using namespace std::literals;

// ---- adding

template <class T>
void AssetCache::AddToDictionary(std::span<const AnyAsset> assets, Entries<T>& cache, std::string_view requested,
                                 bool is_perm) {
  const auto put = [&](std::string_view name, const T& value) {
    // is_perm counts only for a new name: a permanent asset that is loaded again for a scene gets
    // the new value and stays permanent.
    const auto [entry, isNew] = cache.insert_or_assign(std::string(name), value);
    if (isNew && !is_perm) actual_scene_res.emplace_back(name);
  };
  // Enters the requested name with an empty value first, so that a package without it still leaves
  // an answer for Knows.
  if (!requested.empty() && !cache.contains(requested)) put(requested, T());
  for (const AnyAsset& asset : assets) {
    if (const Asset<SpriteAtlas> atlas = asset)  // assets behind an atlas are ignored
      return AddToDictionary(atlas->sprites, dictSprite, requested, is_perm);
    put(asset.Name(), asset);
  }
}

// Opens a folder of the application, which is an asset package, too. A folder that doesn't exist is empty.
template <class T>
static std::vector<AnyAsset> OpenBuiltIn(const AssetCache::Entries<T>&, std::string_view folder) {
  const std::string path = Files::BuiltIn(folder.substr(0, folder.find_last_not_of('/') + 1));
  const AssetKinds kinds = std::is_same_v<T, AnyAsset> ? AssetKinds::All : AssetKinds::Sprites;
  if (!Files::Exists(path)) return {};
  return OpenAssetPackage(folder, SharedBytes::Map(path).value_or(SharedBytes()), kinds)
      .value_or(std::vector<AnyAsset>());
}

template <class T>
void AssetCache::AddBuiltIn(Entries<T>& cache, std::string_view folder, bool is_perm) {
  AddToDictionary(OpenBuiltIn(cache, folder), cache, "", is_perm);
}

template <class T>
void AssetCache::AddOneBuiltIn(Entries<T>& cache, std::string_view folder, std::string_view filename) {
  // A name that the folder lacks is entered with an empty value below, so the folder is opened for
  // it only once.
  if (filename.empty() || cache.contains(filename)) return;
  std::vector<AnyAsset> assets = OpenBuiltIn(cache, folder);
  std::erase_if(assets, [&](const AnyAsset& asset) { return asset.Name() != filename; });
  AddToDictionary(assets, cache, filename, true);
}

// ---- loading

// Waits for the next frame if opening packages has taken too much time in this one.
Task<> AssetCache::TakeTurn() {
  // With packages of 5 ms each, the second still starts in the same frame, at 5 ms; the third
  // finds 10 ms and waits.
  constexpr auto mostInAFrame = 8ms;
  while (turnFrame == Time::Frame() && turnTime > mostInAFrame) co_await NextFrame();
}

template <class Work>
auto AssetCache::InTurn(Work work) {
  const auto begin = std::chrono::steady_clock::now();
  auto result = work();
  // The first package of a new frame sets the sum back to zero. Loads that don't take turns add to
  // it as well, so awaited ones give way to them.
  if (std::exchange(turnFrame, Time::Frame()) != Time::Frame()) turnTime = {};
  if (result) turnTime += std::chrono::steady_clock::now() - begin;  // only counts if there was a package
  return result;
}

static NetworkFile FileOf(const AssetCache::Wanted& wanted) {
  return {NetworkFolder::Files, wanted.package, true, true};
}

// No value means that OpenPackage has to download the package: it isn't on the device, or can't be
// mapped or opened.
static std::optional<std::vector<AnyAsset>> OpenKept(const AssetCache::Wanted& wanted) {
  if (!ResourceManager::CheckFile(wanted.package)) return std::nullopt;
  OrError<SharedBytes> file = SharedBytes::Map(Util::CACHE_PATH().append(wanted.package));
  if (file) return OpenAssetPackage(wanted.package, std::move(*file), wanted.kinds);
  Debug::LogError(file.error());
  return std::nullopt;
}

Task<std::optional<std::vector<AnyAsset>>> AssetCache::OpenPackage(Wanted wanted, bool isAwaited) {
  if (isAwaited) co_await TakeTurn();
  if (auto assets = InTurn([&] { return OpenKept(wanted); })) co_return assets;
  // Only reached if a download is needed, so awaited holds names that a task waits for from the
  // network.
  if (isAwaited) awaited.insert(wanted.filename);
  const AtEnd end([&] {
    if (isAwaited) awaited.extract(wanted.filename);
  });
  const auto fetched = co_await downloads.Get(FileOf(wanted), wanted.isNeeded);
  if (!fetched.data) co_return std::nullopt;
  if (isAwaited) co_await TakeTurn();
  co_return InTurn([&] { return OpenAssetPackage(wanted.package, *fetched.data, wanted.kinds); });
}

// Warns if a package of sprites doesn't contain the wanted sprite.
static void WarnIfMissing(const AssetCache::Wanted& wanted, const std::vector<AnyAsset>& assets) {
  const bool isOfSheet = wanted.kinds == AssetKinds::Sprites && wanted.filename != wanted.package;
  if (!isOfSheet || std::ranges::count(assets, wanted.filename, &AnyAsset::Name) > 0) return;
  Debug::LogWarningFormat("the sprite {} is missing from its package {}", wanted.filename, wanted.package);
}

// True if there is nothing to gain from loading: the asset is there, or the name was not found and
// its package can't have come since. Otherwise an empty entry is tried again.
template <class T>
bool AssetCache::Knows(const Wanted& wanted) {
  const auto entry = All<T>().find(wanted.filename);
  return entry != All<T>().end() && (entry->second || !downloads.MayHaveCome(wanted.package));
}

// Calls found with nullptr, before returning, if the name is empty or the dictionary already has
// the answer; the caller then looks it up by name. After a load, found gets the package's first
// asset instead, or an empty one if the load failed.
template <class T>
void AssetCache::Get(Wanted wanted, Found found) {
  if (wanted.filename.empty() || Knows<T>(wanted)) return found(nullptr);
  const bool isLoading = loadingFiles.contains(wanted.filename);
  owner.StartTask(isLoading ? GetAfterOthers<T>(std::move(wanted), std::move(found))
                            : Load<T>(std::move(wanted), std::move(found)));
}

template <class T>
Task<> AssetCache::GetAfterOthers(Wanted wanted, Found found) {
  // The task that started the download may stop needing it, so this request adds its own need
  // before it waits.
  downloads.AlsoNeed(FileOf(wanted), wanted.isNeeded);
  while (loadingFiles.contains(wanted.filename)) co_await NextFrame();
  // Starts over: by now the name is known or, after a failure, may be loaded again.
  Get<T>(std::move(wanted), std::move(found));
}

template <class T>
Task<> AssetCache::Load(Wanted wanted, Found found) {
  loadingFiles.insert(wanted.filename);
  const AtEnd end([&] { loadingFiles.erase(wanted.filename); });
  const auto assets = co_await OpenPackage(wanted, false);
  if (assets) WarnIfMissing(wanted, *assets);
  const AnyAsset none;
  AddToDictionary(assets ? std::span(*assets) : std::span<const AnyAsset>(), All<T>(), wanted.filename, wanted.is_perm);
  found(assets && !assets->empty() ? &assets->front() : &none);
  // The name leaves loadingFiles only when this coroutine is over, so it stays there during the
  // wait, although found has been called. After a failure the name is free at once.
  constexpr double settling = 0.3;  // requests for the same name that arrive during this time are served afterwards
  if (assets) co_await Seconds(settling);
}

template <class T>
Task<T> AssetCache::GetAsync(Wanted wanted) {
  // It lives in this coroutine, so isNeeded turns false once the awaiting task ends, and downloads
  // can ask for that.
  LatestRequest request;  // ends with the awaiting task
  wanted.isNeeded = [life = RefLife(&request.Renew())] { return life.IsAlive(); };
  co_return co_await LastingTask(Ref(owner), LoadAwaited<T>(std::move(wanted)));
}

template <class T>
Task<T> AssetCache::LoadAwaited(Wanted wanted) {
  Entries<T>& cache = All<T>();
  const std::string& name = wanted.filename;
  if (name.empty()) co_return T();
  downloads.AlsoNeed(FileOf(wanted), wanted.isNeeded);
  while (!Knows<T>(wanted) && loadingFiles.contains(name)) co_await NextFrame();
  // Nothing suspends between this check and the insert, so of several tasks that waited for the
  // name, one loads it and the others wait again.
  if (Knows<T>(wanted)) co_return cache.at(name);

  loadingFiles.insert(name);
  const AtEnd end([&] { loadingFiles.erase(name); });
  const auto assets = co_await OpenPackage(wanted, true);
  // Unlike in Load, a failure enters nothing here, so it doesn't become a known answer.
  if (!assets) {
    Debug::LogErrorFormat("AssetBundleの読み込みに失敗:{}", wanted.package);
    Debug::LogWarningFormat("ファイルがありませんでした: {}  {}  {}  {}", name, name, TypeName<T>(), wanted.is_perm);
    co_return T();
  }
  WarnIfMissing(wanted, *assets);
  AddToDictionary({}, cache, name, wanted.is_perm);
  // One asset at a time, because AddToDictionary ends at the first atlas and would leave out the
  // assets behind it.
  for (const AnyAsset& asset : *assets) AddToDictionary(std::span(&asset, 1), cache, name, wanted.is_perm);
  co_return cache.at(name);
}

// ---- by name

std::string ResourceManager::SplitStringSpriteSheet(std::string_view filename) {
  // For example, door-3 belongs to the package door_spr, while door and item_icon-5 are packages
  // of their own.
  const std::string sheet(filename.substr(0, filename.find('-')));
  return sheet == filename || sheet == "item_icon" ? std::string(filename) : sheet + "_spr";
}

// An empty callback means that the asset is only loaded for later use, and nobody waits for it.
template <class... Args>
static std::function<bool()> WhileAwaited(const Callback<Args...>& callback) {
  return [callback] { return bool(callback); };
}

static AssetCache::Wanted SpriteCalled(std::string_view filename, bool is_perm, std::function<bool()> isNeeded = {}) {
  return {std::string(filename), ResourceManager::SplitStringSpriteSheet(filename), AssetKinds::Sprites, is_perm,
          std::move(isNeeded)};
}
static AssetCache::Wanted ObjectCalled(std::string_view filename, bool is_perm, std::function<bool()> isNeeded = {}) {
  return {std::string(filename), std::string(filename), AssetKinds::All, is_perm, std::move(isNeeded)};
}

void ResourceManager::GetSprite(std::string_view filename, SpriteCallback callback, bool is_perm) {
  const auto found = [=, this, name = std::string(filename)](const AnyAsset*) {
    // Takes the sprite by name, not the asset passed to found: that is merely the first in a
    // package that may hold many.
    if (callback) callback(GetSpriteDirect(name));
  };
  cache->Get<Asset<Sprite>>(SpriteCalled(filename, is_perm, WhileAwaited(callback)), found);
}

void ResourceManager::Prefetch(const Names& sprites) {
  for (const std::string& name : sprites) GetSprite(name, {});
}
void ResourceManager::PrefetchObjects(const Names& objects) {
  for (const std::string& name : objects) GetObject(name, {});
}

void ResourceManager::GetObject(std::string_view filename, ObjectCallback callback, bool is_perm) {
  const auto found = [=, this, name = std::string(filename)](const AnyAsset* first) {
    if (callback) callback(first ? *first : GetObjectDirect(name));
  };
  cache->Get<AnyAsset>(ObjectCalled(filename, is_perm, WhileAwaited(callback)), found);
}

void ResourceManager::GetSpriteFromSpriteAtlas(std::string_view filename, Callback<> callback, bool is_perm) {
  const std::string package = SplitStringSpriteSheet(filename);
  // Loads into the dictionary of objects, but the atlas's sprites land in dictSprite, where
  // GetSpriteDirect finds them when the callback runs.
  cache->Get<AnyAsset>({std::string(filename), package, AssetKinds::Atlases, is_perm, WhileAwaited(callback)},
                       [callback](const AnyAsset*) { callback(); });
}

Task<Asset<Sprite>> ResourceManager::GetSpriteAsync(std::string filename, bool is_perm) {
  return cache->GetAsync<Asset<Sprite>>(SpriteCalled(filename, is_perm));
}

Task<AnyAsset> ResourceManager::GetObjectAsync(std::string filename, bool is_perm) {
  return cache->GetAsync<AnyAsset>(ObjectCalled(filename, is_perm));
}

Task<> ResourceManager::LoadSpritesFromSpriteAtlasAsync(std::string filename, bool is_perm) {
  co_await GetObjectAsync(SplitStringSpriteSheet(filename), is_perm);
}

// ---- what is loaded

// Looks an asset up that must be loaded already. If it isn't, the caller leaves it out unnoticed, so this tells the
// developers.
template <class T>
static T Find(const AssetCache::Entries<T>& cache, std::string_view name) {
  // A name that was loaded without success has an entry, so it gives an empty value without the
  // message.
  if (const auto entry = cache.find(name); entry != cache.end()) return entry->second;
  if (!name.empty()) Debug::LogErrorFormat("{} is taken before it was loaded", name);
  return T();
}

AnyAsset ResourceManager::GetObjectDirect(std::string_view filename) const { return Find(cache->dictObject, filename); }

Asset<Sprite> ResourceManager::GetSpriteDirect(std::string_view filename, bool try_local) {
  if (try_local) cache->AddOneBuiltIn(cache->dictSprite, "Other/Special", filename);
  return Find(cache->dictSprite, filename);
}

// Also true for a name that was not found; HasSprite asks for a real sprite.
bool ResourceManager::CheckSpriteIsLoad(std::string_view filename) const {
  return cache->dictSprite.contains(filename);
}
bool ResourceManager::HasSprite(std::string_view filename) const {
  const auto entry = cache->dictSprite.find(filename);
  return entry != cache->dictSprite.end() && entry->second;
}
bool ResourceManager::CheckObjectIsLoad(std::string_view filename) const {
  return cache->dictObject.contains(filename);
}

// ---- what is part of the application

void ResourceManager::Initialize() {
  cache->dictSprite.clear();
  cache->dictObject.clear();
  downloads->AskAgain();
  cache->AddBuiltIn(cache->dictSprite, "Permanent/Sprites", true);
  cache->AddBuiltIn(cache->dictObject, "Permanent/Files", true);
}

void ResourceManager::LoadSceneLocalResource() {
  const std::string folder = "Temporary/" + SceneManager::Instance()->actualScene;
  // Not permanent, so these go with the next UnloadSceneResources.
  cache->AddBuiltIn(cache->dictSprite, folder + "/Sprites", false);
  cache->AddBuiltIn(cache->dictObject, folder + "/Files", false);
}

void ResourceManager::LoadLocalObject(std::string_view filename, std::string_view path) {
  cache->AddOneBuiltIn(cache->dictObject, path, filename);
}

void ResourceManager::LoadLocalObjectAll(std::string_view path) { cache->AddBuiltIn(cache->dictObject, path, false); }

// ---- letting go: an asset stays in memory for as long as anything shows or plays it

static bool IsOnTheWayToTheTitle() {
  const auto& scenes = SceneManager::Instance();
  return scenes && scenes->State() == SceneManager::Fasing::Closing && scenes->actualScene == "Title";
}

void ResourceManager::UnloadSceneResources() {
  // The list is emptied as it is taken; permanent names aren't on it and stay.
  for (const std::string& name : std::exchange(cache->actual_scene_res, {})) UnloadResource(name);
  if (const auto& models = CharaModelManager::Instance()) models->ReleaseUnusedTexture();
  if (!IsOnTheWayToTheTitle()) return;
  cache->lists.StopAll();
  downloads->AskAgain();
}

void ResourceManager::UnloadResource(std::string_view filename) {
  // The copy stays valid even if filename refers to a key of dictSprite, which the first erase
  // destroys.
  const std::string name(filename);
  cache->dictSprite.erase(name);
  cache->dictObject.erase(name);
}

void ResourceManager::UnloadResource(const Names& filenames) {
  for (const std::string& filename : filenames) UnloadResource(filename);
}

}  // namespace Manager
