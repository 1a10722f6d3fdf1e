/*
 * Sends one of three parts of the profile to the same path: the profile itself, the phonograph's
 * display or the date of birth. The members of the body tell them apart, and one SetResponse
 * stores the user data for all three.
 */
#include "net/profile_api.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/shops/mana_shop.h"

namespace Manager {

constexpr std::string_view profilePath = "game/profileUpdate";

// Each member is sent whether it has changed or not, so the caller must pass a complete profile,
// not just the edited fields.
static Json ProfileOf(const PlayerMainInfo& player) {
  return Json::Object({{"first_name", player.FirstName},
                       {"last_name", player.LastName},
                       {"player_name", player.NickName},
                       {"comment", player.comment},
                       {"title_id", player.title_id},
                       {"title_id2", player.title_id2},
                       {"gender_id", player.gender_id},
                       {"background_id", player.background_id},
                       {"bgm_id", player.bgm_id},
                       {"card_auto_lock", player.card_auto_lock},
                       {"card_auto_lock_new", player.card_auto_lock_new},
                       {"card_auto_lock_rarity", player.card_auto_lock_rarity}});
}

ProfileUpdateApi::ProfileUpdateApi(const PlayerMainInfo& profile) : IAPI(profilePath, ProfileOf(profile)) {}

ProfileUpdateApi::ProfileUpdateApi(BackgroundId background_id, int card_row_id, PhonographId voice_id)
    : IAPI(profilePath, Json::Object({{"phonograph_background_id", background_id},
                                      {"phonograph_card_row_id", card_row_id},
                                      {"phonograph_voice_id", voice_id}})) {}

// The numbers are joined without padding: 2001, 4 and 9 give "2001-4-9".
ProfileUpdateApi::ProfileUpdateApi(int year, int month, int day)
    : IAPI(profilePath, Json::Object({{"purchase_birthdate", fmt::format("{}-{}-{}", year, month, day)}})) {}

void ProfileUpdateApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  store.main_info->UpdateUserData(api_data["user_data"]);
  // Not every reply has the credit, and the shop's table keeps its former one without it.
  if (api_data.Has("credit")) store.mana_shop_table.Edit().UpdateCredit(api_data);
}

}  // namespace Manager
