/*
 * Lets a player go through former events one after another within a single turn. The saved choice
 * decides which point steps and bonuses apply, and is read through ChosenIn, so that an event
 * missing from the content counts as no choice. Another event can be chosen only once the present
 * one's last threshold is reached. The former one then joins the completed list, and points and
 * paid steps start from 0 again.
 */
#include "server/events/reprint.h"

#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "server/endpoint.h"
#include "server/events/duo_battle.h"
#include "server/gacha/lot.h"
#include "server/items/rewards.h"
#include "server/mission/disasters.h"
#include "server/training/runs.h"

namespace Server {

namespace {

struct Reprint {
  static constexpr auto savedAs = "event_reprint";
  DateTime turn;
  MultipleReplayEventId chosen{};
  std::vector<MultipleReplayEventId> completed;  // before the chosen one
  MemberList<&Reprint::turn, &Reprint::chosen, &Reprint::completed> members;
};

// None, too, when the content lacks it meanwhile: the player chooses anew, and keeps the points.
MultipleReplayEventId ChosenIn(const Call& call, const Reprint& reprint) {
  const EventId event = call.Master<MultipleReplayDataTable>().GetReplayEventId(reprint.chosen);
  return event == EventId::none ? MultipleReplayEventId::none : reprint.chosen;
}

// Without steps there is nothing left to earn, which lets the first choice through. Otherwise the
// last step is taken for the highest one, so the table has to be in ascending order.
bool HasAllRewards(const Call& call, const EventTurn& turn) {
  const std::vector<EventStep> steps = StepsOfReprint(call, turn);
  return steps.empty() || PointsIn(call, turn) >= steps.back().event_pt;
}

const EventKind kind(EventType::multipleReplayEvent, [](Call& call, Json& event) {
  const Reprint& reprint = RenewProgress<Reprint>(call, *CurrentEvent(call));
  event.Set("multiple_replay_id", ChosenIn(call, reprint));
  event.Set("completed_multiple_replay_ids", ToJson(reprint.completed));
  DescribeDuoBattle(call, event);
});

const Endpoint choose("game/multipleReplayEventSelect", By::Player, [](Call& call) {
  const EventTurn turn = RequireEvent(call, EventType::multipleReplayEvent);
  const auto id = call.Body<MultipleReplayEventId>("multiple_replay_id");
  Require(call.Master<MultipleReplayDataTable>().GetReplayEventId(id) != EventId::none, "no such reprint", WrongInput);
  Reprint& reprint = RenewProgress<Reprint>(call, turn);
  // Also true when the chosen event is gone from the content. The points then stay, and the lost
  // event isn't added to the completed ones.
  const bool isFirst = ChosenIn(call, reprint) == MultipleReplayEventId::none;
  Require(isFirst || !call.State<Training>().run, "a run is going on");  // it would earn points for another event
  Require(id != reprint.chosen && std::ranges::count(reprint.completed, id) == 0, "it was played already");
  Require(HasAllRewards(call, turn), "the chosen event still has rewards");
  const MultipleReplayEventId former = std::exchange(reprint.chosen, id);
  if (isFirst) {
    CalmDisasters(call);  // those that a run will meet are this event's, too
  } else {
    reprint.completed.push_back(former);
    ClearEventPoints(call);
    ForgetDisasters(call);
  }
  // Has to follow the changes above, since the steps are looked up by the new choice and by the
  // number of completed events.
  PayReachedSteps(call, turn);  // those at 0 points, and what was earned before the first choice
  SendFirstBracelets(call);
  ReplyAllDraws(call);
  ReplyBonuses(call);
  call.Reply("event", EventReply(call));
});

}  // namespace

MultipleReplayEventId ChosenReprint(const Call& call, const EventTurn& turn) {
  return ChosenIn(call, ProgressIn<Reprint>(call, turn));
}

std::vector<EventStep> StepsOfReprint(const Call& call, const EventTurn& turn) {
  const Reprint& reprint = ProgressIn<Reprint>(call, turn);
  const auto& steps = call.Master<MultipleReplayPointRewardTable>().GetRewardInfos(ChosenIn(call, reprint));
  std::vector<EventStep> open;
  // The lists in `steps` run in parallel: index i gives the points, the reward group and the story
  // of one step. Whether a step is withheld depends on how many events the player has completed.
  for (size_t i = 0; i < steps.reward.size(); ++i)
    if (!steps.IsWithheld(i, int(reprint.completed.size()), call.Master<RewardGroupTable>()))
      open.push_back({steps.reward_point[i], steps.reward[i], steps.event_scenario_id[i]});
  return open;
}

}  // namespace Server
