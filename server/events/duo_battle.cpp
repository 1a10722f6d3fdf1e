#include "server/events/duo_battle.h"

#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/master/rows.h"
#include "data/master/sheet.h"
#include "data/tasks/irai_table.h"
#include "events/duo_battle/duo_battle_rules.h"
#include "server/endpoint.h"
#include "server/events/reprint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

namespace {

using DuoBattle::MiniGameResult;

struct DuoTerms {  // what a battle has begun with: the rates may change before its end
  int rate = 0;    // multiplies its experience
  int price = 0;   // in bracelets, paid at the end
  MemberList<&DuoTerms::rate, &DuoTerms::price> members;
};

struct DuoProgress {
  static constexpr auto savedAs = "duo_battle";
  DateTime turn;
  EventId event{};  // one of several that a turn can reprint
  int exp = 0;
  int startedRate = 0;            // the id of the rate of the battle that is being fought; 0: none
  std::optional<DuoTerms> terms;  // of that battle, unless an earlier build began it
  bool hasFirstBracelets = false;
  std::set<int> openedDialogues;  // in this turn
  int paidPoints = 0;             // the event points that its levels have brought
  int paidUpTo = 0;               // the exp by then
  MemberList<&DuoProgress::turn, &DuoProgress::event, &DuoProgress::exp, &DuoProgress::startedRate, &DuoProgress::terms,
             &DuoProgress::hasFirstBracelets, &DuoProgress::openedDialogues, &DuoProgress::paidPoints,
             &DuoProgress::paidUpTo>
      members;
};

// A reprint's own sheets.
template <class Table, int number>
struct Reprinted : Table {
  static constexpr int sheet = number;
  using Table::Table;
};

// The duo battle that can be fought now.
struct Duo {
  EventTurn turn;
  bool isReprint = false;
  EventId event{};
  ItemID currency{};
  int cost = 0;
  const DevereruCostRateTable* rates = nullptr;
  const DevereruDuoLevelTable* levels = nullptr;
  const DevereruGameStageTable* stages = nullptr;

