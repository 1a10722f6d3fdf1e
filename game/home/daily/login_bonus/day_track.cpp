/*
 * Works out, from a bonus's data alone, which slot is today's, what state each slot is in, how the
 * slots are split into rows and which pictures may serve as background. The state depends on
 * today's slot, which is counted by date or by login according to the type.
 */
#include "home/daily/login_bonus/day_track.h"

#include "home/daily/login_bonus/login_bonus_screen.h"

using namespace Manager;

namespace Home {

static bool HasDates(const EventLoginBonusInfo& bonus) {
  return bonus.login_bonus_type == int(EventLoginType::EventFixedDate);
}

int TodayOf(const EventLoginBonusInfo& bonus) {
  constexpr int alsoByDate = 99999;
  return HasDates(bonus) || bonus.login_bonus_type == alsoByDate ? bonus.current_event_day : bonus.event_login_day;
}

TrackDay StateOfDay(const EventLoginBonusInfo& bonus, int day) {
  if (day >= TodayOf(bonus)) return day == TodayOf(bonus) ? TrackDay::Today : TrackDay::ToCome;
  // Only a bonus with dates can have missed days. Flags count from 0, so day 3 reads flag 2.
  return HasDates(bonus) && bonus.get_reward_flags.at(size_t(day - 1)) == 0 ? TrackDay::Missed : TrackDay::Received;
}

int SlotsInFirstRow(int slots, bool isOneDay) {
  if (isOneDay) return slots < 3 ? slots : slots / 2;
  // Seven days give 4 above and 3 below; five single rewards give 5 / 2 = 2 above and 3 below.
  return slots < 5 ? slots : (slots + 1) / 2;
}

std::vector<std::string> BackgroundCandidates(const EventLoginBonusInfo& bonus) {
  enum ImageType { OneForAll, LatestDay, TodayOrFirst };
  const std::string base = LoginBackgroundName(bonus.login_bonus_id);
  if (bonus.image_type == OneForAll) return {base};
  const auto ofDay = [&](int day) { return fmt::format("{}_{}", base, day); };
  std::vector<std::string> names{ofDay(bonus.event_login_day)};
  if (bonus.image_type == TodayOrFirst) names.push_back(ofDay(1));
  // On login day 12 with 10 days at most, the names end in 12, then 10 down to 1.
  if (bonus.image_type == LatestDay)
    for (int day = std::min(bonus.event_login_day - 1, bonus.max_day); day >= 1; --day) names.push_back(ofDay(day));
  return names;
}

}  // namespace Home
