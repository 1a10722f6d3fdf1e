// A battle of the training ground as the server has decided it: what happens in each turn, for the replay, and each
// member's totals, for the result. Arrays with a value for each side are indexed by Side.
//
// The server sends members whose names begin with Debug only while Util::IsDebug.
#pragma once

#include "data/mission/mission_ids.h"
#include "util/ids.h"

namespace Forging {

enum class Side : int32_t { Self, Rival };
constexpr std::array bothSides{Side::Self, Side::Rival};
constexpr Side Opposing(Side side) { return side == Side::Self ? Side::Rival : Side::Self; }

template <class T>
struct BySide {
  std::array<T, 2> sides{};
  T& operator[](Side side) { return sides[size_t(side)]; }
  const T& operator[](Side side) const { return sides[size_t(side)]; }
};

struct BattleLog {
  // Gauge: the action raises a barrier.
  enum class ActionType : int32_t { NormalAttack, SkillAttack, Buff, Debuff, Gauge };
  enum class BuffTarget : int32_t { Status = 1, SkillRate, SkillEffect };
  enum class LeaderSkillTurnType : int32_t { None, FirstPart, MiddlePart, LastPart, AllPart };
  enum class ForgingLeaderSkillType : int32_t { None, Buff, Debuff, SpecGroupItemDropBoost, ItemDropBoost };

  struct MemberLog {  // the action of one member
    BattleLog::ActionType ActionType{};
    std::optional<BuffTarget> ActionBuffType;
    // Of an attack: the damage before the barrier; of a buff or debuff: 0 if it was nullified.
    std::optional<int> ActionValue;

    std::optional<float> DebugEffectAmount;
    std::optional<int> DebugNormalAttackAmount;
    std::vector<int> DebugEvaluationPoints;  // parameters, score, rarity, leader's and member's skill
    int DebugBaseEvaluationPoint = 0, DebugFinalEvaluationPoint = 0, DebugScore = 0;
    std::vector<int> DebugParameter;
  };

  struct MemberBuff {  // not used
    int MemberId = 0;  // the member's slot
    std::vector<int> BuffList;
  };

  struct ActionLog {                           // the members of both sides in one slot act at the same time
    int ActionCount = 0;                       // the slot; 0 is the leader's
    BySide<std::optional<MemberLog>> Members;  // unset: the member doesn't act
    BySide<std::vector<MemberBuff>> Buffs;
    // A side's barrier after the action: the strength that is left, in per cent, or unset without a barrier; and the
    // damage that it has absorbed.
    BySide<std::optional<int>> BarrierRate, BarrierDamageAmount;
    BySide<int> Gauge;  // the damage by each side so far at this position
    // The server's intermediate results, as texts.
    BySide<std::string> DebugMemberBuffValues, DebugLeaderBuffValues;
  };

  struct TurnLog {
    int TurnCount = 0;
    std::vector<ActionLog> ActionLogs;  // by slot
  };

  struct PositionLog {
    Manager::MissionCharaPosition Position{};
    BySide<bool> LeaderSkillFlag;                // whether the leader's skill takes effect
    BySide<std::vector<int>> LeaderSkillTarget;  // the slots that it affects
    BySide<std::optional<float>> DebugLeaderEffectAmount;
    std::vector<TurnLog> TurnLogs;  // in their order
    bool IsWinCurrentPosition = false;
  };

  std::vector<PositionLog> PositionLogs;  // in the order in which they are fought
  int TotalDamage = 0;                    // the damage by the player's party
  bool IsWin = false;
};

struct BattleDetail {  // the totals of one side's members
  struct MemberDetail {
    int MemberId = 0;  // the member's slot
    bool IsActivateLeaderSkill = false;
    int NormalAttackCount = 0, MemberSkillCount = 0;
    int DamageAmount = 0;
  };
  struct PositionDetail {
    Manager::MissionCharaPosition Position{};
    std::vector<MemberDetail> MemberDetails;
    int TotalDamage = 0;
  };

  std::vector<PositionDetail> PositionDetails;
  int TotalDamage = 0;
  bool IsWin = false;
};

// The positions' names in the log.
constexpr std::array<std::string_view, 3> positionNames{"sky", "land", "marine"};
inline std::string_view NameOf(Manager::MissionCharaPosition position) {
  return positionNames.at(size_t(position) - 1);
}

}  // namespace Forging
