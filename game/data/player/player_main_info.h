// The player's own record: names, ids and choices of the profile, rank and stamina.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;

namespace Manager {

// After1st: a newer player, for whom most tasks are locked until the beginners' tasks are done.
enum class UserStatus : int32_t { Existing, After1st };

// How an anniversary has raised the number of cards that the player can have.
struct MaxCharaSlotPresentInfo {
  struct Info {
    int present_num = 0, original_limit = 0, new_limit = 0;  // present_num: how many slots were given
  };

  MaxCharaSlotPresentInfo() = default;
  explicit MaxCharaSlotPresentInfo(const Json& json);

  int anniv_num = 0;  // the number of the anniversary
  Info max_chara_cards, max_mission_characters;
  bool is_show = false;  // whether the player still has to be told
};

struct PlayerMainInfo {
  // ---- the profile
  std::string FirstName, LastName, NickName;
  std::string friend_id, transfer_id;
  int birth_day = 0, birth_month = 0;  // 0: not set
  std::string comment;
  GenderId gender_id = GenderId::women;
  ShougouId title_id{}, title_id2{};
  // Whether other players can find the player by id, and by name.
  bool is_searchable_id = false, is_searchable_nickname = false;
  bool purchase_birthdate = false;  // whether the server knows the date of birth, which limits purchases
  DateTime play_start_day;
  UserStatus user_status{};
  int user_type_code = 0;  // 2: see IsWarningUser; other values have no effect

  // ---- what they have chosen
  BackgroundId background_id{1}, phonograph_background_id{};
  BgmId bgm_id{};  // the music of the home screen; none: the usual one
  int phonograph_card_row_id = 0;
  PhonographId phonograph_voice_id{};
  // Whether new cards are locked at once, whether only the first of each kind is, and the lowest rarity for it.
  bool card_auto_lock = false, card_auto_lock_new = false;
  Rarity card_auto_lock_rarity{};

  // ---- rank and stamina
  int rank = 0, rank_exp = 0;
  int last_rank = 0;            // the rank that the player was last shown
  int limited_before_rank = 0;  // the rank before a rank-up of which the player still has to be told; 0: none
  int tp = 0, tp_max_val = 0, mp = 0;
  DateTime tp_next_recover_time, mp_next_recover_time;

  // ---- counts and limits
  int max_character_cards = 0, max_mission_characters = 0;
  MaxCharaSlotPresentInfo max_chara_slot;
  int followers = 0;
  int mission_training_count = 0;  // battles in missions, which the profile counts
  int resin_clear_count = 1;       // finished training runs
  int highest_sage_class_ever = 0;

  void PlayerMainInfoSet(const Json& user);  // calls the two functions below
  void UpdateUserData(const Json& data);
  void UpdateParamData(const Json& params);
  void UpdateTrainingMaxCard(const Json& json);
  void UpdateMissionMaxCard(const Json& json);

  // Notes for IsOldPlayer how long the player was away. lastLogin: DateTime::Min if this is the first log-in.
  void CheckOldPlayer(DateTime lastLogin);
  // Returns true only once, if the player is back after a week or more.
  bool IsOldPlayer() { return std::exchange(isOldPlayer, false); }
  // Whether the maker has seen the player break the terms of use, and warns them.
  bool IsWarningUser() const { return user_type_code == 2; }
  // Returns the player's birthday of this year; in January, a birthday on 31 December is last year's. Returns
  // DateTime::Min if none is set.
  DateTime GetPlayerBirthday() const;

  bool isOldPlayer = false;
};

}  // namespace Manager
