// The magical house with its rooms and its training ground.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct MahoShaInfoAPI : IAPI {
  MahoShaInfoAPI() : IAPI("game/mahoShaInfo") {}
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
