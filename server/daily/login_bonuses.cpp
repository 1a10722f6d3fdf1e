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
  int comebackDay = 0;   // counts through both tracks; 0: none runs
  int birthdayYear = 0;  // that was celebrated: the gift may have come before, on a newcomer's first day
  int birthdayGiftYear = 0;
  std::map<int, std::set<int>> eventDays;  // by event: the days of this month on which it was received
  using Members = MemberList<&LoginBonuses::isOff, &LoginBonuses::showsAll, &LoginBonuses::lastDay, &LoginBonuses::days,
                             &LoginBonuses::comebackDay, &LoginBonuses::birthdayYear, &LoginBonuses::birthdayGiftYear,
                             &LoginBonuses::eventDays>;
};

// ---- today's bonuses. Each sends its gift to the present box, and returns what its show needs; null: there is none

void Send(Call& call, int group, std::string_view title) {
  SendPresents(call, RewardGroupId(group), title, fmt::format("{}の{}です。", DayOf(call.now).ToText("M月d日"), title));
}

Json OneGroup(Call& call, int group, std::string_view title) {
  Send(call, group, title);
  return Json::Object({{"reward_group_id", group}});
}

Json Track(Call& call, const Groups& groups, int day, std::string_view title) {
  if (day < 1 || day > int(groups.size())) return nullptr;
  Send(call, groups[size_t(day - 1)], title);
  return Json::Object({{"reward_group_ids", groups}, {"login_day", day}});
}

Json Daily(Call& call, int day) {
  const auto groupOf = [](int day) { return day < 1 ? 0 : dailyTrack[size_t(day - 1) % dailyTrack.size()]; };
  Send(call, groupOf(day), "デイリーログインボーナス");
  return Json::Object(
      {{"new_login_day", day}, {"reward_group_ids", Groups{groupOf(day - 1), groupOf(day), groupOf(day + 1)}}});
}

// Once a year, wherever the player moves the date.
Json Birthday(Call& call, LoginBonuses& state, DateTime today) {
  const Profile& profile = call.State<Profile>();
  if (profile.birth_month < 1 || profile.birth_month > 12 || profile.birth_day < 1) return nullptr;
  for (const int year : {today.Year() - 1, today.Year()}) {
    const DateTime birthday = profile.BirthdayIn(year);
    if (year <= state.birthdayYear || today < birthday || today >= birthday.AddDays(daysOfBirthdayGrace)) continue;
    if (std::exchange(state.birthdayGiftYear, year) != year) Send(call, birthdayGroup, "誕生日ログインボーナス");
    return Json::Object({{"reward_group_id", birthdayGroup}});
  }
  return nullptr;
}

// Home plays a login story at once and reports no reading, so each is offered once.
Json LoginStories(Call& call, int day) {
  using namespace StorySelectData;
  Json::ItemList offered;
  const auto offer = [&](int id) {
    UnlockStory(call, StoryType::LoginStory, id);
    if (call.State<Stories>().read[StoryType::LoginStory].insert(id).second) offered.emplace_back(id);
  };
  const LoginStoryTable& stories = call.Master<LoginStoryTable>();
  for (const auto& chapter : call.Master<EventScenarioChapterTable>().GetScenarioChapterList())
    for (const auto& story : stories.GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id))
      if (story.start_date <= call.now && call.now <= story.end_date) offer(story.id);
  if (const auto story = storyOfDay.find(day); story != storyOfDay.end()) offer(story->second);
  return offered.empty() ? Json(nullptr) : Json(offered);
}

void CountComeback(LoginBonuses& state, int daysAway) {
  if (daysAway >= daysAwayForComeback)
    state.comebackDay = 1;
  else if (state.comebackDay > 0)
    ++state.comebackDay;
  if (state.comebackDay > int(comebackTrack.size() + comebackMoreTrack.size())) state.comebackDay = 0;
}

Json ComebackMore(Call& call, int day) {
  Json show = Track(call, comebackMoreTrack, day, "おかえりログインボーナス");
  return show.IsNull() ? show : show.Set("login_bonus_id", comebackMoreId);
}

Json Welcome(Call& call, int day) {
  return day == 2 ? OneGroup(call, welcomeGroup, "ようこそログインボーナス") : nullptr;
}

Json Special(Call& call, int day) {
  const bool isToday = day == 10 || day == 30 || day % 50 == 0;
  return isToday ? OneGroup(call, specialGroup, "スペシャルログインボーナス") : nullptr;
}

Json Voice(Call& call, DateTime today) {
  const VoiceDay* const page = std::ranges::find(voiceDays, today.Day(), &VoiceDay::dayOfMonth);
  if (page == std::end(voiceDays)) return nullptr;
  Send(call, page->group, "イベントログインボーナス");
  return Json().Add(Json::ItemList{page->id, 1, page->group, page->card, page->voice, page->music});
}

Json EventBonus(Call& call, const Event& event, std::set<int>& received, DateTime today) {
  const int length = int(event.groups.size()), logins = int(received.size()) + 1,
            date = today.Day() - event.firstDay + 1;
  if (date < 1 || today.Day() > event.lastDay || (event.type != Loop && logins > length)) return nullptr;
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
  return entry;
}

Json Events(Call& call, LoginBonuses& state, DateTime today) {
  Json::ItemList shows;
  for (const Event& event : events)
    if (const Json show = EventBonus(call, event, state.eventDays[event.id], today); !show.IsNull()) {
      if (!state.showsAll) shows.clear();  // the last is enough
      shows.push_back(show);
    }
  return shows.empty() ? Json(nullptr) : Json(shows);
}

// ---- their shows

const Hook grant(
    When::BeforeHome,
    [](Call& call) {
      LoginBonuses& state = call.State<LoginBonuses>();
      const DateTime today = DayOf(call.now);
      if (state.isOff || !call.MayNotify() || today <= state.lastDay) return;
      if (MonthOf(today) > state.lastDay) state.eventDays.clear();
      CountComeback(state, state.days == 0 ? 0 : (today - state.lastDay).Days() - 1);
      state.lastDay = today;
      const int day = ++state.days;

      const Json daily = Daily(call, day), birthday = Birthday(call, state, today),
                 startDash = Track(call, startDashTrack, day, "スタートダッシュログインボーナス");
      if (IsFirstDayOfNewcomer(call)) return;
      const Json stories = LoginStories(call, day);
      const std::pair<std::string_view, Json> byRank[] = {
          {"comeback", Track(call, comebackTrack, state.comebackDay, "おかえりログインボーナス")},
          {"comeback_more", ComebackMore(call, state.comebackDay - int(comebackTrack.size()))},
          {"welcome", Welcome(call, day)},
          {"special", Special(call, day)},
          {"start_dash", startDash},
          {"voice", Voice(call, today)},
          {"event", Events(call, state, today)}};

      // These wait to be seen, the greeting for a week, and the rest until the next day's bonuses.
      if (!birthday.IsNull()) state.birthdayYear = state.birthdayGiftYear;
      call.Tell("login_bonus/birthday", birthday, {.until = today.AddDays(daysOfBirthdayGrace)});
      call.Tell("login_bonus/login_story_ids", stories);
      Json shows = Json::Object({{"daily", daily}});
      // One is enough beside the daily bonus. The other gifts just wait in the present box.
      bool isEnough = !birthday.IsNull() || !stories.IsNull() || HasCelebratedToday(call);
      for (const auto& [name, bonus] : byRank)
        if (!bonus.IsNull() && (state.showsAll || !std::exchange(isEnough, true))) shows.Set(name, bonus);
      call.Tell("login_bonus", shows);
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
