// Missions against other players: their stages, the parties that wait there, and the battles.
#include "server/battle/rivals.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_stage_tables.h"
#include "data/tasks/irai_table.h"
#include "server/awakened/characters.h"
#include "server/base/players.h"
#include "server/battle/leagues.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/mission/entry.h"
#include "server/mission/stage.h"
#include "server/player/params.h"

namespace Server {

namespace {

// What a player's missions keep between requests. A stage is picked, rivals are drawn for it, and
// a battle clears both the pick and the rivals, so the next one begins with a pick again.
struct Missions {
  static constexpr auto savedAs = "missions";
  struct Rival {
    std::string uid;
    std::vector<Character> party;  // ten
    MemberList<&Rival::uid, &Rival::party> members;
  };
  MissionStageId picked{};
  MissionStage stage;
  std::vector<Rival> rivals;
  std::vector<int> opponents;  // of these rivals: the rows of the party whose strength they have
  MissionStageId chance{};
  DateTime chanceEnds;
  int streak = 0, bestScore = 0;
  MemberList<&Missions::picked, &Missions::stage, &Missions::rivals, &Missions::opponents, &Missions::chance,
             &Missions::chanceEnds, &Missions::streak, &Missions::bestScore>
      members;
};

// ---- stages

bool IsOpenToday(const Call& call, int openDayId) {
  const MissionStageOpenDay::Info& days = call.Master<MissionStageOpenDay>().GetDic().Get(openDayId);
  // The end and the weekday are both taken from this one day, so they can't disagree around
  // midnight.
  const DateTime day = DayOf(call.now);
  return call.now < days.EndOf(day) && std::ranges::count(days.dayTypes, int(day.DayOfWeek())) > 0;
}

bool IsOpen(const Call& call, const MissionStageTableP::Info& stage) {
  if (stage.type == MissionStageType::main) return true;
  // An end of DateTime::Min means that the stage has none.
  const bool hasPeriod = stage.end != DateTime::Min;
  // The opening moment belongs to the period, the end no longer does.
  if (call.now < stage.open || (hasPeriod && call.now >= stage.end)) return false;
  // Without a list of days the period alone decides, and a stage that has neither an end nor days
  // stays closed.
  if (stage.openDayIds.empty()) return hasPeriod;
  return std::ranges::any_of(stage.openDayIds, [&](int id) { return IsOpenToday(call, id); });
}

// A newcomer's guide describes this one: clear weather over the ruins, good for passion and the earnest.
const MissionStage firstStage{
    .weather = 1, .place = 1, .magnification = {30, 0, 0, 0, 0}, .favoured = {{CharacteristicId(1), 1}}};

// The home screen's list and the payment at the start both use this, so the price shown is the
// price paid.
int CostOf(const MissionStageTableP::Info& stage) { return stage.type == MissionStageType::main ? 1 : 2; }

// Worked out from the time of the call and not kept, so a stage can close between two requests.
std::vector<MissionStageId> OpenStages(const Call& call) {
  std::vector<MissionStageId> open;
  for (const auto id : call.master.Ids<MissionStageTableP, MissionStageId>())
    if (IsOpen(call, call.Master<MissionStageTableP>().GetInfo(id))) open.push_back(id);
  return open;
}

MissionStageId StageOfRequest(const Call& call) {
  const MissionStageId id{call.body.Int("stage_id")};
  // Picking, listing and starting all pass through here, so a stage that has closed since it was
  // picked can't be fought at any more.
  Require(std::ranges::count(OpenStages(call), id) > 0, "the stage isn't open", StageIsClosed);
  return id;
}

const Hook home(When::Home, [](Call& call) {
  Json::ItemList stages;
  for (const MissionStageId id : OpenStages(call))
    stages.push_back(Json::Object({{"id", id}, {"mp_cost", CostOf(call.Master<MissionStageTableP>().GetInfo(id))}}));
  call.Reply("mission_stages", stages);
});

const Endpoint pick("game/missionStagePick", By::Player, [](Call& call) {
  Missions& missions = call.State<Missions>();
  const MissionStageId id = StageOfRequest(call);
  // Picking the same stage again keeps its conditions and rivals. A battle empties picked, so
  // afterwards the same id draws a new stage.
  if (missions.picked != id) {
    missions.picked = id;
    missions.stage = call.State<Tutorials>().IsFirstMissionDue() ? firstStage : DrawMissionStage(call);
    // These were drawn while another stage was picked; the list draws new ones when it finds none.
    missions.rivals.clear();
  }
  call.Reply("stage", missions.stage.Write());
});

const Endpoint chance("game/missionStageChance", By::Player, [](Call& call) {
  Missions& missions = call.State<Missions>();
  const std::vector<MissionStageId> open = OpenStages(call);
  // The choice holds for an hour, but is drawn again sooner if the stage has closed in the
  // meantime.
  if (missions.chanceEnds <= call.now || std::ranges::count(open, missions.chance) == 0) {
    missions.chance = open.at(size_t(call.chance.Int(0, int(open.size()))));
    missions.chanceEnds = call.now + TimeSpan::FromHours(1);
  }
  call.Reply("chance_stage_id", missions.chance);
  call.Reply("expires_at", ToJson(missions.chanceEnds));
});

// ---- rivals

std::vector<Character> DrawParty(const Call& call, int power) {
  using enum MissionCharaPosition;
  std::vector<Character> party;
  // Shared by all ten draws, so that each can take account of the forms drawn before.
  std::set<CharaId> taken;
  // The leader comes first, then three for each position. FighterOf's callers and Place::Position
  // rely on this order.
  for (const auto position : {leader, sky, sky, sky, land, land, land, marine, marine, marine}) {
    Character& member = party.emplace_back();
    // Taken after the member was added, so the rows run from 1 to 10. RivalJson names the
    // positions by these numbers.
    member.row_id = int(party.size());
    member.mission_char_id = DrawForm(call, position, taken);
    // The power is spread over ten members with five parameters each, then varied by a roll in per
    // cent. A power of 10,000 makes 200 for each parameter, and a roll of 70 turns that into 140.
    // Nothing falls below 50, even for a very weak party.
    for (int& value : member.basic_params) value = std::max(50, power / 50 * call.chance.Int(70, 131) / 100);
    member.basic_params_max = member.basic_params;
    member.disaster_leader_skill_lv = member.disaster_member_skill_lv = call.chance.Int(1, 6);
    member.acquired_characteristics = {CharacteristicId(call.chance.Int(1, 31))};
    // Needs the finished parameters, so it comes after the loop that rolls them.
    member.score = Awakened::Sum(member.basic_params);
    EarnMedals(call, member);
    member.get_time = call.now;
  }
  return party;
}

// Borrows only the identity of other players; the parties are made up to fit the given power. It
// starts at a random player and goes on from there, wrapping round at the end. With four others
// and a start at 3, the six rivals are 3, 0, 1, 2, 3 and 0, so players repeat when there are fewer
// than six.
std::vector<Missions::Rival> DrawRivals(const Call& call, int power) {
  constexpr std::array percents{70, 82, 94, 104, 116, 130};  // of the player's power
  std::vector<Missions::Rival> rivals;
  const std::vector<Player*> others = call.Others();
  const int first = call.chance.Int(0, int(others.size()));
  for (const int percent : percents)
    rivals.push_back(
        {others.at((size_t(first) + rivals.size()) % others.size())->uid, DrawParty(call, power * percent / 100)});
  return rivals;
}

Json RivalJson(const Call& call, int no, const Missions::Rival& rival) {
  // Relies on the player being there: the list draws all rivals anew if one of them can't be
  // found. Name, title and rank are read now, so they are up to date even for rivals drawn
  // earlier.
  Player& other = *call.players.Find(rival.uid);
  const Profile& profile = other.State<Profile>();
  // Gives three rows in a run, so 2 stands for 2, 3 and 4. With the leader at 1, this matches the
  // row ids from DrawParty.
  const auto three = [](int from) { return std::vector{from, from + 1, from + 2}; };
  return Json::Object({{"no", no},
                       {"user", Json::Object({{"player_name", profile.NameForOthers()},
                                              {"title_id", profile.title_id},
                                              {"rank_exp", other.State<Params>().rankExp}})},
                       {"party", Json::Object({{"party_no", 1},
                                               {"name", profile.NameForOthers()},
                                               {"leader_char_id", 1},
                                               {"sky", three(2)},
                                               {"land", three(5)},
                                               {"marine", three(8)}})},
                       {"mission_characters", ToJson(rival.party)}});
}

const Endpoint list("game/missionRivalList", By::Player, [](Call& call) {
  Missions& missions = call.State<Missions>();
  Require(missions.picked == StageOfRequest(call), "the stage hasn't been picked");
  const int partyNo = call.body.Int("party_no");
  // Stores the rows of the party now chosen and keeps the earlier ones for the comparison below.
  const std::vector<int> former = std::exchange(missions.opponents, DisasterPartyRows(call, partyNo));
  const auto hasLeft = [&](const Missions::Rival& rival) { return !call.players.Find(rival.uid); };
  // The rows are compared, not the strength, so a party whose members have only grown keeps its
  // rivals until a battle or a forced update.
  if (missions.rivals.empty() || missions.opponents != former || call.body.Bool("force_update_flag") ||
      std::ranges::any_of(missions.rivals, hasLeft))
    missions.rivals = DrawRivals(call, MissionOutcome::Total(PartyCamp(call, partyNo)));
  // The number is the rival's index, which the client sends back as "rival_no".
  for (int no = 0; no < std::ssize(missions.rivals); ++no)
    call.ReplyAdd("rival_list", RivalJson(call, no, missions.rivals[size_t(no)]));
});

// ---- the battle

MissionCamp CampOf(const Call& call, const std::vector<Character>& party) {
  MissionCamp camp;
  for (const Character& member : party) {
    // As in PartyCamp, an empty camp marks the first member as the leader.
    camp.push_back(FighterOf(call, member, camp.empty()));
    // FighterOf has filled this in from the character, and it must not help the rival.
    camp.back().eventBonus = 0;
  }
  return camp;
}

void ReplyLeague(Call& call, bool isWon) {
  Missions& missions = call.State<Missions>();
  // Must come before the bonus, which counts this victory. A defeat sets the streak back to 0.
  missions.streak = isWon ? missions.streak + 1 : 0;
  // The first victory adds nothing for the streak, the third adds 4, and from the eleventh on it
  // stays at 20.
  const int forWin = isWon ? 10 : 0, forStreak = isWon ? 2 * std::min(missions.streak - 1, 10) : 0;
  const Json gain = GainSagePoints(call, 10, forWin + forStreak);
  // The client expects other names here than GainSagePoints gives, so the fields are carried over
  // one by one.
  call.Reply("sage_league", Json::Object({{"before_class", gain["before_league_rank"]},
                                          {"current_class", gain["current_league_rank"]},
                                          {"before_league_score", gain["before_league_point"]},
                                          {"current_league_score", gain["current_league_point"]},
                                          {"next_class_league_score", gain["next_league_point"]},
                                          {"base_point", gain["base_point"]},
                                          {"first_reward_group_ids", gain["first_reward_group_ids"]},
                                          {"win_bonus", forWin},
                                          {"consecutive_win_bonus", forStreak},
                                          {"campaign_bonus_rate", HouseDayRate(call.now)}}));
}

// At the stage of the hour's chance a victory always finds something.
void Earn(Call& call, bool isWon, bool isChance, const MissionOutcome& outcome, int score) {
  const int growth = isWon ? 40 : 15;
  // The skills' rate is added to 60 after a victory and to 20 after a defeat, so a rate of 15
  // makes 75 or 35 per cent. The hour's chance doesn't help after a defeat.
  const bool isLucky = call.chance.Float(0, 100) < (isWon ? 60 : 20) + outcome.dropRate || (isWon && isChance);
  // The flag serves as the count: one charm with luck, none without.
  std::vector<RewardInfo> drops = DrawCharms(call, isLucky);
  drops.push_back({.type = RewardType::item, .id = int(ItemIds::en), .count = isWon ? 800 : 300});
  call.Grant(ItemIds::growthPoint, growth);
  for (const RewardInfo& drop : drops) call.Grant(drop);
  EarnRankExp(call, isWon ? 15 : 8, call.now);
  call.Reply("get_mp", growth);
  ReplyScore(call, call.State<Missions>().bestScore, score);
  call.Reply("drop_items", ToJson(drops));
  call.Reply("bonus_drop_items", Json::ItemList());
}

struct Verdict {
  bool isWon = false;
  int score = 0;
};

// Two of the three positions decide, and a lost one counts half. Replies each of them.
Verdict Judge(Call& call, const MissionOutcome& outcome) {
  // The leader's parameters are in all three totals, so a strong leader helps at each position.
  const auto own = MissionOutcome::ByPosition(outcome.own), rival = MissionOutcome::ByPosition(outcome.rival);
  std::vector<int> results, scores;
  for (size_t i = 0; i < own.size(); ++i) {
    // A tie counts as lost.
    results.push_back(own[i] > rival[i]);
    // With 900, 500 and 700 against 800, 600 and 700, only the first is won. The battle is lost,
    // and the scores are 900, 250 and 350, together 1500.
    scores.push_back(own[i] > rival[i] ? own[i] : own[i] / 2);
  }
  const bool isWon = std::ranges::count(results, 1) >= 2;
  call.Reply("self_params_total", ToJson(std::vector(own.begin(), own.end())));
  call.Reply("rival_params_total", ToJson(std::vector(rival.begin(), rival.end())));
  call.Reply("position_judge_result", ToJson(results));
  call.Reply("position_scores", ToJson(scores));
  call.Reply("final_judge_result", int(isWon));
  call.Reply("effect_log", ToJson(outcome.log));
  // The skills' rate is applied to the sum, after lost positions were halved.
  return {isWon, outcome.Score(Awakened::Sum(scores))};
}

const Endpoint start("game/missionTrainingStart", By::Player, [](Call& call) {
  Missions& missions = call.State<Missions>();
  const MissionStageId id = StageOfRequest(call);
  const int rivalNo = call.body.Int("rival_no"), partyNo = call.body.Int("party_no");
  Require(missions.picked == id, "the stage hasn't been picked");
  Require(rivalNo >= 0 && rivalNo < std::ssize(missions.rivals), "no such rival");
  // The rivals' strength was measured by these rows, so another party has to ask for the list
  // first.
  Require(missions.opponents == DisasterPartyRows(call, partyNo), "the rivals were drawn for another party");
  // The party is read and the rival built before the items are paid, as the braces are evaluated
  // in order.
  MissionMatchup matchup{.stage = missions.stage.Favours(),
                         .own = PartyCamp(call, partyNo),
                         .rival = CampOf(call, missions.rivals[size_t(rivalNo)].party),
                         .items = PayMissionItems(call)};
  for (MissionFighter& member : matchup.own) member.eventBonus = 0;  // it helps against disasters only
  CountMission(call, partyNo);
  Tutorials& tutorials = call.State<Tutorials>();
  // The first mission costs no MP. The tutorial's state changes only near the end, so both tests
  // of it in this function agree.
  if (!tutorials.IsFirstMissionDue()) call.PayMp(CostOf(call.Master<MissionStageTableP>().GetInfo(id)));

  ++call.State<Params>().rivalBattles;
  const MissionOutcome outcome = Decide(call, matchup);
  const auto [isWon, score] = Judge(call, outcome);
  // The hour is tested again here, as it may have ended since the client asked for the chance.
  Earn(call, isWon, id == missions.chance && call.now < missions.chanceEnds, outcome, score);
  ReplyLeague(call, isWon);
  for (const IraiType played : {IraiType::training_play, IraiType::mission_play}) call.Progress(played);
  if (isWon) call.Progress(IraiType::training_win);
  if (tutorials.IsFirstMissionDue()) Tutorials::Raise(tutorials.mission, Tutorials::finished);
  // Both go together, so each battle needs a new pick and a new list. The opponents may stay, as
  // the list draws again whenever there are no rivals.
  missions.picked = {};
  missions.rivals.clear();
  // Comes after all payments and rewards, as it copies the items from the reply.
  ReplyMissionUser(call);
});

}  // namespace

}  // namespace Server
