/*
 * Handles meeting a disaster, fighting it, and moving on to the next one. The current disaster is
 * kept in mission_select_info: each handler stops it there, and the hit and stop replies then add
 * the one they bring. The battle's request also remembers the player's state from before the
 * fight, for the result to compare with.
 */
#include "net/disaster_api.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/owned_steps.h"
#include "data/game_data.h"
#include "data/items/my_item.h"
#include "data/mission/battle_results.h"
#include "data/mission/mission_select_info.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"
#include "net/mission_api.h"
#include "resources/sharing.h"

namespace Manager {

static HomeData::MissionSelectInfo& Battles() { return *Store().mission_select_info; }

// The body is built in the base class, before the token is moved into the member. The handler
// needs it to remove the used token.
EventHitDisasterApi::EventHitDisasterApi(std::string disaster_token)
    : IAPI("game/eventHitDisaster", Json::Object({{"disaster_token", disaster_token}})),
      disaster_token(std::move(disaster_token)) {}

void EventHitDisasterApi::SetResponse(const Json& api_data) {
  Store().user_training_data->RemoveDisasterToken(disaster_token);
  // Stops the old disaster before adding the new one, as GetInfo expects a single one.
  Battles().StopYakusai();
  Battles().AddEventYakusai(api_data, "disaster");
}

// Refers into the store, so call it after the reply, and copy the result if it has to outlast the
// disaster.
const HomeData::YakusaiInfo& EventHitDisasterApi::GetInfo() const { return Battles().GetSingleYakusai(); }

// ---- the battle

MissionDisasterStartApi::MissionDisasterStartApi(int disaster_id, int party_no, int subtract_mp,
                                                 std::span<const ItemID> items)
    : IAPI("game/eventDisasterStart",
           Json::Object({{"disaster_id", disaster_id},
                         {"party_no", party_no},
                         {"subtract_mp", subtract_mp},
                         {"items", MissionItems(items)}}),
           dont_show_popup),
      disaster_id(disaster_id),
      party_no(party_no),
      last_exp(Store().main_info->rank_exp),
      last_event_point(Store().event_info->GetEventPointCount()),
      owned_event_steps(EventRewards::OwnedSteps()) {}

void MissionDisasterStartApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  // A copy, taken before StopYakusai, because the result below still needs the disaster that was
  // met.
  const HomeData::YakusaiInfo met = Battles().GetSingleYakusai();
  Battles().StopYakusai();
  store.main_info->UpdateParamData(api_data["user"]["params"]);
  store.my_item->UpdateItemInfo(api_data["user"]);
  // last_exp and last_event_point were read when the request was built. Reading rank_exp here
  // would give the value after UpdateParamData, and the gain would be lost.
  store.yakusai_result_info = HomeData::YakusaiResultInfo(api_data, last_exp, party_no, last_event_point, met);
  store.yakusai_result_info->SetOwnedEventSteps(owned_event_steps);

  // Only 1 is a win; any other number is reported as "lose".
  const bool isWon = api_data.Int("final_judge_result") == 1;
  DeviceServices::EventValues values{{"result", isWon ? "win" : "lose"},
                                     {"disaster_id", std::to_string(disaster_id)},
                                     {"self_params_total", api_data["self_params_total"].ToText()}};
  // The rank is added only for a win whose reply has league data.
  if (isWon && api_data.Has("forging_sage_league"))
    values["current_league_rank"] = api_data["forging_sage_league"]["current_league_rank"].ToText();
  Util::SendAttributionEvent(Util::AttributionEventName::yakusai, values);
}

void MissionDisasterStopApi::SetResponse(const Json& api_data) {
  Battles().StopYakusai();
  // The disaster is under "next_disaster" here, but under "disaster" in the reply to a hit.
  Battles().AddEventYakusai(api_data, "next_disaster");
  GameData::trainingAutoHomeInfo->UpdateData();
}

}  // namespace Manager
