// Points of events, and what they earn.
#include "cards/training/model/card_rules.h"
#include "data/events/event_bonuses.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/master/sheet.h"
#include "data/shops/event_passes.h"
#include "server/awakened/characters.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/events/collection.h"
#include "server/events/duo_battle.h"
#include "server/events/events.h"
#include "server/events/reprint.h"
#include "server/items/paid.h"
#include "server/items/rewards.h"
#include "server/shops/mana_shop.h"
#include "server/stories/stories.h"
#include "server/training/runs.h"

namespace Server {

namespace {

struct EventSteps {
  static constexpr int sheet = 351;
  EventSteps() = default;
  explicit EventSteps(const Sheet& sheet) {
    for (const Row& row : sheet.EnabledRows())
      steps[row[0]].push_back({.event_pt = row[2],
                               .reward_group_id = row[3],
                               .event_scenario_id = row[4].Optional(),
                               .caulis_scenario_id = row[5].Optional()});
  }
  std::map<EventId, std::vector<EventStep>> steps;
};

// Remembers for one turn which thresholds were paid. ProgressIn and RenewProgress compare `turn`
// with the start of the event's turn, so `highest` and `paid` begin anew whenever another turn
// starts.
struct PaidSteps {
  static constexpr auto savedAs = "event_points";
  DateTime turn;
  int highest = 0;  // the last threshold that was paid
  Paid paid;
  MemberList<&PaidSteps::turn, &PaidSteps::highest, &PaidSteps::paid> members;

