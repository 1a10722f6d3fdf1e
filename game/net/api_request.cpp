#include "net/api_request.h"

#include "core/json_place.h"
#include "core/random.h"
#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "data/home/present_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/scenario_select_info.h"
#include "engine/app/app.h"
#include "net/api_paths.h"
#include "net/received_rewards.h"
#include "net/seen_replies.h"
#include "resources/assets/ask_to_retry.h"
#include "resources/day_change.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"

namespace Manager {

namespace {

struct OpenRequest {
  OpenRequest() { ++count; }
  ~OpenRequest() { --count; }
  // Outlives accounts: requests leave it as they end.
  inline static int count = 0;
};

constexpr double timeout = 30;
// Outlives accounts: the title cancels it, and with it all open requests.
CancelSource untilTitle;

}  // namespace

bool ApiRequest::IsAnyOpen() { return OpenRequest::count > 0; }
void ApiRequest::EndAll() {
  std::exchange(untilTitle, {}).Cancel();
  SeenReplies::BeginAnew();
}

Task<> ApiRequest::Run(ApiRequest request) {
  request.idempotencyKey = fmt::format("{:08x}{:08x}{:08x}", SecureNumber(), SecureNumber(), SecureNumber());
  Result result = Result::Failure;
  const OpenRequest counted;
  const CancelToken end = request.api->Is(is_of_device) ? CancelToken() : untilTitle.Token();
  try {
    do result = co_await request.ConnectServer().With(end);
    while (result == Result::Retry);
  } catch (const Cancelled&) {
    co_return request.manager.ShowConnecting(false);
  } catch (const std::exception& error) {  // usually a reply without a member that the record requires
    Debug::LogErrorFormat("APIクライアントエラー:{}: {}", request.api->ApiName(), error.what());
    ErrorManager::Instance()->FatalError("1113", "", false, &error);
  }
  request.result.Give(result);
}

// ---- sending

static OrError<int> StatusOf(const OrError<Json>& reply) {
  if (!reply) return std::unexpected(reply.error());
  try {
    return reply->Int("status");
  } catch (const JsonError& error) {
    return std::unexpected(error.what());
  }
}

// Keeps the request alive until it is done, even if nobody waits for its reply any more.
static Task<> KeepUntilDone(std::shared_ptr<HttpRequest> request) {
  const App::Errand errand;
  co_await Until([&request] { return request->Done(); });
}

Task<ApiRequest::Result> ApiRequest::ConnectServer() {
  const bool wasReview = Util::isReview();
  const double start = Time::Real();
  seen = SeenReplies::Lately();
  const std::shared_ptr<HttpRequest> request = Http::Post(Util::API_URL() + api->ApiName(), Body(), Headers(), timeout);
  StartGlobalTask(KeepUntilDone(request));
  manager.ShowConnecting(true);
  co_await Until([&request] { return request->Done(); });
  manager.ShowConnecting(false);
  seconds = Time::Real() - start;

  const OrError<Json> reply = Json::Parse(request->Body());
  const OrError<int> status = StatusOf(reply);
  if (!HasReply(*request, status.has_value())) co_return co_await ConnectionFailed(request);
  // While the notice of a new day is open, replies have to wait: nothing new may begin before the title, which then
  // ends these requests.
  while (IsDayOver() && !api->Is(is_of_device)) co_await NextFrame();
  if (status) co_return co_await Route(Status(*status), *reply, request->Header("x-time"), wasReview);
  // The reply's text isn't logged, because it may hold part of a secret.
  Debug::LogErrorFormat("{}: a reply of {} bytes can't be read: {}", api->ApiName(), request->Body().size(),
                        status.error());
  const bool isCutOff = request->Status() == 200 && !request->Error().empty();
  co_return isCutOff ? co_await ConnectionFailed(request) : Fail("1003");
}

std::string ApiRequest::Body() {
  const std::string text = api->GetDataToSend();
  const std::optional<DateTime> time = manager.DeveloperTime();
  if (!time) return text;
  Json body = text.empty() ? Json() : Json::Parse(text).value();
  return body.Set("_setTime", time->ToText("yyyy-MM-dd HH:mm:ss")).Write();
}

HttpHeaders ApiRequest::Headers() const {
  const bool hasFiles = TutorialUtil::TutorialEnd();
  const auto version = [&](int number) { return hasFiles ? std::to_string(number) : "99999999"; };
  HttpHeaders headers{
      {"x-did", api->DeviceId()},
      {"x-uid", Util::Uid()},
      {"x-appver", Util::Version()},
      {"x-filever", version(Util::FileVer())},
      {"x-masterver", version(Util::MasterDataVer())},
      {"x-os", Util::isIOS ? "ios" : "android"},
  };
  const bool isForDevelopers = isAwaited || Util::IsDev() || Util::IsTest();
  if (Util::IsDevelopmentEnvironment() && isForDevelopers)
    headers["Authorization"] = Util::BuildSetting("DEBUG_PASSWORD");
  headers["Idempotency-Key"] = idempotencyKey;
  if (!seen.empty()) headers["x-seen"] = seen;
  return headers;
}

// ---- the reply

// Returns whether the response holds a reply of the game server. An HTTP error may, too, and then the reply's status
// tells the reason: always with 400, and with 503 if the game server itself has sent it, not a proxy.
bool ApiRequest::HasReply(const HttpRequest& request, bool hasStatus) const {
  if (request.NetworkError()) return !isAwaited && request.Status() == 200;
  return isAwaited || !request.HttpError() || request.Status() == 400 || (request.Status() == 503 && hasStatus);
}

// Refusals to which the client reacts with another request.
static bool LeadsToCall(Status status) {
  return status == Status::NewFiles || status == Status::PurchaseArrived || status == Status::CodeArrived;
}

Task<ApiRequest::Result> ApiRequest::Route(Status status, Json reply, std::string server_time, bool wasReview) {
  if (status == Status::UseReviewServer && !wasReview) {
    Util::SetReviewURL();
    if (isAwaited) before_title = false;
    co_return Result::Retry;
  }
  const bool isRefused = status != Status::Ok && status != Status::Ok200008;
  if (isRefused) Debug::LogWarningFormat("{}: refused with status {}", api->ApiName(), int(status));
  if (isRefused && !before_title) {
    if (Is(api->ApiName(), answers_refusal) && LeadsToCall(status)) co_return Fail(std::to_string(int(status)));
    failed_callback();
    ErrorManager::Instance()->CheckApiStatusCode(status, &reply);
    co_return Result::Failure;
  }
  DataManager& store = Store();
  if (api->ApiName() == "game/home" && !store.end_loadMasterData && !co_await store.LoadMasterDataOrFail()) {
    failed_callback();
    co_return Result::Failure;
  }
  co_return co_await SuccessConnect(std::move(reply), std::move(server_time), isRefused);
}

// Sets the game's clock by the reply. If the attempt took longer than its timeout, the device was asleep meanwhile,
// perhaps after the server had replied; so the true time may be later.
static void SetClock(std::string_view replyTime, double seconds) {
  DataManager& store = Store();
  const DateTime known = store.GetAcutalServerTime();
  store.SetServerTime(replyTime);
  const DateTime earliest = store.GetAcutalServerTime();
  store.SetServerTime(std::clamp(known, earliest, earliest.AddSeconds(std::max(0., seconds - timeout))));
}

static bool ShowsPopupsAtOnce(const IAPI& api) {
  const auto& scenes = SceneManager::Instance();
  const bool isTitle = Util::IsDebug() && scenes && scenes->actualScene == "Title";
  return !isTitle && !api.Is(dont_show_popup);
}

Task<ApiRequest::Result> ApiRequest::SuccessConnect(Json reply, std::string server_time, bool isRefused) {
  const std::string& path = api->ApiName();
  if (!isRefused) SeenReplies::ForgetTold(seen);  // a refused request has changed nothing on the server
  if (const auto time = manager.DeveloperTime())
    Store().SetServerTime(*time);
  else
    SetClock(server_time, seconds);

  const bool isEarly = api->Is(dont_resource_check);
  if (isEarly) FillStore(reply, isRefused);
  if (!api->Is(dont_wait_for_list) && !co_await ResourceManager::Instance()->InitFileList()) {
    failed_callback();
    co_return Result::Failure;
  }
  if (!isEarly) FillStore(reply, isRefused);
  Debug::LogFormat("{}: {}", path, isRefused ? "refused" : "done");
  Store().present_info->UpdateFromReply(reply, "sent_presents");
  Features::QueuePopups(std::move(reply), idempotencyKey, ShowsPopupsAtOnce(*api));
  // Only now, after its popups are queued: the player sees them one by one, and the request's screen may show more.
  (path == "game/home" ? SeenReplies::ofHome : SeenReplies::arrived)->push_back(idempotencyKey);
  callback();
  co_return Result::Success;
}

// Stores what the reply to any request may contain, besides what its record reads: rewards, newly opened stories and
// draws.
static void StoreConsequences(const Json& reply) {
  DataManager& store = Store();
  // In the tutorial, before the first download; the home reply fills the store later.
  if (!store.end_loadMasterData) return;
  ReceivedRewards::Collect(reply);
  if (reply.Has("scenario_status")) store.scenario_select_info->UpdateInfo(reply);
  if (reply.Has("main_scenario_exp")) store.main_scenario_exp = MainScenarioExp(reply);
  if (reply.Has("gachas")) store.gacha_info->UpdateInfo(reply);
}

// Status 200008 counts as success, but its reply may lack what the record reads.
void ApiRequest::FillStore(const Json& reply, bool isRefused) {
  try {
    api->SetResponse(reply);
    StoreConsequences(reply);
  } catch (const JsonError& error) {
    if (isRefused) return;
    const std::string place = PlaceIn(reply, error);
    throw JsonError(fmt::format("{}{}{}", error.what(), place.empty() ? "" : " in ", place));
  }
}

// ---- failures

ApiRequest::Result ApiRequest::Fail(std::string_view errNum, std::string_view description, bool home) {
  failed_callback();
  ErrorManager::Instance()->FatalError(errNum, description, home);
  return Result::Failure;
}

static void Report(const std::string& path, const HttpRequest& request) {
  constexpr size_t mostOfBody = 1000;
  const std::string page =
      // Successful replies aren't logged, since they may hold secrets.
      request.HttpError() ? request.Body().substr(0, mostOfBody) : "";
  Debug::LogWarningFormat("{}{}: {}, status {} {}", Util::API_URL(), path, request.Error(), request.Status(), page);
  if (request.HttpError()) Device().AddCrashLine(fmt::format("HTTPError: {} {}", path, request.Error()));
}

Task<ApiRequest::Result> ApiRequest::ConnectionFailed(std::shared_ptr<HttpRequest> request) {
  const std::string& path = api->ApiName();
  Report(path, *request);
  if (before_title) {
    callback();
    co_return Result::Success;
  }
  if (api->Is(dont_retry)) co_return Fail("1101", "処理が正常に行われませんでした。\nホームへ戻ります", true);
  if (api->Is(dont_retry_and_ignore_failure)) {
    failed_callback();
    Debug::LogWarningFormat("API {} 通信失敗。リトライとエラー非対応対象。", path);
    co_return Result::Failure;
  }
  if (request->HttpError()) co_return Fail("9376");
  co_return co_await OfferRetry();
}

Task<ApiRequest::Result> ApiRequest::OfferRetry() {
  constexpr double slow = 19;
  const bool isSlow = seconds > slow + timeSlack;
  const bool isTerms = api->ApiName() == "game/acceptServiceTerm";  // the terms' screen has its own way to try again
  if (isTerms) failed_callback();
  const bool isWanted = co_await AskToRetry(
      isSlow ? "1007" : "1008",
      isSlow ? "接続がタイムアウトしました。\n通信環境の良い状態でプレイしてください。\n"
             : "インターネットに接続できませんでした。\n電波状況の良い場所でもう一度お試しください。\n");
  if (isWanted && !isTerms) co_return Result::Retry;
  isWanted ? retry_callback() : failed_callback();
  co_return Result::Failure;
}

}  // namespace Manager
