/*
 * Builds mission requests and puts their replies into the shared store. A constructor writes the
 * body and keeps what SetResponse will need besides the reply, such as the experience before a
 * battle or the rows given away. The picked stage and the battle's result replace the former ones,
 * while items and characters are updated in the player's existing collections.
 */
#include "net/mission_api.h"

#include "data/campaigns/voice_campaign_info.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/mission/battle_results.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini.h"
#include "data/player/player_main_info.h"
#include "net/received_rewards.h"
#include "resources/sharing.h"

namespace Manager {

void MissionStageChance::SetResponse(const Json& api_data) {
  Store().mission_select_info->UpdateRivalStageChance(api_data, chance_stage_callback);
}

// ---- battles against other players

Json MissionItems(std::span<const ItemID> items) {
  // Ids of 0 or less are empty slots and are dropped; the order and any duplicates stay. {5, 0, 7}
  // becomes [5, 7].
  Json::ItemList used;
  for (const ItemID item : items)
    if (int(item) > 0) used.push_back(item);
  return used;
}

MissionStagePick::MissionStagePick(MissionStageId stage_id)
    : IAPI("game/missionStagePick", Json::Object({{"stage_id", stage_id}})) {}

void MissionStagePick::SetResponse(const Json& api_data) {
  Store().mission_stage_pick_info = HomeData::MissionStagePickInfo(api_data["stage"]);
}

MissionRivalList::MissionRivalList(MissionStageId stage_id, int party_no, bool force_update_flag)
    : IAPI("game/missionRivalList",
           Json::Object({{"stage_id", stage_id}, {"party_no", party_no}, {"force_update_flag", force_update_flag}})) {}

void MissionRivalList::SetResponse(const Json& api_data) { Store().mission_select_info->SetRivalInfo(api_data); }

// rank_exp has to be read when the request is made, because SetResponse updates the player's
// parameters before it builds the result.
MissionTrainingStart::MissionTrainingStart(MissionStageId stage_id, int rival_no, int party_no,
                                           std::span<const ItemID> items)
    : IAPI(
          "game/missionTrainingStart",
          Json::Object(
              {{"stage_id", stage_id}, {"rival_no", rival_no}, {"party_no", party_no}, {"items", MissionItems(items)}}),
          dont_show_popup),
      last_exp(Store().main_info->rank_exp),
      rival_no(rival_no),
      party_no(party_no) {}

void MissionTrainingStart::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  store.main_info->UpdateParamData(api_data["user"]["params"]);
  store.my_item->UpdateItemInfo(api_data["user"]);
  store.mission_result_info = HomeData::MissionResultInfo(api_data, last_exp, party_no, rival_no);
  // Every result but 1 is reported as "lose". The class is added only if the reply has a sage
  // league.
  DeviceServices::EventValues values{{"result", api_data.Int("final_judge_result") == 1 ? "win" : "lose"}};
  if (api_data.Has("sage_league")) values["current_class"] = api_data["sage_league"]["current_class"].ToText();
  Util::SendAttributionEvent(Util::AttributionEventName::kunren, values);
}

// ---- characters

MissionCharacterSetMedal::MissionCharacterSetMedal(int rowId, MedalId medalId)
    : IAPI("game/missionCharacterSetMedal", Json::Object({{"row_id", rowId}, {"medal_id", medalId}})) {}

// The last three parts are left out when they are empty; the rest is sent in any case.
// skillMembers names the skills by position, so its order must match that of skill_mp.
// Characteristics are keyed by their id as text: id 12 with 30 points becomes "12": 30.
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
  Store().my_item->UpdateItemInfo(api_data);
  Store().my_mini->UpdateCardFull(api_data);
  VoiceCampaign::VoiceCampaignInfo::CheckTaskUpdate(api_data);
}

constexpr std::string_view tradePath = "game/missionCharacterTrade";

MissionCharacterTrade::MissionCharacterTrade(int row_id)
    : IAPI(tradePath, Json::Object({{"row_id", row_id}})), row_ids{row_id} {}

MissionCharacterTrade::MissionCharacterTrade(std::vector<int> _row_ids)
    : IAPI(tradePath), row_ids(std::move(_row_ids)) {
  // The zeros must go before the body is written, so that neither the request nor the later
  // deletion has them: {3, 0, 8} leaves {3, 8}.
  std::erase(row_ids, 0);
  senddata = Json::Object({{"row_ids", row_ids}}).Write();
}

// The characters to delete come from the request, not from the reply, so row_ids must stay
// unchanged until then.
void MissionCharacterTrade::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  Store().my_mini->DeleteCards(row_ids);
  ReceivedRewards::StoreOverflowWithNotice(api_data);
}

}  // namespace Manager
