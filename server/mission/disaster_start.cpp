// The battles against disasters: what they cost, what they do to the disaster, and what a victory brings.
#include "data/tasks/irai_table.h"
#include "server/awakened/characters.h"
#include "server/battle/leagues.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/mission/disasters.h"
#include "server/mission/entry.h"
#include "server/player/params.h"

namespace Server {

namespace {

// ---- a victory

std::vector<RewardInfo> Drops(const Call& call, int rank, float dropRate) {
  // The skills' rate is added to a base of 20, so a rate of 15 makes 35 per cent. With luck, rank
  // 3 brings four charms instead of three, besides 3000 en and one freeManaIshi.
  const bool isLucky = call.chance.Float(0, 100) < 20 + dropRate;
  std::vector<RewardInfo> drops = DrawCharms(call, isLucky ? rank + 1 : rank);
  drops.push_back({.type = RewardType::item, .id = int(ItemIds::en), .count = 1000 * rank});
  if (rank >= 3) drops.push_back({.type = RewardType::item, .id = int(ItemIds::freeManaIshi), .count = rank - 2});
  for (const RewardInfo& ingredient : DisasterIngredients(call)) drops.push_back(ingredient);
  return drops;
}

void ReplyLeague(Call& call, int rank) {
  // Win has raised the strength before this call, so the victory itself counts: strength 4 has
  // become 5, which gives 25 points.
  const int dayBonus = CountDailyWin(call), forScore = 5 * call.State<Disasters>().strength;
  Json league = GainSagePoints(call, 20 * rank, dayBonus + forScore);
  // GainSagePoints gets the bonus as one sum, so its shares are set in the reply here.
  league.Set("consecutive_win_bonus_point", 0);
  league.Set("win_count_bonus_point", dayBonus);
  league.Set("disaster_score_bonus_point", forScore);
  call.Reply("forging_sage_league", league);
}

bool IsLastStepIn(const Call& call, EventPoints points) {
  const auto turn = CurrentEvent(call);
  if (!turn || points.after == points.before) return false;
  const std::vector<EventStep> steps = StepsOf(call, *turn);
  // True only for the battle that reaches the last step: with the step at 5000, going from 4900 to
  // 5000 counts, and going on from 5000 to 5200 doesn't. This needs the steps in ascending order,
  // as the last one is taken for the highest.
  return !steps.empty() && points.before < steps.back().event_pt && steps.back().event_pt <= points.after;
}

// In per cent: what the party's best member adds to the event's points. A replay of the tower has heroes of its own.
float PointBonusOf(const Call& call, int partyNo) {
  const auto turn = RunningEvent(call);
  // Bonuses of several members don't add up, and without any the result is 0.
  float best = 0;
  for (const int row : DisasterPartyRows(call, partyNo)) {
    const Character& member = call.State<Characters>().Owned(row);
    const bool isOfReplay = turn && turn->type == EventType::ReplayCaulisEvent && member.effective_event_id == turn->id;
    // During a replay, members that don't belong to it still count with their ordinary bonus.
    best = std::max(best, isOfReplay ? member.special_bonus : float(BonusOf(call, member)));
  }
  return best;
}

void Win(Call& call, const MissionOutcome& outcome, const Disasters::Standing& beaten) {
  Disasters& disasters = call.State<Disasters>();
  ++disasters.won[beaten.rank];
  // Must come before ReplyLeague and RaiseNext, which both use the new strength: the next disaster
  // of a chain is already stronger.
  ++disasters.strength;
  // The base is the disaster's full hit points, not the damage of this battle, so the party's own
  // strength doesn't show in the score.
  const int score = outcome.Score(beaten.maxHp);
  if (const auto turn = CurrentEvent(call)) ++disasters.wonInEvents[turn->id];
  const int growth = 50 * beaten.rank;
  std::vector<RewardInfo> drops = Drops(call, beaten.rank, outcome.dropRate);
  for (const RewardInfo& drop : drops) call.Grant(drop);
  call.Grant(ItemIds::growthPoint, growth);
  EarnRankExp(call, 20 * beaten.rank, call.now);
  const int ordinary = PointsForDisaster(beaten.rank);
  // The fraction is dropped: 25 per cent of 30 points gives 7.
  const int special = int(float(ordinary) * PointBonusOf(call, call.body.Int("party_no")) / 100);
  const EventPoints points = AddEventPoints(call, ordinary + special);
  // Added after the loop that grants the drops, so here they only join the list that is replied.
  std::ranges::copy(points.drops, std::back_inserter(drops));
  // Replies how far the total has really moved, rather than the sum that was passed in.
  call.Reply("get_event_pt", points.after - points.before);
  call.Reply("special_bonus_event_pt", special);
  call.Reply("is_last_reward_just_taken", IsLastStepIn(call, points));
  call.Reply("get_mp", growth);
  ReplyScore(call, disasters.bestScore, score);
  call.Reply("drop_items", ToJson(drops));
  call.Reply("bonus_drop_items", Json::ItemList());
  ReplyLeague(call, beaten.rank);
  call.Progress(IraiType::yakusai);
  // This replaces the standing disaster, so the reply after it shows the next one, or nothing when
  // the chain has ended.
  RaiseNext(call);
  ReplyStanding(call, "next_disaster");
}

const Endpoint start("game/eventDisasterStart", By::Player, [](Call& call) {
  // Indexed by mp - 1, so 5 MP hit ten times as hard as 1 MP. The table's size is also the limit
  // that Count gets, so both change together.
  constexpr std::array powerOfMp{1, 3, 5, 7, 10};
  BeginTurn(call);  // one that was met during the last event is gone
  Disasters::Standing* disaster = StandingDisaster(call);
  // StandingDisaster gives null in either case, so the state itself has to tell a disaster whose
  // hour has passed from none at all.
  Require(disaster || !call.State<Disasters>().standing, "the disaster's time is over", TimeIsOver);
  Require(disaster && disaster->rank == call.body.Int("disaster_id"), "no such disaster");
  const int mp = call.Count("subtract_mp", int(powerOfMp.size()));
  // No rival is given, so effects on the other party find nobody. The braces are evaluated in
  // order, so the party is read before the items are paid.
  const MissionMatchup matchup{.stage = disaster->stage.Favours(),
                               .own = PartyCamp(call, call.body.Int("party_no")),
                               .items = PayMissionItems(call)};
  CountMission(call, call.body.Int("party_no"));
  call.PayMp(mp);

  const MissionOutcome outcome = Decide(call, matchup);
  const int total = MissionOutcome::Total(outcome.own), damage = total * powerOfMp[size_t(mp) - 1];
  // Stopping at 0 lets the tests below recognise a victory by that value. A total of 4000 with 3
  // MP takes off 20,000.
  disaster->hp = std::max(0, disaster->hp - damage);
  disaster->hpHistory.push_back(disaster->hp);
  for (const IraiType played : {IraiType::ForgingDisasterPlay, IraiType::mission_play}) call.Progress(played);
  call.Reply("final_judge_result", int(disaster->hp == 0));
  call.Reply("self_params_total", total);
  call.Reply("self_params_total_multiplied_by_mp", damage);
  call.Reply("disaster_hp_history", disaster->hpHistory);
  call.Reply("effect_log", ToJson(outcome.log));
  // Win gets a copy, as RaiseNext resets the state that the pointer leads to.
  if (disaster->hp == 0)
    Win(call, outcome, Disasters::Standing(*disaster));
  else
    ReplyStanding(call, "current_disaster");
  // Stays last, as it copies the items that the reply holds by then.
  ReplyMissionUser(call);
});

}  // namespace

}  // namespace Server
