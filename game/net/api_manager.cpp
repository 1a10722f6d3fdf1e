/*
 * Decides whether a request may start and runs it as a task of its own. Post and PostAsync both
 * ask MayPost first, then hand the request to ApiRequest::Run; Post passes callbacks along, while
 * PostAsync waits for an answer. A refused request is dropped unless its path is marked as an
 * edit. The connecting overlay and the developers' clock are kept here too.
 */
#include "net/api_manager.h"

#include "core/json.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "framework/windows/loading_curtain.h"
#include "net/api_paths.h"
#include "net/api_request.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"

namespace Manager {

static const KnownComponent<ApiManager> knownApiManager;

void ApiManager::Describe(Description& d) { d.Members<&ApiManager::connecting>(); }

// ---- requests

// Sends what the player has just arranged, even if a dialog makes them leave. Nobody waits for the reply then.
static void SendIfEdit(ApiManager& manager, const ApiRecord& api) {
  if (Is(api->ApiName(), is_edit)) manager.StartTask(ApiRequest::Run({.manager = manager, .api = api}));
}

void ApiManager::Post(ApiRecord send_api, Callback<> callback, Callback<> failed_callback, bool before_title,
                      Callback<> retry_callback) {
  // After a refusal none of the callbacks runs, not even failed_callback, so a caller can't rely
  // on them to tidy up.
  if (!MayPost(send_api->ApiName())) return SendIfEdit(*this, send_api);
  StartTask(ApiRequest::Run({.manager = *this,
                             .api = std::move(send_api),
                             .before_title = before_title,
                             .callback = std::move(callback),
                             .failed_callback = std::move(failed_callback),
                             .retry_callback = std::move(retry_callback)}));
}

Task<ApiManager::APIResult> ApiManager::PostAsync(ApiRecord send_api, bool before_title) {
  if (!MayPost(send_api->ApiName())) {
    SendIfEdit(*this, send_api);
    // Cancel doesn't mean that nothing was sent: an edit is on its way by now, and its result is
    // not reported.
    co_return APIResult::Cancel;
  }
  const Answer<APIResult> result;
  StartTask(ApiRequest::Run({.manager = *this,
                             .api = std::move(send_api),
                             .before_title = before_title,
                             .isAwaited = true,
                             .result = result}));
  co_return co_await result;
}

// Returns false if the player has to return to the title or to download files first. A dialog has told them so.
bool ApiManager::MayPost(const std::string& path) {
  if (!Is(path, dont_check)) {
    if (SceneManager::Instance()->DateChangeCheck()) return false;
    constexpr int hasFiles = 2;
    // Before the tutorial reaches 2, new files don't hold a request back.
    if (TutorialUtil::TutorialValue() >= hasFiles && ResourceManager::Instance()->CheckNextReservationDate()) {
      ErrorManager::Instance()->CheckApiStatusCode(Status::NewFiles);
      return false;
    }
  }
  // Set only for requests that pass, so an edit sent after a refusal doesn't change the key.
  Device().SetCrashKey("API", path);
  return true;
}

// ---- the overlay, which all requests share

void ApiManager::ShowConnecting(bool on) {
  connecting->SetActive(on);
  const auto& scenes = SceneManager::Instance();
  scenes->loading_text->SetText(on ? "Connecting..." : "Now Loading...");
  const bool isSceneLoading = scenes->GetCurtain() && scenes->GetCurtain()->object.IsActive();
  // The loading window is shared with scene changes. While the curtain is active, the end of a
  // request must not hide it.
  if (on || !isSceneLoading) scenes->loading_win->SetActive(on);
}

bool ApiManager::IsAPIConnecting() const { return connecting && connecting->IsActive(); }

// ---- the developers' clock

DateTime ApiManager::dev_set_time() const {
  // Min means that no time is set, so it is returned as it is; with the elapsed time added it
  // would look like a real one. Otherwise the clock runs on: set to 12:00 at 9:00, it gives 12:05
  // at 9:05.
  if (_dev_set_time == DateTime::Min) return DateTime::Min;
  return _dev_set_time + (DateTime::Now() - _setting_time);
}

void ApiManager::SetDevSetTime(DateTime time) {
  // Both values belong together, as the elapsed time is counted from _setting_time.
  _dev_set_time = time;
  _setting_time = DateTime::Now();
}

std::optional<DateTime> ApiManager::DeveloperTime() const {
  const DateTime time = dev_set_time();
  return Util::IsDevelopmentEnvironment() && time != DateTime::Min ? std::optional(time) : std::nullopt;
}

}  // namespace Manager
