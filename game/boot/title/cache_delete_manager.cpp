/*
 * Leads the player through three windows: the question, the progress and the notice of completion.
 * OK starts a task that clears the cache and fills progressBar, from which OnUpdate takes the
 * percentage.
 */
#include "boot/title/cache_delete_manager.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/player_waits.h"
#include "framework/windows/z8_window.h"
#include "resources/resource_manager.h"
#include "util/storage/user_data.h"

static const KnownComponent<CacheDeleteManager> knownCacheDeleteManager;

void CacheDeleteManager::Open(std::function<void()> closeAction) {
  Begin(std::move(closeAction));
  Show(*win, [this] { Finish(); });
}

void CacheDeleteManager::OnClickOKButton() {
  progressBar->SetFillAmount(0);
  // The empty action makes taps on the curtain do nothing, so the dialog can't be left while files
  // are being deleted.
  Show(*progressWin, {});
  StartTask(DeleteCache());
}

Task<> CacheDeleteManager::DeleteCache() {
  // Lives in the coroutine, so it lasts across the co_await until the task ends.
  const PlayerWaits untilDeleted;
  co_await Manager::ResourceManager::Instance()->ClearCache(progressBar);
  Util::CacheDelete();
  Show(*completeWin, [this] { Finish(); });
}

void CacheDeleteManager::OnUpdate() {
  // A fill of 0.256 gives "26%".
  progressPercent->SetText(fmt::format("{:.0f}%", progressBar->FillAmount() * 100));
}

void CacheDeleteManager::Describe(Description& d) {
  using T = CacheDeleteManager;
  d.Members<&T::win, &T::progressWin, &T::completeWin, &T::progressBar, &T::progressPercent>();
  d.Members<&T::OnClickOKButton, &T::OnClickCancelButton, &T::OnClickCompleteOKButton>();
}
