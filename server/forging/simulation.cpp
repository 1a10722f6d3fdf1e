/*
 * Plays out a battle by chance and sums up its damage from the log. Simulate takes the positions
 * where the player has fighters and runs a separate PositionBattle for each, so effects, barriers
 * and damage don't carry over from one to the next. In every turn each slot acts once, for both
 * sides together, and the log records it. Total and verdict come from DetailsOf, which reads only
 * that log. DamageOf decides what counts as damage, both in the running battle and in the summary.
 */
#include "server/forging/simulation.h"

#include <cmath>

#include "data/forging/forging_tables.h"
#include "data/master/rows.h"
#include "data/mission/mission_character_table.h"

namespace Server {

using namespace Forging;
using namespace Manager;
using ActionType = BattleLog::ActionType;
using BuffTarget = BattleLog::BuffTarget;
using LeaderSkillType = BattleLog::ForgingLeaderSkillType;

namespace {

constexpr double thousandth = 0.001;  // the tables give effects in tenths of a percent
constexpr double leastShare = 0.1;    // what debuffs leave at least of a member's power and skill effect
constexpr double spread = 0.05;       // how far an attack differs from the member's power

struct Member {
  int power = 0;
  ActionType skill{};
  std::optional<BuffTarget> target;
  ForgingMemberSkillEffect effect;  // without a skill its probability is 0
  BattleLog::MemberLog workings;    // what developers see with each of its actions
};

// Names who cast an effect or barrier. An effect may stand with the other side, and HasStanding
// finds it there by this.
struct Caster {
  Side side{};
  int slot = 0;
  bool operator==(const Caster&) const = default;
};

struct Effect {  // on all members of a side
  BuffTarget target{};
  // Negative for a debuff, so that sums need no distinction.
  double amount = 0;
  int actions = 0;  // how many more it lasts
  Caster caster;
};

struct Barrier {
  // Hits lower what is left, while strength stays, as the log gives the rest as a share of it.
  int strength = 0, left = 0;
  int actions = 0;
  Caster caster;
};

// Acts on the listed slots from firstTurn to lastTurn, both included, whereas an Effect counts
// actions.
struct LeaderEffect {
  std::vector<int> slots;
  double amount = 0;
  int firstTurn = 0, lastTurn = 0;
};

struct Party {
  std::array<std::optional<Member>, Awakened::slotsPerPosition> members;
  std::vector<Effect> effects;
  std::vector<LeaderEffect> leaderEffects;
  std::optional<Barrier> barrier;
  int damage = 0;  // dealt
};

struct Deed {  // what a member has decided to do
  // Points into a party's members, which no longer change once the battle is set up.
  const Member* member = nullptr;
  // Decide leaves this at its zero value when no skill fires, so that value has to be the normal
  // attack.
  ActionType type{};
  double effect = 0;  // of its skill, as a factor
};

Member MemberOf(const Fighter& fighter, const Environment& environment, const BattleTables& tables) {
  Member member{.power = ForgingEvaluationPoints::Calculate(fighter, environment, tables.ratings)};
  const int skillId = int(tables.ratings.forms.AllRows().Get(fighter.form).forging_member_skill_id);
  const auto* skill = tables.memberSkills.GetInfo(skillId);
  const auto* effect = tables.memberEffects.GetInfo(skillId, std::max(1, fighter.memberSkillLevel));
  // A skill needs both rows; with only one the member keeps the defaults and has none. A level of
  // 0 reads the row of level 1.
  if (skill && effect) {
    member.skill = ActionType(skill->SkillType);
    if (skill->BuffTarget) member.target = BuffTarget(*skill->BuffTarget);
    member.effect = *effect;
  }
  const auto points = ForgingEvaluationPoints::PointsOf(fighter, environment, tables.ratings);
  member.workings.DebugEvaluationPoints.assign(points.begin(), points.end());
  for (const int part : points) member.workings.DebugBaseEvaluationPoint += part;
  member.workings.DebugFinalEvaluationPoint = member.power;
  member.workings.DebugScore = fighter.score;
  member.workings.DebugParameter = fighter.parameters;
  return member;
}

// The turns in which a leader's skill acts; none for a skill that only touches drops.
std::pair<int, int> TurnsOf(const ForgingLeaderSkillTable::Info& skill, const ForgingGlobalTable& numbers) {
  const auto* row = numbers.TurnsOfLeaderSkill(skill.TurnType);
  // Turns count from 1, so a range from 0 to 0 never applies.
  return row ? std::pair(row->Value1, row->Value2) : std::pair(0, 0);
}

class PositionBattle {
 public:
  PositionBattle(const Matchup& matchup, MissionCharaPosition position, const BattleTables& tables, Random& chance)
      : tables_(tables), chance_(chance) {
    log_.Position = position;
    // All members of both sides must be in place before the first leader acts, since a debuff
    // collects the slots of the opposing members.
    for (const Side side : bothSides) {
      const Team::Members& fighters = (side == Side::Self ? matchup.own : matchup.rival.team).At(position);
      for (size_t slot = 0; slot < fighters.size(); ++slot)
        if (fighters[slot].IsThere())
          parties_[side].members[slot] = MemberOf(fighters[slot], matchup.stage.environment, tables);
    }
    for (const Side side : bothSides)
      UseLeaderSkill(side, (side == Side::Self ? matchup.own : matchup.rival.team).At(position)[0]);
  }

