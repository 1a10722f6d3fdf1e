// Events: whoever earns, draws and votes all that an event offers gets each of its rewards, once.
#include "server/events/events.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "events/bingo/bingo_rules.h"
#include "events/box/box_stock.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

// Plays each planned event at its start, at its complete end and an hour before it closes, when
// all of it can be earned. The checks for points, boxes, bingo and votes share one pattern: add up
// the promised goods from the tables or the event's reply, count what the player holds, do
// everything the event offers, and compare the gain. The count has to come after any request or
// top-up that isn't part of the promise, and before the first one that pays. Each check runs in a
// scene of its own, so none sees another's rewards.
void Add(Goods& goods, const Goods& more, int times = 1) {
  for (const auto& [what, count] : more) goods[what] += count * times;
}

void HoldCurrency(Call& call, const EventTurn& turn) {
  // Sets the event's currency to the most that can be held, instead of working out what the draws
  // or votes will cost.
  call.State<Items>().counts[turn.drop] = call.Master<ItemTable>().GetInfo(turn.drop).max_num;
}

// ---- points

void EarnAllPoints(Scene& scene) {
  Call& call = scene.call;
  const EventTurn turn = RequireEvent(call);
  const std::vector<EventStep> steps = StepsOf(call, turn);
  // An event without steps promises nothing for points, so there is nothing to compare.
  if (steps.empty()) return;
  scene.deed = "earning all points";
  scene.Ask("game/home",
            Json::Object({{"finish_ikusei_tutorial_flag", true}}));  // brings what the event gives to everybody
  // Counted only after the visit above: what everybody gets has been paid by then and must not
  // show up as a gain.
  const Goods before = GoodsOf(call);
  Goods promised;
  // Steps at 0 points are left out for the same reason. With steps at 0, 100 and 500, the promise
  // holds the last two, and 500 points are added at once to pass both.
  for (const EventStep& step : steps)
    if (step.event_pt > 0) Add(promised, GoodsIn(call, step.reward_group_id));
  const int points = std::ranges::max(steps, {}, &EventStep::event_pt).event_pt;
  // Adding the points can bring drops besides the steps' rewards. They join the promise, or they
  // would look like goods that nobody planned.
  for (const RewardInfo& drop : AddEventPoints(call, points).drops) promised[{drop.type, drop.id}] += drop.count;
  scene.Ask("game/home", Json::Object({{"finish_ikusei_tutorial_flag", true}}));  // pays no step again
  RequireGain(call, before, promised);
}

void PlayReprints(Stage& stage, const Place& place, DateTime time) {
  const auto& reprints = stage.Master<MultipleReplayDataTable>();
  // Each event on offer gets its own scene, as a player chooses one of them. The choice comes
  // before EarnAllPoints, which reads the steps of the turn as it then stands.
  for (const MultipleReplayEventId id : reprints.GetMultipleReplayEventId())
    stage.Play(place, time, [&](Scene& scene) {
      scene.deed = fmt::format("choosing {}", reprints.GetEventName(id));
      scene.Ask("game/multipleReplayEventSelect", Json::Object({{"multiple_replay_id", id}}));
      EarnAllPoints(scene);
    });
}

// ---- boxes

void EmptyBox(Scene& scene, const EventTurn& turn, int box) {
  Call& call = scene.call;
  // The empty last argument stands for a box from which nothing has been drawn, so the stock is
  // the full one.
  const BoxGacha::Stock stock =
      BoxGacha::StockOf(call.Master<EventGachaGroupTable>(), call.Master<EventGachaRewardTable>(), box, {});
  Goods promised;
  // A prize is in the box prize.total times, and its whole reward group is promised for each.
  for (const BoxGacha::Prize& prize : stock.prizes) Add(promised, GoodsIn(call, prize.rewards), prize.total);
  HoldCurrency(call, turn);
  const Goods before = GoodsOf(call);
  // Draws in the largest portions allowed, with the remainder last. Were the limit 100, a box of
  // 250 would take requests for 100, 100 and 50.
  for (int left = stock.Total(); left > 0; left -= BoxGacha::mostDrawsAtOnce)
    scene.Ask("game/eventBoxGachaRoll", Json::Object({{"roll_count", std::min(left, BoxGacha::mostDrawsAtOnce)}}));
  RequireGain(call, before, promised);
}

void EmptyBoxes(Scene& scene) {
  const EventTurn turn = RequireEvent(scene.call);
  int number = 0;
  // The boxes are emptied in the order of the table and in one scene, so each is reached by a
  // player who has finished those before it. The currency is filled up again for each box.
  for (const auto& box : scene.call.Master<EventGachaTable>().GetInfoList(turn.id)) {
    scene.deed = fmt::format("emptying box {}", ++number);
    EmptyBox(scene, turn, box.gacha_id);
  }
}

