#include "server/home/notices.h"

#include "core/contains.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/player/params.h"

namespace Server {

namespace {

using ByPath = std::map<std::string, Json>;  // in a home reply

struct Notices {
  static constexpr auto savedAs = "notices";
  ByPath waiting;  // for the next home reply
  ByPath told;     // and not seen yet: here each path follows the key of its reply
  using Members = MemberList<&Notices::waiting, &Notices::told>;

  // Until 2027 it held only what the last reply had told, with that reply's key beside it.
  static Json Renew(const Json& saved) {
    if (!saved.Has("toldTo")) return saved;
    Json told = Json::Object();
    for (const auto& [path, value] : saved["told"].Members()) told.Set(saved.String("toldTo") + "/" + path, value);
    return Json::Object({{"waiting", saved["waiting"]}, {"told", told}});
  }
};

// What replies tell once. Of a group, each member is a notice of its own.
constexpr std::string_view popups[] = {"!title",
                                       "!taskCaulisReceived",
                                       "spot",
                                       "rankup_packs",
                                       "login_bonus",
                                       "login_bonus/login_story_ids",
                                       "new_room_reward_info"};
constexpr std::string_view groups[] = {"story", "highscore_rewards"};
constexpr std::string_view shows[] = {"fifth_anniv_logbo",
                                      "general_anniv_logbo"};  // before Home: the log-in tells them
constexpr std::string_view formerRanks[] = {"user/params/last_rank", "user/params/previous_rank"};

// Where two have one name, lists are joined, and a rank rises from the older one's. Otherwise only the newest counts:
// yesterday's bonus is no news beside today's.
void Add(ByPath& notices, const std::string& path, const Json& value) {
  const auto [known, isNew] = notices.try_emplace(path, value);
  if (isNew) return;
  if (Contains(formerRanks, path)) return void(known->second = std::min(known->second.Int(), value.Int()));
  if (!known->second.IsList() || !value.IsList()) return void(known->second = value);
  for (const Json& item : value.Items()) known->second.Add(item);
}

ByPath ToldBy(const Json& reply) {
  ByPath told;
  const auto read = [&](std::string_view path) {
    if (const Json* value = FindAt(reply, path)) told[std::string(path)] = *value;
  };
  for (const std::string_view path : popups) read(path);
  for (const std::string_view path : shows) read(path);
  for (const std::string_view group : groups)
    if (const Json* members = FindAt(reply, group))
      for (const auto& [name, value] : members->Members()) read(fmt::format("{}/{}", group, name));
  return told;
}

// A walk's own requests tell no client.
void NoteAsTold(Call& call, const ByPath& notices) {
  if (call.key.empty()) return;
  for (const auto& [path, value] : notices) call.State<Notices>().told[call.key + "/" + path] = value;
}

const Hook forgetSeen(When::Seen, [](Call& call) {
  std::erase_if(call.State<Notices>().told, [&](const auto& notice) { return call.HasSeen(notice.first); });
});

const Hook beginAnew(
    When::LogIn,
    [](Call& call) {
      Notices& notices = call.State<Notices>();
      ByPath unseen;
      for (const auto& [name, value] : std::exchange(notices.told, {}))
        Add(unseen, name.substr(name.find('/') + 1), value);
      for (const auto& [path, value] : notices.waiting) Add(unseen, path, value);
      notices.waiting = std::move(unseen);
    },
    Hook::First);

const Hook tellOfShows(
    When::LogIn,
    [](Call& call) {
      for (const std::string_view path : shows)
        if (const auto unseen = call.State<Notices>().waiting.extract(std::string(path)))
          call.ReplyDefault(path, unseen.mapped());
    },
    Hook::Last);

// The client compares ranks by itself, unless it has begun anew since.
const Hook rankUp(When::RankUp, [](Call& call) {
  constexpr auto path = "user/params/last_rank";
  const bool isFirst = !call.State<Notices>().told.contains(fmt::format("{}/{}", call.key, path));
  if (isFirst) NoteAsTold(call, {{path, call.State<Params>().rank - 1}});
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<Notices>() = {}; }, Hook::Last);

}  // namespace

void SendNotices(Call& call) {
  Notices& notices = call.State<Notices>();
  for (const auto& [path, value] : ToldBy(call.reply)) Add(notices.waiting, path, value);
  for (const auto& [path, value] : notices.waiting) call.Reply(path, value);
  NoteAsTold(call, std::exchange(notices.waiting, {}));
}

void NoteWhatIsTold(Call& call) { NoteAsTold(call, ToldBy(call.reply)); }

Json WithoutNotices(Json reply) {
  for (const auto& [path, value] : ToldBy(reply)) SetAt(reply, path, nullptr);
  return reply;
}

void TellAgain(Call& call, const Json& reply) {
  for (const auto& [path, value] : ToldBy(reply)) call.Notify(path, value);
  for (const std::string_view path : formerRanks)
    if (const Json* rank = FindAt(reply, path)) call.Notify(path, *rank);
}

Json TakeWhatIsTold(Call& call) {
  Json reply = call.reply;
  const std::string key = call.key + "/";
  std::erase_if(call.State<Notices>().told, [&](const auto& notice) {
    const auto& [name, value] = notice;
    if (name.starts_with(key)) SetAt(reply, name.substr(key.size()), value);
    return name.starts_with(key);
  });
  return reply;
}

void Call::Notify(std::string_view path, Json value) { Add(State<Notices>().waiting, std::string(path), value); }

// The present box refreshes itself with a shorter body, and drops all else of the reply.
bool Call::MayNotify() const {
  return body.Has("finish_ikusei_tutorial_flag") && State<Tutorials>().forced == Tutorials::finished;
}

}  // namespace Server
