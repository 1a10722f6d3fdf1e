// The starts of battles: who may fight whom, where, and for how much.
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/training/tutorial_tables.h"
#include "forging/rules/constraints.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/forging/stages.h"

namespace Server {

namespace {

using Forging::Matchup;
using Forging::Rival;
using Forging::Stage;
using Forging::Team;

// Checks twice: each member alone, in the positions that the stage uses, and then the party as a
// whole. The first failure refuses the request, so callers do this before they take any cost.
// Practice battles don't come through here.
void CheckConstraints(const Call& call, const Stage& stage, const Team& team) {
  const Forging::Constraints constraints(stage,
                                         {call.Master<Forging::ForgingConstraintGroupTable>(), RatingTables(call)});
  for (const MissionCharaPosition position : stage.positions)
    for (const Forging::Fighter& member : team.At(position))
      Require(constraints.CheckConstraintInfo(member), "a member doesn't meet the stage's constraints");
  Require(constraints.CheckChallengeConditions(team), "the party doesn't meet the stage's constraints");
}

// The request gives only a number; the rival itself is read from the list that the server saved.
// The number is compared with each entry's own "no", not used as an index. A player who changes
// the party must have rivals listed for it first.
Rival ListedRival(const Call& call, const Stage& stage, const std::vector<Json>& rivals, const Team& own) {
  Require(AreListedFor(call, stage, own), "the rivals were drawn for another party");
  const int no = call.body.Int("rival_no");
  for (const Json& rival : rivals)
    if (rival.Int("no") == no) return Rival::Read(rival);
  throw Refusal{"no such rival"};
}

// The pointer to member chooses which of the three records to count in, so all kinds of battle
// share this code. A lost battle raises plays alone.
bool FightAndCount(Call& call, const Matchup& matchup, Ground::Record Ground::* record) {
  const bool isWon = Fight(call, matchup);
  ++(call.State<Ground>().*record).plays;
  if (isWon) ++(call.State<Ground>().*record).wins;
  return isWon;
}

// ---- practice

// The tutorial's battle lends both parties and costs nothing.
Matchup TutorialMatchup(const Call& call) {
  constexpr int ownParty = 1, rivalParty = 2;
  const auto teamOf = [&](int id) {
    const auto& party = call.Master<TrainingTutorialPartyTable>().GetData(id);
    return Team::Of({{party.sky, party.land, party.marine}},
                    [&](int npc) { return call.Master<ForgingNpcCharacterTable>().GetFighter(npc); });
  };
  // The parties are lent but the stage isn't: the player must have picked a practice stage before,
  // or PickedPractice refuses.
  Matchup matchup{.stage = PickedPractice(call),
                  .own = teamOf(ownParty),
                  .rival = {.team = teamOf(rivalParty)},
                  .isTutorial = true};
  // Changes only this matchup's copy of the stage. The practice start can then pay mp_cost in the
  // same way for both kinds of battle.
  matchup.stage.mp_cost = 0;
  return matchup;
}

Matchup PracticeMatchup(const Call& call) {
  const Stage stage = PickedPractice(call);
  const int partyNo = call.body.Int("party_no");
  // The same team is used for the battle and for finding the rival, because the list is valid only
  // for the party it was drawn for.
  const Team own = CheckedTeam(call, PracticeParty(call, partyNo).members, stage.positions);
  return {.stage = stage,
          .own = own,
          .rival = ListedRival(call, stage, call.State<Ground>().practiceRivals, own),
          .party_no = partyNo};
}

const Endpoint practice("game/forgingPracticeStart", By::Player, [](Call& call) {
  Tutorials& tutorials = call.State<Tutorials>();
  const bool isTutorial = call.body.Bool("forging_practice_tutorial_flag");
  // The flag is accepted only until the tutorial has passed this step, as the borrowed parties and
  // the free battle belong to it alone.
  Require(!isTutorial || tutorials.forging < Tutorials::afterPractice, "the practice tutorial is over");
  const Matchup matchup = isTutorial ? TutorialMatchup(call) : PracticeMatchup(call);
  // Paid once the matchup is complete, so a request that fails a check above doesn't reach the
  // payment.
  call.PayMp(matchup.stage.mp_cost);
  FightAndCount(call, matchup, &Ground::practiceRecord);
  if (isTutorial) Tutorials::Raise(tutorials.forging, Tutorials::afterPractice);
  // Won or lost, the pick and its rivals are used up, and the next practice battle needs a new
  // pick. The matchup holds its own copy of the stage.
  call.State<Ground>().practice.reset();
  call.State<Ground>().practiceRivals.clear();
});

// ---- trials and limited stages

const Endpoint trial("game/forgingTrialStart", By::Player, [](Call& call) {
  // OpenTrial returns by value; binding the result to a const reference keeps it alive to the end
  // of the handler, where its id is needed again.
  const auto& info = OpenTrial(call, call.body.Int("stage_id"));
  Matchup matchup{.stage = StageOf(info, call.Master<ForgingParamGroupTable>())};
  matchup.own = CheckedTeam(call, Awakened::NineSlots::Read(call.body["trial_party"]), matchup.stage.positions);
  matchup.rival = call.Master<ForgingTrialNpcPartyTable>().GetRival(matchup.stage.npc_party_id,
                                                                    call.Master<ForgingNpcCharacterTable>());
  CheckConstraints(call, matchup.stage, matchup.own);
  call.PayMp(matchup.stage.mp_cost);
  // A win records the trial as cleared, which is what opens the next one. Winning it again changes
  // nothing but the counts.
  if (FightAndCount(call, matchup, &Ground::trialRecord))
    call.State<Ground>().clearedTrials.insert(info.trial_stage_id);
});

const Endpoint limited("game/forgingLimitedStart", By::Player, [](Call& call) {
  Matchup matchup{.stage = PickedLimitedStage(call)};
  const Stage& stage = matchup.stage;
  matchup.own = CheckedTeam(call, Awakened::NineSlots::Read(call.body["limited_party"]), stage.positions);
  const bool isAgainstComputer = stage.npc_party_id != Stage::none;
  // The two must differ: a stage with a computer party takes no rival_no, and a stage without one
  // needs it. Both or neither is wrong input.
  Require(isAgainstComputer != call.body.Has("rival_no"), "the stage has other rivals", WrongInput);
  matchup.rival = isAgainstComputer ? call.Master<ForgingLimitedNpcPartyTable>().GetRival(
                                          stage.npc_party_id, call.Master<ForgingNpcCharacterTable>())
                                    : ListedRival(call, stage, call.State<Ground>().limitedRivals, matchup.own);
  CheckConstraints(call, stage, matchup.own);
  call.PayMp(stage.mp_cost);
  const bool isWon = FightAndCount(call, matchup, &Ground::limitedRecord);
  Ground::Progress& progress = call.State<Ground>().limitedStages[stage.campaign_id][stage.id];
  progress.played = true;
  // Only ever switches the flag on, so losing a stage that was cleared before doesn't close the
  // stages that require it.
  progress.cleared |= isWon;
  call.State<Ground>().limited.reset();
  call.State<Ground>().limitedRivals.clear();
});

}  // namespace

}  // namespace Server