  // Can run only once, as it moves the log out. Equal damage wins the position for the player.
  BattleLog::PositionLog Fight() {
    for (turn_ = 1; turn_ <= turnsOfPosition; ++turn_) {
      BattleLog::TurnLog turn{.TurnCount = turn_};
      for (int slot = 0; slot < Awakened::slotsPerPosition; ++slot) turn.ActionLogs.push_back(Act(slot));
      log_.TurnLogs.push_back(std::move(turn));
    }
    log_.IsWinCurrentPosition = parties_[Side::Self].damage >= parties_[Side::Rival].damage;
    return std::move(log_);
  }

 private:
  void UseLeaderSkill(Side side, const Fighter& leader) {
    const LeaderSkill own = LeaderSkillOf(leader, tables_);
    if (!own.skill || chance_.Int(0, 100) >= own.effect->Probability) return;
    log_.LeaderSkillFlag[side] = true;
    log_.DebugLeaderEffectAmount[side] = float(own.effect->EffectValue) / 10;
    const bool isBuff = own.Is(LeaderSkillType::Buff);
    // Skills of other types end here, but their flag is already set: LeadersBonus reads it after
    // the battle to raise the drops.
    if (!isBuff && !own.Is(LeaderSkillType::Debuff)) return;
    Party& affected = parties_[isBuff ? side : Opposing(side)];
    std::vector<int>& slots = log_.LeaderSkillTarget[side];
    for (int slot = 0; slot < Awakened::slotsPerPosition; ++slot)
      if (affected.members[size_t(slot)]) slots.push_back(slot);
    const auto [first, last] = TurnsOf(*own.skill, tables_.ratings.numbers);
    // A debuff of 150 thousandths is kept as -0.15 with the opposing party. The slots are copied,
    // so the log has its own list.
    affected.leaderEffects.push_back({slots, (isBuff ? 1 : -1) * own.effect->EffectValue * thousandth, first, last});
  }

  // ---- what stands

  double SumOf(Side side, BuffTarget target) const {
    double sum = 0;
    for (const Effect& effect : parties_[side].effects)
      if (effect.target == target) sum += effect.amount;
    return sum;
  }
  double StatusOf(Side side, int slot) const {
    // Amounts are added, not multiplied: -0.7 and -0.5 would leave -0.2, which is then raised to
    // 0.1.
    double share = 1 + SumOf(side, BuffTarget::Status);
    for (const LeaderEffect& effect : parties_[side].leaderEffects)
      if (turn_ >= effect.firstTurn && turn_ <= effect.lastTurn && std::ranges::count(effect.slots, slot))
        share += effect.amount;
    return std::max(leastShare, share);
  }
  bool HasStanding(Caster caster) const {
    const auto isOwn = [&](const auto& effect) { return effect.caster == caster; };
    // Looks through both parties, because a debuff stands with the opposing one.
    return std::ranges::any_of(parties_.sides, [&](const Party& party) {
      return std::ranges::any_of(party.effects, isOwn) || (party.barrier && isOwn(*party.barrier));
    });
  }

  // ---- an action: barriers come first, then attacks, and what buffs and debuffs bring counts from the next one on

