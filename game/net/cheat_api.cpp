/*
 * Builds the bodies of the debug requests that take arguments, and handles the few replies that
 * are used. Those replies either change the store at once or, for the forging trial, are only
 * logged. In the second half, the order for mission characters is turned into JSON, with null in
 * place of values that weren't given.
 */
#include "net/cheat_api.h"

#include "core/json.h"
#include "core/log.h"
#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/stories/scenario_favorites_info.h"

namespace Manager {

// The reply isn't read: its arrival is enough to mark the tutorial as finished in the store,
// without waiting for the next home reply.
void FinishPracticeGroundTutorial::SetResponse(const Json&) {
  Store().mahousha_info->indoor_training_tutorial_status = IndoorTrainingTutorialStatus::Finish;
}

static void StoreFavorites(const Json& reply) { Store().scenario_favorites_info->UpdateInfo(reply); }

void DebugResetScenarioFavoritesAPI::SetResponse(const Json& api_data) { StoreFavorites(api_data); }

DebugAddScenarioFavoritesAPI::DebugAddScenarioFavoritesAPI(int add)
    : IAPI("debug/addScenarioFavorites", Json::Object({{"count", add}})) {}

void DebugAddScenarioFavoritesAPI::SetResponse(const Json& api_data) { StoreFavorites(api_data); }

CheatCard::CheatCard(int id) : IAPI("debug/addCharacterCards", Json::Object({{"cards", std::vector{id}}})) {}

// The items are an object keyed by id, not a list: id 12 with count 3 is sent as {"items": {"12":
// 3}}.
CheatAddAnyItem::CheatAddAnyItem(int id, int count)
    : IAPI("debug/addItem", Json::Object({{"items", Json::Object({{std::to_string(id), count}})}})) {}

// The key is there in both cases; null is what asks for all backgrounds.
CheatBackground::CheatBackground(std::optional<int> id)
    : IAPI("debug/addBackground", Json::Object({{"background_id", id ? Json(*id) : Json(nullptr)}})) {}

CheatAddRankExp::CheatAddRankExp(int exp) : IAPI("debug/addRankExp", Json::Object({{"exp", exp}})) {}

AddCookwareExp::AddCookwareExp(int cookwareId, int exp)
    : IAPI("debug/addCookwareExp", Json::Object({{"cookware_id", cookwareId}, {"exp", exp}})) {}

}  // namespace Manager

namespace Z8::API {

// Zero and negative numbers count as not given: 5 stays 5, 0 becomes null.
static Json OrNull(int value) { return value > 0 ? Json(value) : Json(nullptr); }

// Only an empty list becomes null. The elements aren't checked, so {0, 0} is sent as it is.
template <class T>
static Json OrNull(const std::vector<T>& values) {
  return values.empty() ? Json(nullptr) : Json(Json::ItemList(values.begin(), values.end()));
}

static Json BodyOf(const std::vector<MissionCharOrder>& orders) {
  Json entries = Json::ItemList();
  for (const MissionCharOrder& order : orders) {
    Json entry = Json::Object({{"mission_char_id", order.id}, {"basic_params", OrNull(order.params)}});
    // The skills' names serve as keys of the entry. Names and levels are paired by index, so
    // skillLevels needs at least as many elements as skillNames.
    for (size_t i = 0; i < order.skillNames.size(); ++i) entry.Set(order.skillNames[i], OrNull(order.skillLevels[i]));
    entry.Set("acquired_positions", OrNull(order.positions));
    entry.Set("acquired_characteristics", OrNull(order.characteristics));
    entry.Set("score", OrNull(order.score));
    entries.Add(entry);
  }
  return Json::Object({{"mission_chars", entries}});
}

debug_AddMissionCharAPI::debug_AddMissionCharAPI(const std::vector<MissionCharOrder>& orders)
    : IAPI("debug/addMissionChar", BodyOf(orders)) {}

debug_FinishForgingTrialAPI::debug_FinishForgingTrialAPI()
    : IAPI("debug/finishForgingTrial", Json::Object({{"finish_all_stages", true}})) {}

void debug_FinishForgingTrialAPI::SetResponse(const Json& api_data) { Log::Info("{}", api_data.Write()); }

}  // namespace Z8::API
