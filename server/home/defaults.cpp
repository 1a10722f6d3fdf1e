// Members that the client needs in every home reply, as they are for a player who has done nothing. Whatever a
// feature's hook has replied stays, so a feature needs no change here; delete its lines when it takes them over.
#include "server/endpoint.h"

namespace Server {

namespace {

constexpr std::string_view byPath = R"json({
  "user/dedo_id_link_flag": false,
  "user/dedo_id_new_purchase_list": null,
  "user/sage_league": {
    "current_league_rank": 0,
    "current_league_point": 0,
    "next_league_point": 100,
    "highest_rank_ever": 0,
    "league_end_time": "2099-01-01 04:00:00"
  },
  "user/practice_winner": {
    "current_league_rank": 0,
    "current_league_point": 0,
    "next_league_point": 100,
    "highest_rank_ever": 0,
    "league_end_time": "2099-01-01 04:00:00"
  },
  "user/forging_practice_parties": [],
  "user/forging_data": {"trial_play_count": 0, "trial_win_count": 0, "practice_play_count": 0, "practice_win_count": 0}
})json";

const Hook home(
    When::Home,
    [](Call& call) {
      static const Json defaults = Json::Parse(byPath).value();
      for (const auto& [path, value] : defaults.Members()) call.ReplyDefault(path, value);
    },
    Hook::Last);

}  // namespace

}  // namespace Server