  BattleLog::ActionLog Act(int slot) {
    BattleLog::ActionLog action{.ActionCount = slot};
    BySide<std::optional<Deed>> deeds;
    // Both sides decide before either acts, so neither choice depends on the other's deed in the
    // same action.
    for (const Side side : bothSides) deeds[side] = Decide(side, slot);
    // Has to come before Raise and Attack, which write into these entries.
    for (const Side side : bothSides)
      if (deeds[side]) action.Members[side] = LogOf(*deeds[side]);
    ForEach(deeds, {ActionType::Gauge}, [&](Side side) { Raise(side, slot, *deeds[side], *action.Members[side]); });
    ForEach(deeds, {ActionType::NormalAttack, ActionType::SkillAttack},
            [&](Side side) { Attack(side, slot, *deeds[side], action); });
    EndBarriers(action);
    // Standing effects age after the attacks, and new ones join only afterwards. One that lasts 2
    // actions thus counts in exactly the next two.
    for (Party& party : parties_.sides)
      std::erase_if(party.effects, [](Effect& effect) { return --effect.actions == 0; });
    ForEach(deeds, {ActionType::Buff, ActionType::Debuff}, [&](Side side) { Affect(side, slot, *deeds[side]); });
    for (const Side side : bothSides) action.Gauge[side] = parties_[side].damage;
    return action;
  }

  static void ForEach(const BySide<std::optional<Deed>>& deeds, std::initializer_list<ActionType> types,
                      const std::function<void(Side)>& act) {
    for (const Side side : bothSides)
      if (deeds[side] && std::ranges::count(types, deeds[side]->type)) act(side);
  }

  std::optional<Deed> Decide(Side side, int slot) {
    const auto& member = parties_[side].members[size_t(slot)];
    if (!member) return {};
    // The table gives percent and the effects give fractions: 30 with a sum of 0.15 makes 45.
    const double probability = member->effect.Probability + 100 * SumOf(side, BuffTarget::SkillRate);
    // While something the member cast still stands, it makes a normal attack, so its effect can't
    // pile up on itself.
    if (HasStanding({side, slot}) || chance_.Int(0, 100) >= probability) return Deed{.member = &*member};
    // 250 thousandths become 0.25, and a sum of 0.2 on skill effects then makes it 0.3.
    double effect = member->effect.EffectValue * thousandth;
    if (member->target != BuffTarget::SkillEffect)  // which would otherwise grow without bound
      effect *= std::max(leastShare, 1 + SumOf(side, BuffTarget::SkillEffect));
    return Deed{&*member, member->skill, effect};
  }

  static BattleLog::MemberLog LogOf(const Deed& deed) {
    BattleLog::MemberLog log = deed.member->workings;
    log.ActionType = deed.type;
    if (deed.type == ActionType::Buff || deed.type == ActionType::Debuff) log.ActionBuffType = deed.member->target;
    if (deed.type != ActionType::NormalAttack) log.DebugEffectAmount = float(deed.effect * 100);
    return log;
  }

  void Raise(Side side, int slot, const Deed& deed, BattleLog::MemberLog& log) {
    std::optional<Barrier>& barrier = parties_[side].barrier;
    if (barrier) {
      log.ActionValue = 0;  // there is only one at a time
      return;
    }
    // At least 1, since EndBarriers divides by it.
    const int strength = std::max(1, int(deed.member->power * StatusOf(side, slot) * deed.effect));
    // One more, because EndBarriers counts the current action too: with a count of 2 the barrier
    // can stand through this action and the next two.
    barrier = {strength, strength, deed.member->effect.EffectActionCount + 1, {side, slot}};
  }

  void Attack(Side side, int slot, const Deed& deed, BattleLog::ActionLog& action) {
    // A power of 1000 with a status of 1.2 and an effect of 0.3 makes 1560, which the spread turns
    // into about 1482 to 1638. A normal attack has an effect of 0.
    const double power = deed.member->power * StatusOf(side, slot) * (1 + deed.effect);
    const int value = int(std::lround(power * chance_.Float(float(1 - spread), float(1 + spread))));
    action.Members[side]->ActionValue = value;
    if (deed.type == ActionType::NormalAttack) action.Members[side]->DebugNormalAttackAmount = value;
    const Side opposing = Opposing(side);
    if (std::optional<Barrier>& barrier = parties_[opposing].barrier) {
      // Of a hit of 700 against 500 left, 500 are absorbed and 200 pass. The absorbed part is
      // logged under the side that owns the barrier.
      const int absorbed = std::min(value, barrier->left);
      barrier->left -= absorbed;
      action.BarrierDamageAmount[opposing] = absorbed;
    }
    // Comes last, as DamageOf reads the value and the absorbed part from the action.
    parties_[side].damage += DamageOf(action, side);
  }

