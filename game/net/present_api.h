// Receives presents from the present box. PresentApi (net/home_api.h) fetches the box anew.
#pragma once

#include "data/items/rewards.h"
#include "engine/callback.h"
#include "net/iapi.h"

namespace Manager {

enum class PresentId : int32_t;

struct PresentReceiveApi : IAPI {
  // Gets the presents that were received, and those that had to stay in the box.
  using GetCallback = Callback<std::vector<RewardInfo>, std::vector<RewardInfo>>;
  PresentReceiveApi(PresentId id, GetCallback callback);
  explicit PresentReceiveApi(GetCallback callback);  // receives all presents
  void SetResponse(const Json& api_data) override;

 private:
  GetCallback get_present_callback;
};

}  // namespace Manager
