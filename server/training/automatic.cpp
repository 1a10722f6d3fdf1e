// Automatic training. The server doesn't play its runs: it draws outcomes a little below those of a careful player.
#include "data/training/auto_order.h"
#include "data/training/commu_tables.h"
#include "data/training/constant_tables.h"
#include "data/training/training_ids.h"
#include "server/endpoint.h"
#include "server/player/params.h"
#include "server/shops/mana_shop.h"
#include "server/training/runs.h"

namespace Server {

namespace {

// The tries for drops: FinishRuns draws once per turn over all runs, so 3 runs make 144 tries.
constexpr int turnsOfARun = 48;

// The key only has to be present in the request to ask for the pass's rate. Without such a rate
// the usual one holds.
int SecondsPerTp(const Call& call) {
  const int usual = call.Master<TrainingAutoGlobal>().costPerTime;
  return call.body.Has("login_pass_time_per_tp") ? PassSecondsPerTp(call).value_or(usual) : usual;
}

const Endpoint start("game/trainingAutoStart", By::Player, [](Call& call) {
  const auto& spot = SpotOfRequest(call);
  Require(IsAutoUnlocked(call) && spot.auto_training_available, "automatic training is locked");
  // The run is built apart from the player's state and stored by the last line, so a request
  // refused on the way leaves the stored run as it was.
  Run run{.spot = spot.id, .team = TeamOfRequest(call, spot, {}), .autoCount = call.Count("auto_count", mostAutoRuns)};
  for (int i = 0; i < run.autoCount; ++i) PlaceDisasters(call, run);
  const int cost = run.autoCount * spot.tp_cost;
  call.PayTp(cost);
  if (call.body.Has("skip_disaster_ranks")) SkipDisasters(call, call.Body<std::set<int>>("skip_disaster_ranks"));
  // The TP paid also set the duration: 3 runs at 10 TP cost 30, and at 60 seconds per TP they end
  // 1800 seconds from now.
  run.autoEnd = call.now.AddSeconds(cost * SecondsPerTp(call));
  call.Reply("training_auto_end_time", ToJson(run.autoEnd));
  call.Reply("user/params", ParamsReply(call));
  call.State<Training>().run = std::move(run);
});

// Draws once per try and counts the draws below the percentage. With no tries left, or none to
// begin with, it draws nothing and returns what it has.
int Hits(const Call& call, int tries, float percent) {
  int hits = 0;
  while (tries-- > 0) hits += call.chance.Float(0, 100) < percent;
  return hits;
}

// Partners raise the parameters that they are good at, and have some turns in which to give their characteristics.
Outcome DrawOutcome(const Call& call, const Team& team) {
  constexpr int leastGain = 90, mostGain = 210, joins = 8, cap = 999;
  Outcome outcome{.params = DrawStartParams(call, team.trained)};
  for (size_t i = 0; i < outcome.params.size(); ++i) {
    int percent = 100;
    // Half of each partner's rate is added to the percentage. Rates of 20 and 30 make 125 percent,
    // so a draw of 150 becomes 187 after integer division, and a start value of 100 ends at 287.
    // The upper bound of Int is exclusive, hence the + 1.
    for (const Card& partner : team.Partners()) percent += partner.commu_bonus_rates.at(i) / 2;
    outcome.params[i] = std::min(outcome.params[i] + call.chance.Int(leastGain, mostGain + 1) * percent / 100, cap);
  }
  // A set, so a characteristic that two partners give is held once.
  std::set<CharacteristicId> given;
  for (const Card& partner : team.Partners())
    for (const auto& gift : call.Master<IkuseiData::CardGiveCharacteristicTable>().GetInfo(partner.card_id))
      if (Hits(call, joins, gift.probability) > 0) given.insert(gift.tokusei_id);
  outcome.characteristics.assign(given.begin(), given.end());
  return outcome;
}

// The characters get their rows now, and join the player's when the result is confirmed.
void FinishRuns(Call& call, Run& run) {
  // Each character is noted before the next is drawn, so a later one has to beat the earlier ones
  // of the same result to be a record. The reference holds only until the next emplace_back, which
  // may move the elements.
  for (int i = 0; i < run.autoCount; ++i) {
    Character& character = run.awakened.emplace_back(Awaken(call, run, DrawOutcome(call, run.team)));
    Register(call, character);
    Json records = NoteAwakening(call, run, character);
    const Json result = ToJson(character).Set("is_power_rank_new_record", records["power_rank_new_record_flag"]);
    call.ReplyAdd("mission_character_info", records.Set("mission_character_result", result));
  }
  const auto& spot = call.Master<ResinTable>(run.spot);
  // A turn drops one item at most: of the 96 turns of 2 runs, 6 rare drops leave 90 tries for
  // normal ones.
  const int turns = run.autoCount * turnsOfARun, rare = Hits(call, turns, float(spot.prob_R()));
  Earnings earnings(run.autoCount * partsOfARun);
  earnings.normalDrops = Hits(call, turns - rare, float(spot.prob_N()));
  earnings.rareDrops = rare;
  PayEarnings(call, run, earnings);
}

// Both the result and its confirmation pass through here. A run that ends exactly now has ended.
// The reference points into the stored run, so don't use it after EndRun.
Run& EndedRuns(Call& call) {
  std::optional<Run>& run = call.State<Training>().run;
  Require(run && run->IsAuto() && run->autoEnd <= call.now, "no automatic training has ended");
  return *run;
}

// Asked again, it replies the same characters, and no pay.
const Endpoint result("game/trainingAutoResult", By::Player, [](Call& call) {
  Run& run = EndedRuns(call);
  call.Reply("has_disaster", HasDisasterPool(call));
  call.Reply("last_part_id", PartIdOf(run.spot, partsOfARun));
  // Filling the list also marks the result as paid, so a second request only reads it.
  if (run.awakened.empty()) return FinishRuns(call, run);
  for (const Character& character : run.awakened)
    call.ReplyAdd(
        "mission_character_info",
        Json::Object({{"mission_character_result", ToJson(character).Set("is_power_rank_new_record", false)}}));
});

const Endpoint confirm("game/trainingAutoResultConfirm", By::Player, [](Call& call) {
  const Run& run = EndedRuns(call);
  Require(!run.awakened.empty(), "the result hasn't been fetched");
  auto traded = call.Body<std::set<int>>("trade_char_row_ids");
  call.Reply("mission_characters", Json::ItemList());
  for (const Character& character : run.awakened) {
    // Each id that matches is taken out of the set, so whatever remains belongs to no character
    // here. With rows 7 and 8 and the ids 8 and 9, row 8 is traded, row 7 joins the player's and 9
    // is refused below.
    if (traded.erase(character.row_id) > 0) {
      PayForTrade(call, character);
    } else {
      call.State<Characters>().owned.push_back(character);
      call.ReplyAdd("mission_characters", ToJson(character));
    }
  }
  Require(traded.empty(), "a character isn't of this result", WrongInput);
  call.ReplyDefault("items", Json::Object());
  RaiseDisasterChain(call);
  EndRun(call);
});

const Hook home(When::Home, [](Call& call) {
  Training& training = call.State<Training>();
  const bool isUnlocked = IsAutoUnlocked(call);
  call.Reply("user/training_data/training_auto_released_info",
             Json::Object({{"status", isUnlocked ? TrainingStatus::TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_SHOWN
                                                 : TrainingStatus::TRAINING_AUTO_RELEASE_INFO_STATUS_LOCKED},
                           {"high_score", training.bestScore}}));
  // The flag is touched only once training is unlocked, and exchange sets it while reading it, so
  // the notice goes out a single time.
  if (isUnlocked && !std::exchange(training.hasToldOfAuto, true))
    call.Notify("user/training_data/training_auto_released_info/status",
                TrainingStatus::TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_NOT_SHOWN);
});

// With {"told": false} the next home reply announces it.
const Endpoint unlock("walk/unlockTrainingAuto", By::Walk, [](Call& call) {
  Training& training = call.State<Training>();
  // Raises the score just to the threshold that IsAutoUnlocked tests, and never lowers a better
  // one.
  training.bestScore = std::max(training.bestScore, call.Master<TrainingAutoGlobal>().unlockScore);
  training.hasToldOfAuto = call.body.Bool("told", true);
});

}  // namespace

}  // namespace Server
