/*
 * Sends what the player does with stories and files the replies in the store. A story is named by
 * its type and id together, which StoryOf writes for single requests and for lists alike. The
 * favourites read their body from the store when it is asked for, and their reply then clears the
 * pending changes there; the other requests get their body in the constructor.
 */
#include "net/story_api.h"

#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/reply.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/stories/stamp_rally.h"

namespace Manager {

static Json StoryOf(StoryType type, int id) { return Json::Object({{"type", type}, {"id", id}}); }

// ---- reading

CheckScenarioReadApi::CheckScenarioReadApi(StoryType story_type, int story_id, Callback<bool> callback)
    : IAPI("game/checkScenarioRead", StoryOf(story_type, story_id)), callback(std::move(callback)) {}

void CheckScenarioReadApi::SetResponse(const Json& api_data) {
  // The callback may be empty; the answer is then dropped.
  if (callback) callback(api_data.Bool("ok"));
}

ScenarioReadApi::ScenarioReadApi(StoryType story_type, int story_id)
    : IAPI("game/scenarioRead", StoryOf(story_type, story_id)) {}

void ScenarioReadApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  if (!store.end_loadMasterData) return;  // the prologue is read before the download
  store.scenario_select_info->UpdateInfo(api_data);
  store.mainScenarioShareRewardReceiveInfo = MainScenarioShareRewardReceiveInfo(api_data);
}

// ---- unlocking

static Json UnlockBody(StoryType type, int id, bool isAll, int categoryId) {
  // The id's member name depends on isAll: story 105 goes as scenario_id, chapter 7 as chapter_id.
  // The category is sent with a chapter alone; for a single story it is ignored.
  Json body = Json::Object({{"type", type}, {isAll ? "chapter_id" : "scenario_id", id}});
  if (isAll && categoryId != -1) body.Set("category_id", categoryId);
  return body;
}

ScenarioUnlockAPI::ScenarioUnlockAPI(StoryType type, int id, bool isAll, int categoryId)
    : IAPI("game/scenarioUnlock", UnlockBody(type, id, isAll, categoryId)) {}

void ScenarioUnlockAPI::SetResponse(const Json& api_data) { Store().my_item->UpdateItemInfo(api_data); }

// ---- favourites

static void SetChanges(Json& body, std::string_view member, const HomeData::ScenarioFavoritesInfo::Changes& changes) {
  if (changes.empty()) return;
  Json stories;
  // Flattens the groups into one list: {1: [10, 11], 2: [5]} gives three records, each with its
  // type.
  for (const auto& [type, ids] : changes)
    for (const int id : ids) stories.Add(StoryOf(type, id));
  body.Set(member, std::move(stories));
}

std::string ScenarioFavoritesAPI::GetDataToSend() {
  const HomeData::ScenarioFavoritesInfo& favorites = *Store().scenario_favorites_info;
  Json body;
  SetChanges(body, "scenarios_to_add", favorites.GetAddFavoriteDict());
  SetChanges(body, "scenarios_to_delete", favorites.GetDeleteFavoriteDict());
  return body.Write();
}

void ScenarioFavoritesAPI::SetResponse(const Json& api_data) {
  HomeData::ScenarioFavoritesInfo& favorites = *Store().scenario_favorites_info;
  favorites.UpdateInfo(api_data);
  // The pending changes are dropped here rather than in GetDataToSend, so they stay pending until
  // a reply has come.
  favorites.ResetSaveDict();
}

// ---- rewards

MainScenarioShareRewardReceiveApi::MainScenarioShareRewardReceiveApi(float main_scenario_part_id)
    : IAPI("game/mainScenarioShareRewardReceive",
           Json::Object({{"main_scenario_part_id", fmt::format("{:.7g}", main_scenario_part_id)}})),
      part_id(main_scenario_part_id) {}

// The reply isn't read: the part from the constructor is marked as received. part_id keeps the
// float, while the body has it as text with up to seven significant digits, so 3.0 is sent as "3".
void MainScenarioShareRewardReceiveApi::SetResponse(const Json&) {
  Store().mainScenarioShareRewardReceiveInfo->UpdateReceiveInfo(part_id);
}

StampRallyApi::StampRallyApi(bool getKey)
    : IAPI("game/stampRally", getKey ? Json::Object({{"info", true}}) : Json::Object()) {}

StampRallyApi::StampRallyApi(const std::vector<int>& readPageIds)
    : IAPI("game/stampRally", Json::Object({{"page_ids", readPageIds}})) {}

// Serves both kinds of request, so both lists are set whatever was asked for.
void StampRallyApi::SetResponse(const Json& api_data) {
  HomeData::StampRallyInfo& stamps = *Store().stamp_rally_info;
  stamps.SetAlreadyGetStampIds(Reply::IdsOf(api_data, "info"));
  stamps.SetNewStampIds(Reply::IdsOf(api_data, "new"), false);
}

}  // namespace Manager
