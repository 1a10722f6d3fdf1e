// The parties of training cards and of mission characters. With them goes which cards are favourites or locked, as far
// as the player has changed that; these records send nothing else yet.
#pragma once

#include "core/json.h"
#include "net/iapi.h"

namespace Manager {

struct TrainingPartyUpdateApi : IAPI {
  TrainingPartyUpdateApi() : IAPI("game/trainingPartyUpdate") {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;

 private:
  Json flags;  // as they were sent
};

struct DisaseterPartyUpdateApi : IAPI {
  DisaseterPartyUpdateApi() : IAPI("game/disasterPartyUpdate") {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;

 private:
  Json flags;
};

}  // namespace Manager
