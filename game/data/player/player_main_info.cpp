/*
 * Fills the player's record from the server's replies and derives a few values from it. A full
 * reply goes through PlayerMainInfoSet, which resets the record and then runs UpdateUserData and
 * UpdateParamData; these also work alone on a record that is already filled. Many keys are
 * optional, and a missing one may keep the current value or set a default, depending on the field.
 * The rank last shown is pieced together from the record, the reply and ShownRank, so that a
 * rank-up is neither lost nor shown twice.
 */
#include "data/player/player_main_info.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/master/server_now.h"
#include "data/player/shown_rank.h"
#include "data/player/tutorial_util.h"
#include "data/voices/phonograph.h"
#include "resources/local_notification_manager.h"
#include "util/features.h"

namespace Manager {

// ---- replies

void PlayerMainInfo::PlayerMainInfoSet(const Json& user) {
  // Must be worked out before the assignment below, which puts the fields it doesn't name back to
  // their defaults. With last_rank 11 and rank 12 the player hasn't seen the rank-up yet, so 11 is
  // kept, but only for the same friend_id: another account starts with 0, which UpdateParamData
  // turns into its own rank unless the reply has a last_rank.
  const bool owesRankUp = last_rank < rank && friend_id == user["data"].String("friend_id");
  *this = {.card_auto_lock = card_auto_lock,
           .card_auto_lock_new = card_auto_lock_new,
           .card_auto_lock_rarity = card_auto_lock_rarity,
           .last_rank = owesRankUp ? last_rank : 0,
           .max_chara_slot = max_chara_slot,  // Home may not have told the player yet
           .isOldPlayer = isOldPlayer};
  UpdateUserData(user["data"]);
  UpdateParamData(user["params"]);
}

void PlayerMainInfo::UpdateUserData(const Json& data) {
  FirstName = data.String("first_name");
  LastName = data.String("last_name");
  NickName = data.String("player_name");
  friend_id = data.String("friend_id");
  transfer_id = data.String("transfer_id");
  birth_day = data.Int("birth_day");
  birth_month = data.Int("birth_month");
  comment = data.String("comment");
  title_id = ShougouId(data.Int("title_id"));
  title_id2 = ShougouId(data.Int("title_id2", 0));
  is_searchable_id = data.Bool("searchable_id");
  is_searchable_nickname = data.Bool("searchable_nickname");
  purchase_birthdate = data.Bool("purchase_birthdate_set");
  gender_id = GenderId(data.Int("gender_id"));
  background_id = BackgroundId(data.Int("background_id"));
  // A missing bgm_id keeps the current one, unlike title_id2 above and the card locks below, which
  // fall back to 0 or false.
  bgm_id = BgmId(data.Int("bgm_id", int(bgm_id)));
  card_auto_lock = data.Bool("card_auto_lock", false);
  card_auto_lock_new = data.Bool("card_auto_lock_new", false);
  card_auto_lock_rarity = Rarity(data.Int("card_auto_lock_rarity", 0));
  if (data.Has("play_start_day"))
    play_start_day = DataManager::GetDateTimeFromJsonData(data, "play_start_day", DateTime::Min);
  user_status = UserStatus(data.Int("new_user"));

  // The phonograph's screen has a background of its own once the player knows it.
  if (!TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::phonograph))
    phonograph_background_id = BackgroundId(data.Int("phonograph_background_id", int(phonograph_background_id)));
  phonograph_card_row_id = data.Int("phonograph_card_row_id", phonograph_card_row_id);
  // Leaves the function early, so fields that don't depend on phonograph_voice_id have to be read
  // above this line.
  if (!data.Has("phonograph_voice_id")) return;
  phonograph_voice_id = PhonographId(data.Int("phonograph_voice_id"));
  // The phonograph's data has its own copy of the selection, which has to change along with this
  // one.
  Store().phonographData->selectPhonographId = phonograph_voice_id;
}

// Returns when the next point of stamina recovers. The server sends no time while stamina is full.
static DateTime RecoveryIn(const Json& params, std::string_view key, int minutesAPoint) {
  if (params.Has(key)) return DataManager::GetDateTimeFromJsonData(params, key, DateTime::Min);
  // Counts one whole interval from now: at 12:00, with 5 minutes a point, the result is 12:05.
  return ServerNow() + TimeSpan::FromMinutes(minutesAPoint);
}

