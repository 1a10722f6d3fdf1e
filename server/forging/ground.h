// The training ground, where parties of awakened characters fight each other: in practice on a stage that is drawn, in
// trials, and on the limited stages of campaigns. Here are a player's progress, and the stages and rivals drawn for
// them.
#pragma once

#include "data/forging/evaluation.h"
#include "data/forging/matchup.h"
#include "data/forging/party.h"
#include "server/base/call.h"

namespace Server {

struct Ground {
  static constexpr auto savedAs = "training_ground";
  struct Record {
    int plays = 0, wins = 0;
    MemberList<&Record::plays, &Record::wins> members;
  };
  struct Progress {
    bool played = false, cleared = false;
    MemberList<&Progress::played, &Progress::cleared> members;
  };
  struct Practice {  // the drawn stage, which stays until a battle has been fought there
    Forging::Environment stage;
    int dropGroup = 0;  // the drop group of the day on which the player last saw the stage
    MemberList<&Practice::stage, &Practice::dropGroup> members;
  };
  struct Limited {  // the limited stage that was picked last
    int campaign = 0, stage = 0;
    Forging::Environment environment;
    MemberList<&Limited::campaign, &Limited::stage, &Limited::environment> members;
  };

  Record practiceRecord, trialRecord, limitedRecord;
  std::set<int> clearedTrials;
  std::map<int, std::map<int, Progress>> limitedStages;  // by campaign and stage
  std::optional<Practice> practice;
  std::optional<Limited> limited;
  std::vector<Json> practiceRivals, limitedRivals;  // as clients read them
  std::string opponents, limitedOpponents;          // the party for which these rivals were drawn, as JSON
  std::vector<Json> parties;                        // the player's parties for practice, as clients read them
  MemberList<&Ground::practiceRecord, &Ground::trialRecord, &Ground::limitedRecord, &Ground::clearedTrials,
             &Ground::limitedStages, &Ground::practice, &Ground::limited, &Ground::practiceRivals,
             &Ground::limitedRivals, &Ground::opponents, &Ground::limitedOpponents, &Ground::parties>
      members;
};
extern template const SavedState savedState<Ground>;

Forging::ForgingEvaluationPoints::Tables RatingTables(const Call& call);
Forging::Fighter FighterInRow(const Call& call, int row);  // refuses a row that isn't the player's

// Refuses a party that doesn't fill exactly the positions of the stage, or with members that may not stand there.
Forging::Team CheckedTeam(const Call& call, const Awakened::NineSlots& rows,
                          const std::vector<MissionCharaPosition>& positions);

Forging::Party PracticeParty(const Call& call, int number);  // refuses an unknown number
bool IsInPracticeParty(const Call& call, int row);

// Draws six rivals for "rival_list": other players, with parties of about this strength. Only this party may fight
// them.
std::vector<Json> DrawRivals(Call& call, const Forging::Stage& stage, const Forging::Team& own);
// Whether the stage's rivals were drawn for this party.
bool AreListedFor(const Call& call, const Forging::Stage& stage, const Forging::Team& own);

// Fights the battle, grants what it brings, and replies all of it: the log, both sides' details, and the rewards.
// Returns whether the player has won. The caller notes afterwards what the battle has changed, such as a cleared stage.
bool Fight(Call& call, const Forging::Matchup& matchup);

}  // namespace Server