  // Logs the rest before a barrier goes, in percent and rounded up, so 1 of 1000 still shows as 1.
  // The product is taken in 64 bits, since a hundred times the rest may not fit an int.
  void EndBarriers(BattleLog::ActionLog& action) {
    for (const Side side : bothSides) {
      std::optional<Barrier>& barrier = parties_[side].barrier;
      if (!barrier) continue;
      // Only a broken one has nothing left.
      action.BarrierRate[side] = int((int64_t(barrier->left) * 100 + barrier->strength - 1) / barrier->strength);
      if (--barrier->actions == 0 || barrier->left == 0) barrier.reset();
    }
  }

  // The caster stays the one who acted, even when a debuff goes to the opposing party. A skill
  // without a target changes the status.
  void Affect(Side side, int slot, const Deed& deed) {
    const bool isBuff = deed.type == ActionType::Buff;
    parties_[isBuff ? side : Opposing(side)].effects.push_back({deed.member->target.value_or(BuffTarget::Status),
                                                                isBuff ? deed.effect : -deed.effect,
                                                                deed.member->effect.EffectActionCount,
                                                                {side, slot}});
  }

  const BattleTables& tables_;
  Random& chance_;
  BySide<Party> parties_;
  BattleLog::PositionLog log_;
  int turn_ = 0;
};

BattleDetail::PositionDetail DetailOf(const BattleLog::PositionLog& position, Side side) {
  BattleDetail::PositionDetail detail{.Position = position.Position};
  for (const BattleLog::TurnLog& turn : position.TurnLogs)
    for (const BattleLog::ActionLog& action : turn.ActionLogs) {
      if (!action.Members[side]) continue;
      // An action's number is the member's slot, so later turns find the entry that the first one
      // made. Slot 0 is the leader's.
      auto member = std::ranges::find(detail.MemberDetails, action.ActionCount, &BattleDetail::MemberDetail::MemberId);
      if (member == detail.MemberDetails.end())
        member = detail.MemberDetails.insert(
            member, {.MemberId = action.ActionCount,
                     .IsActivateLeaderSkill = action.ActionCount == 0 && position.LeaderSkillFlag[side]});
      ++(action.Members[side]->ActionType == ActionType::NormalAttack ? member->NormalAttackCount
                                                                      : member->MemberSkillCount);
      member->DamageAmount += DamageOf(action, side);
      detail.TotalDamage += DamageOf(action, side);
    }
  return detail;
}

}  // namespace

LeaderSkill LeaderSkillOf(const Fighter& leader, const BattleTables& tables) {
  if (!leader.IsThere()) return {};
  const int id = int(tables.ratings.forms.AllRows().Get(leader.form).forging_leader_skill_id);
  const LeaderSkill found{tables.leaderSkills.GetInfo(id),
                          tables.leaderEffects.GetInfo(id, std::max(1, leader.leaderSkillLevel))};
  // Half a find counts as none, so callers need to test only one of the two pointers.
  return found.skill && found.effect ? found : LeaderSkill();
}

BattleLog Simulate(const Matchup& matchup, const BattleTables& tables, Random& chance) {
  BattleLog log;
  // Only the player's team decides where there is a fight; a position held by the rival alone is
  // left out.
  for (const MissionCharaPosition position : Stage::allPositions)
    if (std::ranges::any_of(matchup.own.At(position), &Fighter::IsThere))
      log.PositionLogs.push_back(PositionBattle(matchup, position, tables, chance).Fight());
  const BySide<BattleDetail> details = DetailsOf(log);
  log.TotalDamage = details[Side::Self].TotalDamage;
  log.IsWin = details[Side::Self].IsWin;
  return log;
}

BySide<BattleDetail> DetailsOf(const BattleLog& log) {
  BySide<BattleDetail> details;
  for (const Side side : bothSides)
    for (const BattleLog::PositionLog& position : log.PositionLogs) {
      details[side].PositionDetails.push_back(DetailOf(position, side));
      details[side].TotalDamage += details[side].PositionDetails.back().TotalDamage;
    }
  // A tie is the player's, and exactly one side wins.
  details[Side::Self].IsWin = details[Side::Self].TotalDamage >= details[Side::Rival].TotalDamage;
  details[Side::Rival].IsWin = !details[Side::Self].IsWin;
  return details;
}

// Barriers, buffs and debuffs deal nothing. From an attack it takes off what the opposing side's
// barrier absorbed, and a value not yet set counts as 0.
int DamageOf(const BattleLog::ActionLog& action, Side side) {
  const auto& member = action.Members[side];
  if (!member || (member->ActionType != ActionType::NormalAttack && member->ActionType != ActionType::SkillAttack))
    return 0;
  return member->ActionValue.value_or(0) - action.BarrierDamageAmount[Opposing(side)].value_or(0);
}

}  // namespace Server