  // Turns the steps into the table that Paid works on, lets it pick what is due up to `points`,
  // and raises `highest` to the last step picked. Only this object changes: on a copy from
  // ProgressIn nothing is saved as paid, while on the reference from RenewProgress it is.
  std::vector<Paid::Step> Take(const std::vector<EventStep>& steps, int points) {
    std::vector<Paid::Step> table;
    for (const EventStep& step : steps) table.push_back({step.event_pt, step.reward_group_id});
    std::vector<Paid::Step> due = paid.Take(std::move(table), highest, points);
    if (!due.empty()) highest = std::max(highest, int(due.back().need));
    return due;
  }
};

// `isNews` comes last in its condition on purpose: UnlockStory has to run for a step at 0 points
// too, and only the message to the client is left out.
void OpenStories(Call& call, const EventStep& step) {
  const bool isNews = step.event_pt > 0;  // what opens with the event needs no window of its own
  if (step.event_scenario_id != 0 && UnlockStory(call, StoryType::Event, step.event_scenario_id) && isNews)
    call.Tell("story/event", Json::ItemList{step.event_scenario_id});
  if (step.caulis_scenario_id != 0 && UnlockStory(call, StoryType::Caulis, step.caulis_scenario_id))
    call.Tell("story/caulis", Json::ItemList{step.caulis_scenario_id});
}

// The steps with stories up to these points, without their rewards.
std::vector<EventStep> StoriesUpTo(const Call& call, const EventTurn& turn, int points) {
  std::vector<EventStep> stories = StepsOf(call, turn);
  std::erase_if(stories, [=](const EventStep& step) {
    return step.event_pt > points || (step.event_scenario_id == 0 && step.caulis_scenario_id == 0);
  });
  // These steps end up in a run's `lateSteps`, whose groups PayLateRewards pays. The rewards that
  // are due go into `lateDrops` instead, so a group left in here would be paid a second time.
  for (EventStep& step : stories) step.reward_group_id = {};
  return stories;
}

// Points are held as an ordinary item, one kind for each event. What the player has is therefore
// the count of this item, and adding points is a grant of it.
ItemID PointItem(const Call& call, const EventTurn& turn) {
  return call.Master<EventDataTable>().GetEventPointItemID(turn.id);
}

// Opens the stories of all steps that are reached, and returns those whose reward is due.
std::vector<Paid::Step> TakeReachedSteps(Call& call, const EventTurn& turn) {
  const int points = PointsIn(call, turn);
  // Goes through all reached steps each time, not only the due ones, so a story also opens where
  // its step was paid before.
  for (const EventStep& step : StoriesUpTo(call, turn, points)) OpenStories(call, step);
  // Take marks the steps as paid in the saved state, so the caller has to hand out whatever this
  // returns.
  return RenewProgress<PaidSteps>(call, turn).Take(StepsOf(call, turn), points);
}

// A story at 0 points opens with the event, but not amid the first tutorial, whose client doesn't know its name yet.
const Hook home(When::BeforeHome, [](Call& call) {
  // CurrentEvent rather than RunningEvent: thresholds that were reached but not paid are still
  // paid after the end, as long as the event is listed.
  const auto turn = CurrentEvent(call);
  if (!turn || call.State<Tutorials>().forced < Tutorials::finished) return;
  for (const Paid::Step& step : TakeReachedSteps(call, *turn))  // it is new, or was moved
    SendPresents(call, step.group, fmt::format("イベントポイント{}の報酬です", step.need));
});

const Endpoint give("walk/eventPoints", By::Walk, [](Call& call) {
  // Refuses the call when no event runs; AddEventPoints alone would silently do nothing.
  RequireEvent(call);
  AddEventPoints(call, call.Count("points", 1'000'000));
});

}  // namespace

// The steps of a reprint depend on what the player chose and has completed, so they can't be
// looked up by the turn's ID like the others.
std::vector<EventStep> StepsOf(const Call& call, const EventTurn& turn) {
  if (turn.type == EventType::multipleReplayEvent) return StepsOfReprint(call, turn);
  return ValueAt(call.Master<EventSteps>().steps, turn.id);
}

// Returns what is new to the player: an event that comes again has a title that they may own.
static std::vector<RewardInfo> PayAll(Call& call, std::vector<RewardInfo> rewards) {
  std::erase_if(rewards, [&](const RewardInfo& reward) {
    return reward.type == RewardType::title && call.State<Collections>().titles.contains(reward.id);
  });
  for (const RewardInfo& reward : rewards) call.Grant(reward);
  return rewards;
}

std::vector<RewardInfo> PayReachedSteps(Call& call, const EventTurn& turn) {
  std::vector<RewardInfo> rewards;
  // The steps are marked as paid before their rewards are gathered and granted.
  for (const Paid::Step& step : TakeReachedSteps(call, turn))
    std::ranges::copy(RewardsOf(call, step.group), std::back_inserter(rewards));
  return PayAll(call, std::move(rewards));
}

// The event's currency for these points. Once the event is over, only a currency that keeps its worth.
static std::vector<RewardInfo> DropsFor(const Call& call, const EventTurn& turn, int before, int after) {
  const bool isReprint = turn.type == EventType::multipleReplayEvent;
  const ItemID drop = isReprint ? DuoBattleCurrency(call) : turn.drop;
  if (drop == ItemID::none || turn.pointsForDrop <= 0) return {};
  if (call.now > turn.end && IsOfOneTurn(call, drop)) return {};
  // Counts the multiples of `pointsForDrop` that lie between the two totals, so that a remainder
  // carries over to the next gain. With 100 points for a drop, going from 250 to 420 brings 4 - 2
  // = 2, though 170 points by themselves would bring only 1.
  const int count = after / turn.pointsForDrop - before / turn.pointsForDrop;
  if (count <= 0) return {};
  return {{.type = RewardType::item, .id = int(drop), .count = count}};
}

// Reads the count again after the grant instead of adding `points` to it, so drops and thresholds
// follow what the player really holds. The grant has to come before PayReachedSteps, which reads
// the points from the items.
static EventPoints AddPoints(Call& call, const EventTurn& turn, int points) {
  const ItemID item = PointItem(call, turn);
  const int before = call.State<Items>().Count(item);
  call.Grant(item, points);
  const int after = call.State<Items>().Count(item);
  const std::vector<RewardInfo> drops = DropsFor(call, turn, before, after);
  for (const RewardInfo& drop : drops) call.Grant(drop);
  return {before, after, drops, PayReachedSteps(call, turn)};
}

EventPoints AddEventPoints(Call& call, int points) {
  const auto turn = RunningEvent(call);
  if (!turn || points <= 0) return {};
  // Has to come before the points are added: it clears the remains of the last turn, and the new
  // points must start from that cleared state.
  BeginTurn(call);
  return AddPoints(call, *turn, points);
}

int PointsIn(const Call& call, const EventTurn& turn) { return call.State<Items>().Count(PointItem(call, turn)); }

int PointsForDisaster(int rank) {
  // Rank 1 is the first entry, so rank 3 brings 600. A rank outside 1 to 4 makes `at` throw, 0
  // included, since it turns into a huge index.
  constexpr std::array points{200, 360, 600, 850};
  return points.at(size_t(rank - 1));
}

// A reprint has a table of its own, which is keyed by the chosen reprint and not by the ID of the
// turn.
static const EventBonuses& BonusesOf(const Call& call, const EventTurn& turn) {
  if (turn.type != EventType::multipleReplayEvent) return call.Master<EventEffectiveTable>().GetDic().Get(turn.id);
  return call.Master<MultipleReplayEffectiveTable>().GetDic().Get(ChosenReprint(call, turn));
}

// Only characters that were awakened during the event gain by it.
int BonusOf(const Call& call, const Character& character) {
  const auto turn = RunningEvent(call);
  if (!turn || character.get_time < turn->start) return 0;
  return CharacterBonusOf(BonusesOf(call, *turn), character.mission_char_id,
                          turn->type == EventType::multipleReplayEvent, EventPassOf(call, call.now));
}

void RenewBonus(const Call& call, Character& character) {
  const int bonus = BonusOf(call, character);
  // With no bonus the character's values stay as they are, so one that gained a bonus in an
  // earlier event keeps it, along with that event's ID.
  if (bonus == 0) return;
  character.special_bonus = float(bonus);
  // A bonus other than 0 means that an event is running, and CurrentEvent is dereferenced on that
  // ground.
  character.effective_event_id = CurrentEvent(call)->id;
}

void ReplyBonuses(Call& call) {
  // Sets an empty list first, so that the member is in the reply even if the player owns no
  // characters.
  call.Reply("char_bonuses", Json::ItemList());
  for (Character& character : call.State<Characters>().owned) {
    RenewBonus(call, character);
    call.ReplyAdd("char_bonuses",
                  Json::Object({{"row_id", character.row_id}, {"special_bonus", character.special_bonus}}));
  }
}

// ---- runs

int BonusOf(const Call& call, const EventTurn& turn, const Team& team, DateTime when) {
  // The pass is looked up for `when`, which PointsOf sets to the end of the run. It matters twice:
  // for the bonus of each card and for the cap on their total.
  const ManaShopProductType pass = EventPassOf(call, when);
  std::vector<party::EventBonus> bonuses;
  for (const Card& card : team.All()) {
    const int value = BonusOf(BonusesOf(call, turn), int(card.card_id), EventEffectiveType::card, pass);
    bonuses.push_back({.value = float(CardBonusOf(value, card.limit_break_count, card.row_id == noRow))});
  }
  return int(party::CappedTotal(bonuses, party::OrdinaryCap(RaisesCardBonuses(pass))));
}

// The event's points for a run; 0 for one at another time or spot.
static int PointsOf(const Call& call, const EventTurn& turn, const Run& run, int parts) {
  constexpr int pointsForAPart = 100;
  // The end of the run decides, not the moment of collecting. Both bounds of the event's time are
  // included.
  const DateTime ended = run.EndedAt(call.now);
  if (ended < turn.start || ended > turn.end || std::ranges::count(turn.spots, run.spot) == 0) return 0;
  // Multiplies before it divides, as 130 / 100 would be cut to 1. Five parts with a bonus of 30
  // per cent bring 5 * 100 * 130 / 100 = 650 points.
  return parts * pointsForAPart * (100 + BonusOf(call, turn, run.team, ended)) / 100;
}

// The steps' rewards are saved themselves: a later version may give their groups other numbers before they are paid.
void NoteUncollectedTraining(Call& call, const EventTurn& ended) {
  std::optional<Run>& run = call.State<Training>().run;
  // Only an automatic run is noted, and only while its `awakened` is empty.
  if (!run || !run->IsAuto() || !run->awakened.empty()) return;
  const int points = PointsOf(call, ended, *run, run->autoCount * partsOfARun);
  if (points == 0) return;  // it may keep the steps of an earlier event
  const int before = PointsIn(call, ended);
  // The total that the player would have reached, worked out without adding any points. The
  // stories include those of steps reached before the run.
  run->lateSteps = StoriesUpTo(call, ended, before + points);
  run->lateDrops = DropsFor(call, ended, before, before + points);
  // ProgressIn returns a copy, so Take finds the steps that are due without marking them as paid
  // in the saved state.
  for (const Paid::Step& step : ProgressIn<PaidSteps>(call, ended).Take(StepsOf(call, ended), before + points))
    std::ranges::copy(RewardsOf(call, step.group), std::back_inserter(run->lateDrops));
}

// Earlier versions saved groups. The title of event 106 was in group 8106, which is 800106 now, and so on to 113.
static const std::vector<RewardInfo>& RewardsOfSavedStep(const Call& call, const EventStep& step) {
  const int group = int(step.reward_group_id);
  // Adding 792,000 turns 8106 into 800106 and 8113 into 800113. Other numbers pass unchanged, such
  // as the empty group that StoriesUpTo leaves in the steps it returns.
  const bool isTitle = group >= 8106 && group <= 8113;
  return call.Master<RewardGroupTable>().GetInfo(RewardGroupId(isTitle ? group + 792'000 : group)).info;
}

// Handles both forms of saved runs: `lateDrops` holds the rewards themselves, while `lateSteps`
// holds stories and, in older saves, groups that are still to be looked up.
static std::vector<RewardInfo> PayLateRewards(Call& call, const Run& run) {
  std::vector<RewardInfo> rewards = run.lateDrops;
  for (const EventStep& step : run.lateSteps) {
    OpenStories(call, step);
    std::ranges::copy(RewardsOfSavedStep(call, step), std::back_inserter(rewards));
  }
  return PayAll(call, std::move(rewards));
}

static std::vector<RewardInfo> EarnForEvent(Call& call, const Run& run, int parts) {
  // Comes first and doesn't depend on the present event: what was noted for an ended one is paid
  // even if none is listed now.
  std::vector<RewardInfo> earned = PayLateRewards(call, run);
  // The listed event is enough here. A run that ended in time may be collected after the event's
  // end, and PointsOf checks the time of the run itself.
  const auto turn = CurrentEvent(call);
  const int points = turn ? PointsOf(call, *turn, run, parts) : 0;
  if (points == 0) return earned;
  BeginTurn(call);
  const EventPoints total = AddPoints(call, *turn, points);
  // Shows the points that were really added, as the difference between the counts, rather than
  // those worked out for the run.
  earned.push_back({.type = RewardType::item, .id = int(PointItem(call, *turn)), .count = total.after - total.before});
  std::ranges::copy(total.drops, std::back_inserter(earned));
  std::ranges::copy(total.rewards, std::back_inserter(earned));
  return earned;
}

std::vector<RewardInfo> EarnInRun(Call& call, const Run& run, int parts) {
  std::vector<RewardInfo> earned = EarnForEvent(call, run, parts);
  if (run.isFree) return earned;  // the newcomer's first, who hasn't seen the campaign yet
  if (const auto found = CollectInRun(call, run.EndedAt(call.now), parts)) earned.push_back(*found);
  return earned;
}

void ClearEventPoints(Call& call) {
  const EventTurn turn = RequireEvent(call);
  // The turn stays the same, so RenewProgress wouldn't reset this. Without it, the next reprint's
  // thresholds up to the old `highest` would count as paid.
  call.State<PaidSteps>() = {.turn = turn.start};
  const ItemID item = PointItem(call, turn);
  // The count is set directly and not through a grant or payment, so the new value has to be put
  // into the reply by hand below.
  call.State<Items>().counts[item] = 0;
  call.Reply(fmt::format("items/{}", int(item)), 0);
}

}  // namespace Server
