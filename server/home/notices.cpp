#include "server/home/notices.h"

#include "core/contains.h"
#include "net/seen_replies.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/player/params.h"

namespace Server {

namespace {

using ByPath = std::map<std::string, Json>;  // in a home reply

struct Notices {
  static constexpr auto savedAs = "notices";
  ByPath waiting;      // for the next home reply
  ByPath told;         // by the last reply that told anything
  std::string toldTo;  // the key of its request
  using Members = MemberList<&Notices::waiting, &Notices::told, &Notices::toldTo>;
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
// What Home tells by itself, when the popups have been seen.
constexpr std::string_view ofHome[] = {"user/params/max_chara_slot_present",
                                       "user/training_data/training_auto_released_info/status",
                                       "user/first_time_purchasable_packs",
                                       "rankup_packs",
                                       "collect_item_cp_info",
                                       "user/caulis_epilogue_ids",
                                       "user/stamp_rally_present_flag"};

// Lists are joined. Otherwise only the newest counts: yesterday's bonus is no news beside today's.
void Add(ByPath& notices, const std::string& path, const Json& value) {
  const auto [known, isNew] = notices.try_emplace(path, value);
  if (isNew) return;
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

// What the last reply told has arrived, as this is another request.
Notices& NoticesOf(Call& call) {
  Notices& notices = call.State<Notices>();
  if (std::exchange(notices.toldTo, call.key) != call.key) notices.told.clear();
  return notices;
}

void ForgetSeen(Notices& notices, const Call& call) {
  if (call.seen == notices.toldTo) notices.told.clear();
  if (call.seen == notices.toldTo + std::string(Manager::SeenReplies::butHomes))
    std::erase_if(notices.told, [](const auto& notice) { return !Contains(ofHome, notice.first); });
}

const Hook beginAnew(
    When::LogIn,
    [](Call& call) {
      Notices& notices = call.State<Notices>();
      ForgetSeen(notices, call);
      ByPath unseen = std::exchange(notices.told, {});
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
  NoticesOf(call).told.try_emplace("user/params/last_rank", call.State<Params>().rank - 1);
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<Notices>() = {}; }, Hook::Last);

}  // namespace

void SendNotices(Call& call) {
  Notices& notices = NoticesOf(call);
  for (const auto& [path, value] : ToldBy(call.reply)) Add(notices.waiting, path, value);
  notices.told = std::exchange(notices.waiting, {});
  for (const auto& [path, value] : notices.told) call.Reply(path, value);
}

void NoteWhatIsTold(Call& call) { NoticesOf(call).told.merge(ToldBy(call.reply)); }

void KeepUnseen(Call& call) {
  Notices& notices = call.State<Notices>();
  ForgetSeen(notices, call);
  notices.toldTo = call.key;
}

Json TakeWhatIsTold(Call& call) {
  Json reply = call.reply;
  for (const auto& [path, value] : std::exchange(NoticesOf(call).told, {})) SetAt(reply, path, value);
  return reply;
}

void Call::Notify(std::string_view path, Json value) { Add(State<Notices>().waiting, std::string(path), value); }

// The present box refreshes itself with a shorter body, and drops all else of the reply.
bool Call::MayNotify() const {
  return body.Has("finish_ikusei_tutorial_flag") && State<Tutorials>().forced == Tutorials::finished;
}

}  // namespace Server
