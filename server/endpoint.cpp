/*
 * Keeps the registers of endpoints and hooks, and runs a request through them. For a player's
 * endpoint the day turns first, then come the rule, the AfterCall and Summary hooks, and at last
 * the notices; for others the rule runs alone. With Repeat::SameReply, a body whose digest equals
 * the saved one for the path gets the saved reply, without turning the day or running the rule.
 */
#include "server/endpoint.h"

#include "core/crypto.h"
#include "server/home/notices.h"

namespace Server {

// ---- the registers

static Registry<std::string_view, const Endpoint*> endpoints("endpoint");

// Made on first use, as hooks of other files register during static initialisation, in no fixed
// order among files.
static std::vector<const Hook*>& Hooks() {
  static std::vector<const Hook*> hooks;
  return hooks;
}

Endpoint::Endpoint(const char* path, By by, Rule rule, Repeat repeat, StoreNews storeNews)
    : path(path), by(by), rule(rule), repeat(repeat), storeNews(storeNews) {
  endpoints.Add(path, this);
}

const Registry<std::string_view, const Endpoint*>& AllEndpoints() { return endpoints; }
const Endpoint* FindEndpoint(std::string_view path) { return endpoints.Get(path); }

Hook::Hook(When when, Endpoint::Rule run, Order order, const char* file)
    : when(when), run(run), order(order), file(file) {
  const auto rank = [](const Hook* hook) { return std::pair(hook->order, hook->file); };
  // Keeps the list sorted by order, then file; upper_bound leaves equal ones in the order of
  // registration.
  Hooks().insert(std::ranges::upper_bound(Hooks(), rank(this), {}, rank), this);
}

void RunHooks(When when, Call& call) {
  for (const Hook* hook : Hooks())
    if (hook->when == when) hook->run(call);
}

// ---- around a rule

namespace {

struct Calendar {
  static constexpr auto savedAs = "calendar";
  DateTime day;  // of the last call
  MemberList<&Calendar::day> members;
};

struct Answered {
  static constexpr auto savedAs = "answered";
  struct Exchange {
    std::string digest;  // of the body
    Json reply;
    MemberList<&Exchange::digest, &Exchange::reply> members;
  };
  std::map<std::string, Exchange> last;  // by path
  MemberList<&Answered::last> members;
};

}  // namespace

void TurnDay(Call& call) {
  const DateTime today = DayOf(call.now);
  // The new day is saved before the hooks run, so a TurnDay inside them does nothing.
  if (std::exchange(call.State<Calendar>().day, today) != today) RunHooks(When::NewDay, call);
}

void Call::ForgetReply(std::string_view path) { State<Answered>().last.erase(std::string(path)); }

static void Conclude(Call& call) {
  RunHooks(When::AfterCall, call);
  RunHooks(When::Summary, call);
}

static void AnswerPlayer(const Endpoint& endpoint, Call& call) {
  TurnDay(call);
  endpoint.rule(call);
  Conclude(call);
}

static void AnswerOnce(const Endpoint& endpoint, Call& call) {
  auto& last = call.State<Answered>().last;
  const std::string path(endpoint.path), digest = ToHex(Sha256(call.body.Write()));
  if (last.contains(path) && last[path].digest == digest) {
    call.reply = WithoutNotices(last[path].reply);
    return Conclude(call);  // replies what has changed since
  }
  AnswerPlayer(endpoint, call);
  // Reached only if the rule didn't throw, so a failed call runs again when it is repeated.
  last[path] = {digest, call.reply};
}

void Endpoint::Answer(Call& call) const {
  call.path = path;
  if (by != By::Player) return rule(call);
  repeat == Repeat::SameReply ? AnswerOnce(*this, call) : AnswerPlayer(*this, call);
  PutNotices(call);
}

}  // namespace Server
