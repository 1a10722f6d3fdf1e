// Fetches the player's whole state for the home screen, and stores it. It fills nearly all of the store.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct HomeApi : IAPI {
  HomeApi() : IAPI("game/home", dont_show_popup) {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;
};

// The same request, but it stores only the present box from the reply.
struct PresentApi : IAPI {
  PresentApi() : IAPI("game/home", dont_show_popup) {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