// ---- bingo

void FillCard(Scene& scene, const EventTurn& turn, const EventBingoCardTable::Info& card) {
  Call& call = scene.call;
  const auto& rewards = call.Master<EventBingoLineRewardTable>();
  const int lines = Bingo::LineCount(card.card_size);
  // The promise is the card's special reward plus one group for each line, with lines numbered
  // from 1.
  Goods promised = GoodsIn(call, card.special_reward_id);
  for (int line = 1; line <= lines; ++line)
    Add(promised,
        GoodsIn(call,
                rewards.GetBingoLineRewardInfo(turn.id, card.bingo_stage, card.bingo_card_id, line).line_reward_id));
  // Puts this very card in play, so that every card can be checked whatever a player would have
  // been dealt.
  scene.Ask("debug/bingoCardSelectForce",
            Json::Object({{"bingo_stage", card.bingo_stage}, {"bingo_card_id", card.bingo_card_id}}));
  HoldCurrency(call, turn);
  const Goods before = GoodsOf(call);
  int numbers = card.card_max_value;
  // Rolls until every line has paid, which may be before all numbers are out. Each reply tells how
  // many numbers are left, and the next request asks for no more: with 25 numbers and 10 drawn, at
  // most 15. One roll can complete several lines, hence the sum of the members.
  for (size_t won = 0; won < size_t(lines);) {
    const Json reply =
        scene.Ask("game/eventBingoRoll", Json::Object({{"roll_count", std::min(numbers, Bingo::mostDrawsAtOnce)}}));
    numbers = reply.Int("not_selected_num_count");
    won += reply["acquired_line_rewards"].Members().size();
  }
  RequireGain(call, before, promised);
}

void FillCards(Scene& scene) {
  const EventTurn turn = RequireEvent(scene.call);
  const auto& cards = scene.call.Master<EventBingoCardTable>();
  const std::vector<int> stages = cards.GetBingoStageIdList(turn.id);
  // The set drops repeated stages, so each is played once, in ascending order.
  for (const int stage : std::set(stages.begin(), stages.end()))
    for (const auto& card : cards.GetBingoCardInfoList(turn.id, stage)) {
      scene.deed = fmt::format("filling card {} of stage {}", card.bingo_card_id, stage);
      FillCard(scene, turn, card);
    }
}

// ---- votes

void CastAllVotes(Scene& scene) {
  Call& call = scene.call;
  const Json event = EventReply(call);
  scene.deed = "voting";
  // Sends the number of teams as the team's number. The team is chosen before the votes are put
  // in.
  scene.Ask("game/eventVoteSelect", Json::Object({{"team_no", event["vote_teams"].Items().size()}}));
  HoldCurrency(call, RequireEvent(call));
  Goods promised;
  // The promise comes from the reply that players see, fetched before voting, and covers all of
  // its steps. A single request for votes has to reach them all.
  for (const Json& step : event["vote_rewards"].Items())
    Add(promised, GoodsIn(call, FromJson<RewardGroupId>(step["reward_group_id"])));
  const Goods before = GoodsOf(call);
  scene.Ask("game/eventVotePut");
  RequireGain(call, before, promised);
}

// ---- a turn

struct PlannedEvent {
  static constexpr int sheet = 350;
  static PlannedEvent Read(const Row& row) { return {row[0], row[2]}; }

  EventId id{};
  EventType type{};
};

const Kind events([](Stage& stage) {
  const auto& dates = stage.Master<EventTable>();
  for (const auto& [id, type] : stage.Rows<PlannedEvent>()) {
    const Place place{PlannedEvent::sheet, std::to_string(int(id))};
    // Coming home has to work at both edges: when the event opens, and when its last traces close.
    for (const DateTime time : {dates.GetEventStart(id), dates.GetEventCompleteEnd(id)})
      stage.Play(place, time, [](Scene& scene) {
        scene.deed = "coming home";
        scene.Ask("game/home", Json::Object({{"finish_ikusei_tutorial_flag", true}}));
      });
    // A day is 24 hours, so -1/24 of one is an hour before the end.
    const DateTime late = dates.GetEventEnd(id).AddDays(-1.0 / 24);  // all of it has opened
    // An event that reprints others has its points checked once for each of them, after the
    // choice, and not by itself.
    if (type == EventType::multipleReplayEvent)
      PlayReprints(stage, place, late);
    else
      stage.Play(place, late, EarnAllPoints);
    if (type == EventType::boxGacha) stage.Play(place, late, EmptyBoxes);
    if (type == EventType::bingo) stage.Play(place, late, FillCards);
    if (type == EventType::vote) stage.Play(place, late, CastAllVotes);
  }
});

}  // namespace

}  // namespace Rehearsal
