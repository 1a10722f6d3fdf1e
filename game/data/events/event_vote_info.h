// EventVoteInfo: the event in which the player picks a side and casts items as votes for it.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "util/ids.h"

class Json;

namespace Manager {

struct EventVoteInfo {
  struct Team {
    int team_no = 0;
    std::string team_name;
  };
  struct InterimResult {
    int team_no = 0, vote_count = 0;
  };

  EventVoteInfo() = default;
  explicit EventVoteInfo(const Json& event_data);

  bool HasNews() const;                   // the next state has begun, so the client must fetch the home reply again
  std::string NameOf(int team_no) const;  // empty for an unknown team
  static Colour ColourOf(int team_no);    // the colour that outlines the team's name; white for an unknown team

  std::string vote_theme;
  std::vector<Team> vote_teams;
  int vote_chosen_team_no = 0;  // 0: none yet
  ItemID vote_item_id{};
  int vote_count = 0;                  // the votes that the player has cast
  std::vector<RewardGroupId> reward;   // the rewards for casting votes
  std::vector<int> reward_vote_count;  // the votes that each of these rewards needs
  int vote_state = 0;                  // 0: open, 1: interim result published, 2: counting, 3: decided
  DateTime vote_next_state_time;       // when vote_state changes next; Min: never
  std::vector<InterimResult> vote_interim_result;
  DateTime vote_interim_date;
  int vote_win_team_no = 0;  // 0: undecided
};

}  // namespace Manager
