// A battle of the training ground, and what it brings.
#include "data/battle/league_tables.h"
#include "data/forging/drop_tables.h"
#include "data/forging/stage_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/tasks/irai_table.h"
#include "server/base/draw_by_rate.h"
#include "server/battle/leagues.h"
#include "server/forging/ground.h"
#include "server/forging/simulation.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

namespace {

using namespace Forging;
using LeaderSkillType = BattleLog::ForgingLeaderSkillType;

// Gathers the tables that Simulate reads. LeadersBonus asks for the same ones, so that it finds a
// leader's skill just as the battle did.
BattleTables TablesOf(const Call& call) {
  return {RatingTables(call), call.Master<ForgingLeaderSkillTable>(), call.Master<ForgingLeaderSkillEffectTable>(),
          call.Master<ForgingMemberSkillTable>(), call.Master<ForgingMemberSkillEffectTable>()};
}

// ---- the battle

struct Fought {
  BattleLog log;
  // Summed up from the log by DetailsOf. The log repeats the player's total and the verdict, so a
  // change to one must reach the other, as in Override.
  BySide<BattleDetail> details;
  int highestOfMember = 0, highestOfAction = 0;  // the player's damage
};

// Reads everything from the log before moving it into the result. A member's damage is summed over
// all its turns, while that of an action is a single hit; both leave out what barriers absorbed.
Fought Summarize(BattleLog log) {
  Fought fought{.details = DetailsOf(log)};
  for (const auto& position : fought.details[Side::Self].PositionDetails)
    for (const auto& member : position.MemberDetails)
      fought.highestOfMember = std::max(fought.highestOfMember, member.DamageAmount);
  for (const auto& position : log.PositionLogs)
    for (const auto& turn : position.TurnLogs)
      for (const auto& action : turn.ActionLogs)
        fought.highestOfAction = std::max(fought.highestOfAction, DamageOf(action, Side::Self));
  fought.log = std::move(log);
  return fought;
}

// Developers may order the summary: the verdict and the tasks follow it, the turns stay as they are.
void Override(Fought& fought, const Json& order) {
  constexpr int most = 500'000'000;  // in each position, so that their sum fits
  BattleDetail &own = fought.details[Side::Self], &rival = fought.details[Side::Rival];
  own.TotalDamage = 0;
  for (BattleDetail::PositionDetail& position : own.PositionDetails) {
    // An absent entry falls back on the damage fought for, so an order may name just one position.
    // The total is then summed anew.
    position.TotalDamage = std::clamp(order.Int(NameOf(position.Position), position.TotalDamage), 0, most);
    own.TotalDamage += position.TotalDamage;
  }
  rival.TotalDamage = order.Int("rival_total_damage", rival.TotalDamage);
  fought.highestOfMember = order.Int("highest_damage", fought.highestOfMember);
  fought.highestOfAction = order.Int("highest_damage_per_action", fought.highestOfAction);
  // A tie goes to the player, as in DetailsOf. The log's own total and verdict follow, since
  // rewards and tasks read the verdict there.
  own.IsWin = own.TotalDamage >= rival.TotalDamage;
  rival.IsWin = !own.IsWin;
  fought.log.TotalDamage = own.TotalDamage;
  fought.log.IsWin = own.IsWin;
}

Fought FightOut(Call& call, const Matchup& matchup) {
  const BattleTables tables = TablesOf(call);
  Fought fought = Summarize(Simulate(matchup, tables, call.chance));
  constexpr int mostAttempts = 20;  // newcomers win their first one
  // These are repeats after the first battle, so a tutorial simulates at most 21 and keeps its
  // first win, or else the last defeat.
  for (int i = 0; i < mostAttempts && matchup.isTutorial && !fought.log.IsWin; ++i)
    fought = Summarize(Simulate(matchup, tables, call.chance));
  if (call.body.Has("debug_attack_values")) Override(fought, call.body["debug_attack_values"]);
  return fought;
}

// ---- money and items. A defeat brings half

struct Spoils {
  // Both ends of each range can be drawn. All zeros, as for a missing row, yield neither money nor
  // drops.
  int dropMin = 0, dropMax = 0, enMin = 0, enMax = 0;
};

template <class Row>
Spoils SpoilsIn(const Row* row) {
  // The tables name these columns in two styles. The condition depends on Row, so the branch that
  // doesn't fit a table is not compiled for it.
  if constexpr (requires { row->drop_min; })
    return row ? Spoils{row->drop_min, row->drop_max, row->en_min, row->en_max} : Spoils();
  else
    return row ? Spoils{row->DropMin, row->DropMax, row->EnMin, row->EnMax} : Spoils();
}

// Practice leaves the switch and takes the ranges of the player's sage league rank, where a rank
// of 0 reads the row of rank 1. GrantSpoils runs before GainSage, so this is the rank before the
// battle's points.
Spoils SpoilsOf(const Call& call, const Stage& stage) {
  switch (stage.mode) {
    case Mode::trial:
      return SpoilsIn(call.Master<ForgingTrialStageTable>().FindRow(stage.id));
    case Mode::limited:
      return SpoilsIn(call.Master<ForgingLimitedStageTable>().FindRow(stage.campaign_id, stage.id));
    case Mode::practice:
      break;
  }
  return SpoilsIn(call.Master<SageLeagueRankTable>().GetInfo(std::max(1, call.State<Leagues>().sage.rank)));
}

// Rounds down, then adds one with the remainder as its chance, so that the average keeps the
// fraction: 2300 gives 2, and in 300 of 1000 cases 3.
int RoundByChance(Random& chance, int thousandths) {
  return thousandths / 1000 + int(chance.Int(0, 1000) < thousandths % 1000);
}

// What the leaders' skills that fired add, in thousandths.
int LeadersBonus(const Call& call, const Matchup& matchup, const BattleLog& log, LeaderSkillType type) {
  int sum = 0;
  for (const BattleLog::PositionLog& position : log.PositionLogs) {
    const LeaderSkill leader = LeaderSkillOf(matchup.own.At(position.Position)[0], TablesOf(call));
    // The flag says only that some skill fired, so the type is checked too. UseLeaderSkill sets it
    // only when the skill and its effect were found, hence the effect can be read here.
    if (position.LeaderSkillFlag[Side::Self] && leader.Is(type)) sum += leader.effect->EffectValue;
  }
  return sum;
}

// Draws a group by its rate, then an item of that group, then a count with both ends included. The
// result is empty if either of the first two draws finds nothing.
std::optional<RewardInfo> DrawDrop(const Call& call, int dropGroup) {
  const auto groups = call.Master<ForgingDropGroupTable>().GetInfoList(dropGroup);
  const auto* group = DrawByRate(call.chance, groups);
  if (!group) return {};
  const auto items = call.Master<ForgingDropItemTable>().GetInfoList(group->drop_group_id);
  const auto* item = DrawByRate(call.chance, items);
  if (!item) return {};
  return RewardInfo{
      .type = item->reward_type, .id = item->reward_id, .count = call.chance.Int(item->min, item->max + 1)};
}

std::vector<RewardInfo> DrawDrops(const Call& call, const Matchup& matchup, const BattleLog& log, int count) {
  const int more = LeadersBonus(call, matchup, log, LeaderSkillType::ItemDropBoost);
  std::vector<RewardInfo> drops;
  // The boost raises the number of draws, not the count in each: 3 drops with a bonus of 250 make
  // 3750 thousandths, so 3 draws and in three of four cases a fourth.
  for (int left = RoundByChance(call.chance, count * (1000 + more)); left > 0; --left) {
    const std::optional<RewardInfo> drop = DrawDrop(call, matchup.stage.drop_group_id);
    if (!drop) break;
    // An item drawn twice becomes one entry with both counts, so the list can be shorter than the
    // number of draws.
    const auto same = std::ranges::find_if(
        drops, [&](const RewardInfo& other) { return other.type == drop->type && other.id == drop->id; });
    same == drops.end() ? drops.push_back(*drop) : void(same->count += drop->count);
  }
  // This bonus is no factor but a number of items in thousandths, and it goes to the entry drawn
  // first. An empty list has no front to add to.
  if (!drops.empty())
    drops.front().count +=
        RoundByChance(call.chance, LeadersBonus(call, matchup, log, LeaderSkillType::SpecGroupItemDropBoost));
  return drops;
}

void GrantSpoils(Call& call, const Matchup& matchup, const BattleLog& log) {
  const auto [dropMin, dropMax, enMin, enMax] = SpoilsOf(call, matchup.stage);
  // Rounds up, so in a defeat 5 becomes 3 and 1 stays 1. For drops it halves the number of draws
  // before any boost.
  const auto share = [&](int count) { return log.IsWin ? count : (count + 1) / 2; };
  const int money = share(call.chance.Int(enMin, enMax + 1));
  // A stage without a cost counts as one that costs 1, so a win there brings 10 growth points and
  // 30 experience.
  const int growth = share(10 * std::max(1, matchup.stage.mp_cost));
  const int exp = share(30 * std::max(1, matchup.stage.mp_cost));
  Json::ItemList drops;
  for (const RewardInfo& drop : DrawDrops(call, matchup, log, share(call.chance.Int(dropMin, dropMax + 1)))) {
    call.Grant(drop);
    drops.push_back(ToJson(drop));
  }
  call.Grant(en, money);
  call.Grant(ItemIds::growthPoint, growth);
  call.Reply("drop_items", drops);
  call.Reply("en", money);
  call.Reply("grow_point", growth);
  call.Reply("user_rank_exp", EarnRankExp(call, exp, call.now));
}

// Has to run before the caller notes the stage as cleared, or the first win would already find it
// so. The reply gets its list even when nothing is due.
void GrantFirstClear(Call& call, const Stage& stage, bool isWon) {
  const Ground& ground = call.State<Ground>();
  const auto isCleared = [&] {
    if (stage.mode == Mode::trial) return ground.clearedTrials.contains(stage.id);
    const auto campaign = ground.limitedStages.find(stage.campaign_id);
    if (campaign == ground.limitedStages.end()) return false;
    const auto progress = campaign->second.find(stage.id);
    return progress != campaign->second.end() && progress->second.cleared;
  };
  Json::ItemList rewards;
  if (isWon && stage.first_reward_group_id != RewardGroupId::none && !isCleared()) {
    for (const RewardInfo& reward : RewardsOf(call, stage.first_reward_group_id)) rewards.push_back(ToJson(reward));
    call.Grant(stage.first_reward_group_id);
  }
  call.Reply("first_reward_items", rewards);
}

// ---- leagues

void GainSage(Call& call, bool isWon) {
  constexpr int won = 20, lost = 10, eachWinInRow = 2, mostInRow = 5;
  const int dayBonus = isWon ? CountDailyWin(call) : 0;
  // A reference into the saved state, so the next line stores the streak.
  int& winsInRow = call.State<BattleHabit>().winsInRow;
  winsInRow = isWon ? winsInRow + 1 : 0;
  // The first win of a streak adds nothing, the second 2, the third 4, and from the sixth on it
  // stays at 10. After a defeat the clamp lifts -1 to 0.
  const int rowBonus = eachWinInRow * std::clamp(winsInRow - 1, 0, mostInRow);
  call.Reply("sage_league", GainSagePoints(call, isWon ? won : lost, dayBonus + rowBonus)
                                .Set("win_count_bonus_point", dayBonus)
                                .Set("consecutive_win_bonus_point", rowBonus)
                                .Set("disaster_score_bonus_point", 0));
}

void GainWinner(Call& call, const Matchup& matchup, bool isWon) {
  constexpr int won = 10;
  const auto powerOf = [&](const Team& team) {
    return ForgingEvaluationPoints::Calculate(team, matchup.stage.environment, RatingTables(call)).Average();
  };
  const int bonus = isWon ? call.Master<PracticeWinnerEvaluationRatioBonusTable>().GetBonusPoint(
                                powerOf(matchup.own), powerOf(matchup.rival.team))
                          : 0;
  call.Reply("practice_winner",
             GainWinnerPoints(call, isWon ? won : 0, bonus).Set("evaluation_ratio_bonus_point", bonus));
}

void GainEvent(Call& call, const Matchup& matchup, bool isWon) {
  constexpr int strongerRival = 5;
  const Stage& stage = matchup.stage;
  const auto league = call.Master<ForgingLimitedCampaignTable>().GetInfoByCampaignId(stage.campaign_id).EventLeagueId;
  // A campaign without a league leaves "event_league" out of the reply altogether, while a missing
  // stage row below merely brings 0 points.
  if (!league) return;
  const auto* row = call.Master<ForgingLimitedStageTable>().FindRow(stage.campaign_id, stage.id);
  const int points = isWon && row ? row->EventLeaguePointWin.value_or(0) : 0;
  const int bonus = isWon && matchup.rival.higher_flag ? strongerRival : 0;
  call.Reply("event_league", GainEventPoints(call, *league, points, bonus).Set("evaluation_ratio_bonus_point", bonus));
}

// ---- tasks

void CountSkills(Call& call, const BattleLog& log) {
  int leaders = 0, members = 0;
  for (const BattleLog::PositionLog& position : log.PositionLogs) {
    leaders += int(position.LeaderSkillFlag[Side::Self]);
    for (const auto& turn : position.TurnLogs)
      for (const auto& action : turn.ActionLogs)
        if (const auto& own = action.Members[Side::Self])
          members += int(own->ActionType != BattleLog::ActionType::NormalAttack);
  }
  // A leader's skill counts once for each position where it fired, a member's with each action
  // that isn't a normal attack. With 2 and 7 of them the tasks advance by 9, 7 and 2.
  for (const auto& [type, fired] :
       {std::pair(IraiType::ForgingSkill, leaders + members), std::pair(IraiType::ForgingSkillMainOnly, members),
        std::pair(IraiType::ForgingSkillLeaderOnly, leaders)})
    if (fired > 0) call.Progress(type, Call::anyValue, fired);
}

// Some tasks name whom to take along, others the party's whole score.
void CountFighters(Call& call, const Team& team) {
  // Sets, so that a character who comes along in two forms advances its task once. The score is
  // still summed over every fighter.
  std::set<MissionCharaId> forms;
  std::set<CharaId> characters;
  int score = 0;
  for (const Team::Members& members : team.positions)
    for (const Fighter& fighter : members)
      if (fighter.IsThere()) {
        forms.insert(fighter.form);
        characters.insert(call.Master<MissionCharacterTable>().GetInfo(fighter.form).chara_id);
        score += fighter.score;
      }
  for (const MissionCharaId form : forms) call.Progress(IraiType::ForgineMissionCharacterPlay, int(form));
  for (const CharaId character : characters) call.Progress(IraiType::ForgingCharacterPlay, int(character));
  call.Reach(IraiType::ForgingScorePlay, score);
}

void CountForTasks(Call& call, const Matchup& matchup, const Fought& fought) {
  // Both tasks get the same contest. Only limited stages name one, their campaign; the others pass
  // anyValue.
  const auto count = [&](IraiType played, IraiType won, int contest = Call::anyValue) {
    call.Progress(played, contest);
    if (fought.log.IsWin) call.Progress(won, contest);
  };
  if (matchup.stage.mode != Mode::trial)
    count(IraiType::ForgingTraningLimitStagePlay, IraiType::ForgingTraningLimitStageWin);
  if (matchup.stage.mode == Mode::practice) count(IraiType::training_play, IraiType::training_win);
  if (matchup.stage.mode == Mode::limited)
    count(IraiType::ForgingLimitedStagePlay, IraiType::ForgingLimitedStageWin, matchup.stage.campaign_id);
  call.Reach(IraiType::ForgingAttackPoint, fought.log.TotalDamage);
  // The task of a position is found by adding its index to the number of the first one, so
  // IraiType must keep these tasks together and in the order of IndexOf.
  for (const BattleDetail::PositionDetail& position : fought.details[Side::Self].PositionDetails)
    call.Reach(IraiType(int(IraiType::ForgingAttackPointSky) + int(Awakened::IndexOf(position.Position))),
               position.TotalDamage);
  call.Reach(IraiType::ForgingCharacterTotalAttackPoint, fought.highestOfMember);
  call.Reach(IraiType::ForgingCharacterSingleAttackPoint, fought.highestOfAction);
  CountSkills(call, fought.log);
  CountFighters(call, matchup.own);
}

}  // namespace

bool Fight(Call& call, const Matchup& matchup) {
  const Fought fought = FightOut(call, matchup);
  const bool isWon = fought.log.IsWin;
  call.Reply("battle_log", ToReply(fought.log));
  call.Reply("battle_detail", Json::Object({{"self_detail", ToReply(fought.details[Side::Self])},
                                            {"rival_detail", ToReply(fought.details[Side::Rival])}}));
  GrantSpoils(call, matchup, fought.log);
  GrantFirstClear(call, matchup.stage, isWon);
  GainSage(call, isWon);
  if (matchup.stage.mode == Mode::practice) GainWinner(call, matchup, isWon);
  if (matchup.stage.mode == Mode::limited) GainEvent(call, matchup, isWon);
  CountForTasks(call, matchup, fought);
  // The default gives MoveReply something to move even if nothing above has put items into the
  // reply.
  call.ReplyDefault("items", Json::Object());
  call.MoveReply("items", "user/items");
  // Comes last, so that it is read after money, growth points and rank experience have been
  // granted.
  call.Reply("user/params", ParamsReply(call));
  return isWon;
}

}  // namespace Server
