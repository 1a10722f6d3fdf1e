/*
 * Sends the training ground's requests and stores their replies. Stage and rival picks fill the
 * store with what can be chosen; a Matchup then carries the choice into one of three start
 * requests. These differ only in path and body, and share ForgingStartAPI, which adds the damage
 * overrides of the mode, updates the player and creates the current battle.
 */
#include "net/forging_api.h"

#include "core/json.h"
#include "data/battle/forging_switches.h"
#include "data/data_manager.h"
#include "data/forging/picks.h"
#include "data/forging/stage_progress.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"

namespace Manager {

using Forging::Battle;
using Forging::Matchup;
using Forging::Mode;

// ---- practice

void ForgingPracticeStagePickAPI::SetResponse(const Json& api_data) {
  Store().forging_practice_stage_pick = Forging::ForgingPracticeStagePick(api_data);
}

ForgingPracticeRivalPickAPI::ForgingPracticeRivalPickAPI(int partyNo, bool forceUpdateFlag)
    : IAPI("game/forgingPracticeRivalPick",
           Json::Object({{"party_no", partyNo}, {"force_update_flag", forceUpdateFlag}})) {}

void ForgingPracticeRivalPickAPI::SetResponse(const Json& api_data) {
  Store().forging_practice_rival_pick = Forging::ForgingPracticeRivalPick(api_data);
}

// The key takes a list, so the single party is wrapped in one.
ForgingPracticePartyUpdateAPI::ForgingPracticePartyUpdateAPI(const Forging::Party& party)
    : IAPI("game/forgingPracticePartyUpdate",
           Json::Object({{"new_forging_practice_parties", Json::ItemList{party.Write()}}})) {}

void ForgingPracticePartyUpdateAPI::SetResponse(const Json& api_data) {
  Store().user_forging_practice_party->Update(api_data["parties"]);
}

// ---- limited stages

static Json StageBody(int campaignId, int stageId) {
  return Json::Object({{"campaign_id", campaignId}, {"stage_id", stageId}});
}

// Adds the stage overrides, if there are any, to the ids. Only the stage pick uses this; rival
// picks and battle starts use the plain StageBody.
static Json PickBody(int campaignId, int stageId) {
  Json body = StageBody(campaignId, stageId);
  if (Z8::stageOverrides) Z8::stageOverrides->AddTo(body);
  return body;
}

ForgingLimitedStagePickAPI::ForgingLimitedStagePickAPI(int campaignId, int stageId)
    : IAPI("game/forgingLimitedStagePick", PickBody(campaignId, stageId)), campaignId(campaignId), stageId(stageId) {}

void ForgingLimitedStagePickAPI::SetResponse(const Json& api_data) {
  // The ids are those of the request, kept in members because only the stage's environment is read
  // from the reply.
  Store().forging_limited_stage_info = std::make_shared<ForgingLimitedStageInfo>(
      ForgingLimitedStageInfo{Forging::Environment::Read(api_data["stage"]), campaignId, stageId});
}

ForgingLimitedRivalPickAPI::ForgingLimitedRivalPickAPI(int campaignId, int stageId, const Awakened::NineSlots& party)
    : IAPI("game/forgingLimitedRivalPick", StageBody(campaignId, stageId).Set("limited_party", party.Write())) {}

void ForgingLimitedRivalPickAPI::SetResponse(const Json& api_data) {
  Store().forging_limited_rival_pick_info = std::make_shared<ForgingLimitedRivalPickInfo>(api_data);
}

// ---- battles

static Json WithOverrides(Json body, Mode mode) {
  // The mode's numeric value is the index, so damageOverrides needs an entry for each Mode, in the
  // order of the enum.
  Z8::damageOverrides[size_t(mode)].AddTo(body);
  return body;
}

// The base class is initialised before the member, so the mode is read from the parameter before
// the parameter is moved away.
ForgingStartAPI::ForgingStartAPI(std::string_view path, Json body, Matchup matchup)
    : IAPI(path, WithOverrides(std::move(body), matchup.stage.mode), dont_show_popup), matchup(std::move(matchup)) {}

void ForgingStartAPI::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  // Must be read before UpdateParamData overwrites it. If experience rises from 500 to 530, the
  // battle receives 500 and can still tell the gain.
  const int beforeExp = store.main_info->rank_exp;
  store.main_info->UpdateParamData(api_data["user"]["params"]);
  store.my_item->UpdateItemInfo(api_data["user"]);
  Forging::currentBattle = std::make_shared<Battle>(matchup, api_data, beforeExp);
  // What follows concerns limited stages alone; practice and trial battles end here.
  if (matchup.stage.mode != Mode::limited) return;
  store.forgingLimitedPartyData->SaveCampaignLastPlayedStageId(matchup.stage.campaign_id, matchup.stage.id);
  // A clear needs a win, while the last played stage above is saved after a defeat too.
  if (Forging::currentBattle->IsWin())
    store.forging_limited_stages->NoteClear(matchup.stage.campaign_id, matchup.stage.id);
}

// The matchup is copied, not moved, into the base constructor: the body reads it in the same
// argument list, and C++ doesn't fix which argument is evaluated first.
ForgingPracticeStartAPI::ForgingPracticeStartAPI(Matchup matchup)
    : ForgingStartAPI("game/forgingPracticeStart",
                      Json::Object({{"rival_no", matchup.rival.no},
                                    {"party_no", matchup.party_no},
                                    {"forging_practice_tutorial_flag", matchup.isTutorial}}),
                      matchup) {}

ForgingTrialStartAPI::ForgingTrialStartAPI(Matchup matchup)
    : ForgingStartAPI("game/forgingTrialStart",
                      Json::Object({{"stage_id", matchup.stage.id}, {"trial_party", matchup.own.Rows().Write()}}),
                      matchup) {}

static Json LimitedBody(const Matchup& matchup) {
  Json body = StageBody(matchup.stage.campaign_id, matchup.stage.id);
  // An NPC rival has no number to send, so the key is left out.
  if (!matchup.rival.IsNpc()) body.Set("rival_no", matchup.rival.no);
  return body.Set("limited_party", matchup.own.Rows().Write());
}

ForgingLimitedStartAPI::ForgingLimitedStartAPI(Matchup matchup)
    : ForgingStartAPI("game/forgingLimitedStart", LimitedBody(matchup), matchup) {}

}  // namespace Manager
