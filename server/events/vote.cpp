// The vote: players join a team and cast their tickets for it. It closes a day before its turn ends, is counted for a
// few hours, and then has a winner.
#include "data/master/sheet.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/paid.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

struct VotePlans {
  static constexpr int sheet = 352;
  struct Info {
    std::string theme;
    std::vector<std::string> teams;
  };
  VotePlans() = default;
  explicit VotePlans(const Sheet& sheet) {
    for (const Row& row : sheet.EnabledRows()) dict[row[0]] = {row[2], row[3]};
  }
  std::map<EventId, Info> dict;
};

struct VoteSteps {
  static constexpr int sheet = 353;
  struct Info {  // ToJson gives what clients read
    int need_num = 0;
    RewardGroupId reward_group_id{};
    MemberList<&Info::need_num, &Info::reward_group_id> members;
  };
  VoteSteps() = default;
  explicit VoteSteps(const Sheet& sheet) {
    for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back({row[2], row[3]});
  }
  std::map<EventId, std::vector<Info>> dict;
};

struct Vote {
  static constexpr auto savedAs = "event_vote";
  DateTime turn, end;
  EventId event{};  // from the choice of a team on
  int team = 0, cast = 0;
  bool hasToldWinner = false;
  Paid paid;
  MemberList<&Vote::turn, &Vote::end, &Vote::event, &Vote::team, &Vote::cast, &Vote::hasToldWinner, &Vote::paid>
      members;
};

enum VoteState { open, interim, counting, decided };

constexpr double daysUntilInterim = 1.5, hoursOfCounting = 6;

DateTime InterimTime(const EventTurn& turn) { return turn.start.AddDays(daysUntilInterim); }

VoteState StateOf(const Call& call, const EventTurn& turn) {
  if (call.now > turn.end + TimeSpan::FromHours(hoursOfCounting)) return decided;
  if (call.now > turn.end) return counting;
  return call.now >= InterimTime(turn) ? interim : open;
}

// When the next state begins; a decided vote stays so.
DateTime NextStateTime(const EventTurn& turn, VoteState state) {
  if (state == open) return InterimTime(turn);
  if (state == interim) return turn.end.AddSeconds(1);
  return state == counting ? (turn.end + TimeSpan::FromHours(hoursOfCounting)).AddSeconds(1) : DateTime::Min;
}

struct Result {  // ToJson gives what clients read
  int team_no = 0, vote_count = 0;
  MemberList<&Result::team_no, &Result::vote_count> members;
};

// The other players' votes: each team grows at a pace of its own, which differs from turn to turn.
std::vector<Result> CrowdAt(const VotePlans::Info& plan, const EventTurn& turn, DateTime time) {
  std::vector<Result> results;
  Random fate(int(turn.start.Ticks() / TimeSpan::ticksPerSecond / 3600));
  const double hours = std::clamp((std::min(time, turn.end) - turn.start).TotalHours(), 0.0, 1000.0);
  for (size_t team = 1; team <= plan.teams.size(); ++team)
    results.push_back({int(team), int(hours * fate.Int(900, 1400)) + fate.Int(0, 100)});
  return results;
}

// 0: none. Another version of the content can lack the team that the player has chosen.
int TeamOf(const Vote& vote, const VotePlans::Info& plan) {
  return vote.team <= std::ssize(plan.teams) ? vote.team : 0;
}

int WinnerOf(const VotePlans::Info& plan, const EventTurn& turn, const Vote& vote) {
  std::vector<Result> results = CrowdAt(plan, turn, turn.end);
  if (const int team = TeamOf(vote, plan)) results.at(size_t(team - 1)).vote_count += vote.cast;
  return std::ranges::max_element(results, {}, &Result::vote_count)->team_no;
}

Json TeamsReply(const VotePlans::Info& plan) {
  Json::ItemList teams;
  for (const std::string& name : plan.teams)
    teams.push_back(Json::Object({{"team_no", int(teams.size()) + 1}, {"team_name", name}}));
  return teams;
}

