#include "server/player/params.h"

#include "data/master/global_info.h"
#include "data/player/rank_table.h"
#include "data/tasks/irai_table.h"
#include "server/endpoint.h"

namespace Server {

template const SavedState savedState<Params>;

// ---- the clock

void Stamina::Recover(DateTime now, int minutesAPoint) {
  if (points < full && now > since && minutesAPoint > 0) {
    const int gained = int(std::min((now - since).TotalMinutes() / minutesAPoint, double(full - points)));
    points += gained;
    since = since + TimeSpan::FromMinutes(double(gained) * minutesAPoint);
  }
  if (points >= full || now < since) since = now;  // the developers' clock may go back
}

DateTime Stamina::NextPoint(int minutesAPoint) const {
  return points < full ? since + TimeSpan::FromMinutes(minutesAPoint) : DateTime::Min;
}

static void AddUpTo(int& value, int count, int most) {
  Require(count >= 0, "a negative count", WrongInput);
  if (value < most) value += std::min(count, most - value);
}

// Players who began with less get as much more as newcomers have.
static void RaiseUsual(int& usual, int& value, int now, int most) {
  if (now > usual) AddUpTo(value, now - std::exchange(usual, now), most);
}

Params& RenewParams(Call& call) {
  const GlobalInfo& global = call.Master<GlobalInfo>();
  Params& params = call.State<Params>();
  RaiseUsual(params.usualTp, params.tp.full, global.Default_TP, global.MAX_TP);
  RaiseUsual(params.usualCards, params.maxCards, global.default_card_chara_val, global.MAX_HasCard);
  RaiseUsual(params.usualCharacters, params.maxCharacters, global.default_miss_chara_val, global.MAX_HasMissionChara);
  params.mp.full = global.Default_MP;  // also for players who began with another one
  params.tp.Recover(call.now, global.recovery_time_tp);
  params.mp.Recover(call.now, global.recovery_time_mp);
  return params;
}

Json ParamsReply(Call& call) {
  const GlobalInfo& global = call.Master<GlobalInfo>();
  const Params& params = RenewParams(call);
  return Json::Object({{"rank", params.rank},
                       {"rank_exp", params.rankExp},
                       {"stamina_tp", params.tp.points},
                       {"stamina_tp_recover_max", params.tp.full},
                       {"stamina_mp", params.mp.points},
                       {"tp_next_recover_time", ToJson(params.tp.NextPoint(global.recovery_time_tp))},
                       {"mp_next_recover_time", ToJson(params.mp.NextPoint(global.recovery_time_mp))},
                       {"max_character_cards", params.maxCards},
                       {"max_mission_characters", params.maxCharacters},
                       {"followers", params.followers},
                       {"resin_clear_count", params.finishedRuns},
                       {"mission_training_count", params.rivalBattles}});
}

// ---- changes

static void ReplyParams(Call& call) { call.Reply("user_params", ParamsReply(call)); }

static void Spend(Call& call, Stamina& stamina, int count, std::string_view name) {
  Require(count >= 0 && count <= stamina.points, fmt::format("{} {} needed, {} held", count, name, stamina.points));
  stamina.points -= count;
  ReplyParams(call);
}

void Call::PayTp(int count) { Spend(*this, RenewParams(*this).tp, count, "TP"); }
void Call::PayMp(int count) { Spend(*this, RenewParams(*this).mp, count, "MP"); }

void AddTp(Call& call, int count) {
  AddUpTo(RenewParams(call).tp.points, count, call.Master<GlobalInfo>().MAX_TP);
  ReplyParams(call);
}

void AddMp(Call& call, int count) {
  AddUpTo(RenewParams(call).mp.points, count, call.Master<GlobalInfo>().MAX_MP);
  ReplyParams(call);
}

void AddTpMaximum(Call& call, int count) {
  AddUpTo(RenewParams(call).tp.full, count, call.Master<GlobalInfo>().MAX_TP);
  ReplyParams(call);
}

void AddRankExp(Call& call, int exp) {
  const RankTable& ranks = call.Master<RankTable>();
  if (ranks.GetMaxUserRank() == 0) return;
  Params& params = RenewParams(call);
  AddUpTo(params.rankExp, exp, INT32_MAX);
  for (const int reached = ranks.GetInfoByExp(params.rankExp).rank; params.rank < reached;) {
    ++params.rank;
    AddTp(call, params.tp.full);
    AddMp(call, params.mp.full);
    RunHooks(When::RankUp, call);
  }
  call.Reach(IraiType::user_rank, params.rank);
  ReplyParams(call);
}

float HouseDayRate(DateTime when) { return DayOf(when).Day() == 20 ? 1.5f : 1; }

int EarnRankExp(Call& call, int exp, DateTime when) {
  const float rate = HouseDayRate(when);
  const int raised = int(float(exp) * rate);
  if (rate > 1) call.Reply("bonus_exp_rate", rate);
  AddRankExp(call, raised);
  return raised;
}

namespace {

const Hook begin(
    When::SignUp,
    [](Call& call) {
      const GlobalInfo& global = call.Master<GlobalInfo>();
      call.State<Params>() = {.tp = {global.Default_TP, global.Default_TP, call.now},
                              .mp = {global.Default_MP, global.Default_MP, call.now},
                              .maxCards = global.default_card_chara_val,
                              .maxCharacters = global.default_miss_chara_val,
                              .usualTp = global.Default_TP,
                              .usualCards = global.default_card_chara_val,
                              .usualCharacters = global.default_miss_chara_val};
    },
    Hook::First);

// Tasks that are new count the rank that was reached before.
const Hook newTasks(When::LogIn, [](Call& call) { call.Reach(IraiType::user_rank, call.State<Params>().rank); });

const Hook home(When::Home, [](Call& call) { call.Reply("user/params", ParamsReply(call)); });

}  // namespace

}  // namespace Server
