// The two requests of a duo battle: the first pays for it, the second reports the results of its three stages.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct EventDevereruStartAPI : IAPI {
  explicit EventDevereruStartAPI(int costItemRateId);  // id of the chosen factor on cost and gains
};

struct EventDevereruResultAPI : IAPI {
  EventDevereruResultAPI(int stage1Result, int stage2Result, int stage3Result);  // each a MiniGameResult
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
