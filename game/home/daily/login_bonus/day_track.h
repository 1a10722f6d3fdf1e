// How a bonus that runs for some days is laid out.
#pragma once

#include "data/home/login_bonus_info.h"

namespace Home {

enum class EventLoginType : int32_t {
  Event = 4,       // a slot for each login
  EventLoop,       // the same, again and again
  EventFixedDate,  // a slot for each date
};

enum class TrackDay { Received, Missed, Today, ToCome };

int TodayOf(const Manager::EventLoginBonusInfo& bonus);  // from 1
TrackDay StateOfDay(const Manager::EventLoginBonusInfo& bonus, int day);
int SlotsInFirstRow(int slots, bool isOneDay);  // of days, or of the one day's rewards
std::vector<std::string> BackgroundCandidates(
    const Manager::EventLoginBonusInfo& bonus);  // the first that exists counts

}  // namespace Home
