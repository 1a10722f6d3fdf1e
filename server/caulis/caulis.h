// The Caulis event, set in a tower: awakened parties run through its ordeal rooms ("dungeons"), or explore it for
// hours, and the player befriends a beast. Here is what these parts share.
//
//   const Endpoint contact("game/caulisBeastInteractionCommand", By::Player, [](Call& call) {
//     Caulis& caulis = RenewCaulis(call);         // refuses when no event is on
//     ...
//     GainSympathy(call, exp);                    // replies "caulis_common"
//     ProgressCaulis(call, CaulisTask::contacts);
//   });
#pragma once

#include "data/caulis/caulis_rules.h"
#include "data/caulis/event_tables.h"
#include "server/base/call.h"

namespace Server {

struct Team;

constexpr auto dungeonReport = "game/caulisDungeonResult";

struct CaulisRoom {  // one of the map's; its place, and what it may hold
  int phase = 0, column = 0;
  CaulisRoomType kind{};
  std::vector<int> disasterRanks;
  MemberList<&CaulisRoom::phase, &CaulisRoom::column, &CaulisRoom::kind, &CaulisRoom::disasterRanks> members;
};

struct CaulisTerms {  // what a run has begun with, and is paid by: the content may change on the way
  int rate = 0;       // multiplies its rewards
  int keys = 0;       // its price, paid at the end
  std::vector<CaulisRoom> map;
  MemberList<&CaulisTerms::rate, &CaulisTerms::keys, &CaulisTerms::map> members;
};

struct CaulisRun {
  DungeonId dungeon{};
  int keyRate = 0;  // the id of the rate that multiplies the run's keys and rewards
  MapId map{};
  std::vector<int> party;  // rows of awakened characters
  bool hasBeast = false;
  bool isOfFormerDay = false;        // it began before this day, and doesn't count for it
  std::optional<CaulisTerms> terms;  // until the run is finished; runs of earlier builds have none
  int retries = 0;
  std::string device;  // the device that plays the run, whose save can't move to another
  Json before;         // the "dungeon_data" reply before the run ended: clients count the result from it, however late
  MemberList<&CaulisRun::dungeon, &CaulisRun::keyRate, &CaulisRun::map, &CaulisRun::party, &CaulisRun::hasBeast,
             &CaulisRun::isOfFormerDay, &CaulisRun::terms, &CaulisRun::retries, &CaulisRun::device, &CaulisRun::before>
      members;
};

struct CaulisHaul {  // what an exploration brings; the number of boxes is drawn at its end
  int keys = 0, rankExp = 0, sympathy = 0;
  int leastBoxes = 0, mostBoxes = 0;
  MemberList<&CaulisHaul::keys, &CaulisHaul::rankExp, &CaulisHaul::sympathy, &CaulisHaul::leastBoxes,
             &CaulisHaul::mostBoxes>
      members;
};

struct CaulisExploration {  // ToJson writes it as clients read it, but the home reply needs the boost as 0 or 1
  int slot_id = 0, slot_time_no = 0;  // slot_time_no: its length, a row of CaulisExploreSlotTimeTable
  bool mp_boost_flag = false;
  DateTime finish_time;
  std::optional<CaulisHaul> haul;  // as it was promised; explorations of earlier builds bring today's
  MemberList<&CaulisExploration::slot_id, &CaulisExploration::slot_time_no, &CaulisExploration::mp_boost_flag,
             &CaulisExploration::finish_time, &CaulisExploration::haul>
      members;
};

struct CaulisProgress {  // of one step of a task
  int progress = 0;
  bool isPaid = false;
  MemberList<&CaulisProgress::progress, &CaulisProgress::isPaid> members;
};

struct Caulis {
  static constexpr auto savedAs = "caulis";

  // ---- what stays
  int sympathy = 0;  // the total experience, over all levels
  CaulisEvent::BeastInteractionData beast;
  bool hasMetBeast = false;
  std::map<DungeonId, int> clears;
  std::map<DungeonId, Json> highScores;  // as clients read them
  int lastDungeon = -1;
  CaulisBeastBlessingType blessing{};
  int blessingClears = 0;   // the number of clears when the blessing was given
  bool hasLostRun = false;  // the run was lost to another device; the next entry says so

