// Login bonuses. The first home call of a game day sends them all to the present box, and describes the daily one with
// one more: whoever opens the game wants to get to Home.
#include "server/daily/login_bonuses.h"

#include "data/items/rewards.h"
#include "data/stories/event_story_tables.h"
#include "server/boot/profile.h"
#include "server/daily/anniversaries.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

using Groups = std::vector<int>;  // of rewards, one a day

const Groups dailyTrack{12, 1, 3, 12, 5, 16, 2};
const Groups startDashTrack{13, 15, 7, 6, 20, 2, 21};
const Groups comebackTrack{13, 6, 15, 21}, comebackMoreTrack{2, 14, 3, 16, 2, 15, 17, 7};
constexpr int comebackMoreId = 11;  // of its picture
constexpr int welcomeGroup = 5001, birthdayGroup = 5002, specialGroup = 13;
constexpr int daysAwayForComeback = 14, daysOfBirthdayGrace = 7;

enum EventType { ByLogin = 4, Loop, ByDate, Select = 16 };

// Each comes again every month, between these days.
const struct Event {
  int id;
  EventType type;
  int firstDay, lastDay;
  Groups groups;
} events[] = {{1, ByLogin, 1, 14, {12, 14, 6, 3, 7}},
              {2, Loop, 21, 28, {1, 5, 12}},
              {3, ByDate, 5, 8, {4, 12, 20, 6}},
              {4, Select, 13, 13, {5003}},
              {5, ByDate, 20, 20, {5004}}};

const struct VoiceDay {
  int dayOfMonth, id, group, card;
  std::string_view voice;
  int music;
} voiceDays[] = {{6, 6, 12, 45, "voice_3_42_1", 2}, {16, 6, 12, 52, "voice_10_42_1", 4}};

// Login stories whose period is over come again for each player, on these login days.
const std::map<int, int> storyOfDay{{15, 301}, {16, 302}, {19, 501}};

struct LoginBonuses {
  static constexpr auto savedAs = "login_bonus";
  bool isOff = false;     // for walks that are about something else
  bool showsAll = false;  // for those that are about bonuses
  DateTime lastDay;
  int days = 0;
  int comebackDay = 0;  // counts through both tracks; 0: none runs
  int birthdayYear = 0;
  std::map<int, std::set<int>> eventDays;  // by event: the days of this month on which it was received
  using Members = MemberList<&LoginBonuses::isOff, &LoginBonuses::showsAll, &LoginBonuses::lastDay, &LoginBonuses::days,
                             &LoginBonuses::comebackDay, &LoginBonuses::birthdayYear, &LoginBonuses::eventDays>;
};

void Send(Call& call, int group, std::string_view title) {
  SendPresents(call, RewardGroupId(group), title, fmt::format("{}の{}です。", DayOf(call.now).ToText("M月d日"), title));
}

Json OneGroup(Call& call, int group, std::string_view title) {
  Send(call, group, title);
  return Json::Object({{"reward_group_id", group}});
}

Json Track(Call& call, const Groups& groups, int day, std::string_view title) {
  Send(call, groups.at(size_t(day - 1)), title);
  return Json::Object({{"reward_group_ids", groups}, {"login_day", day}});
}

void GrantByDays(Call& call, int day) {
  const auto groupOf = [](int day) { return day < 1 ? 0 : dailyTrack[size_t(day - 1) % dailyTrack.size()]; };
  Send(call, groupOf(day), "デイリーログインボーナス");
  call.Reply("login_bonus/daily",
             Json::Object({{"new_login_day", day},
                           {"reward_group_ids", Groups{groupOf(day - 1), groupOf(day), groupOf(day + 1)}}}));
  if (day == 2) call.Reply("login_bonus/welcome", OneGroup(call, welcomeGroup, "ようこそログインボーナス"));
  if (day <= int(startDashTrack.size()))
    call.Reply("login_bonus/start_dash", Track(call, startDashTrack, day, "スタートダッシュログインボーナス"));
  if (day == 10 || day == 30 || day % 50 == 0)
    call.Reply("login_bonus/special", OneGroup(call, specialGroup, "スペシャルログインボーナス"));
}

void GrantComeback(Call& call, LoginBonuses& state, int daysAway) {
  if (daysAway >= daysAwayForComeback)
    state.comebackDay = 1;
  else if (state.comebackDay > 0)
    ++state.comebackDay;
  const int later = state.comebackDay - int(comebackTrack.size());
  if (later > int(comebackMoreTrack.size())) state.comebackDay = 0;
  if (state.comebackDay == 0) return;
  if (later < 1)
    return call.Reply("login_bonus/comeback",
                      Track(call, comebackTrack, state.comebackDay, "おかえりログインボーナス"));
  call.Reply("login_bonus/comeback_more", Track(call, comebackMoreTrack, later, "おかえりログインボーナス"));
  call.Reply("login_bonus/comeback_more/login_bonus_id", comebackMoreId);
}

