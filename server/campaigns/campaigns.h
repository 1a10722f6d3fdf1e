// A campaign as the home reply announces it.
#pragma once

#include "data/campaigns/campaign_types.h"
#include "server/boot/profile.h"

namespace Server {

struct Campaign {  // ToJson gives an entry of "campaigns"
  int id = 0;
  CampaignType campaign_type{};
  DateTime start_time, end_time;
  // ---- their meaning depends on the type
  DateTime date1;
  int value1 = 0, value2 = 0;
  std::string text;
  MemberList<&Campaign::id, &Campaign::campaign_type, &Campaign::start_time, &Campaign::end_time, &Campaign::date1,
             &Campaign::value1, &Campaign::value2, &Campaign::text>
      members;

  bool IsOpen(const Call& call) const { return start_time <= call.now && call.now <= end_time; }
};

// A campaign begins on each player's first day, so that it is the same for all, whenever they come. Its first period
// (until date1) lasts a year; two more weeks are for collecting rewards.
inline Campaign CampaignFor(const Call& call, int id, CampaignType type) {
  constexpr int daysToTakePart = 365, daysToCollect = 14;
  const DateTime start = DayOf(call.State<Profile>().play_start_day);
  const DateTime date1 = start.AddDays(daysToTakePart).AddSeconds(-1);
  return {
      .id = id, .campaign_type = type, .start_time = start, .end_time = date1.AddDays(daysToCollect), .date1 = date1};
}

}  // namespace Server