void PlayerMainInfo::UpdateParamData(const Json& params) {
  // The rank has to be read first, since the steps for last_rank are limited by it. With rank 12,
  // a last_rank of 10 from the server and 11 from ShownRank, the result is max(10, min(11, 12)) =
  // 11. A saved rank of 15 would count as 12, so last_rank never exceeds rank.
  rank = params.Int("rank");
  // The server may still have a former rank, which the player saw before the game was restarted.
  last_rank = params.Int("last_rank", last_rank);
  if (last_rank == 0 || last_rank > rank) last_rank = rank;  // otherwise it is updated when the rank-up has been shown
  // The server may not know yet that the rank-up has been shown.
  last_rank = std::max(last_rank, std::min(ShownRank::Load(), rank));
  rank_exp = params.Int("rank_exp");
  // Without the key an earlier notice stays pending; a previous_rank equal to rank clears it.
  if (params.Has("previous_rank")) {
    const int previous = params.Int("previous_rank");
    limited_before_rank = previous == rank ? 0 : previous;
  }
  highest_sage_class_ever = params.Int("highest_sage_class_ever", highest_sage_class_ever);

  const GlobalInfo& constants = *Store().global_info;
  tp = params.Int("stamina_tp");
  tp_max_val = params.Int("stamina_tp_recover_max");
  mp = params.Int("stamina_mp");
  tp_next_recover_time = RecoveryIn(params, "tp_next_recover_time", constants.recovery_time_tp);
  mp_next_recover_time = RecoveryIn(params, "mp_next_recover_time", constants.recovery_time_mp);

  max_character_cards = params.Int("max_character_cards");
  max_mission_characters = params.Int("max_mission_characters");
  followers = params.Int("followers");
  resin_clear_count = params.Int("resin_clear_count");
  mission_training_count = params.Int("mission_training_count", 0);
  if (params.Has("max_chara_slot_present")) max_chara_slot = MaxCharaSlotPresentInfo(params["max_chara_slot_present"]);

  // Both calls come after the fields are written, so that they can't meet a half-updated record.
  Features::RefreshStaminaGauges();
  LocalNotificationManager::SetTPMPNotification();
}

void PlayerMainInfo::UpdateTrainingMaxCard(const Json& json) { max_character_cards = json.Int("max_character_cards"); }
void PlayerMainInfo::UpdateMissionMaxCard(const Json& json) {
  max_mission_characters = json.Int("max_mission_characters");
}

static MaxCharaSlotPresentInfo::Info RaiseIn(const Json& json) {
  // The values follow the order in which Info declares its members.
  return {json.Int("present_num"), json.Int("original_limit"), json.Int("new_limit")};
}

MaxCharaSlotPresentInfo::MaxCharaSlotPresentInfo(const Json& json) : anniv_num(json.Int("anniv_num", 0)) {
  if (json.Has("max_chara_cards")) max_chara_cards = RaiseIn(json["max_chara_cards"]);
  if (json.Has("max_mission_characters")) max_mission_characters = RaiseIn(json["max_mission_characters"]);
  // One raise is enough for a notice; the limit that wasn't raised keeps zeros in its Info.
  is_show = json.Has("max_chara_cards") || json.Has("max_mission_characters");
}

// ---- the player

void PlayerMainInfo::CheckOldPlayer(DateTime lastLogin) {
  constexpr int longAway = 7;
  const TimeSpan away = ServerNow() - lastLogin;
  // The |= keeps an earlier true until IsOldPlayer has fetched it, even if another log-in follows
  // meanwhile. Exactly seven days are enough. DateTime::Min is excluded because a first log-in
  // would otherwise look like an absence of centuries.
  isOldPlayer |= lastLogin != DateTime::Min && away.TotalDays() >= longAway;
}

DateTime PlayerMainInfo::GetPlayerBirthday() const {
  if (birth_month < 1 || birth_month > 12 || birth_day < 1) return DateTime::Min;
  const DateTime now = ServerNow();
  // In January 2025 a birthday on 31 December gives 31 December 2024, so that it is still near
  // just after the turn of the year.
  const bool isNewYearsEve = birth_month == 12 && birth_day == 31;
  const int year = isNewYearsEve && now.Month() == 1 ? now.Year() - 1 : now.Year();
  // 29 February becomes 1 March in most years.
  return DateTime(year, birth_month, 1) + TimeSpan::FromDays(birth_day - 1);
}

}  // namespace Manager
