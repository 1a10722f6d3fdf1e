#include "net/disaster_api.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/mission/mission_select_info.h"
#include "data/training/user_training_data.h"

namespace Manager {

static HomeData::MissionSelectInfo& Battles() { return *DataManager::Instance()->mission_select_info; }

EventHitDisasterApi::EventHitDisasterApi(std::string disaster_token)
    : IAPI("game/eventHitDisaster", Json::Object({{"disaster_token", disaster_token}})),
      disaster_token(std::move(disaster_token)) {}

void EventHitDisasterApi::SetResponse(const Json& api_data) {
  DataManager::Instance()->user_training_data->RemoveDisasterToken(disaster_token);
  Battles().AddEventYakusai(api_data, "disaster");
}

const HomeData::YakusaiInfo& EventHitDisasterApi::GetInfo() const { return Battles().GetSingleYakusai(disaster_token); }

void MissionDisasterStopApi::SetResponse(const Json& api_data) {
  Battles().StopYakusai();
  Battles().AddEventYakusai(api_data, "next_disaster");
  GameData::trainingAutoHomeInfo.UpdateData();
}

}  // namespace Manager
