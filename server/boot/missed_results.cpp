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
    using Members = MemberList<&Result::reply, &Result::key, &Result::isMissed>;
  };
  std::map<std::string, Result> last;  // by the report's path
  using Members = MemberList<&Results::last>;

  // Until 2027 it held the keys of later requests, too.
  static Json Renew(const Json& saved) {
    if (!saved.Has("last")) return saved;
    Json last = Json::Object();
    for (const auto& [report, result] : saved["last"].Members())
      last.Set(report,
               Json::Object({{"reply", result["reply"]}, {"key", result["key"]}, {"isMissed", result["isMissed"]}}));
    return Json::Object({{"last", last}});
  }
};

// What the player holds has changed since, and their present box is as Home has told it.
void RenewTotals(Call& call) {
  for (const char* presents : {"sent_presents", "item_max_presents"}) call.Reply(presents, nullptr);
  for (const char* path : {"items", "user/items"})
    if (FindAt(call.reply, path)) call.Reply(path, ToJson(call.State<Items>().counts));
  if (!FindAt(call.reply, "user/params")) return;
  const Json params = ParamsReply(call);
  for (const auto& [name, value] : params.Members()) call.Reply("user/params/" + name, value);
}

// Of a result's popups, those that have been closed don't come again with it.
void LeaveOutSeen(Results::Result& result, const std::vector<std::string>& seen) {
  for (const std::string& notice : seen)
    if (notice.starts_with(result.key + "/")) SetAt(result.reply, notice.substr(result.key.size() + 1), nullptr);
}

const Hook forgetSeen(When::Seen, [](Call& call) {
  auto& last = call.State<Results>().last;
  std::erase_if(last, [&](const auto& result) { return call.HasSeen(result.second.key); });
  for (auto& [report, result] : last) LeaveOutSeen(result, call.seen);
});

const Hook keepReply(
    When::AfterCall,
    [](Call& call) {
      auto& last = call.State<Results>().last;
      const auto isNew = [](const auto& entry) { return !entry.second.reply.IsObject(); };
      const auto result = std::ranges::find_if(last, isNew);
      if (result == last.end()) return NoteWhatIsTold(call);
      result->second = {.reply = TakeWhatIsTold(call), .key = call.key};
    },
    Hook::Last);

const Hook logIn(When::LogIn, [](Call& call) {
  for (auto& [report, result] : call.State<Results>().last) {
    result.isMissed = true;
    call.ForgetReply(report);  // the rule repeats it
  }
});

}  // namespace

void KeepResult(const Call& call, std::string_view report) { call.State<Results>().last[std::string(report)] = {}; }

void ForgetResult(Call& call, std::string_view report) {
  if (!GiveUpResult(call, report)) call.State<Results>().last.erase(std::string(report));
}

bool IsResultKept(const Call& call, std::string_view report) {
  return call.State<Results>().last.contains(std::string(report));
}

bool IsResultMissed(const Call& call, std::string_view report) {
  return IsResultKept(call, report) && call.State<Results>().last[std::string(report)].isMissed;
}

bool RepeatResult(Call& call, std::string_view report) {
  if (!IsResultMissed(call, report)) return false;
  call.reply = std::exchange(call.State<Results>().last[std::string(report)], {}).reply;  // which is kept again
  call.Reply("is_late", true);
  RenewTotals(call);
  return true;
}

std::optional<Json> GiveUpResult(Call& call, std::string_view report) {
  if (!IsResultMissed(call, report)) return std::nullopt;
  const auto result = call.State<Results>().last.extract(std::string(report));
  TellAgain(call, result.mapped().reply);
  return result.mapped().reply;
}

}  // namespace Server
