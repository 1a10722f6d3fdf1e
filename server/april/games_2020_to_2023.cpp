// The first four April games. They cost and pay nothing; the server keeps what the player has reached.
#include "server/april/season.h"
#include "server/endpoint.h"

namespace Server {

namespace {

// Scores start at 0 and the maps empty; a stage enters its map with the first win or time.
struct AprilRecords {
  static constexpr auto savedAs = "april_records";
  int catching = 0, running = 0;    // best scores of 2020 and 2021
  std::map<int, int> stagesWon;     // 2022: how often, by stage
  std::map<int, int> defenceTimes;  // 2023: the shortest, in milliseconds, by stage
  MemberList<&AprilRecords::catching, &AprilRecords::running, &AprilRecords::stagesWon, &AprilRecords::defenceTimes>
      members;
};

constexpr int firstStage = 1, lastStage = 3;

// `best` refers into the player's saved records, so assigning it is what keeps the score. A score
// equal to the best isn't a new one, and neither is 0 in a first game. The character is checked
// but not kept.
void KeepScore(Call& call, int& best, int most) {
  CastMember(call);
  const int score = AtMost(most, call.Body<int>("score"), "score");
  const bool isBest = score > best;
  if (isBest) best = score;
  call.Reply("high_score_flag", isBest);
}

const Endpoint caught("game/aF2020Result", By::Player, [](Call& call) {
  RequireAprilGame(call, 2020);
  KeepScore(call, call.State<AprilRecords>().catching, 9999);
});

const Endpoint beforeRun("game/aF2021Info", By::Player, [](Call& call) {
  RequireAprilGame(call, 2021);
  call.Reply("high_score", call.State<AprilRecords>().running);
});

const Endpoint ran("game/aF2021Result", By::Player, [](Call& call) {
  RequireAprilGame(call, 2021);
  KeepScore(call, call.State<AprilRecords>().running, 999'999);
});

const Endpoint shot("game/aF2022Result", By::Player, [](Call& call) {
  RequireAprilGame(call, 2022);
  CastMember(call);
  const int stage = InRange(call, "stage_id", firstStage, lastStage);
  // A lost game changes nothing, though its stage and character are still checked. The first win
  // creates the stage's count at 0 and raises it to 1.
  if (call.Body<bool>("win_flag")) ++call.State<AprilRecords>().stagesWon[stage];
});

const Endpoint beforeDefence("game/aF2023Info", By::Player, [](Call& call) {
  RequireAprilGame(call, 2023);
  const auto& times = call.State<AprilRecords>().defenceTimes;
  // Replies a field for stages 1 to 3, whether or not they have a time yet.
  for (int stage = firstStage; stage <= lastStage; ++stage)
    call.Reply(fmt::format("best_record_level_{}", stage), ValueAt(times, stage));
});

const Endpoint defended("game/aF2023Result", By::Player, [](Call& call) {
  constexpr int hour = 3'600'000;
  RequireAprilGame(call, 2023);
  CastMember(call);
  const int stage = InRange(call, "stage_id", firstStage, lastStage);
  // From 1 to 3,599,999 milliseconds, so a time of 0 can't become an unbeatable record.
  const int time = InRange(call, "clear_time", 1, hour - 1);
  auto& times = call.State<AprilRecords>().defenceTimes;
  // Less is better here: after 90,000, a time of 85,000 is a record and another 90,000 isn't.
  // contains must be asked first, because times[stage] would insert 0 for a new stage, and no time
  // is below that.
  const bool isBest = !times.contains(stage) || time < times[stage];
  if (isBest) times[stage] = time;
  call.Reply("new_record_flag", isBest);
});

}  // namespace

}  // namespace Server
