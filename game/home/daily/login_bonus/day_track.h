// The layout of a login bonus that runs for several days.
#pragma once

#include "data/home/login_bonus_info.h"

namespace Home {

enum class EventLoginType : int32_t {
  Event = 4,       // a slot for each login
  EventLoop,       // a slot for each login; starts over at the end
  EventFixedDate,  // a slot for each date
};

enum class TrackDay { Received, Missed, Today, ToCome };

int TodayOf(const Manager::EventLoginBonusInfo& bonus);  // the number of today's slot, from 1
TrackDay StateOfDay(const Manager::EventLoginBonusInfo& bonus, int day);
// How many of the slots stand in the upper of two rows. isOneDay: each slot shows a reward of a single day, not a day.
int SlotsInFirstRow(int slots, bool isOneDay);
// The names of possible background pictures; the first one that exists is used.
std::vector<std::string> BackgroundCandidates(const Manager::EventLoginBonusInfo& bonus);

}  // namespace Home
