/*
 * Connects the manager to the list of network files and to the dates that depend on the server's
 * clock. Work on the list and the downloads is passed on to Downloads, which also serves the asset
 * cache. Until a list is there, the version counts as 0 and the next reservation as infinitely far
 * away.
 */
#include "resources/resource_manager.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "net/account_api.h"
#include "resources/assets/downloads.h"
#include "resources/assets/lasting_task.h"
#include "resources/assets/reservations.h"
#include "resources/cache/asset_cache.h"

namespace Manager {

static const KnownComponent<ResourceManager> knownResourceManager;

// The cache receives a reference to downloads, so downloads has to stay declared before cache in
// the class: members are built in that order and destroyed in reverse.
ResourceManager::ResourceManager()
    : downloads(std::make_unique<Downloads>(*this)), cache(std::make_unique<AssetCache>(*this, *downloads)) {}
// Defined here because the header only declares Downloads and AssetCache, and unique_ptr needs the
// full classes to delete them.
ResourceManager::~ResourceManager() = default;

// ---- the list of all files, and what is new

Task<bool> ResourceManager::InitFileList() { return LastingTask(*this, downloads->PrepareList(false)); }

bool ResourceManager::IsFileListInitialized() const { return downloads->List().has_value(); }

void ResourceManager::LoadFileList(Callback<float> callback) { StartTask(downloads->RenewList(std::move(callback))); }

int ResourceManager::GetDownloadFileCount() const { return int(downloads->FilesToCome()); }
int ResourceManager::GetDownlaodVar() const { return downloads->List() ? downloads->List()->maxVer : 0; }
void ResourceManager::StartDownloadResources() { downloads->StartDownloadResources(); }
void ResourceManager::TsuikaDoujiDownload() { downloads->TsuikaDoujiDownload(); }

bool ResourceManager::CheckNextReservationDate() const { return ServerNow() >= Reservations::NextDate(); }

void ResourceManager::SaveNextReservationDate() {
  Reservations::SaveNextDate(downloads->List() ? downloads->List()->NextReservationDate() : DateTime::Max);
}

// The time left turns negative once the access has ended, so an expired token is reported just
// like one about to expire.
bool ResourceManager::NeedsDevS3Token() const {
  const TimeSpan left = s3TokenExpirationTime - ServerNow();
  return left.TotalMinutes() < S3SecretAPI::RetryTime;
}

void ResourceManager::Describe(Description& d) {
  using T = ResourceManager;
  d.OptionalMembers<&T::LoadWindow, &T::load_message, &T::total_bar, &T::total_bar_text, &T::download_single_bar,
                    &T::download_single_bar_text, &T::download_total_bar, &T::download_total_bar_text>();
}

}  // namespace Manager
