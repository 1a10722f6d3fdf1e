// Login bonuses. The first home call of a game day sends them all to the present box, and describes the daily one with
// one more: whoever opens the game wants to get to Home.
#include "server/daily/login_bonuses.h"

#include "data/items/rewards.h"
#include "data/stories/event_story_tables.h"
#include "server/base/sheet_rows.h"
#include "server/boot/profile.h"
#include "server/daily/anniversaries.h"
#include "server/endpoint.h"
#include "server/items/gifts.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

constexpr int comebackMoreId = 11;  // names its picture
constexpr int daysAwayForComeback = 14, daysOfBirthdayGrace = 7;

// What comes again every month.
struct MonthlyBonus {
  static constexpr int sheet = 333;
  static MonthlyBonus Read(const Row& row) {
    const int firstDay = row[3];
    const std::vector<RewardGroupId> groups = row[5];
    return {row[0], row[2], firstDay, row[4].Or(firstDay + int(groups.size()) - 1), groups};
  }

  enum Type { ByLogin = 4, Loop, ByDate, Select = 16 };
  int id;  // also names its picture
  Type type;
  int firstDay, lastDay;
  std::vector<RewardGroupId> groups;  // one a day
};

// A character's greeting on a day of each month.
struct VoiceBonus {
  static constexpr int sheet = 334;
  static VoiceBonus Read(const Row& row) {
    return {row[0], row[2], row[3], row[4], fmt::format("voice_{}_{}", int(row[5]), std::string_view(row[6])), row[7]};
  }

  int dayOfMonth, picture;
  RewardGroupId group;
  CardId card;
  std::string voice;
  BgmId music;
};

struct LoginBonuses {
  static constexpr auto savedAs = "login_bonus";
  bool isOff = false;       // for walks that are about something else
  bool showsAll = false;    // for those that are about bonuses
  bool isFirstDay = false;  // see IsFirstDayOfNewcomer
  DateTime lastDay;
  int days = 0;
  int comebackDay = 0, comebackMoreDay = 0;  // of the two lists, one after the other; 0: it doesn't run
  int birthdayYear = 0;                      // the last year whose birthday was shown; its gift may have come earlier
  int birthdayGiftYear = 0;
  std::map<int, std::set<int>> eventDays;  // by event: the days of this month on which it was received
  MemberList<&LoginBonuses::isOff, &LoginBonuses::showsAll, &LoginBonuses::isFirstDay, &LoginBonuses::lastDay,
             &LoginBonuses::days, &LoginBonuses::comebackDay, &LoginBonuses::comebackMoreDay,
             &LoginBonuses::birthdayYear, &LoginBonuses::birthdayGiftYear, &LoginBonuses::eventDays>
      members;
};

// ---- today's bonuses. Each sends its gift to the present box, and returns what its show needs; null: there is none

void Send(Call& call, RewardGroupId group, std::string_view title) {
  SendPresents(call, group, title, fmt::format("{}の{}です。", DayOf(call.now).ToText("M月d日"), title));
}

Json OneGroup(Call& call, GiftId id) {
  const Gift& gift = GiftOf(call, id);
  if (gift.groups.empty()) return nullptr;
  Send(call, gift.OnDay(1), gift.title);
  return Json::Object({{"reward_group_id", gift.OnDay(1)}});
}

Json Track(Call& call, GiftId id, int day) {
  const Gift& gift = GiftOf(call, id);
  if (gift.OnDay(day) == RewardGroupId::none) return nullptr;
  Send(call, gift.OnDay(day), gift.title);
  return Json::Object({{"reward_group_ids", ToJson(gift.groups)}, {"login_day", day}});
}

Json Daily(Call& call, int day) {
  const Gift& gift = GiftOf(call, GiftId::DailyBonus);
  if (gift.groups.empty()) return nullptr;
  const auto groupOf = [&](int day) {
    return day < 1 ? RewardGroupId::none : gift.OnDay((day - 1) % int(gift.groups.size()) + 1);
  };
  Send(call, groupOf(day), gift.title);
  return Json::Object(
      {{"new_login_day", day}, {"reward_group_ids", Json::ItemList{groupOf(day - 1), groupOf(day), groupOf(day + 1)}}});
}