  // ---- what ends with the event's turn
  EventId event{};
  DateTime turnEnd;
  std::vector<int> party{-1, -1, -1};         // rows
  std::optional<CaulisRun> run, finished;     // finished: the last run
  std::map<int, std::vector<int>> explorers;  // by slot: the party's rows
  std::vector<CaulisExploration> explorations;
  std::map<int, CaulisExploration> collected;          // by slot: the last one
  std::map<int, int> limitedDrops;                     // how often they dropped, by KindOf
  std::map<int, std::map<int, CaulisProgress>> tasks;  // by id and step

  // ---- what ends with the day
  std::map<DungeonId, int> clearsToday;
  std::map<int, int> exploredToday;  // by slot
  std::map<int, std::map<int, CaulisProgress>> dailyTasks;
  MemberList<&Caulis::sympathy, &Caulis::beast, &Caulis::hasMetBeast, &Caulis::clears, &Caulis::highScores,
             &Caulis::lastDungeon, &Caulis::blessing, &Caulis::blessingClears, &Caulis::hasLostRun, &Caulis::event,
             &Caulis::turnEnd, &Caulis::party, &Caulis::run, &Caulis::finished, &Caulis::explorers,
             &Caulis::explorations, &Caulis::collected, &Caulis::limitedDrops, &Caulis::tasks, &Caulis::clearsToday,
             &Caulis::exploredToday, &Caulis::dailyTasks>
      members;
};
extern template const SavedState savedState<Caulis>;

EventId RunningCaulis(const Call& call);  // none when no Caulis event is on
EventId CaulisStories(const Call& call);  // the event whose stories and talks are told, also in a replay
Caulis& RenewCaulis(Call& call);          // brings the beast up to date; refuses when no event is on
const CaulisEventDataInfo& CaulisEventData(const Call& call);  // the data of the running event
// Whether the event's own character is in one of these rows.
bool HasEventCharacter(const Call& call, const std::vector<int>& rows);
// The run that this device can continue, or whose result the player has missed; or null.
const CaulisRun* OpenRun(const Call& call);
std::vector<CaulisExploration> OpenExplorations(const Call& call);  // with those whose result the player has missed
Json DungeonReply(const Call& call);                                // the player's progress in the ordeal rooms
float CaulisBonusOf(const Call& call, const Team& team);  // the special_bonus of a character whom this team trains
bool IsInCaulisParty(const Call& call, int row);
bool IsInCaulisRun(const Call& call, int row);

// ---- gains

// Jewels are the event's points: AddEventPoints (server/events/events.h).
void GainSympathy(Call& call, int exp);  // up to the last level. Always replies "caulis_common"
void AddSympathy(Call& call, int exp);   // for use after the event: replies nothing, and opens no talks
int RoomForSympathy(const Call& call);   // up to the last level

// What counts for the event's tasks. A finished task sends its reward to the present box.
enum class CaulisTask { clears = 1, disasters, contacts, explorations, sympathyLevel, trainings, allDaily = 14 };
void ProgressCaulis(Call& call, CaulisTask type, int amount = 1);  // adds the amount to the tasks' progress
void ReachCaulis(Call& call, CaulisTask type, int level);          // raises their progress to the level
void PayReachedCaulisTasks(Call& call);                            // an update may have lowered their goals
Json CaulisTasksReply(const Call& call);

// Pays explorations that weren't collected by the event's end. Returns Home's notice of these, and of others whose
// result the player missed.
Json PayExplorations(Call& call, const CaulisEventDataInfo& event);
// Returns one entry of that notice. money: what the player gets in place of the keys, which are worthless by then.
Json LateRewards(int rankExp, Json drops, int keys = 0, int money = 0);
void EndCaulisTurn(Call& call);  // pays open explorations, opens the epilogue, and resets the turn's state

}  // namespace Server
