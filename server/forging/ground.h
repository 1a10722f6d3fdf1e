// The training ground: a player's progress there, and the stages and rivals drawn for them.
#pragma once

#include "data/forging/evaluation.h"
#include "data/forging/matchup.h"
#include "data/forging/parties.h"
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
  struct Practice {  // kept until a battle has been fought there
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
  std::string opponents, limitedOpponents;          // the parties that these were drawn for, as JSON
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

// Six other players' parties of about this party's strength, for "rival_list". Only this party may fight them.
std::vector<Json> DrawRivals(const Call& call, const Forging::Stage& stage, const Forging::Team& own);
bool AreListedFor(const Call& call, const Forging::Stage& stage, const Forging::Team& own);  // drawn for this party

// Fights the battle and replies all that a start's reply has: the log, both details, and what it brings, which it also
// grants. Returns whether the player has won. What counts from then on, such as a cleared stage, is noted afterwards.
bool Fight(Call& call, const Forging::Matchup& matchup);

}  // namespace Server
