/*
 * Sends the kitchen's requests and stores their replies, first for single dishes and then for
 * party cooking. CookingInfoApi and CookingPartyModeInfoApi assign their state as a whole, and the
 * later party replies update parts of party_mode_cooking_info, so that has to exist before them.
 * Several handlers end by renewing the lists of open levels, since time may have passed since the
 * last request.
 */
#include "net/cooking_api.h"

#include "core/json.h"
#include "data/characters/love_tables.h"
#include "data/cooking/cooking_tables.h"
#include "data/cooking/party_mode_info.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/player/player_main_info.h"
#include "data/stories/scenario_select_info.h"

namespace Manager {

// Renews the lists of the levels that are open by now: each opens on its date.
static void RefreshStartedTables() {
  // Edit gives access for changing the tables, whose lists of started levels are refreshed in
  // place. A level whose date passes while the game runs shows up only after such a refresh.
  Store().loveLevelTable.Edit().RefreshStartedList();
  Store().love_reward_tabel.Edit().RefreshStartedDict();
  Store().cookware_level_table.Edit().RefreshStartedLevelInfo();
}

void CookingInfoApi::SetResponse(const Json& api_data) {
  Store().cooking_info = CookingInfo(api_data);
  *Store().my_item = MyItem(api_data);
  RefreshStartedTables();
}

// Empty slots are filtered out, so the places in the pot are lost: {5, 0, 7} is sent as {5, 7}.
CookingEndApi::CookingEndApi(Cooking::Cooktool cooktool, const std::vector<ItemID>& item_ids,
                             Cooking::CookResult result, CharaId select_char_id)
    : IAPI("game/cookingEnd",
           Json::Object({{"cookware_id", cooktool},
                         {"ingredients", RowsWhere(item_ids, [](ItemID id) { return id != ItemID(0); })},
                         {"success_rank", result},
                         {"select_char_id", select_char_id}})) {}

void CookingEndApi::SetResponse(const Json& api_data) {
  Store().cooking_end_info = CookingEndInfo(api_data);
  RefreshStartedTables();
}

// When the player eats, a default CharaId is sent in place of `id`, so callers may pass whatever
// they have there.
CookEatApi::CookEatApi(CharaId id, bool is_self_eat)
    : IAPI("game/eatCookedFood", Json::Object({{"char_id", is_self_eat ? CharaId() : id}}), dont_show_popup) {}

void CookEatApi::SetResponse(const Json& api_data) {
  // The parameters are renewed only if the reply has them; otherwise the stored ones stay.
  if (api_data.Has("user_params")) Store().main_info->UpdateParamData(api_data["user_params"]);
  Store().eat_cooked_food_info = EatCookedFoodInfo(api_data);
  Store().scenario_select_info->UpdateAffectionInfo(api_data);
  RefreshStartedTables();
}

// ---- party cooking

void CookingPartyModeInfoApi::SetResponse(const Json& api_data) {
  Store().party_mode_cooking_info = PartyModeCookingInfo(api_data);
  Store().my_item->UpdateItemInfo(api_data);
  Store().loveLevelTable.Edit().RefreshStartedList();
}

CookingPartyModeCookwareBuy::CookingPartyModeCookwareBuy(ItemID id)
    : IAPI("game/cookingPartyModeCookwareBuy", Json::Object({{"item_id", id}})) {}

void CookingPartyModeCookwareBuy::SetResponse(const Json& api_data) {
  // Each part is parsed from the same reply and updated on its own, so the result and the
  // affections in the stored info are left alone.
  Store().party_mode_cooking_info->UpdateCookingData(PartyModeCookingData(api_data));
  Store().party_mode_cooking_info->UpdateCookwareInfo(PartyModeCookwareInfo(api_data));
  Store().my_item->UpdateItemInfo(api_data);
  // A missing flag counts as false, that is, as not bought yet.
  Store().party_mode_data->UpdateIsCookwareAlreadyBought(
      api_data.Bool("cooking_party_mode_cookware_already_bought_flag", false));
}

static Json StartBody(const std::map<ItemID, int>& dic) {
  Json body;  // empty text without ingredients
  // Returns before the key is set, so a start without ingredients has no "ingredients" at all, not
  // an empty object.
  if (dic.empty()) return body;
  Json ingredients = Json::Object();
  // ItemID::none gets the key "none" instead of its number: two of none and three of item 101
  // become {"none": 2, "101": 3}.
  for (const auto& [id, count] : dic) ingredients.Set(id == ItemID::none ? "none" : std::to_string(int(id)), count);
  return body.Set("ingredients", ingredients);
}

CookingPartyModeStart::CookingPartyModeStart(const std::map<ItemID, int>& dic)
    : IAPI("game/cookingPartyModeStart", StartBody(dic)) {}

void CookingPartyModeStart::SetResponse(const Json& api_data) {
  Store().party_mode_cooking_info->UpdateCookingData(PartyModeCookingData(api_data));
}

void CookingPartyModeEnd::SetResponse(const Json& api_data) {
  // One reference for all three updates, which together bring the stored info to the state after
  // cooking.
  PartyModeCookingInfo& info = *Store().party_mode_cooking_info;
  info.UpdateCookingData(PartyModeCookingData(api_data));
  info.UpdateCookingResult(PartyModeCookingResult(api_data));
  info.UpdateCharAffectionDic(AffectionsOf(api_data, "cooking_char_affections"));
}

EatPartyModeCookedFood::EatPartyModeCookedFood(const std::vector<CharaId>& list)
    : IAPI("game/eatPartyModeCookedFood", Json::Object({{"char_ids", list}})) {}

void EatPartyModeCookedFood::SetResponse(const Json& api_data) {
  // The cooking result is renewed too, since this reply carries it again, while what the guests'
  // meal brought is stored separately.
  Store().party_mode_cooking_info->UpdateCookingResult(PartyModeCookingResult(api_data));
  Store().party_mode_eat_cooke_food_info = PartyModeEatCookedFoodInfo(api_data);
}

}  // namespace Manager
