// AssetCache: holds loaded assets by name, and loads missing ones.
#pragma once

#include <chrono>
#include <map>
#include <set>

#include "engine/task_scope.h"
#include "resources/cache/asset_package.h"

class Component;

namespace Manager {

class Downloads;

class AssetCache {
 public:
  AssetCache(Component& owner, Downloads& downloads) : owner(owner), downloads(downloads) {}

  // An empty value means that there is no such asset.
  template <class T>
  using Entries = std::map<std::string, T, std::less<>>;
  Entries<Asset<Sprite>> dictSprite;
  Entries<AnyAsset> dictObject;
  std::vector<std::string> actual_scene_res;  // names in both maps that are unloaded with the scene

  struct Wanted {
    std::string filename, package;
    AssetKinds kinds;
    bool is_perm;                    // whether the asset stays loaded when the scene ends
    std::function<bool()> isNeeded;  // whether a caller still waits for the asset
  };

  // Calls back once the name is in the cache. If a package was opened for it, `first` is the package's first asset;
  // otherwise it is null.
  using Found = std::function<void(const AnyAsset* first)>;
  template <class T>
  void Get(Wanted wanted, Found found);

  // Returns the asset, for a task that awaits it. Unlike after Get, a failed load is tried again next time, and the
  // asset counts as needed until the awaiting task ends.
  template <class T>
  Task<T> GetAsync(Wanted wanted);

  using Names = std::multiset<std::string>;
  static const Names& Awaited() { return awaited; }  // assets for which a task waits, and which are being downloaded

  TaskScope lists;  // the loads of whole lists, which end at the title

  // Adds assets under their own names. If `requested` isn't among them, it is added as an empty asset.
  template <class T>
  void AddToDictionary(std::span<const AnyAsset> assets, Entries<T>& cache, std::string_view requested, bool is_perm);

  // Adds the assets of a folder of the application.
  template <class T>
  void AddBuiltIn(Entries<T>& cache, std::string_view folder, bool is_perm);
  template <class T>
  void AddOneBuiltIn(Entries<T>& cache, std::string_view folder, std::string_view filename);  // never unloaded

 private:
  template <class T>
  Entries<T>& All() {
    if constexpr (std::is_same_v<T, AnyAsset>)
      return dictObject;
    else
      return dictSprite;
  }
  template <class T>
  bool Knows(const Wanted& wanted);  // whether the asset is cached, or known not to exist
  template <class T>
  Task<> GetAfterOthers(Wanted wanted, Found found);
  template <class T>
  Task<> Load(Wanted wanted, Found found);
  template <class T>
  Task<T> LoadAwaited(Wanted wanted);
  Task<std::optional<std::vector<AnyAsset>>> OpenPackage(Wanted wanted, bool isAwaited);
  Task<> TakeTurn();
  template <class Work>
  auto InTurn(Work work);

  Component& owner;  // the owner of all loads, which go on when their caller is destroyed
  Downloads& downloads;
  std::set<std::string, std::less<>> loadingFiles;  // the names that are being loaded
  // Outlives accounts: names leave it as their files come.
  inline static Names awaited;
  int64_t turnFrame = -1;
  std::chrono::steady_clock::duration turnTime{};  // the time that opening packages took in turnFrame
};

}  // namespace Manager