// Once a year, wherever the player moves the date.
Json Birthday(Call& call, LoginBonuses& state, DateTime today) {
  const Profile& profile = call.State<Profile>();
  const Gift& gift = GiftOf(call, GiftId::Birthday);
  if (gift.groups.empty() || profile.birth_month < 1 || profile.birth_month > 12 || profile.birth_day < 1)
    return nullptr;
  for (const int year : {today.Year() - 1, today.Year()}) {
    const DateTime birthday = profile.BirthdayIn(year);
    if (year <= state.birthdayYear || today < birthday || today >= birthday.AddDays(daysOfBirthdayGrace)) continue;
    if (std::exchange(state.birthdayGiftYear, year) != year) Send(call, gift.OnDay(1), gift.title);
    return Json::Object({{"reward_group_id", gift.OnDay(1)}});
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
      if (story.start_date <= call.now && (call.now <= story.end_date || story.login_day == day)) offer(story.id);
  return offered.empty() ? Json(nullptr) : Json(offered);
}

int DaysOf(const Call& call, GiftId id) { return int(GiftOf(call, id).groups.size()); }

void CountComeback(const Call& call, LoginBonuses& state, int daysAway) {
  int &day = state.comebackDay, &dayOfMore = state.comebackMoreDay;
  if (daysAway >= daysAwayForComeback)
    day = 1, dayOfMore = 0;
  else if (dayOfMore > 0)
    ++dayOfMore;
  else if (day > 0)
    ++day;
  // Earlier builds counted on through both lists.
  if (const int beyond = day - DaysOf(call, GiftId::Comeback); beyond > 0) day = 0, dayOfMore = beyond;
  if (dayOfMore > DaysOf(call, GiftId::ComebackMore)) dayOfMore = 0;
}

Json ComebackMore(Call& call, int day) {
  Json show = Track(call, GiftId::ComebackMore, day);
  return show.IsNull() ? show : show.Set("login_bonus_id", comebackMoreId);
}

Json Welcome(Call& call, int day) { return day == 2 ? OneGroup(call, GiftId::Welcome) : nullptr; }

Json Special(Call& call, int day) {
  const bool isToday = day == 10 || day == 30 || day % 50 == 0;
  return isToday ? OneGroup(call, GiftId::SpecialDay) : nullptr;
}

constexpr std::string_view titleOfEvents = "イベントログインボーナス";  // as their shows say

Json Voice(Call& call, DateTime today) {
  const auto& bonuses = RowsOf<VoiceBonus>(call);
  const auto bonus = std::ranges::find(bonuses, today.Day(), &VoiceBonus::dayOfMonth);
  if (bonus == bonuses.end() || !IsReleased(call, {RewardType::partnerKyara, int(bonus->card)})) return nullptr;
  Send(call, bonus->group, titleOfEvents);
  return Json().Add(Json::ItemList{bonus->picture, 1, bonus->group, bonus->card, bonus->voice, bonus->music});
}

Json Monthly(Call& call, const MonthlyBonus& bonus, std::set<int>& received, DateTime today) {
  const int length = int(bonus.groups.size()), logins = int(received.size()) + 1,
            date = today.Day() - bonus.firstDay + 1;
  if (date < 1 || today.Day() > bonus.lastDay || (bonus.type != MonthlyBonus::Loop && logins > length)) return nullptr;
  received.insert(today.Day());
  const bool isByDate = bonus.type == MonthlyBonus::ByDate;
  Send(call, bonus.groups.at(size_t(isByDate ? date - 1 : (logins - 1) % length)), titleOfEvents);
  Json entry = Json::Object({{"type", bonus.type},
                             {"login_bonus_id", bonus.id},
                             {"max_day", length},
                             {"reward_group_ids", ToJson(bonus.groups)},
                             {"event_login_day", logins},
                             {"current_event_day", date}});
  if (isByDate) {
    std::vector<int> flags;
    for (int day = bonus.firstDay; day <= bonus.lastDay; ++day) flags.push_back(received.contains(day));
    entry.Set("get_reward_flags", flags);
    entry.Set("start_day", ToJson(today.AddDays(1 - date)));
  }
  return entry;
}

Json AllMonthly(Call& call, LoginBonuses& state, DateTime today) {
  Json::ItemList shows;
  for (const MonthlyBonus& bonus : RowsOf<MonthlyBonus>(call))
    if (const Json show = Monthly(call, bonus, state.eventDays[bonus.id], today); !show.IsNull()) {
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
      CountComeback(call, state, state.days == 0 ? 0 : (today - state.lastDay).Days() - 1);
      state.lastDay = today;
      const int day = ++state.days;

      const Json daily = Daily(call, day), birthday = Birthday(call, state, today),
                 startDash = Track(call, GiftId::StartDash, day);
      if (IsFirstDayOfNewcomer(call)) return;
      const Json stories = LoginStories(call, day);
      const std::pair<std::string_view, Json> byRank[] = {
          {"comeback", Track(call, GiftId::Comeback, state.comebackDay)},
          {"comeback_more", ComebackMore(call, state.comebackMoreDay)},
          {"welcome", Welcome(call, day)},
          {"special", Special(call, day)},
          {"start_dash", startDash},
          {"voice", Voice(call, today)},
          {"event", AllMonthly(call, state, today)}};

      // These notices wait to be seen: the birthday's for a week, the rest until the next day's bonuses.
      if (!birthday.IsNull()) state.birthdayYear = state.birthdayGiftYear;
      call.Tell("login_bonus/birthday", birthday, {.until = today.AddDays(daysOfBirthdayGrace)});
      call.Tell("login_bonus/login_story_ids", stories);
      Json shows = Json::Object();
      if (!daily.IsNull()) shows.Set("daily", daily);
      // One is enough beside the daily bonus. The other gifts just wait in the present box.
      bool isEnough = !birthday.IsNull() || !stories.IsNull() || HasCelebratedToday(call);
      for (const auto& [name, bonus] : byRank)
        if (!bonus.IsNull() && (state.showsAll || !std::exchange(isEnough, true))) shows.Set(name, bonus);
      call.Tell("login_bonus", shows);
    },
    Hook::Last);  // the same call may end the tutorial

const Hook newcomer(When::SignUp, [](Call& call) { call.State<LoginBonuses>().isFirstDay = true; });
const Hook nextDay(When::NewDay, [](Call& call) {
  if (call.State<LoginBonuses>().days > 0) call.State<LoginBonuses>().isFirstDay = false;
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<LoginBonuses>() = {.isOff = true}; });
const Endpoint start("walk/startLoginBonuses", By::Walk,
                     [](Call& call) { call.State<LoginBonuses>() = {.isOff = false, .showsAll = true}; });

}  // namespace

bool IsFirstDayOfNewcomer(const Call& call) { return call.State<LoginBonuses>().isFirstDay; }

}  // namespace Server
