#include "net/mission_api.h"

#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"

namespace Manager {

void MissionStageChance::SetResponse(const Json& api_data) {
  DataManager::Instance()->mission_select_info->UpdateRivalStageChance(api_data, chance_stage_callback);
}

}  // namespace Manager
