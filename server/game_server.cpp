#include "server/game_server.h"

#include <cctype>

#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/log.h"
#include "server/endpoint.h"

namespace Server {

namespace {

std::vector<const Endpoint*>& Endpoints() {
  static std::vector<const Endpoint*> endpoints;
  return endpoints;
}

constexpr std::string_view notDownloaded = "99999999";  // a client in its first minutes sends this for a version

// By the list that clients get, so that a new build of the content counts at once.
MasterVersion VersionsOf(const std::filesystem::path& content) {
  MasterVersion versions;
  const std::string file = content / "Tables/Z8FileAssetList.z8dedo";
  const OrError<Bytes> list = Deflate::Unpack(Files::Read(file).value_or(""));
  for (const AssetInfo& info : ReadAssetList(list.value_or("")).value_or(std::vector<AssetInfo>())) {
    versions.files = std::max(versions.files, info.ver);
    if (info.filename == "Z8MasterData") versions.masterData = info.ver;
  }
  return versions;
}

std::string HeaderOf(const ServerRequest& request, std::string_view name) {
  const std::string* value = request.headers.Find(name);
  return value ? *value : "";
}

// The player who asks. Only the device that they signed up or took the game over with may speak for them.
Player Identify(const ServerRequest& request, Players& players, By by) {
  std::optional<Player> player = players.Find(HeaderOf(request, "x-uid"));
  const bool isTheirs = player && player->did == HeaderOf(request, "x-did");
  if (isTheirs) return std::move(*player);
  if (by == By::Player) throw Refusal{player ? MovedToOtherDevice : UnknownPlayer};
  return {};
}

void CheckFiles(const ServerRequest& request, const MasterVersion& versions) {
  const auto isOld = [&](std::string_view header, int version) {
    const std::string known = HeaderOf(request, header);
    return !known.empty() && known != notDownloaded && known != std::to_string(version);
  };
  if (isOld("x-filever", versions.files) || isOld("x-masterver", versions.masterData)) throw Refusal{NewFiles};
}

// The game's days are Japan's.
DateTime ServerTime() { return DateTime::UtcNow() + TimeSpan::FromHours(9); }

constexpr const char* timePattern = "yyyy-MM-dd HH:mm:ss";

Json ReplyWith(int status) {
  Json reply = Json::Object({{"status", status}});
  if (status == Maintenance)
    reply.Set("mainte", Json::Object({{"message1", "ただいまお手入れ中です"},
                                      {"message2", "星あかりをみがいています。\nもうしばらくお待ちください。"},
                                      {"message3", "終わりしだい、物語のつづきをひらけます。"}}));
  return reply;
}

void Spoil(ServerReply& reply, const BadAnswer& bad) {
  if (bad.IsWhole()) reply.body = bad.body.value_or("");
  if (bad.status) reply.body = ReplyWith(*bad.status).Write();
  if (bad.httpStatus) reply.httpStatus = *bad.httpStatus;
  if (bad.withoutTime) reply.time.clear();
  reply.isCut = bad.isCut;
  reply.delay = std::chrono::duration<double>(bad.delay);
}

}  // namespace

Endpoint::Endpoint(const char* path, By by, Answer answer) : path(path), by(by), answer(answer) {
  Endpoints().push_back(this);
}

const Endpoint* FindEndpoint(std::string_view path) {
  const auto found = std::ranges::find(Endpoints(), path, [](const Endpoint* e) { return std::string_view(e->path); });
  return found == Endpoints().end() ? nullptr : *found;
}

BadAnswer BadAnswer::FromJson(const Json& json) {
  BadAnswer answer{.path = json.String("path", ""), .times = json.Int("times", 1)};
  if (json.Has("status")) answer.status = json.Int("status");
  if (json.Has("httpStatus")) answer.httpStatus = json.Int("httpStatus");
  if (json.Has("body")) answer.body = json.String("body");
  answer.withoutTime = json.Bool("withoutTime", false);
  answer.isCut = json.Bool("isCut", false);
  answer.delay = json.Number("delay", 0.);
  return answer;
}

GameServer::GameServer(const std::string& playersFile, std::filesystem::path contentFolder)
    : players_(std::make_unique<Players>(playersFile)), content_(std::move(contentFolder)) {}

GameServer::~GameServer() = default;

void GameServer::AnswerBadly(BadAnswer answer) {
  const std::lock_guard lock(mutex_);
  badAnswers_.push_back(std::move(answer));
}

std::vector<ServerRequest> GameServer::LastRequests() {
  const std::lock_guard lock(mutex_);
  return requests_;
}

std::optional<BadAnswer> GameServer::TakeBadAnswer(const std::string& path) {
  const auto fits = [&](const BadAnswer& answer) {
    if (answer.path.empty()) return !path.starts_with("content/");
    return answer.path == path || (answer.path.ends_with('/') && path.starts_with(answer.path));
  };
  const auto found = std::ranges::find_if(badAnswers_, fits);
  if (found == badAnswers_.end()) return std::nullopt;
  const BadAnswer answer = *found;
  if (--found->times <= 0) badAnswers_.erase(found);
  return answer;
}

Json GameServer::ReplyTo(const ServerRequest& request, int& httpStatus) {
  const auto refuse = [&](int status, std::string_view reason) {
    Log::Warning("{}: status {}, {}", request.path, status, reason);
    httpStatus = 400;
    return Json::Object({{"status", status}, {"debug", Json::Object({{"message", reason}})}});
  };
  const Endpoint* endpoint = FindEndpoint(request.path);
  if (!endpoint) {
    httpStatus = 404;
    return Json::Object({{"status", int(WrongInput)}});
  }
  try {
    const Json body = request.body.empty() ? Json::Object() : Json::Parse(request.body).value();
    const MasterVersion versions = VersionsOf(content_);
    Player player = Identify(request, *players_, endpoint->by);
    if (endpoint->by == By::Player) CheckFiles(request, versions);
    const std::string did = HeaderOf(request, "x-did");
    Call call{body, did, *players_, player, ServerTime(), versions};
    const Json answer = endpoint->answer(call);
    if (!player.uid.empty()) players_->Save(player);
    Json reply = Json::Object({{"status", int(Ok)}});
    for (const auto& [name, value] : answer.Members()) reply.Set(name, value);
    return reply;
  } catch (const Refusal& refusal) {
    return refuse(refusal.status, "refused");
  } catch (const JsonError& error) {
    return refuse(WrongInput, error.what());
  } catch (const std::bad_expected_access<std::string>& error) {
    return refuse(WrongInput, error.error());
  }
}

ServerReply GameServer::Answer(const ServerRequest& request) {
  const std::lock_guard lock(mutex_);
  constexpr size_t mostKept = 100;
  if (requests_.size() == mostKept) requests_.erase(requests_.begin());
  requests_.push_back(request);
  ServerReply reply;
  reply.time = ServerTime().ToText(timePattern);
  const std::optional<BadAnswer> bad = TakeBadAnswer(request.path);
  if (!bad || !bad->IsWhole()) reply.body = ReplyTo(request, reply.httpStatus).Write();
  if (bad) Spoil(reply, *bad);
  return reply;
}

bool GameServer::SpoilContent(const std::string& path, ServerReply& reply) {
  const std::lock_guard lock(mutex_);
  const std::optional<BadAnswer> bad = TakeBadAnswer(path);
  if (bad) Spoil(reply, *bad);
  return bad.has_value();
}

}  // namespace Server
