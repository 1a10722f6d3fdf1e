/*
 * Keeps the reply that ends a run until the player has seen it. KeepResult leaves an empty entry
 * for the report, and the Summary hook fills it with the finished reply and the request's key.
 * Once that key counts as seen, the entry goes; one that is still there at the next login is
 * marked as missed. RepeatResult then sends it again under the new request's key, and the cycle
 * starts over.
 */
#include "server/boot/missed_results.h"

#include "server/endpoint.h"
#include "server/home/notices.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

namespace {

struct Results {
  static constexpr auto savedAs = "results";
  struct Result {
    Json reply;
    std::string key;        // of the request that it answered last
    bool isMissed = false;  // the player has logged in again without having seen it
    MemberList<&Result::reply, &Result::key, &Result::isMissed> members;
  };
  std::map<std::string, Result> last;  // by the report's path
  MemberList<&Results::last> members;

  // Until 2027 a result also had the keys of later requests.
  static Json Renew(Json saved) {
    if (!saved.Has("last")) return saved;
    Json::MemberMap last = saved["last"].Members();
    for (auto& [report, result] : last) Take(result, "laterKeys");
    return saved.Set("last", Json::Object(last));
  }
};

// Those of the sent presents that the player has yet to open.
Json StillWaiting(const Call& call, const Json::ItemList& sent) {
  // Goes by id, since the overflow list in the kept reply is a copy from the time of the result,
  // while the box knows what has been opened since.
  const auto wasSent = [&](int id) {
    return std::ranges::any_of(sent, [id](const Json& present) { return present.Int("id") == id; });
  };
  Json waiting = Json::ItemList();
  for (const Present& present : call.State<PresentBox>().presents)
    if (!present.received && wasSent(present.id)) waiting.Add(ToJson(present));
  return waiting;
}

// Replaces the result's totals by the current ones.
void RenewTotals(Call& call) {
  call.Reply("sent_presents", nullptr);
  if (const Json* overflow = FindAt(call.reply, "item_max_presents"))
    call.Reply("item_max_presents", StillWaiting(call, overflow->Items()));
  for (const char* path : {"items", "user/items"})
    if (FindAt(call.reply, path)) call.Reply(path, ToJson(call.State<Items>().counts));
  const Json params = ParamsReply(call);
  // Sets the parameters one by one, so other members at the same place keep their kept values.
  for (const std::string place : {"user/params", "user_params"})
    if (FindAt(call.reply, place))
      for (const auto& [name, value] : params.Members()) call.Reply(place + "/" + name, value);
}

const Hook forgetSeen(When::Seen, [](Call& call) {
  std::erase_if(call.State<Results>().last, [&](const auto& result) { return call.HasSeen(result.second.key); });
});

// Runs last, so that the kept copy has what the other Summary hooks add to the reply.
const Hook keepReply(
    When::Summary,
    [](Call& call) {
      for (auto& [report, result] : call.State<Results>().last) {
        // An object here is a result from an earlier call. Only the blank entry that KeepResult
        // has made in this call is filled.
        if (result.reply.IsObject()) continue;
        result = {.reply = call.reply, .key = call.key};
        KeepWithResult(call, report);
      }
    },
    Hook::Last);

const Hook logIn(When::LogIn, [](Call& call) {
  for (auto& [report, result] : call.State<Results>().last) {
    result.isMissed = true;
    call.ForgetReply(report);  // the endpoint's rule repeats the result itself
    MoveNoticesOut(call, result.reply, report);
  }
});

}  // namespace

void KeepResult(Call& call, std::string_view report) {
  // Forgetting comes first, so that the notices of an earlier result move to home instead of
  // vanishing with the entry.
  ForgetResult(call, report);
  call.State<Results>().last[std::string(report)] = {};
}

bool IsResultKept(const Call& call, std::string_view report) {
  return call.State<Results>().last.contains(std::string(report));
}

bool IsResultMissed(const Call& call, std::string_view report) {
  return ValueAt(call.State<Results>().last, std::string(report)).isMissed;
}

bool RepeatResult(Call& call, std::string_view report) {
  if (!IsResultMissed(call, report)) return false;
  Results::Result& result = call.State<Results>().last[std::string(report)];
  // With the new key, forgetSeen drops the result once this reply is seen. If this one is lost
  // too, the next login marks it as missed again.
  result.key = call.key;
  result.isMissed = false;
  call.reply = result.reply;
  TellWithResult(call, report);
  call.Reply("is_late", true);
  // Comes after the old reply is in place, as it overwrites parts of it. If the run ended with 10
  // of an item and 3 were spent since, the repeated result shows 7.
  RenewTotals(call);
  return true;
}

std::optional<Json> ForgetResult(Call& call, std::string_view report) {
  // Taking the node out of the map keeps the result alive for the lines below, though the report
  // no longer has an entry.
  const auto found = call.State<Results>().last.extract(std::string(report));
  if (!found) return std::nullopt;
  Results::Result& result = found.mapped();
  MoveNoticesOut(call, result.reply, report);
  LeaveToHome(call, report);
  return result.isMissed ? std::optional(result.reply) : std::nullopt;
}

}  // namespace Server
