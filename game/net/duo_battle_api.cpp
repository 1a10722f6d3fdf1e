/*
 * Builds the bodies of the two duo battle requests and keeps the outcome. Only the result request
 * handles its reply here, replacing the store's eventDevereruResultInfo.
 */
#include "net/duo_battle_api.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_info.h"

namespace Manager {

EventDevereruStartAPI::EventDevereruStartAPI(int costItemRateId)
    : IAPI("game/eventDevereruStart", Json::Object({{"cost_item_rate_id", costItemRateId}})) {}

// Stage numbers become string keys: results 2, 0, 1 are sent as {"1": 2, "2": 0, "3": 1}.
EventDevereruResultAPI::EventDevereruResultAPI(int stage1Result, int stage2Result, int stage3Result)
    : IAPI("game/eventDevereruResult",
           Json::Object({{"devereru_game_result",
                          Json::Object({{"1", stage1Result}, {"2", stage2Result}, {"3", stage3Result}})}}),
           dont_show_popup) {}

void EventDevereruResultAPI::SetResponse(const Json& api_data) {
  Store().eventDevereruResultInfo = EventDevereruResultInfo(api_data);
}

}  // namespace Manager
