#include "server/new_player.h"

namespace Server {

namespace {

constexpr std::string_view homeReply = R"json({
  "news": [
    {
      "id": 2,
      "tag_code": 3,
      "title": "星まつりの季節です",
      "start_time": "2024-04-01 12:00:00",
      "thumbnail": null,
      "html_name": "news_star_festival"
    },
    {
      "id": 1,
      "tag_code": 1,
      "title": "「ほしあかりの栞」へようこそ",
      "start_time": "2024-04-01 00:00:00",
      "thumbnail": null,
      "html_name": "news_welcome"
    }
  ],
  "news_banners": [],
  "resins": [],
  "user": {
    "data": {
      "first_name": "",
      "last_name": "",
      "player_name": "",
      "friend_id": "",
      "transfer_id": "",
      "birth_day": 1,
      "birth_month": 4,
      "comment": "",
      "title_id": 0,
      "searchable_id": true,
      "searchable_nickname": true,
      "purchase_birthdate_set": false,
      "gender_id": 2,
      "background_id": 1,
      "card_auto_lock": false,
      "card_auto_lock_new": false,
      "card_auto_lock_rarity": 0,
      "play_start_day": "2024-04-01 12:00:00",
      "new_user": 0
    },
    "params": {
      "rank": 1,
      "rank_exp": 0,
      "stamina_tp": 50,
      "stamina_tp_recover_max": 50,
      "stamina_mp": 3,
      "max_character_cards": 200,
      "max_mission_characters": 100,
      "followers": 0,
      "resin_clear_count": 0,
      "tp_next_recover_time": null,
      "mp_next_recover_time": null
    },
    "scenario_status": {},
    "present_box": [],
    "items": {"1": 1000},
    "character_cards": {
      "cards": [
        {
          "row_id": 1,
          "card_id": 1,
          "exp": 0,
          "level": 1,
          "max_level": 30,
          "limit_break_count": 0,
          "commu_bonus_rates": [0, 0, 0, 0, 0],
          "lock": false,
          "favorite": false,
          "get_time": "2024-04-01 12:00:00"
        }
      ]
    },
    "training_parties": [{"party_no": 1, "name": "P1", "cards": [1, -1, -1, -1]}],
    "training_data": {"status": 0, "user_scenario_card_id": 1, "home_card_id": 1, "lend_card_id": 1},
    "mission_characters": [],
    "mission_characters_highscores": {},
    "mission_characters_album": {},
    "friends": [],
    "mana_shop": {"items": [], "credit": -1},
    "sage_league": {
      "current_league_rank": 0,
      "current_league_point": 0,
      "next_league_point": 100,
      "highest_rank_ever": 0,
      "league_end_time": "2099-01-01 04:00:00"
    },
    "practice_winner": {
      "current_league_rank": 0,
      "current_league_point": 0,
      "next_league_point": 100,
      "highest_rank_ever": 0,
      "league_end_time": "2099-01-01 04:00:00"
    },
    "forging_practice_parties": [],
    "forging_data": {"trial_play_count": 0, "trial_win_count": 0, "practice_play_count": 0, "practice_win_count": 0},
    "tutorial_goal_status": [],
    "tutorial_spot_parties": [],
    "forging_tutorial_status": 100,
    "force_tutorial_status": 100,
    "ikusei_tutorial_status": 100,
    "mission_tutorial_status": 100
  }
})json";

}  // namespace

Json NewPlayer() { return Json::Parse(homeReply).value(); }

}  // namespace Server
