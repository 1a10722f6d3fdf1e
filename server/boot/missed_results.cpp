#include "server/boot/missed_results.h"

#include "core/contains.h"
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
    std::string key;                     // of the request that it answered last
    std::vector<std::string> laterKeys;  // of those that came after it
    bool isMissed = false;  // the player has logged in again, and no home reply had told the client of the end
    using Members = MemberList<&Result::reply, &Result::key, &Result::laterKeys, &Result::isMissed>;

    void NoteRequest(const std::string& next) { (key.empty() ? key : laterKeys.emplace_back()) = next; }
    bool IsSeen(const std::string& lastSeen) const { return key == lastSeen || Contains(laterKeys, lastSeen); }
  };
  std::map<std::string, Result> last;  // by the report's path
  using Members = MemberList<&Results::last>;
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

const Hook keepReply(
    When::AfterCall,
    [](Call& call) {
      auto& last = call.State<Results>().last;
      if (!call.seen.empty())  // a result's popups come after all else of it
        std::erase_if(last, [&](const auto& entry) { return entry.second.IsSeen(call.seen); });
      for (auto& [report, result] : last)
        if (!result.isMissed) result.NoteRequest(call.key);
      const auto isNew = [](const auto& entry) { return !entry.second.reply.IsObject(); };
      if (const auto result = std::ranges::find_if(last, isNew); result != last.end())
        result->second.reply = TakeWhatIsTold(call);
      else
        NoteWhatIsTold(call);
    },
    Hook::Last);

const Hook logIn(When::LogIn, [](Call& call) {
  for (auto& [report, result] : call.State<Results>().last) {
    result.isMissed = true;
    call.ForgetReply(report);  // the rule repeats it
  }
});

const Hook home(When::BeforeHome, [](Call& call) {
  std::erase_if(call.State<Results>().last, [](const auto& result) { return !result.second.isMissed; });
});

}  // namespace

void KeepResult(const Call& call, std::string_view report) { call.State<Results>().last[std::string(report)] = {}; }

void ForgetResult(const Call& call, std::string_view report) { call.State<Results>().last.erase(std::string(report)); }

bool IsResultMissed(const Call& call, std::string_view report) {
  const auto& last = call.State<Results>().last;
  const auto result = last.find(std::string(report));
  return result != last.end() && result->second.isMissed;
}

bool RepeatResult(Call& call, std::string_view report) {
  if (!IsResultMissed(call, report)) return false;
  Results::Result& result = call.State<Results>().last[std::string(report)];
  result.isMissed = false;
  result.key.clear();
  result.laterKeys.clear();
  call.reply = std::exchange(result.reply, {});  // which is kept again
  call.Reply("is_late", true);
  RenewTotals(call);
  return true;
}

}  // namespace Server
