// Meeting a disaster during a training run, fighting it, and letting it go.
#pragma once

#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

namespace HomeData {
struct YakusaiInfo;
}

// Reports that the training run has come to the disaster with this token.
struct EventHitDisasterApi : IAPI {
  explicit EventHitDisasterApi(std::string disaster_token);
  void SetResponse(const Json& api_data) override;
  const HomeData::YakusaiInfo& GetInfo() const;  // valid after the reply

 private:
  std::string disaster_token;
};

// Fights the disaster. The reply has the whole battle, which becomes the store's yakusai_result_info.
struct MissionDisasterStartApi : IAPI {
  // ItemID::none among the items is skipped.
  MissionDisasterStartApi(int disaster_id, int party_no, int subtract_mp, std::span<const ItemID> items);
  void SetResponse(const Json& api_data) override;

 private:
  int disaster_id, party_no;
  int last_exp, last_event_point;      // the player's rank experience and event points before the battle
  std::vector<int> owned_event_steps;  // what EventRewards::OwnedSteps returned before the battle
};

// Lets the disaster go. The reply may bring the next one, which an automatic training has met.
struct MissionDisasterStopApi : IAPI {
  MissionDisasterStopApi() : IAPI("game/eventDisasterStop") {}
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
