// The reports of a run's parts. The client decides all chance, and may have begun with other constants than today's. So
// no number refuses a report: at the run's end, each counts for at most what a run can reach now.
#include "core/contains.h"
#include "core/log.h"
#include "data/master/global_info.h"
#include "data/mission/characteristic_table.h"
#include "data/training/episode_tables.h"
#include "data/training/tutorial_tables.h"
#include "server/boot/missed_results.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/training/modes/mode_rules.h"
#include "training/tutorial/goals/goal_rules.h"

namespace Server {

namespace {

using Ikusei::KeyActionType;

Run& PlayedRun(Call& call) {
  std::optional<Run>& run = call.State<Training>().run;
  Require(run && !run->IsAuto(), "no run is being played");
  return *run;
}

Outcome ReportedOutcome(const Call& call) {
  Outcome outcome{.params = call.Body<std::vector<int>>("param")};
  const int most = std::max(call.Master<GlobalInfo>().Training_MAX_Parameter, 999);
  Require(outcome.params.size() == 5, "a run has five parameters", WrongInput);
  for (int& value : outcome.params) value = AtMost(most, value, "a parameter");
  for (const CharacteristicId id : call.Body<std::vector<CharacteristicId>>("tokusei"))
    if (call.Master<CharacteristicTable>().HasBegun(id) && !Contains(outcome.characteristics, id))
      outcome.characteristics.push_back(id);
  return outcome;
}

const ModeRules::Steps& ModeOf(const Call& call, const Run& run) {
  return ModeRules::Of(call.Master<ResinTable>(run.spot).special_command_id);
}

int TurnsUpTo(const Call& call, const Run& run) {
  int turns = 0;
  for (int part = 1; part <= run.partNo; ++part)
    turns += int(call.Master<IkuseiData::IkuTurnTable>().GetList(PartIdOf(run.spot, part)).size());
  return turns;
}

ModeReport ModesReport(const Call& call, const Run& run, const Outcome& outcome) {
  const SpecialCommandId mode = call.Master<ResinTable>(run.spot).special_command_id;
  return {.run = run,
          .counters = call.body["special_command"],
          .outcome = outcome,
          .constant = Ikusei::ModeConstants(call.Master<IkuseiData::SpecialCommandConstant>(), mode),
          .turns = TurnsUpTo(call, run)};
}

void NoteEpisodes(Call& call) {
  for (const IkuEpiId id : call.Body<std::vector<IkuEpiId>>("read_episodes"))
    if (id != IkuEpiId{} && call.Master<IkuseiData::IkuEpiTable>().GetInfo(id).id == id)
      UnlockStory(call, StoryType::Ikusei, int(id));
}

// How far the report itself shows that the run has come. It doesn't tell how often an episode was played.
Ikusei::GoalProgress GoalIn(const Call& call, const Ikusei::Goal& goal, const Character& awakened) {
  Ikusei::GoalFacts facts{
      .params = Ikusei::ParamValue::Of(awakened.basic_params), .score = awakened.score, .episodes = goal.num};
  int64_t successes = 0;
  for (int commu = int(KeyActionType::CommuPassion); commu <= int(KeyActionType::CommuPride); ++commu)
    successes += call.body["actions"].Int(std::to_string(commu), 0);
  facts.successes = int(std::clamp<int64_t>(successes, 0, INT32_MAX));
  return Ikusei::GoalProgress::Of(goal, facts);
}

void PayGoal(Call& call, const Run& run, const Character& awakened) {
  if (run.goal == TrainingTutorialGoalId::none || !call.body.Bool("achieved_tutorial_goal_flag", false)) return;
  const Ikusei::Goal& goal = call.Master<TrainingTutorialGoalTable>().GetData(run.goal);
  if (!GoalIn(call, goal, awakened).IsComplete()) return Log::Warning("the goal wasn't reached");
  if (call.State<Training>().rewardedGoals.insert(run.goal).second) call.Grant(goal.reward_group_id);
}

// The result counts up from these, however late it is shown. So they are replied before anything is paid.
void ReplyExperienceBefore(Call& call, const Run& run) {
  Json cards = Json::Object();
  for (const Card& member : run.team.All())
    if (const Card* card = call.State<Cards>().Find(member.row_id)) cards.Set(std::to_string(card->row_id), card->exp);
  call.Reply("before", Json::Object({{"rank_exp", call.State<Params>().rankExp}, {"card_exps", cards}}));
}

// The character comes whatever the player's limit: a run must not end in nothing.
void Finish(Call& call, const Run& run, const Character& awakened, const Earnings& earnings,
            decltype(&NoteAwakening) note = NoteAwakening) {
  const bool wasAutoUnlocked = IsAutoUnlocked(call);
  const Character character = AddCharacter(call, awakened);
  call.Reply("mission_character", ToJson(character));
  const Json records = note(call, run, character);
  for (const auto& [name, value] : records.Members()) call.Reply(name, value);
  const bool isAutoNew = !wasAutoUnlocked && IsAutoUnlocked(call);
  if (isAutoNew) call.Tell("training_auto_released_flag", true);
  call.State<Training>().hasToldOfAuto |= isAutoNew;
  PayGoal(call, run, character);
  PayEarnings(call, run, earnings);
  EndRun(call);
}

void FinishWithMode(Call& call, const ModeReport& report) {
  const ModeRules::Steps& mode = ModeOf(call, report.run);
  const int drops = report.turns + (mode.moreDrops ? mode.moreDrops(report) : 0);
  Earnings earnings(report.run.partNo);
  earnings.rareDrops = AtMost(drops, call.body.Int("drop_r"), "rare drops");
  earnings.normalDrops = AtMost(drops - earnings.rareDrops, call.body.Int("drop_n"), "normal drops");
  FormScore score;
  if (mode.score) score = [&](const auto& form, const auto& terms) { return mode.score(call, report, form, terms); };
  const Character awakened = Awaken(call, report.run, report.outcome, score);
  ReplyExperienceBefore(call, report.run);
  if (mode.pay) mode.pay(call, report, earnings, awakened);
  Finish(call, report.run, awakened, earnings);
}

// A spot that has closed meanwhile still takes the report.
void EndPart(Call& call) {
  if (!call.State<Training>().run && RepeatResult(call, partReport)) return;
  Run& run = PlayedRun(call);
  Require(
      call.Body<ResinId>("resin_id") == run.spot && call.Body<IkuPartId>("part_id") == PartIdOf(run.spot, run.partNo),
      "the report is of another part");
  Require(!run.isFree, "the first tutorial ends this run", WrongInput);
  const Outcome outcome = ReportedOutcome(call);
  NoteEpisodes(call);
  if (call.body.Bool("kakusei_flag")) {
    FinishWithMode(call, ModesReport(call, run, outcome));
    return KeepResult(call, partReport);
  }

  Require(run.partNo < partsOfARun, "no part follows the last");
  call.Reply("part_no", ++run.partNo);
  call.Reply("part_id_candidates", std::vector{PartIdOf(run.spot, run.partNo)});
  call.Reply("part_name", std::vector{PartName(run.partNo)});
}
const Endpoint endPart(partReport, By::Player, EndPart, Repeat::SameReply);

void TakeBackFirstCharacter(Call& call, const Run& run) {
  call.State<Characters>() = {};
  ClearAlbum(call);
  call.State<Training>().spots[run.spot].best.clear();
  call.State<Training>().bestScore = 0;
}

// The client notes the step a little later, so an interrupted player may come here twice. The second
// character then takes the place of the first, and nothing is earned or counted again.
void EndTutorial(Call& call) {
  constexpr int afterTraining = 60;
  int& status = call.State<Tutorials>().forced;
  Require(status < Tutorials::finished, "the tutorial is over");
  const Run& run = PlayedRun(call);
  NoteEpisodes(call);
  const Character awakened = Awaken(call, run, ReportedOutcome(call));
  ReplyExperienceBefore(call, run);
  if (std::exchange(status, afterTraining) < afterTraining) return Finish(call, run, awakened, Earnings(1));
  TakeBackFirstCharacter(call, run);
  Finish(call, run, awakened, Earnings(), NoteRecords);
}
const Endpoint endTutorial("game/tutorialTrainingEnd", By::Player, EndTutorial, Repeat::SameReply);

}  // namespace

}  // namespace Server
