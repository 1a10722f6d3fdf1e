// The anniversaries: periods of six dates on which the first log-in brings presents and a show of its own. They are
// dated from each player's first day, so that nobody misses them, and come again each year.
#include "server/daily/anniversaries.h"

#include "data/master/global_info.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/items/gifts.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

namespace {

constexpr int dates = 6, daysBetweenReturns = 365;

// Nobody can skip a show, so a player's first week has none.
constexpr struct {
  int year, firstDay;  // firstDay: days after the player's first
} anniversaries[] = {{5, 7}, {6, 21}, {7, 35}};

struct Anniversaries {
  static constexpr auto savedAs = "anniversaries";
  bool isOff = false;  // for walks that are about something else
  DateTime lastDate;
  DateTime raisedIn;     // the start of the last period that has brought more room
  int arrangedYear = 0;  // by a walk: the one that began on arrangedStart
  DateTime arrangedStart;
  MemberList<&Anniversaries::isOff, &Anniversaries::lastDate, &Anniversaries::raisedIn, &Anniversaries::arrangedYear,
             &Anniversaries::arrangedStart>
      members;
};

struct Day {
  int year = 0, number = 0;  // number: of its period, from 1
};

Day DayOn(DateTime date, const Anniversaries& state, DateTime firstDate) {
  const auto isWithin = [](int day) { return day >= 0 && day < dates; };
  if (const int day = (date - state.arrangedStart).Days(); state.arrangedYear && isWithin(day))
    return {state.arrangedYear, day + 1};
  for (const auto& [year, firstDay] : anniversaries)
    if (const int day = (date - firstDate).Days() - firstDay; day >= 0 && isWithin(day % daysBetweenReturns))
      return {year, day % daysBetweenReturns + 1};
  return {};
}

// A present for the party: room for more cards and characters.
void RaiseLimits(Call& call, int year) {
  constexpr int more = 20;
  Json raised = Json::Object({{"anniv_num", year}});
  const auto raise = [&](const char* name, int& limit, int most) {
    const int before = std::exchange(limit, std::max(limit, std::min(limit + more, most)));
    if (limit > before)
      raised.Set(name, Json::Object({{"present_num", limit - before}, {"original_limit", most}, {"new_limit", most}}));
  };
  const GlobalInfo& global = call.Master<GlobalInfo>();
  Params& params = call.State<Params>();
  raise("max_chara_cards", params.maxCards, global.MAX_HasCard);
  raise("max_mission_characters", params.maxCharacters, global.MAX_HasMissionChara);
  if (raised.Members().size() > 1) call.Notify("user/params/max_chara_slot_present", raised);
}

void Celebrate(Call& call, Day today) {
  const DateTime start = call.now.Date().AddDays(1 - today.number), end = start.AddDays(dates);
  if (std::exchange(call.State<Anniversaries>().raisedIn, start) != start) RaiseLimits(call, today.year);
  const Gift& gift = GiftOf(call, GiftId::Anniversary);
  const std::string title = fmt::format("{}{}", today.year, gift.title);
  const std::string path = today.year == 5 ? "fifth_anniv_logbo" : "general_anniv_logbo";
  const Json presents =
      SendPresents(call, gift.OnDay(today.number), title, fmt::format("{}日目の{}です。", today.number, title));
  call.Tell(path,
            Json::Object({{"year", today.year},
                          {"login_day", today.number},
                          {"start_time", ToJson(start)},
                          {"end_time", ToJson(end.AddSeconds(-1))},
                          {"box_presents", presents}}),
            {.from = call.path, .isApart = true, .until = end});  // an April game may open before the show
}

const Hook logIn(When::LogIn, [](Call& call) {
  Anniversaries& state = call.State<Anniversaries>();
  const DateTime date = call.now.Date();
  if (state.isOff || date <= state.lastDate || call.State<Tutorials>().forced < Tutorials::finished) return;
  const Day today = DayOn(date, state, call.State<Profile>().play_start_day.Date());
  if (today.year == 0) return;
  state.lastDate = date;
  Celebrate(call, today);
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<Anniversaries>().isOff = true; });

// Today is that day of that anniversary, and has not been celebrated yet.
const Endpoint arrange("walk/anniversary", By::Walk, [](Call& call) {
  const int year = call.Body<int>("year"), day = call.Body<int>("day");
  Require(year >= 5 && year <= 7 && day >= 1 && day <= dates, "no such day");
  call.State<Anniversaries>() = {.arrangedYear = year, .arrangedStart = call.now.Date().AddDays(1 - day)};
});

}  // namespace

bool HasCelebratedToday(const Call& call) { return call.State<Anniversaries>().lastDate == call.now.Date(); }

}  // namespace Server
