// Training runs: a card and its partners train at a spot, in four parts, and an awakened character results. The client
// plays the run and reports each part; the server charges the start and rewards the end.
#pragma once

#include "data/mission/mission_character_table.h"
#include "data/training/resin_tables.h"
#include "server/awakened/characters.h"
#include "server/cards/cards.h"
#include "server/events/events.h"
#include "training/rules/scores.h"

namespace Server {

using IkuseiData::IkuEpiId, IkuseiData::IkuPartId;

constexpr int partsOfARun = 4;
constexpr auto partReport = "game/trainingPartEnd";
constexpr IkuPartId PartIdOf(ResinId spot, int partNo) { return IkuPartId(100 * int(spot) + partNo); }  // in sheet 35

// The cards that train, as they were at the start. Cards that aren't the player's have no row.
struct Team {
  int partyNo = 0;
  Card trained;  // the scenario card
  std::vector<Card> party;
  std::optional<Card> support;
  int drawPoints = 0;  // the draw points that each run earns by borrowing the support
  MemberList<&Team::partyNo, &Team::trained, &Team::party, &Team::support, &Team::drawPoints> members;

  std::vector<Card> Partners() const;  // the party, then the support
  std::vector<Card> All() const;       // the trained one, then the partners
};

struct Run {
  ResinId spot{};
  Team team;

  // ---- only for runs that the player plays
  int partNo = 1;
  std::vector<int> params, commuLevels;  // at the start
  std::vector<ItemID> items;             // used ones too: the client checks its save against them
  ItemID eventItem{};
  TrainingTutorialGoalId goal{};
  bool isGoalNew = false;  // it has a reward that the player hasn't had
  bool isFree = false;     // the first tutorial's: it may have to be started any number of times, and pays once

  // ---- only for automatic runs
  int autoCount = 0;
  DateTime autoEnd;
  std::vector<Character> awakened;    // the characters to choose from, from the result until the player has chosen
  std::vector<EventStep> lateSteps;   // with the stories that the run reached in an event which has left the list since
  std::vector<RewardInfo> lateDrops;  // that event's rewards, and drops from it which are still worth something
  MemberList<&Run::spot, &Run::team, &Run::partNo, &Run::params, &Run::commuLevels, &Run::items, &Run::eventItem,
             &Run::goal, &Run::isGoalNew, &Run::isFree, &Run::autoCount, &Run::autoEnd, &Run::awakened, &Run::lateSteps,
             &Run::lateDrops>
      members;

  bool IsAuto() const { return autoCount > 0; }
  DateTime EndedAt(DateTime now) const { return IsAuto() ? autoEnd : now; }  // it may be collected long after
};

struct Training {
  static constexpr auto savedAs = "training";

  struct HighScore {  // ToJson gives what clients read, but for the ranking
    struct Member {
      CardId card_id{};
      int level = 0;
      MemberList<&Member::card_id, &Member::level> members;
    };
    int score = 0;
    MissionCharaId result_mission_char_id{};
    DateTime updated_time;
    std::vector<Member> party_members;
    MemberList<&HighScore::score, &HighScore::result_mission_char_id, &HighScore::updated_time,
               &HighScore::party_members>
        members;
  };
  struct Spot {
    std::vector<HighScore> best;  // five, the best first
    int runs = 0;                 // the number of finished runs
    std::set<int> rewarded;       // the rewards for scores that were paid: numbers of sheet 27
    MemberList<&Spot::best, &Spot::runs, &Spot::rewarded> members;
  };

  std::optional<Run> run;
  std::optional<Run> ended;  // the last one, until the player has seen its result
  std::map<ResinId, Spot> spots;
  std::set<TrainingTutorialGoalId> rewardedGoals;
  int bestScore = 0;
  bool hasToldOfAuto = false;  // the player has been told that automatic training is unlocked
  MemberList<&Training::run, &Training::ended, &Training::spots, &Training::rewardedGoals, &Training::bestScore,
             &Training::hasToldOfAuto>
      members;

  // A resumed run reads the party and its cards again, so these must not be changed or removed meanwhile.
  bool HoldsParty(int partyNo) const { return run && run->team.partyNo == partyNo; }
  bool HoldsCard(int row) const;
};
extern template const SavedState savedState<Training>;

// ---- starting (start.cpp)

const ResinTable::Info& SpotOfRequest(const Call& call);  // refuses one that is closed or locked, or a second run
Team TeamOfRequest(Call& call, const ResinTable::Info& spot, TrainingTutorialGoalId goal);  // replies "friend_card"
std::vector<int> DrawStartParams(const Call& call, const Card& card);
std::string PartName(int partNo);
void EndRun(Call& call);

// ---- ending (awakening.cpp)

struct Outcome {
  std::vector<int> params;
  std::vector<CharacteristicId> characteristics;
};
// Returns how well an awakened form suits the outcome, in place of the usual score. Forms for which it returns nothing
// are left out, unless all are.
using FormScore =
    std::function<std::optional<float>(const MissionCharacterTable::Info& form, const Ikusei::KakuseiTerms& terms)>;
// Returns the trained card's character in the form that suits the outcome best, without a row.
Character Awaken(const Call& call, const Run& run, const Outcome& outcome, const FormScore& modesScore = {});
// Enters the character in high scores and album, and pays for a high score. Returns the reply's members about it.
Json NoteRecords(Call& call, const Run& run, const Character& character);
// Calls NoteRecords, and also counts the run for tasks and titles.
Json NoteAwakening(Call& call, const Run& run, const Character& character);
bool IsAutoUnlocked(const Call& call);

struct Earnings {
  explicit Earnings(int parts = 0);  // parts: the number that was played, in one run or several

  int parts;
  int rankExp, money, trainedExp, partnerExp;  // partnerExp: for each partner
  int normalDrops = 0, rareDrops = 0;
};
void PayEarnings(Call& call, const Run& run, const Earnings& earnings);  // and replies them, with "user"
void PayCard(Call& call, const Card& member, int exp);                   // does nothing for a borrowed card
Json PayRareDrops(Call& call, const Run& run, int count);                // returns the rewards

// ---- tutorial_goals.cpp, disasters.cpp

std::vector<Card> PartyOfGoal(const Call& call, TrainingTutorialGoalId goal);  // the five cards that a goal lends
Json DisasterPoolReply(const Call& call, const Run& run);
// The pool holds the disasters that a run will meet. Automatic training meets all of them at its end, one after
// another.
void SkipDisasters(Call& call, const std::set<int>& ranks);  // removes those of these ranks from the pool
bool HasDisasterPool(Call& call);
void RaiseDisasterChain(Call& call);  // lets the player meet the first, and replies it
void ForgetDisasterPool(Call& call);  // empties the pool
void ForgetDisasters(Call& call);     // for another event: ends those in the pool, and those that the player has met
bool HasEventDisasters(const Call& call, ResinId spot);
void PlaceDisasters(Call& call, const Run& run);  // at the spots of the running event, and one a day elsewhere

}  // namespace Server
