#include "server/home/notices.h"

#include "core/contains.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/player/params.h"

namespace Server {

namespace {

constexpr std::string_view home = "game/home", formerRank = "user/params/last_rank";

struct Notice {
  std::string place;     // the notice's path in a reply, such as "!title"
  Json value;            // the value at that path. A list has one item, and is appended to the reply's
  bool isApart = false;  // only its own name marks it as seen, not the name of the whole reply
  std::string from;      // the endpoint whose next reply tells it while it waits, or the result that it belongs to
  std::string told;  // its name, "KEY/!title/0", or only the request's key until the reply is complete. Empty: it waits
  DateTime until{};  // the time from which it isn't told any more; unset: none
  MemberList<&Notice::place, &Notice::value, &Notice::isApart, &Notice::from, &Notice::told, &Notice::until> members;
};

// A notice that isn't in a list replaces older ones at its path: yesterday's bonus is no news beside today's. But a
// rank rises from the last one that the player has seen.
void Add(std::vector<Notice>& list, Notice notice) {
  if (notice.value.IsList()) {
    const Json items = notice.value;
    for (const Json& item : items.Items()) {
      notice.value = Json::ItemList{item};
      list.push_back(notice);
    }
  } else if (!notice.value.IsNull()) {
    std::erase_if(list, [&](const Notice& older) {
      const bool isRank = older.place == formerRank && notice.place == formerRank;
      if (isRank) notice.value = std::min(older.value.Int(), notice.value.Int());
      return isRank || (older.place == notice.place && older.from == notice.from);
    });
    list.push_back(std::move(notice));
  }
}

struct Notices {
  static constexpr auto savedAs = "notices";
  std::vector<Notice> list;  // in the order in which they came
  MemberList<&Notices::list> members;
  static Json Renew(const Json& saved);
};

// Until 2027 there were two lists, by place: "waiting" and "told". In the latter, each place followed the key of its
// reply, or the key stood beside the list as "toldTo". A null could stand for a notice that had been seen.
Json Notices::Renew(const Json& saved) {
  if (!saved.Has("waiting")) return saved;
  Notices notices;
  const auto add = [&](const std::string& place, const Json& value, const std::string& told) {
    const std::string_view from = place.ends_with("anniv_logbo") ? "game/login" : home;
    Add(notices.list, {.place = place, .value = value, .from = std::string(from), .told = told});
  };
  const std::string toldTo = saved.Has("toldTo") ? saved.String("toldTo") + "/" : "";
  for (const auto& [path, value] : saved["told"].Members()) {
    const std::string name = toldTo + path;
    add(name.substr(name.find('/') + 1), value, name);
  }
  for (const auto& [place, value] : saved["waiting"].Members()) add(place, value, "");
  return ToJson(notices);
}

std::string Put(Call& call, const Notice& notice) {  // returns its name
  const Json* const known = FindAt(call.reply, notice.place);
  if (notice.value.IsList()) {
    const std::string name = fmt::format("{}/{}/{}", call.key, notice.place, known ? known->Items().size() : 0);
    Json item = notice.value.Items().front();
    if (item.IsObject()) item.Set("notice", name);
    call.ReplyAdd(notice.place, item);
    return name;
  }
  if (notice.value.IsObject()) {  // others may have told members of their own
    for (const auto& [member, value] : notice.value.Members()) call.Reply(notice.place + "/" + member, value);
  } else {
    if (notice.place == formerRank && !FindAt(call.reply, "user/params"))  // of a result that was missed
      call.Reply("user/params", ParamsReply(call));
    call.Reply(notice.place, notice.value);
  }
  return call.key + "/" + notice.place;
}

bool IsToldBy(const Call& call, const Notice& notice) {
  return !call.key.empty() && (notice.told == call.key || notice.told.starts_with(call.key + "/"));
}

bool IsSeen(const Call& call, const Notice& notice) {
  return notice.isApart ? Contains(call.seen, notice.told) : call.HasSeen(notice.told);
}

const Hook forgetSeen(When::Seen, [](Call& call) {
  std::erase_if(call.State<Notices>().list, [&](const Notice& notice) { return IsSeen(call, notice); });
});

const Hook beginAnew(
    When::LogIn,
    [](Call& call) {
      std::vector<Notice>& list = call.State<Notices>().list;
      std::erase_if(list, [&](const Notice& notice) { return notice.until != DateTime() && notice.until <= call.now; });
      for (Notice& notice : list) notice.told.clear();
    },
    Hook::First);

// The client compares ranks by itself, unless it has begun anew since.
const Hook rankUp(When::RankUp, [](Call& call) {
  if (!call.key.empty())
    Add(call.State<Notices>().list, {.place = std::string(formerRank),
                                     .value = call.State<Params>().rank - 1,
                                     .from = std::string(home),
                                     .told = fmt::format("{}/{}", call.key, formerRank)});
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<Notices>() = {}; }, Hook::Last);

}  // namespace

void PutNotices(Call& call) {
  const bool canTell = call.path != home || call.MayNotify();
  for (Notice& notice : call.State<Notices>().list) {
    const bool hasWaited = notice.told.empty() && notice.from == call.path && canTell;
    if (hasWaited || (!call.key.empty() && notice.told == call.key)) notice.told = Put(call, notice);
  }
}

void MoveNotices(Call& call, std::string_view place, std::string_view to) {
  Json moved = Json::ItemList();
  for (Notice& notice : call.State<Notices>().list) {
    if (notice.told != call.key || notice.place != place) continue;
    notice.told = fmt::format("{}/{}/{}", call.key, to, moved.Items().size());
    moved.Add(notice.value.Items().front());
  }
  call.Reply(to, moved);
}

bool IsUnseen(const Call& call, std::string_view place) {
  return std::ranges::count(call.State<Notices>().list, place, &Notice::place) > 0;
}

void RenewNotices(Call& call, std::string_view place, const std::function<Json(const Json&)>& renewed) {
  std::erase_if(call.State<Notices>().list, [&](Notice& notice) {
    if (notice.place != place) return false;
    const Json news = renewed(notice.value.Items().front());
    notice.value = Json::ItemList{news};
    return news.IsNull();
  });
}

void KeepWithResult(Call& call, std::string_view report) {
  for (Notice& notice : call.State<Notices>().list)
    if (IsToldBy(call, notice) && !notice.isApart) notice.from = report;  // else Home may have to tell it later
}

void TellWithResult(Call& call, std::string_view report) {
  for (Notice& notice : call.State<Notices>().list)
    if (notice.from == report) notice.told = call.key;
}

void LeaveToHome(Call& call, std::string_view report) {
  for (Notice& notice : call.State<Notices>().list)
    if (notice.from == report) notice.from = home;
}

static std::vector<std::string> FormerPlaces(const Json& reply) {
  std::vector<std::string> places{"!title",       "!taskCaulisReceived",         "spot",
                                  "rankup_packs", "training_auto_released_flag", std::string(formerRank)};
  for (const std::string group : {"story", "highscore_rewards"})
    if (const Json* const members = FindAt(reply, group))
      for (const auto& [name, value] : members->Members()) places.push_back(group + "/" + name);
  std::erase_if(places, [&](const std::string& place) { return !FindAt(reply, place); });
  return places;
}

void MoveNoticesOut(Call& call, Json& reply, std::string_view report) {
  for (const std::string& place : FormerPlaces(reply))
    Add(call.State<Notices>().list, {.place = place, .value = *FindAt(reply, place), .from = std::string(report)});
  reply = WithoutNotices(reply);
}

Json WithoutNotices(Json reply) {
  for (const std::string& place : FormerPlaces(reply)) SetAt(reply, place, nullptr);
  return reply;
}

void Call::Tell(std::string_view place, Json value, Again again) {
  std::vector<Notice> alone;  // for calls without a client, which couldn't report it as seen
  Add(key.empty() ? alone : State<Notices>().list, {.place = std::string(place),
                                                    .value = std::move(value),
                                                    .isApart = again.isApart,
                                                    .from = std::string(again.from),
                                                    .told = key,
                                                    .until = again.until});
  for (const Notice& notice : alone) Put(*this, notice);
}

void Call::TellIf(bool isNews, std::string_view place) {
  Reply(place, false);
  if (isNews) Tell(place, true, {.from = path});
}

void Call::Notify(std::string_view place, Json value) {
  Add(State<Notices>().list, {.place = std::string(place), .value = std::move(value), .from = std::string(home)});
}

// The present box refreshes itself with a shorter body, and drops all else of the reply.
bool Call::MayNotify() const {
  return body.Has("finish_ikusei_tutorial_flag") && State<Tutorials>().forced == Tutorials::finished;
}

}  // namespace Server
