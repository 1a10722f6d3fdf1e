/*
 * Reads the state of a team vote from the server's reply and answers questions about it. The
 * constructor copies all members at once; afterwards HasNews compares the stored time with the
 * server's clock.
 */
#include "data/events/event_vote_info.h"

#include "data/master/lookups.h"
#include "data/master/server_now.h"
#include "data/reply.h"
#include "util/colours.h"

namespace Manager {

EventVoteInfo::EventVoteInfo(const Json& event_data)
    : vote_theme(event_data.String("vote_theme", "")),
      vote_chosen_team_no(event_data.Int("vote_chosen_team_no", 0)),
      vote_item_id(ItemID(event_data.Int("vote_item_id", 0))),
      vote_count(event_data.Int("vote_count", 0)),
      vote_state(event_data.Int("vote_state", 0)),
      vote_next_state_time(Reply::DateOf(event_data, "vote_next_state_time", DateTime::Min)),
      vote_interim_date(Reply::DateOf(event_data, "vote_interim_time", DateTime::Min)),
      vote_win_team_no(event_data.Int("vote_win_team_no", 0)) {
  for (const Json& team : Reply::ItemsOf(event_data, "vote_teams"))
    vote_teams.push_back({team.Int("team_no", 0), team.String("team_name", "")});
  // Both lists grow in the same step, so index i in one belongs to index i in the other.
  for (const Json& step : event_data["vote_rewards"].Items()) {
    reward_vote_count.push_back(step.Int("need_num"));
    reward.push_back(RewardGroupId(step.Int("reward_group_id")));
  }
  for (const Json& result : Reply::ItemsOf(event_data, "vote_interim_result"))
    vote_interim_result.push_back({result.Int("team_no", 0), result.Int("vote_count", 0)});
}

bool EventVoteInfo::HasNews() const {
  // Min has to be ruled out first: every real time lies after it, so a vote without a next state
  // would otherwise report news forever.
  return vote_next_state_time != DateTime::Min && ServerNow() >= vote_next_state_time;
}

std::string EventVoteInfo::NameOf(int team_no) const {
  return FirstWith(vote_teams, &Team::team_no, team_no).team_name;
}

Colour EventVoteInfo::ColourOf(int team_no) {
  constexpr int colours[] = {0x00a2ff, 0xf4449f, 0xff7008, 0xff7008};
  // Team 1 maps to index 0. For team 0 the unsigned subtraction wraps to a huge value, so one
  // comparison rejects both ends.
  const size_t index = size_t(team_no) - 1;
  return index < std::size(colours) ? Util::ConvertHexColorToColor(colours[index]) : Colour();
}

}  // namespace Manager
