// The reports of a run's parts. The client decides all chance, so the server only refuses what no run can reach.
#include "data/master/global_info.h"
#include "data/mission/characteristic_table.h"
#include "data/training/episode_tables.h"
#include "data/training/tutorial_tables.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/stories/stories.h"
#include "server/training/modes/mode_rules.h"

namespace Server {

namespace {

Run& PlayedRun(const Call& call) {
  std::optional<Run>& run = call.State<Training>().run;
  Require(run && !run->IsAuto(), "no run is being played");
  return *run;
}

Outcome ReportedOutcome(const Call& call) {
  const Outcome outcome{call.Body<std::vector<int>>("param"), call.Body<std::vector<CharacteristicId>>("tokusei")};
  const int most = std::max(call.Master<GlobalInfo>().Training_MAX_Parameter, 999);
  Require(outcome.params.size() == 5, "a run has five parameters", WrongInput);
  for (const int value : outcome.params)
    Require(value >= 0 && value <= most, "a parameter is out of range", WrongInput);
  std::set<CharacteristicId> seen;
  for (const CharacteristicId id : outcome.characteristics) {
    call.Master<CharacteristicTable>(id);
    Require(seen.insert(id).second, "a characteristic is reported twice", WrongInput);
  }
  return outcome;
}

const ModeRules::Steps& ModeOf(const Call& call, const Run& run) {
  return ModeRules::Of(call.Master<ResinTable>(run.spot).special_command_id);
}

ModeReport ModesReport(const Call& call, const Run& run, const Outcome& outcome) {
  constexpr int mostInATurn = 20;  // some of a mode's own actions are free
  const SpecialCommandId mode = call.Master<ResinTable>(run.spot).special_command_id;
  ModeReport report{run, call.body["special_command"], outcome,
                    Ikusei::ModeConstants(call.Master<IkuseiData::SpecialCommandConstant>(), mode)};
  for (int part = 1; part <= run.partNo; ++part)
    report.turns += int(call.Master<IkuseiData::IkuTurnTable>().GetList(PartIdOf(run.spot, part)).size());
  report.specialActions = call.body["actions"].Int(std::to_string(int(Ikusei::KeyActionType::Special)), 0);
  Require(report.specialActions >= 0 && report.specialActions <= mostInATurn * report.turns, "too many actions",
          WrongInput);
  return report;
}

// A turn drops one thing at most, and the mode may drop more.
Earnings ReportedEarnings(const Call& call, const ModeReport& report) {
  Earnings earnings(report.run.partNo);
  earnings.normalDrops = call.body.Int("drop_n");
  earnings.rareDrops = call.body.Int("drop_r");
  const auto moreDrops = ModeOf(call, report.run).moreDrops;
  const int most = report.turns + (moreDrops ? moreDrops(report) : 0);
  Require(earnings.normalDrops >= 0 && earnings.rareDrops >= 0 && earnings.normalDrops <= most - earnings.rareDrops,
          "more drops than turns", WrongInput);
  return earnings;
}

void NoteEpisodes(const Call& call) {
  for (const IkuEpiId id : call.Body<std::vector<IkuEpiId>>("read_episodes"))
    if (id != IkuEpiId{} && call.Master<IkuseiData::IkuEpiTable>().GetInfo(id).id == id)
      UnlockStory(call, StoryType::Ikusei, int(id));
}

void PayGoal(Call& call, const Run& run) {
  if (run.goal == TrainingTutorialGoalId::none || !call.body.Bool("achieved_tutorial_goal_flag", false)) return;
  if (call.State<Training>().rewardedGoals.insert(run.goal).second)
    call.Grant(call.Master<TrainingTutorialGoalTable>().GetData(run.goal).reward_group_id);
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
  call.Reply("training_auto_released_flag", isAutoNew);
  if (isAutoNew) call.State<Training>().hasToldOfAuto = true;
  PayGoal(call, run);
  PayEarnings(call, run, earnings);
  EndRun(call);
}

void FinishWithMode(Call& call, const ModeReport& report, Earnings earnings) {
  const ModeRules::Steps& mode = ModeOf(call, report.run);
  FormScore score;
  if (mode.score) score = [&](const auto& form, const auto& terms) { return mode.score(call, report, form, terms); };
  const Character awakened = Awaken(call, report.run, report.outcome, score);
  if (mode.pay) mode.pay(call, report, earnings, awakened);
  Finish(call, report.run, awakened, earnings);
}

// A spot that has closed meanwhile still takes the report.
void EndPart(Call& call) {
  Run& run = PlayedRun(call);
  Require(
      call.Body<ResinId>("resin_id") == run.spot && call.Body<IkuPartId>("part_id") == PartIdOf(run.spot, run.partNo),
      "the report is of another part");
  const Outcome outcome = ReportedOutcome(call);
  const ModeReport report = ModesReport(call, run, outcome);
  if (const auto check = ModeOf(call, run).check) check(call, report);
  const Earnings earnings = ReportedEarnings(call, report);
  NoteEpisodes(call);
  if (call.body.Bool("kakusei_flag")) return FinishWithMode(call, report, earnings);

  Require(run.partNo < partsOfARun, "no part follows the last");
  call.Reply("part_no", ++run.partNo);
  call.Reply("part_id_candidates", std::vector{PartIdOf(run.spot, run.partNo)});
  call.Reply("part_name", std::vector{PartName(run.partNo)});
}
const Endpoint endPart("game/trainingPartEnd", By::Player, EndPart, Repeat::SameReply);

void TakeBackFirstCharacter(const Call& call, const Run& run) {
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
  if (std::exchange(status, afterTraining) < afterTraining)
    return Finish(call, run, Awaken(call, run, ReportedOutcome(call)), Earnings(1));
  TakeBackFirstCharacter(call, run);
  Finish(call, run, Awaken(call, run, ReportedOutcome(call)), Earnings(), NoteRecords);
}
const Endpoint endTutorial("game/tutorialTrainingEnd", By::Player, EndTutorial, Repeat::SameReply);

}  // namespace

}  // namespace Server
