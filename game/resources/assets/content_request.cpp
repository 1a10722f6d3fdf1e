#include "resources/assets/content_request.h"

#include "engine/time.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "resources/assets/ask_to_retry.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"
#include "util/servers/signing.h"

namespace Manager {

bool HasNoSuchFile(const HttpRequest& reply) {
  return reply.Status() == 400 || reply.Status() == 403 || reply.Status() == 404;
}

// Waits for the reply, however slow it is. Returns false if no byte has arrived for ten seconds.
static Task<bool> Arrive(std::shared_ptr<HttpRequest> request, std::function<void(float)> showProgress) {
  constexpr double longestStandstill = 10;
  double progress = 0, since = Time::Real();
  while (!request->Done()) {
    if (request->Progress() > progress) {
      progress = request->Progress();
      since = Time::Real();
      showProgress(float(progress));
    }
    if (Time::Real() - since > longestStandstill) co_return false;
    co_await NextFrame();
  }
  co_return true;
}

namespace {
// Counts the failed attempts in a row. Both functions return whether there shall be another attempt, and wait until it
// is due.
class Attempts {
 public:
  Task<bool> AfterStandstill() {
    constexpr int mostStandstills = 5;
    if (standstills_ >= mostStandstills || (!IsDownloadScene() && !Device().HasNetwork())) {
      standstills_ = 0;
      co_return co_await AskToRetry("02318", "通信エラーが発生しました\n電波状況を確認し再度お試しください");
    }
    ++standstills_;
    co_await NextFrame();
    co_return true;
  }

  // The download scene retries without asking, with exponential backoff; the first retry comes at once.
  Task<bool> AfterFailure() {
    standstills_ = 0;
    if (!IsDownloadScene())
      co_return co_await AskToRetry("01007",
                                    "ダウンロードに失敗しました\n通信環境と本体の空き容量を確認し\n再度お試しください");
    constexpr double longestPause = 15;
    co_await RealSeconds(std::exchange(pause_, std::min(pause_ * 2 + 1, longestPause)));
    co_return true;
  }

 private:
  static bool IsDownloadScene() { return SceneManager::Instance()->actualScene == "Download"; }

  int standstills_ = 0;
  double pause_ = 0;
};
}  // namespace

// Renews the access to the development servers' files if it has ended. Returns false if that failed.
static Task<bool> GainAccess() {
  if (!Util::IsDevelopmentEnvironment() || !ResourceManager::Instance()->NeedsDevS3Token()) co_return true;
  co_return co_await ApiManager::Instance()->PostAsync(S3SecretAPI()) == ApiManager::APIResult::Success;
}

Task<std::shared_ptr<HttpRequest>> RequestContent(std::string address, std::function<void(float)> showProgress,
                                                  std::function<bool()> isNeeded) {
  Attempts attempts;
  while (true) {
    if (!co_await GainAccess()) co_return nullptr;
    std::shared_ptr<HttpRequest> request =
        Http::Get(address, Util::IsDevelopmentEnvironment() ? SecurityUtil::GetSecurityHeader(address) : HttpHeaders());
    const bool hasArrived = co_await Arrive(request, showProgress);
    if (!hasArrived) request->Abort();
    if (request->Error().empty() || HasNoSuchFile(*request) || !isNeeded()) co_return request;
    request.reset();
    Debug::LogWarningFormat("{}: {}", address, hasArrived ? "the download has failed" : "nothing has come for a while");
    if (!co_await (hasArrived ? attempts.AfterFailure() : attempts.AfterStandstill())) co_return nullptr;
  }
}

}  // namespace Manager
