// UserTrainingData: the training runs as the server knows them.
#pragma once

#include "data/mission/disaster_pool.h"

namespace Manager {

struct UserTrainingData {
  int home_card_id = -1, lend_card_id = -1;  // row ids of the cards on the home screen and with friends
  bool is_home_partner_selecting = false;    // the player is choosing who is on the home screen
  DisasterPool disasterPool;

  std::string GetDisasterToken(int partId, int turnNo) const { return disasterPool.GetDisasterToken(partId, turnNo); }
  void RemoveDisasterToken(std::string_view token) { disasterPool.RemoveDisasterToken(token); }
};

}  // namespace Manager