const EventKind kind(EventType::vote, [](Call& call, Json& event) {
  const EventTurn turn = *CurrentEvent(call);
  const Vote& vote = RenewProgress<Vote>(call, turn);
  const VotePlans::Info& plan = call.Master<VotePlans>().dict.at(turn.id);
  const VoteState state = StateOf(call, turn);
  event.Set("vote_theme", plan.theme);
  event.Set("vote_teams", TeamsReply(plan));
  event.Set("vote_chosen_team_no", TeamOf(vote, plan));
  event.Set("vote_item_id", turn.drop);
  event.Set("vote_count", vote.cast);
  event.Set("vote_rewards", ToJson(call.Master<VoteSteps>().dict.at(turn.id)));
  event.Set("vote_state", state);
  event.Set("vote_next_state_time", ToJson(NextStateTime(turn, state)));
  if (state == interim) {
    event.Set("vote_interim_result", ToJson(CrowdAt(plan, turn, InterimTime(turn))));
    event.Set("vote_interim_time", ToJson(InterimTime(turn)));
  }
  if (state == decided) event.Set("vote_win_team_no", WinnerOf(plan, turn, vote));
});

const Endpoint select("game/eventVoteSelect", By::Player, [](Call& call) {
  const EventTurn turn = RequireEvent(call, EventType::vote);
  const VotePlans::Info& plan = call.Master<VotePlans>().dict.at(turn.id);
  const int team = call.Count("team_no", int(plan.teams.size()));
  Vote& vote = RenewProgress<Vote>(call, turn);
  Require(TeamOf(vote, plan) == 0, "a team was chosen already");
  vote.team = team;
  vote.event = turn.id;
  vote.end = turn.end;
});

// What votes earn waits in the present box.
void PaySteps(Call& call, const EventTurn& turn, int before) {
  std::vector<Paid::Step> steps;
  for (const VoteSteps::Info& step : call.Master<VoteSteps>().dict.at(turn.id))
    steps.push_back({step.need_num, step.reward_group_id});
  Vote& vote = RenewProgress<Vote>(call, turn);
  for (const Paid::Step& step : vote.paid.Take(std::move(steps), before, vote.cast))
    SendPresents(call, step.group, fmt::format("投票{}枚の報酬です", step.need));
}

// All tickets at once.
const Endpoint put("game/eventVotePut", By::Player, [](Call& call) {
  const EventTurn turn = RequireEvent(call, EventType::vote);
  Vote& vote = RenewProgress<Vote>(call, turn);
  Require(TeamOf(vote, call.Master<VotePlans>().dict.at(turn.id)) != 0, "no team was chosen");
  const int tickets = call.State<Items>().Count(turn.drop), before = vote.cast;
  Require(tickets > 0, "no tickets");
  call.Pay(turn.drop, tickets);
  vote.cast += tickets;
  PaySteps(call, turn, before);
  call.Reply("vote_count", vote.cast);
});

// The winner is announced once to whoever has joined a team, however late they come home. An older version of the
// content can lack that vote.
const Hook tellWinner(When::BeforeHome, [](Call& call) {
  Vote& vote = call.State<Vote>();
  const EventTurn turn{.id = vote.event, .start = vote.turn, .end = vote.end};
  const auto& plans = call.Master<VotePlans>().dict;
  if (!plans.contains(turn.id) || StateOf(call, turn) != decided || std::exchange(vote.hasToldWinner, true)) return;
  const VotePlans::Info& plan = plans.at(turn.id);
  call.Notify("event_vote_result", Json::Object({{"event_id", turn.id},
                                                 {"vote_theme", plan.theme},
                                                 {"vote_teams", TeamsReply(plan)},
                                                 {"vote_win_team_no", WinnerOf(plan, turn, vote)}}));
});

// After the winner, since a new vote clears the last one.
const Hook paySteps(When::BeforeHome, [](Call& call) {
  const auto turn = CurrentEvent(call);
  if (turn && turn->type == EventType::vote) PaySteps(call, *turn, RenewProgress<Vote>(call, *turn).cast);
});

}  // namespace

}  // namespace Server
