// Meeting a disaster during a training run, and letting it go.
#pragma once

#include "net/iapi.h"

namespace Manager {

namespace HomeData {
struct YakusaiInfo;
}

struct EventHitDisasterApi : IAPI {
  explicit EventHitDisasterApi(std::string disaster_token);
  void SetResponse(const Json& api_data) override;
  const HomeData::YakusaiInfo& GetInfo() const;  // after the reply

 private:
  std::string disaster_token;
};

struct MissionDisasterStopApi : IAPI {
  MissionDisasterStopApi() : IAPI("game/eventDisasterStop") {}
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
