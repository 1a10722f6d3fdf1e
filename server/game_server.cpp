#include "server/game_server.h"

#include "core/log.h"
#include "core/text.h"
#include "data/master/override_table.h"
#include "data/master/surroundings.h"
#include "net/api_paths.h"
#include "server/base/players.h"
#include "server/boot/maker_id.h"
#include "server/boot/new_player.h"
#include "server/endpoint.h"
#include "server/events/events.h"

namespace Server {

namespace {

std::string HeaderOf(const ServerRequest& request, std::string_view name) { return request.headers.Get(name); }

// The version that a header names; none if the device has downloaded nothing.
std::optional<int> VersionIn(const ServerRequest& request, std::string_view header) {
  constexpr std::string_view notDownloaded = "99999999";  // a client in its first minutes sends this for a version
  const std::string version = HeaderOf(request, header);
  if (version.empty() || version == notDownloaded) return std::nullopt;
  return Strings::ToInt(version).value_or(0);
}

void CheckFiles(const ServerRequest& request, Master& master) {
  constexpr int highest = 2'000'000'000;  // leaves room for higher ones
  const auto files = VersionIn(request, "x-filever"), data = VersionIn(request, "x-masterver");
  // The device has files of another server, and nobody can tell which ones.
  if (files > master.FilesVersion() && files < highest) master.RenewAll(*files);
  Require((!files || files >= master.FilesVersion()) && (!data || data == master.Version()),
          "the client's files are of another version", NewFiles);
}

// Whether requests to this endpoint are refused when there are new files or purchases to tell. Reports and edits are
// always accepted: the client's next other request tells it.
bool HearsOfNews(const Endpoint& endpoint) {
  return endpoint.by == By::Player && !Manager::Is(endpoint.path, Manager::dont_check) &&
         !Manager::Is(endpoint.path, Manager::is_edit);
}

// Only the device that a player signed up or took the game over with may speak for them.
void AnswerDevice(const Endpoint& endpoint, const ServerRequest& request, Call& call) {
  const bool isKnown = !call.player.uid.empty(), isTheirs = isKnown && call.player.did == call.did;
  if (endpoint.by == By::Player) {
    Require(isKnown, "unknown player", UnknownPlayer);
    Require(isTheirs, "the player has moved to another device", MovedToOtherDevice);
  }
  if (HearsOfNews(endpoint)) CheckFiles(request, call.master);
  if (isTheirs) {
    endpoint.Answer(call);
    if (HearsOfNews(endpoint) && endpoint.storeNews == StoreNews::MayInterrupt) RequireNoStoreNews(call);
    return;
  }
  Player nobody;
  Call anonymous = call.For(nobody);
  endpoint.Answer(anonymous);
  call.reply = anonymous.reply;
}

// Also in a retry: the player may have seen more since the first attempt.
void NoteSeen(const std::string& names, Call& call) {
  if (call.player.uid.empty() || call.player.did != call.did) return;
  for (const std::string_view name : Strings::Split(names, ","))
    if (!name.empty()) call.seen.emplace_back(name);
  if (!call.seen.empty()) RunHooks(When::Seen, call);
}

// A retry gets the reply of the first attempt and does nothing. That reply is saved in the call's own transaction.
void AnswerOnce(const Endpoint& endpoint, const ServerRequest& request, Call& call) {
  const std::string key = HeaderOf(request, "idempotency-key");
  const bool isKept = !key.empty() && !request.path.starts_with("debug/");  // those replies hold secrets
  if (!isKept) return AnswerDevice(endpoint, request, call);
  const RequestId id{HeaderOf(request, "x-uid"), call.did, request.path + " " + key};
  if (std::optional<Json> first = call.players.FindReply(id)) {
    call.reply = std::move(*first);
    return;
  }
  AnswerDevice(endpoint, request, call);
  call.players.KeepReply(id, call.reply, call.now);
}

Json ReadBody(const Bytes& text) {
  OrError<Json> body = text.empty() ? Json::Object() : Json::Parse(text);
  if (!body) throw Refusal{body.error(), WrongInput};
  Require(body->IsObject(), "the body is no object", WrongInput);
  return std::move(*body);
}

// The exception that is being handled. Those that bad input can't explain are logged as errors.
Refusal CaughtRefusal() try { throw; } catch (const Refusal& refusal) {
  return refusal;
} catch (const JsonError& error) {
  return {error.what(), WrongInput};
} catch (const std::exception& error) {
  Log::Error("server: {}", error.what());
  return {error.what()};
}

}  // namespace

constexpr const char *turnName = "event", *formerName = "former_events";

static std::optional<Calendar::Turn> KeptTurn(Players& players, DateTime now) {
  if (const std::string turn = players.Kept(turnName); !turn.empty())
    return FromJson<Calendar::Turn>(Json::Parse(turn).value());
  const auto round = DateTime::Parse(players.Kept("events_since"));  // what former versions kept
  return round ? std::optional(Calendar::TurnOfFormerRound(now, *round)) : std::nullopt;
}

GameServer::GameServer(const std::string& playersFile, const std::filesystem::path& contentFolder)
    : players_(std::make_unique<Players>(playersFile)),
      master_(std::make_unique<Master>(contentFolder)),
      chance_(int(SecureNumber())),
      clockAhead_(TimeSpan::FromHours(9)) {}

GameServer::~GameServer() = default;

// ---- answering

static bool IsCheat(const Endpoint& endpoint) {
  return endpoint.by == By::Player && endpoint.path.starts_with("debug/");
}

// Developers order battles, stages and forms by members of usual requests.
static bool HasCheat(const Json& body) {
  return std::ranges::any_of(body.Members(), [](const auto& member) { return member.first.starts_with("debug_"); });
}

ServerReply GameServer::Answer(const ServerRequest& request) {
  const std::lock_guard lock(mutex_);
  ServerReply reply{.time = ToJson(Now()).String()};
  const Endpoint* endpoint = FindEndpoint(request.path);
  if (!endpoint || endpoint->by == By::Walk || (!allowsCheats_ && IsCheat(*endpoint))) {
    Log::Warning("{}: there is no such endpoint", request.path);
    reply.httpStatus = 404;
    reply.body = ReplyWith(WrongInput).Write();
    return reply;
  }
  Reply(request, reply, [&](const Json& body) {
    Require(allowsCheats_ || !HasCheat(body), "only developers may order that", WrongInput);
    if (hasReleased_ && !Manager::Is(request.path, Manager::answers_refusal)) CheckFiles(request, *master_);
    const DateTime now = allowsCheats_ && body.Has("_setTime") ? FromJson<DateTime>(body["_setTime"]) : Now();
    return Run(HeaderOf(request, "x-uid"), HeaderOf(request, "x-did"), body, now,
               [&](Call& call) {
                 call.key = HeaderOf(request, "idempotency-key");
                 NoteSeen(HeaderOf(request, "x-seen"), call);
                 AnswerOnce(*endpoint, request, call);
               })
        .Write();
  });
  return reply;
}

void GameServer::Reply(const ServerRequest& request, ServerReply& reply,
                       const std::function<Bytes(const Json& body)>& answer) try {
  reply.body = answer(ReadBody(request.body));
} catch (...) {
  const Refusal refusal = CaughtRefusal();
  Log::Warning("{}: status {}, {}", request.path, int(refusal.status), refusal.reason);
  reply.httpStatus = 400;
  reply.body = ReplyWith(refusal.status).Set("debug", Json::Object({{"message", refusal.reason}})).Write();
}

// What a rule that both sides share gets to know in a call.
static Manager::Surroundings SurroundingsAt(DateTime now, const OverrideTable& overrides) {
  const auto log = [](const std::string& text) { Log::Error("server: {}", text); };
  return {.now = [now] { return now; },
          .overrides = [&overrides]() -> const OverrideTable& { return overrides; },
          .reportMissingRow =
              [](std::string_view errNum) {
                throw std::out_of_range(fmt::format("a table lacks a row: error {}", errNum));
              },
          .displayLog = log,
          .openErrorWindow = log};
}

Json GameServer::Run(const std::string& uid, const std::string& did, const Json& body, DateTime now,
                     const std::function<void(Call&)>& rule) {
  RefreshMaster();
  const Manager::OwnSurroundings surroundings(SurroundingsAt(now, master_->Table<OverrideTable>()));
  Random chance = chance_;  // a refused call leaves chance_ as it is
  Json reply;
  players_->Transact([&] {
    Player nobody;
    Player* const known = players_->Find(uid);
    Call call({body, did, now, chance, *master_, *players_}, known ? *known : nobody);
    rule(call);
    reply = std::move(call.reply);
  });
  // A new seed, so that nobody can work out the next call's random numbers from a reply.
  chance_ = isSeeded_ ? chance : Random(int(SecureNumber()));
  return reply;
}

// ---- the calendar of events

bool GameServer::AreEventsOn() {
  if (!turn_)
    if (const auto kept = KeptTurn(*players_, Now())) KeepTurn(*kept);
  return turn_.has_value();
}

void GameServer::RefreshMaster() {
  if (AreEventsOn()) KeepTurn(Calendar::TurnAt(Now(), *turn_));
  master_->Refresh(turn_ ? Calendar::RoundOf(*turn_) - Calendar::FirstDay() : TimeSpan(), delays_);
}

// What the calendar has when it is first turned on counts as had.
static std::set<int> FormerEvents(Players& players) {
  const std::string kept = players.Kept(formerName);
  if (kept.empty()) return {std::begin(Calendar::events), std::end(Calendar::events)};
  return FromJson<std::set<int>>(Json::Parse(kept).value());
}

void GameServer::KeepTurn(const Calendar::Turn& turn) {
  const std::optional<Calendar::Turn> last = std::exchange(turn_, turn);
  if (last == turn) return;
  players_->Keep(turnName, ToJson(turn).Write());
  std::set<int> former = FormerEvents(*players_);
  if (last) former.insert(last->event);
  players_->Keep(formerName, ToJson(former).Write());
  delays_ = Calendar::DelaysOfNewEvents(turn, former);
}

void GameServer::TurnOnEvents(const std::string& kind) {
  const std::lock_guard lock(mutex_);
  const DateTime today = DayOf(Now());
  const bool wereOn = AreEventsOn();
  if (!wereOn) KeepTurn({Calendar::events[0], today});
  RefreshMaster();
  if (kind.empty()) return;
  const std::set<EventId> asked = EventsOfKind(*master_, kind);
  if (!wereOn || !asked.contains(EventId(turn_->event))) KeepTurn({int(*asked.begin()), today});
}

void GameServer::KeepFileVersions(const std::string& file) {
  const std::lock_guard lock(mutex_);
  master_->KeepVersions(file);
}

Bytes GameServer::FileList() {
  const std::lock_guard lock(mutex_);
  RefreshMaster();
  return master_->FileList();
}

Bytes GameServer::MasterData() {
  const std::lock_guard lock(mutex_);
  RefreshMaster();
  return master_->File();
}

int GameServer::MasterVersion() {
  const std::lock_guard lock(mutex_);
  RefreshMaster();
  return master_->Version();
}

// ---- for walks and tests

Json GameServer::Arrange(const std::string& uid, const std::function<void(Call&)>& rule, const Json& body) try {
  const std::lock_guard lock(mutex_);
  return Run(uid, "", body, Now(), [&](Call& call) {
    Require(call.player.uid == uid, "unknown player");
    rule(call);
  });
} catch (const Refusal& refusal) {
  throw std::runtime_error(refusal.reason);
}

std::string GameServer::AddPreparedPlayer(const std::string& name, const std::string& did) {
  std::string uid;
  Arrange("", [&](Call& call) { uid = AddPrepared(call, name, did).uid; });
  return uid;
}

DateTime GameServer::Now() {
  const std::lock_guard lock(mutex_);
  const int64_t ticks = (DateTime::UtcNow() + clockAhead_).Ticks();
  return DateTime(ticks - ticks % TimeSpan::ticksPerSecond);
}

void GameServer::SetNow(DateTime now) {
  const std::lock_guard lock(mutex_);
  clockAhead_ = now - DateTime::UtcNow();
}

void GameServer::Seed(int seed) {
  const std::lock_guard lock(mutex_);
  chance_ = Random(seed);
  isSeeded_ = true;
}

void GameServer::Release() {
  const std::lock_guard lock(mutex_);
  RefreshMaster();
  master_->Release();
  hasReleased_ = true;
}

}  // namespace Server