void GrantEvent(Call& call, const Event& event, std::set<int>& received, DateTime today) {
  const int length = int(event.groups.size()), logins = int(received.size()) + 1,
            date = today.Day() - event.firstDay + 1;
  if (date < 1 || today.Day() > event.lastDay || (event.type != Loop && logins > length)) return;
  received.insert(today.Day());
  Send(call, event.groups.at(size_t(event.type == ByDate ? date - 1 : (logins - 1) % length)),
       "イベントログインボーナス");
  Json entry = Json::Object({{"type", event.type},
                             {"login_bonus_id", event.id},
                             {"max_day", length},
                             {"reward_group_ids", event.groups},
                             {"event_login_day", logins},
                             {"current_event_day", date}});
  if (event.type == ByDate) {
    std::vector<int> flags;
    for (int day = event.firstDay; day <= event.lastDay; ++day) flags.push_back(received.contains(day));
    entry.Set("get_reward_flags", flags);
    entry.Set("start_day", ToJson(today.AddDays(1 - date)));
  }
  call.ReplyAdd("login_bonus/event", std::move(entry));
}

void GrantVoices(Call& call, DateTime today) {
  for (const VoiceDay& page : voiceDays) {
    if (page.dayOfMonth != today.Day()) continue;
    Send(call, page.group, "イベントログインボーナス");
    call.ReplyAdd("login_bonus/voice", Json::ItemList{page.id, 1, page.group, page.card, page.voice, page.music});
  }
}

// Once a year, wherever the player moves the date.
void GrantBirthday(Call& call, LoginBonuses& state, DateTime today) {
  const Profile& profile = call.State<Profile>();
  if (profile.birth_month < 1 || profile.birth_month > 12 || profile.birth_day < 1) return;
  for (const int year : {today.Year() - 1, today.Year()}) {
    const DateTime birthday = profile.BirthdayIn(year);
    if (year <= state.birthdayYear || today < birthday || today >= birthday.AddDays(daysOfBirthdayGrace)) continue;
    state.birthdayYear = year;
    call.Reply("login_bonus/birthday", OneGroup(call, birthdayGroup, "誕生日ログインボーナス"));
  }
}

// Home plays it at once and reports no reading, so each is offered once.
void OfferStory(Call& call, int id) {
  UnlockStory(call, StoryType::LoginStory, id);
  if (call.State<Stories>().read[StoryType::LoginStory].insert(id).second)
    call.ReplyAdd("login_bonus/login_story_ids", id);
}

void OfferRunningStories(Call& call) {
  using namespace StorySelectData;
  const LoginStoryTable& stories = call.Master<LoginStoryTable>();
  for (const auto& chapter : call.Master<EventScenarioChapterTable>().GetScenarioChapterList())
    for (const auto& story : stories.GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id))
      if (story.start_date <= call.now && call.now <= story.end_date) OfferStory(call, story.id);
}

void OfferStoryOfDay(Call& call, int day) {
  if (const auto story = storyOfDay.find(day); story != storyOfDay.end()) OfferStory(call, story->second);
}

// A story or an anniversary's show is enough beside the daily bonus. The other gifts just wait in the present box.
Json OneBesideTheDaily(const Call& call, const Json& all) {
  constexpr std::string_view always[] = {"daily", "login_story_ids"};
  constexpr std::string_view byRank[] = {"login_story_ids", "comeback",   "comeback_more", "birthday", "welcome",
                                         "special",         "start_dash", "voice",         "event"};
  Json shown = Json::Object();
  for (const std::string_view name : always)
    if (all.Has(name)) shown.Set(name, all[name]);
  const auto other = std::ranges::find_if(byRank, [&](std::string_view name) { return all.Has(name); });
  if (other != std::end(byRank) && !HasCelebratedToday(call))
    shown.Set(*other, *other == "event" ? Json(Json::ItemList{all["event"].Items().back()}) : all[*other]);
  return shown;
}

// Their show is one notice, which the next day's replaces. Each story is another.
void Tell(Call& call, const Json& bonuses) {
  Json show = Json::Object();
  for (const auto& [name, bonus] : bonuses.Members())
    name == "login_story_ids" ? call.Tell("login_bonus/login_story_ids", bonus) : void(show.Set(name, bonus));
  call.Tell("login_bonus", show);
}

const Hook grant(
    When::BeforeHome,
    [](Call& call) {
      LoginBonuses& state = call.State<LoginBonuses>();
      const DateTime today = DayOf(call.now);
      if (state.isOff || !call.MayNotify() || today <= state.lastDay) return;
      if (MonthOf(today) > state.lastDay) state.eventDays.clear();
      const int daysAway = state.days == 0 ? 0 : (today - state.lastDay).Days() - 1;
      state.lastDay = today;
      GrantByDays(call, ++state.days);
      GrantComeback(call, state, daysAway);
      GrantBirthday(call, state, today);
      if (IsFirstDayOfNewcomer(call)) return call.Reply("login_bonus", Json::Object());
      for (const Event& event : events) GrantEvent(call, event, state.eventDays[event.id], today);
      GrantVoices(call, today);
      OfferRunningStories(call);
      OfferStoryOfDay(call, state.days);
      const Json all = call.reply["login_bonus"];
      call.Reply("login_bonus", nullptr);
      Tell(call, state.showsAll ? all : OneBesideTheDaily(call, all));
    },
    Hook::Last);  // the same call may end the tutorial

const Hook prepare(When::Prepare, [](Call& call) { call.State<LoginBonuses>().isOff = true; });
const Endpoint start("walk/startLoginBonuses", By::Walk,
                     [](Call& call) { call.State<LoginBonuses>() = {.isOff = false, .showsAll = true}; });

}  // namespace

bool IsFirstDayOfNewcomer(const Call& call) {
  const LoginBonuses& state = call.State<LoginBonuses>();
  return call.State<Profile>().new_user == 1 && state.days <= 1 &&
         (state.lastDay == DateTime() || DayOf(call.now) <= state.lastDay);
}

}  // namespace Server
