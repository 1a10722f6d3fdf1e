// Missions.
#pragma once

#include "data/ids.h"
#include "engine/callback.h"
#include "net/iapi.h"

namespace Manager {

// Asks which stage offers a chance to meet a rival.
struct MissionStageChance : IAPI {
  explicit MissionStageChance(Callback<MissionStageId> callback)
      : IAPI("game/missionStageChance"), chance_stage_callback(std::move(callback)) {}
  void SetResponse(const Json& api_data) override;

  Callback<MissionStageId> chance_stage_callback;  // may be empty
};

}  // namespace Manager
