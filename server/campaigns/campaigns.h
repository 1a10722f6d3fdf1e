// A campaign as the home reply announces it.
#pragma once

#include "data/campaigns/campaign_info.h"
#include "server/base/call.h"

namespace Server {

struct Campaign {  // ToJson gives an entry of "campaigns"
  int id = 0;
  CampaignType campaign_type{};
  DateTime start_time, end_time;
  DateTime date1;  // these mean what the type says
  int value1 = 0, value2 = 0;
  std::string text;

  bool IsOpen(const Call& call) const { return start_time <= call.now && call.now <= end_time; }
};

}  // namespace Server
