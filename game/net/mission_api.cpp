#include "net/mission_api.h"

#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini.h"
#include "data/campaigns/voice_campaign_info.h"
#include "net/received_rewards.h"

namespace Manager {

void MissionStageChance::SetResponse(const Json& api_data) {
  DataManager::Instance()->mission_select_info->UpdateRivalStageChance(api_data, chance_stage_callback);
}

MissionCharacterSetMedal::MissionCharacterSetMedal(int rowId, MedalId medalId)
    : IAPI("game/missionCharacterSetMedal", Json::Object({{"row_id", rowId}, {"medal_id", medalId}})) {}

static Json BodyOf(const GrowthOrder& order) {
  Json body = Json::Object({{"row_id", order.row_id}, {"params_mp", order.params_mp}});
  for (size_t i = 0; i < order.skill_mp.size(); ++i) body.Set(GrowthOrder::skillMembers[i], order.skill_mp[i]);
  Json characteristics = Json::Object();
  for (const auto& [id, points] : order.characteristics_mp) characteristics.Set(std::to_string(int(id)), points);
  if (!order.characteristics_mp.empty()) body.Set("characteristics_mp", characteristics);
  if (!order.position_mp.empty()) body.Set("position_mp", order.position_mp);
  if (!order.params_max_up_item.empty()) body.Set("params_max_up_item", order.params_max_up_item);
  return body;
}

MissionCharacterGrow::MissionCharacterGrow(const GrowthOrder& order)
    : IAPI("game/missionCharacterGrow", BodyOf(order)) {}

void MissionCharacterGrow::SetResponse(const Json& api_data) {
  DataManager::Instance()->my_item->UpdateItemInfo(api_data);
  DataManager::Instance()->my_mini->UpdateCardFull(api_data);
  VoiceCampaign::VoiceCampaignInfo::CheckTaskUpdate(api_data);
}

constexpr std::string_view tradePath = "game/missionCharacterTrade";

MissionCharacterTrade::MissionCharacterTrade(int row_id)
    : IAPI(tradePath, Json::Object({{"row_id", row_id}})), row_ids{row_id} {}

MissionCharacterTrade::MissionCharacterTrade(std::vector<int> _row_ids)
    : IAPI(tradePath), row_ids(std::move(_row_ids)) {
  std::erase(row_ids, 0);
  senddata = Json::Object({{"row_ids", row_ids}}).Write();
}

void MissionCharacterTrade::SetResponse(const Json& api_data) {
  DataManager::Instance()->my_item->UpdateItemInfo(api_data);
  DataManager::Instance()->my_mini->DeleteCards(row_ids);
  ReceivedRewards::StoreOverflowWithNotice(api_data);
}

}  // namespace Manager
