/*
 * Passes requests to the game server and spoils the replies that were ordered to go wrong. Orders
 * queue up in badAnswers_, from AnswerBadly or a debug request. Answer takes the first that fits,
 * skips the real call if the order replaces the whole reply, records whether the player will get
 * the reply, and only then spoils it. SpoilContent applies the same queue to a reply its caller
 * has made. One mutex guards all this state, and the private helpers expect it to be held already.
 */
#include "server/faulty_server.h"

#include "server/base/refusal.h"
#include "server/base/to_json.h"

namespace Server {

constexpr std::string_view badAnswerOrder = "debug/answerBadly";  // by a developer who wants to see one

// Loss, cut, delay and rate are only marked on the reply here; nothing waits while the mutex is
// held.
static void Spoil(ServerReply& reply, const BadAnswer& bad, std::stop_token delaysEnd) {
  if (bad.IsWhole()) reply.body = bad.body.value_or("");
  // Comes after the body, so an order with both a status and a body sends the status.
  if (bad.status) reply.body = ReplyWith(Status(*bad.status)).Write();
  if (bad.httpStatus) reply.httpStatus = *bad.httpStatus;
  if (bad.withoutTime) reply.time.clear();
  reply.isCut = bad.isCut;
  reply.isLost = bad.isLost;
  reply.delay = std::chrono::duration<double>(bad.delay);
  reply.delaysEnd = std::move(delaysEnd);
  reply.rate = bad.rate;
}

ServerReply FaultyServer::Answer(const ServerRequest& request) {
  const std::lock_guard lock(mutex_);
  if (keptRequests_) keptRequests_->push_back(request);
  ServerReply reply{.time = ToJson(Now()).String()};
  // Handled before the queue is consulted, so placing an order never uses one up.
  if (AllowsCheats() && request.path == badAnswerOrder) {
    Reply(request, reply, [&](const Json& body) {
      badAnswers_.push_back(BadAnswer::FromJson(body));
      return "";
    });
    return reply;
  }
  const std::optional<BadAnswer> bad = TakeBadAnswer(request.path);
  if (!bad || !bad->IsWhole()) reply = GameServer::Answer(request);
  NoteWhetherItArrives(request, bad);
  if (bad) Spoil(reply, *bad, delays_.get_token());
  return reply;
}

static std::string IdOf(const ServerRequest& request) {
  return request.path + " " + request.headers.Get("idempotency-key");
}

// The present box also asks "game/home", with a shorter body, and takes nothing but the presents from its reply.
static bool RefreshesStore(const ServerRequest& request) {
  return request.path == "game/home" && request.body.contains("finish_ikusei_tutorial_flag");
}

void FaultyServer::NoteWhetherItArrives(const ServerRequest& request, const std::optional<BadAnswer>& bad) {
  if (bad && bad->IsWhole()) return;  // it tells nothing, and the call was not carried out
  const std::string uid = request.headers.Get("x-uid");
  // The call was carried out, so a retry with the same path and key is what settles it.
  if (bad && (bad->isLost || bad->isCut)) return void(lostReplies_[uid].insert(IdOf(request)));
  const auto lost = lostReplies_.find(uid);
  if (lost == lostReplies_.end()) return;
  // Drops the player's entry once nothing is left in it, since HasLostReply only checks that the
  // entry exists.
  if (lost->second.erase(IdOf(request)); RefreshesStore(request) || lost->second.empty()) lostReplies_.erase(lost);
}

BadAnswer BadAnswer::FromJson(const Json& json) { return Server::FromJson<BadAnswer>(json); }

void FaultyServer::AnswerBadly(BadAnswer answer) {
  const std::lock_guard lock(mutex_);
  badAnswers_.push_back(std::move(answer));
}

void FaultyServer::EndDelays() {
  const std::lock_guard lock(mutex_);
  std::erase_if(badAnswers_, [](const BadAnswer& answer) { return answer.delay > 0; });
  // Replies already made hold tokens of the old source and are released; the fresh source lets
  // later orders delay again.
  std::exchange(delays_, {}).request_stop();
}

bool FaultyServer::HasLostReply(const std::string& uid) {
  const std::lock_guard lock(mutex_);
  return lostReplies_.contains(uid);
}

bool FaultyServer::HasLostReplyTo(const std::string& path) {
  const std::lock_guard lock(mutex_);
  // The space ends the path, so "game/home" doesn't match "game/homeOther".
  const auto isToPath = [&](const std::string& id) { return id.starts_with(path + " "); };
  return std::ranges::any_of(lostReplies_,
                             [&](const auto& lost) { return std::ranges::any_of(lost.second, isToPath); });
}

std::optional<BadAnswer> FaultyServer::TakeBadAnswer(const std::string& path) {
  const auto fits = [&](const BadAnswer& answer) {
    if (answer.path.empty()) return !path.starts_with("content/") && path != badAnswerOrder;
    return answer.path == path || (answer.path.ends_with('/') && path.starts_with(answer.path));
  };
  const auto found = std::ranges::find_if(badAnswers_, fits);
  if (found == badAnswers_.end()) return std::nullopt;
  // Copied first, because the erase below destroys the element. With times = 2, the first request
  // leaves 1 and the second removes the order.
  const BadAnswer answer = *found;
  if (--found->times <= 0) badAnswers_.erase(found);
  return answer;
}

bool FaultyServer::SpoilContent(const std::string& path, ServerReply& reply) {
  const std::lock_guard lock(mutex_);
  const std::optional<BadAnswer> bad = TakeBadAnswer(path);
  if (bad) Spoil(reply, *bad, delays_.get_token());
  return bad.has_value();
}

void FaultyServer::KeepRequests() {
  const std::lock_guard lock(mutex_);
  keptRequests_.emplace();
}

std::vector<ServerRequest> FaultyServer::KeptRequests() {
  const std::lock_guard lock(mutex_);
  // Throws std::bad_optional_access unless KeepRequests was called before.
  return keptRequests_.value();
}

}  // namespace Server
