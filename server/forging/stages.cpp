// Which stages are open, and what the server draws for the player: environments and rivals.
#include "server/forging/stages.h"
#include "data/forging/forging_tables.h"
#include "data/forging/limited_lottery.h"
#include "data/forging/practice_tables.h"
#include "data/master/rows.h"
#include "server/endpoint.h"

namespace Server {

using Forging::Environment;
using Forging::ForgingTrialStageTable;
using Forging::Stage;

// ---- open stages

static bool IsOpen(const Call& call, const ForgingTrialStageTable::Info& trial) {
  // The trial before this one is the only condition: its id must be in clearedTrials, which a won
  // trial start fills. A trial without a previous one is open from the beginning.
  const auto* previous = call.Master<ForgingTrialStageTable>().FindPrevious(trial);
  return !previous || call.State<Ground>().clearedTrials.contains(previous->trial_stage_id);
}

// Both ends of the period are inclusive. An unknown id gives false rather than a refusal, so
// callers that need a particular error must check for the row themselves.
bool IsLimitedCampaignOn(const Call& call, int campaignId) {
  const auto* campaign = call.Master<ForgingLimitedCampaignTable>().AllRows().Find(campaignId);
  return campaign && campaign->StartTime <= call.now && call.now <= campaign->EndTime;
}

static bool IsOpen(const Call& call, const ForgingLimitedStageTable::Info& stage) {
  // Progress is taken from the stage's own campaign, so a cleared stage of another campaign with
  // the same id doesn't count.
  const auto& progress = ValueAt(call.State<Ground>().limitedStages, stage.CampaignId);
  // A stage that requires nothing is open at once, because all_of is true for an empty list.
  // Having played a required stage isn't enough; it must be cleared.
  return std::ranges::all_of(stage.RequiredStage, [&](int required) { return ValueAt(progress, required).cleared; });
}

// Returns the row by value, while OpenLimitedStage returns a reference. The id is looked up before
// anything else uses it, so an unknown one is answered as wrong input and not as a closed trial.
ForgingTrialStageTable::Info OpenTrial(const Call& call, int id) {
  const ForgingTrialStageTable& trials = call.Master<ForgingTrialStageTable>();
  Require(trials.FindRow(id), "no such trial", WrongInput);
  Require(IsOpen(call, trials.GetInfo(id)), "the trial isn't open");
  return trials.GetInfo(id);
}

const ForgingLimitedStageTable::Info& OpenLimitedStage(const Call& call, int campaignId, int id) {
  const auto* stage = call.Master<ForgingLimitedStageTable>().FindRow(campaignId, id);
  Require(stage, "no such limited stage", WrongInput);
  // The period is checked before the required stages, so a player whose campaign has ended gets
  // CampaignIsOver even if the stage was never open to them.
  Require(IsLimitedCampaignOn(call, campaignId), "the campaign isn't on", CampaignIsOver);
  Require(IsOpen(call, *stage), "the limited stage isn't open");
  return *stage;
}

// Shows closed trials too, with open_flag unset, so the client can list what is still to come. The
// flags come from the same IsOpen functions that guard the starts, so the two can't disagree about
// the same state.
static const Hook home(When::Home, [](Call& call) {
  Ground& ground = call.State<Ground>();
  Json::ItemList trials;
  for (const auto& trial : call.Master<ForgingTrialStageTable>().AllRows())
    trials.push_back(Json::Object({{"trial_stage_id", trial.trial_stage_id},
                                   {"clear_flag", ground.clearedTrials.contains(trial.trial_stage_id)},
                                   {"open_flag", IsOpen(call, trial)}}));
  call.Reply("forging_trial_stages", trials);

  Json campaigns = Json::Object();
  for (const auto& [campaign, info] : call.Master<ForgingLimitedCampaignTable>().AllRows()) {
    // A campaign outside its period is left out altogether, unlike a closed stage, which is listed
    // with its flags. Without a running campaign the reply holds an empty object.
    if (!IsLimitedCampaignOn(call, campaign)) continue;
    Json::ItemList stages;
    for (const auto& stage : call.Master<ForgingLimitedStageTable>().GetStageInfosByCampaignId(campaign, false)) {
      const Ground::Progress& progress = ground.limitedStages[campaign][stage.StageId];
      stages.push_back(Json::Object({{"stage_id", stage.StageId},
                                     {"clear_flag", progress.cleared},
                                     {"open_flag", IsOpen(call, stage)},
                                     {"play_flag", progress.played}}));
    }
    // The campaign's id becomes the key, as text because the keys of a JSON object are strings.
    campaigns.Set(std::to_string(campaign), stages);
  }
  call.Reply("forging_limited_stages", campaigns);
  call.Reply("user/forging_data", Json::Object({{"trial_play_count", ground.trialRecord.plays},
                                                {"trial_win_count", ground.trialRecord.wins},
                                                {"practice_play_count", ground.practiceRecord.plays},
                                                {"practice_win_count", ground.practiceRecord.wins},
                                                {"limited_play_count", ground.limitedRecord.plays},
                                                {"limited_win_count", ground.limitedRecord.wins}}));
});

// ---- environments

static void SetParameters(const Call& call, Environment& environment, int group) {
  // Turns one group id into the two parameter ids that an environment holds. An unknown group is
  // refused, so an environment never goes on with only part of its parameters set.
  const auto* params = call.Master<ForgingParamGroupTable>().GetInfo(group);
  Require(params, fmt::format("there is no parameter group {}", group));
  environment.positive_param_id = params->PositiveParamId;
  environment.negative_param_id = params->NegativeParamId;
}

// Draws a stage only if none is waiting. Asking again returns the same environment until a
// practice battle has been fought, which resets the pick.
static const Endpoint pickPractice("game/forgingPracticeStagePick", By::Player, [](Call& call) {
  constexpr int countries = 5, weathers = 9, places = 8, paramGroups = 5;
  std::optional<Ground::Practice>& practice = call.State<Ground>().practice;
  if (!practice) {
    // The upper bound of Int is exclusive, hence the + 1: with 5 countries, Int(1, 6) gives ids
    // from 1 to 5.
    practice = Ground::Practice{.stage = {.country_id = call.chance.Int(1, countries + 1),
                                          .weather_id = call.chance.Int(1, weathers + 1),
                                          .place_id = call.chance.Int(1, places + 1)}};
    SetParameters(call, practice->stage, call.chance.Int(1, paramGroups + 1));
  }
  // Worked out at every request, also for a stage that was kept, because the group depends on the
  // day of the week. A stage picked yesterday and asked for today gets today's group, and
  // PickedPractice then uses that one.
  practice->dropGroup = call.Master<Forging::ForgingPracticeDropWeeklyTable>().GetDropGroup(
      Forging::DayOfWeek(call.now), KuniType(practice->stage.country_id));
  call.Reply("stage", ToJson(practice->stage));
  call.Reply("forging_drop_group_id", practice->dropGroup);
});

// Picks a row with a chance in proportion to its weight. The result refers into the given vector,
// so the caller must keep that vector alive while using the row.
template <class Row>
static const Row& Draw(const Call& call, const std::vector<Row>& rows) {
  int sum = 0;
  for (const Row& row : rows) sum += row.weight;
  int drawn = call.chance.Int(0, sum);
  // Takes weights off the drawn number until it falls below zero. With weights 20, 30 and 50 and a
  // drawn 45, the first row leaves 25 and the second leaves -5, so the second is returned. A row
  // of weight 0 can't be the one that crosses zero.
  for (const Row& row : rows)
    if ((drawn -= row.weight) < 0) return row;
  throw Refusal{"there is nothing to draw from"};
}

static Environment DrawEnvironment(const Call& call, const ForgingLimitedStageTable::Info& stage) {
  // Kept in a local variable because the country drawn from it is a reference into it.
  const auto countries =
      call.Master<ForgingLimitedEnvironmentLotteryGroupTable>().GetLotteryInfo(stage.EnvironmentGroupId);
  // The country has to come first: its row names the groups from which the place and the weather
  // are drawn. The parameter group depends on the stage alone.
  const ForgingCountryLottery& country = Draw(call, countries);
  const auto places = call.Master<ForgingLimitedPlaceLotteryGroupTable>().GetLotteryInfo(country.PlaceLotteryGroupId);
  const auto weathers =
      call.Master<ForgingLimitedWeatherLotteryGroupTable>().GetLotteryInfo(country.WeatherLotteryGroupId);
  const auto params = call.Master<ForgingLimitedParamLotteryGroupTable>().GetLotteryInfo(stage.ParamLotteryGroupId);
  // Braced initializers are evaluated in order, so the weather is drawn before the place. Swapping
  // them would give other environments for the same sequence of random numbers.
  Environment environment{
      .country_id = country.CountryId, .weather_id = Draw(call, weathers).id, .place_id = Draw(call, places).id};
  SetParameters(call, environment, Draw(call, params).id);
  return environment;
}

static Environment OrderedEnvironment(const Call& call, const Json& order) {
  Environment environment{
      .country_id = order.Int("country_id"), .weather_id = order.Int("weather_id"), .place_id = order.Int("place_id")};
  SetParameters(call, environment, order.Int("forging_param_id"));
  return environment;
}

static const Endpoint pickLimited("game/forgingLimitedStagePick", By::Player, [](Call& call) {
  const auto& stage = OpenLimitedStage(call, call.body.Int("campaign_id"), call.body.Int("stage_id"));
  const Environment environment = call.body.Has("debug_stage_info")
                                      ? OrderedEnvironment(call, call.body["debug_stage_info"])
                                      : DrawEnvironment(call, stage);
  Ground& ground = call.State<Ground>();
  // There is room for one pick only, so picking another limited stage replaces the earlier one,
  // and PickedLimitedStage then refuses the earlier stage.
  ground.limited = Ground::Limited{stage.CampaignId, stage.StageId, environment};
  // The listed rivals belong to the previous pick. Dropping them makes the player ask for a new
  // list before fighting a rival here.
  ground.limitedRivals.clear();
  call.Reply("stage", ToJson(environment));
});

// Builds the stage anew from the saved environment and drop group each time, so the rival list and
// the start of the battle work from the same pick.
Stage PickedPractice(const Call& call) {
  const std::optional<Ground::Practice>& practice = call.State<Ground>().practice;
  Require(practice.has_value(), "no practice stage has been picked");
  return PracticeStage(practice->stage, practice->dropGroup, call.Master<ForgingGlobalTable>());
}

Stage PickedLimitedStage(const Call& call) {
  // Checks again that the stage is open, since time may have passed since the pick: a campaign
  // that ended in between is refused here.
  const auto& stage = OpenLimitedStage(call, call.body.Int("campaign_id"), call.body.Int("stage_id"));
  const std::optional<Ground::Limited>& pick = call.State<Ground>().limited;
  Require(pick && pick->campaign == stage.CampaignId && pick->stage == stage.StageId, "the stage hasn't been picked");
  return StageOf(stage, pick->environment);
}

// ---- rivals

static const Endpoint practiceRivals("game/forgingPracticeRivalPick", By::Player, [](Call& call) {
  std::vector<Json>& rivals = call.State<Ground>().practiceRivals;
  const Stage stage = PickedPractice(call);
  // The team is checked before the list is touched, so a refused party leaves the rivals as they
  // were.
  const Forging::Team own = CheckedTeam(call, PracticeParty(call, call.body.Int("party_no")).members, stage.positions);
  // Keeps the list as long as it suits the stage and the party and the player doesn't ask for
  // another. Otherwise it is drawn anew.
  if (rivals.empty() || !AreListedFor(call, stage, own) || call.body.Bool("force_update_flag"))
    rivals = DrawRivals(call, stage, own);
  call.Reply("rival_list", rivals);
});

static const Endpoint limitedRivals("game/forgingLimitedRivalPick", By::Player, [](Call& call) {
  const Stage stage = PickedLimitedStage(call);
  // Stages with a computer party take their rival from a table when the battle starts, so there is
  // no list to draw for them.
  Require(stage.npc_party_id == Stage::none, "the computer is the rival there");
  const Forging::Team own = CheckedTeam(call, Awakened::NineSlots::Read(call.body["limited_party"]), stage.positions);
  // Unlike practice, each request draws a new list and replaces the saved one, from which the
  // start of the battle later reads the chosen rival.
  std::vector<Json>& rivals = call.State<Ground>().limitedRivals = DrawRivals(call, stage, own);
  call.Reply("rival_list", rivals);
  call.Reply("debug_self_ave_base_pt",
             Forging::ForgingEvaluationPoints::Calculate(own, {}, RatingTables(call)).Average());
});

}  // namespace Server