  const DevereruDuoLevelTableInfo& LevelAt(int exp) const { return *levels->GetLevelInfo(exp); }
  int PointsFor(int exp) const {  // the event points that the levels up to there bring
    int points = 0;
    for (int level = LevelAt(exp).level; level > 1; --level) points += levels->GetInfo(level)->reward_event_point_num;
    return points;
  }
};

std::optional<Duo> FindDuo(const Call& call) {
  const std::optional<EventTurn> turn = CurrentEvent(call);
  if (!turn) return {};
  Duo duo{.turn = *turn, .isReprint = turn->type == EventType::multipleReplayEvent, .event = turn->id};
  const auto chosen = duo.isReprint ? ChosenReprint(call, *turn) : MultipleReplayEventId::none;
  if (duo.isReprint) duo.event = call.Master<MultipleReplayDataTable>().GetReplayEventId(chosen);
  const bool isDuo = call.Master<EventDataTable>().GetEventType(duo.event) == EventType::DevereruEvent;
  if (!isDuo || (!duo.isReprint && turn->type != EventType::DevereruEvent)) return {};

  const auto& constants = call.Master<DevereruGlobalTable>();
  const auto* reprint = call.Master<MultipleReplayDevereruDataTable>().GetEventInfo(chosen);
  if (duo.isReprint && !reprint) return {};
  duo.currency =
      duo.isReprint ? reprint->cost_item_id : call.Master<DevereruDataTable>().GetEventInfo(duo.event).cost_item_id;
  duo.cost = duo.isReprint ? constants.ReprintItemCost() : constants.ItemCost();
  duo.rates =
      duo.isReprint ? &call.Master<Reprinted<DevereruCostRateTable, 243>>() : &call.Master<DevereruCostRateTable>();
  duo.levels =
      duo.isReprint ? &call.Master<Reprinted<DevereruDuoLevelTable, 245>>() : &call.Master<DevereruDuoLevelTable>();
  duo.stages =
      duo.isReprint ? &call.Master<Reprinted<DevereruGameStageTable, 246>>() : &call.Master<DevereruGameStageTable>();
  return duo;
}

// Each duo begins anew, also in one turn of reprints.
DuoProgress& RenewDuo(Call& call, const Duo& duo) {
  DuoProgress& progress = RenewProgress<DuoProgress>(call, duo.turn);
  if (progress.event != duo.event && progress.event != EventId::none)
    progress = {.turn = duo.turn.start, .event = duo.event};
  progress.event = duo.event;
  return progress;
}

Duo RequireDuo(const Call& call) {
  RequireEvent(call);
  const std::optional<Duo> duo = FindDuo(call);
  Require(duo.has_value(), "no duo battle runs", EventIsOver);
  return *duo;
}

const DevereruCostRateTableInfo& RequireRate(const Call& call, const Duo& duo, int id) {
  const auto* rate = FindRow(duo.rates->GetInfos(), &DevereruCostRateTableInfo::id, id);
  Require(rate != nullptr, "no such rate", WrongInput);
  const DateTime opens = call.Master<DevereruDataTable>().GetEventInfo(duo.event).cost_rate_open_time;
  Require(rate->timed_open_flag != 1 || (!duo.isReprint && opens <= call.now), "the rate isn't open yet");
  return *rate;
}

const EventKind kind(EventType::DevereruEvent, DescribeDuoBattle);

const Hook beforeHome(When::BeforeHome, SendFirstBracelets);

DuoTerms TermsOf(const Duo& duo, int rateId) {
  const int rate = duo.rates->GetInfo(rateId).cost_rate;
  return {rate, rate * duo.cost};
}

const Endpoint start("game/eventDevereruStart", By::Player, [](Call& call) {
  const Duo duo = RequireDuo(call);
  const auto& rate = RequireRate(call, duo, call.Body<int>("cost_item_rate_id"));
  const DuoTerms terms = TermsOf(duo, rate.id);
  Require(call.State<Items>().Count(duo.currency) >= terms.price, "too few bracelets");
  DuoProgress& progress = RenewDuo(call, duo);
  progress.startedRate = rate.id;
  progress.terms = terms;
});

int ExpOf(const Call& call, const Duo& duo, int costRate) {
  const Json& results = call.body["devereru_game_result"];
  int exp = 0;
  for (int stage = 1; stage <= DuoBattle::stageCount; ++stage) {
    const auto result = MiniGameResult(results.Int(std::to_string(stage)));
    Require(result >= MiniGameResult::Failure && result <= MiniGameResult::GreatSuccess, "no such result", WrongInput);
    exp += DuoBattle::StageExp(duo.stages->GetInfos().at(size_t(stage - 1)), result, costRate);
  }
  return exp;
}

// Unlocks the dialogues of all groups that the pair's level has opened.
void OpenDialogues(Call& call, const Duo& duo, DuoProgress& progress) {
  const int level = duo.LevelAt(progress.exp).level;
  for (const auto& title : call.Master<DevereruDuoDialogueTitleTable>().GetInfoList(duo.event))
    if (duo.levels->GetDuoDialogueGroupIdNeedMinLevel(title.duo_dialogue_group_id) <= level) {
      UnlockStory(call, StoryType::DevereruDuoDialogue, title.id);
      progress.openedDialogues.insert(title.id);
    }
}

// Pays what the levels bring now, less what they have brought: another version of the content can have other levels.
// `before` is the exp before this battle. If it is beyond paidUpTo, a build that doesn't note it has paid up to there.
EventPoints PayLevels(Call& call, const Duo& duo, DuoProgress& progress, int before) {
  if (before > progress.paidUpTo) progress.paidPoints += duo.PointsFor(before) - duo.PointsFor(progress.paidUpTo);
  progress.paidUpTo = progress.exp;
  const int points = std::max(0, duo.PointsFor(progress.exp) - progress.paidPoints);
  progress.paidPoints += points;
  return AddEventPoints(call, points);
}

const Hook payLevels(When::BeforeHome, [](Call& call) {
  const std::optional<Duo> duo = FindDuo(call);
  if (!duo || !RunningEvent(call)) return;
  DuoProgress& progress = RenewDuo(call, *duo);
  PayLevels(call, *duo, progress, progress.exp);
  if (progress.exp > 0) OpenDialogues(call, *duo, progress);  // the first ones come with the first battle
  call.Reach(IraiType::duo_level, duo->LevelAt(progress.exp).level);
});

const Endpoint result("game/eventDevereruResult", By::Player, [](Call& call) {
  const Duo duo = RequireDuo(call);
  DuoProgress& progress = RenewDuo(call, duo);
  Require(progress.startedRate != 0, "no battle was started", NoDuoBattle);
  const DuoTerms terms = progress.terms ? *progress.terms : TermsOf(duo, progress.startedRate);
  progress.startedRate = 0;
  progress.terms.reset();
  const int before = progress.exp;
  progress.exp += ExpOf(call, duo, terms.rate);
  call.Pay(duo.currency, terms.price);

  const EventPoints earned = PayLevels(call, duo, progress, before);
  if (earned.after > earned.before)
    call.Reply("user_event_point", Json::Object({{"before", earned.before}, {"after", earned.after}}));
  const int level = duo.LevelAt(progress.exp).level;
  OpenDialogues(call, duo, progress);
  call.Reach(IraiType::duo_level, level);
  call.Reply("user_duo_exp", Json::Object({{"before", before}, {"after", progress.exp}}));
  call.Reply("user_duo_level_after", level);
});

// While a reprint runs, the player reads the dialogues that it has opened in the event.
const Hook home(
    When::Home,
    [](Call& call) {
      const std::optional<Duo> duo = FindDuo(call);
      if (!duo || !duo->isReprint) return;
      call.Reply("user/scenario_status/duo_dialogue/unlocked_ids_current_multiple_replay",
                 ToJson(RenewDuo(call, *duo).openedDialogues));
    },
    Hook::Last);

}  // namespace

void SendFirstBracelets(Call& call) {
  const std::optional<Duo> duo = FindDuo(call);
  if (!duo || std::exchange(RenewDuo(call, *duo).hasFirstBracelets, true)) return;
  SendPresent(call, RewardInfo{RewardType::item, int(duo->currency), 2 * duo->cost}, "デュオバトルへようこそ");
}

ItemID DuoBattleCurrency(const Call& call) {
  const std::optional<Duo> duo = FindDuo(call);
  return duo ? duo->currency : ItemID::none;
}

void DescribeDuoBattle(Call& call, Json& event) {
  const std::optional<Duo> duo = FindDuo(call);
  if (!duo) return;
  const DuoProgress& progress = RenewDuo(call, *duo);
  event.Set("devereru_duo_level", duo->LevelAt(progress.exp).level);
  event.Set("devereru_duo_exp", progress.exp);
  event.Set("devereru_start_flag", progress.startedRate != 0);
}

}  // namespace Server
