/*
 * Each kind of asset keeps a list of sources and a cache of weak handles by name. A lookup returns
 * a cached asset if something still holds it, and otherwise asks the sources from the back of the
 * list. Failed lookups aren't cached.
 */
#include "engine/assets.h"

#include <map>

#include "core/log.h"

namespace {

struct Kind {
  std::vector<const AnyAssetSource*> sources;
  std::map<std::string, std::weak_ptr<void>, std::less<>> loaded;
};

Kind& KindOf(std::string_view name) {
  // First used in a source's constructor at the latest, so it is destroyed after static sources,
  // whose destructors still need it. The keys are views, so their text must last.
  static std::map<std::string_view, Kind> kinds;
  return kinds[name];
}

}  // namespace

AnyAssetSource::AnyAssetSource(std::string_view kind, Load load) : kind_(kind), load_(std::move(load)) {
  KindOf(kind_).sources.push_back(this);
  KindOf(kind_).loaded.clear();  // assets of the new source take precedence over those of older ones
}

AnyAssetSource::~AnyAssetSource() {
  std::erase(KindOf(kind_).sources, this);
  KindOf(kind_).loaded.clear();
}

std::shared_ptr<void> LookUpAsset(std::string_view kind, std::string_view name) {
  Kind& assets = KindOf(kind);
  if (const auto known = assets.loaded.find(name); known != assets.loaded.end())
    if (auto asset = known->second.lock()) return asset;
  const auto sources = assets.sources;  // loading may add new sources
  for (size_t i = sources.size(); i-- > 0;) {
    auto asset = sources[i]->load_(name);
    if (!asset) continue;
    assets.loaded.insert_or_assign(std::string(name), asset);
    return asset;
  }
  return nullptr;
}

void LogMissingAsset(std::string_view kind, std::string_view name) { Log::Error("no {} is called {}", kind, name); }
