// A fighter of a team battle, with what its skill does in it. The battles of missions, disasters and Caulis show them.
//
// Fighters are numbered by their place: 0 is the leader, 1 to 3 the sky, 4 to 6 the land, 7 to 9 the sea.
#pragma once

#include <array>
#include <numeric>

#include "util/ids.h"

namespace Mission {

using Manager::CharaId;
using Manager::MissionCharaId;

enum class PositionType : int32_t { Leader, Sky, Land, Marine };
enum class CampType : int32_t { Own = 1, Rival };
// Offset: the blows of both sides meet halfway.
enum class BattleActionType : int32_t { None, Attack, Defense, Offset };
// Numbered as in the server's log. Disabled: protects from the rival's skills that lower parameters.
enum class BuffType : int32_t { None, ParameterUp, SKillUp, ItemDrop, ScoreUp, Disabled };

constexpr PositionType positions[] = {PositionType::Sky, PositionType::Land, PositionType::Marine};
// A battle is shown in up to three phases, numbered from 1. In each, one skill of each position can be shown.
constexpr int places = 10, phases = 3;
constexpr PositionType PositionOf(int place) { return PositionType(place == 0 ? 0 : (place - 1) / 3 + 1); }
// 1 to 3 within the position; 0 for the leader.
constexpr int OrderOf(int place) { return place == 0 ? 0 : (place - 1) % 3 + 1; }
constexpr int FirstPlaceOf(PositionType position) { return int(position) * 3 - 2; }

BuffType JudgePriorityBuff(BuffType one, BuffType other);  // returns the one that is shown when both apply

struct SkillBuffInfo {
  BuffType type{};
  std::vector<int> targetIdxList;  // the places of the members in the fighter's own camp that have the buff
};

struct MissionCharacterInfo {
  struct Action {
    double time = 0;  // seconds since the battle began
    BattleActionType action{};
    int phase = 0;
  };
  using Params = std::array<int, 5>;

  int place = 0;
  MissionCharaId missionCharaId{};  // none: nobody stands here
  CharaId charaId{};
  std::string skillName, skillName2Line;  // the same name, the second with a line break; it may be empty
  // effected: with all effects but those of the own party's skills.
  Params baseParams{}, effectedParams{}, finalParams{};
  bool isActivateSkill = false;
  int skillActivePhase = 0;  // the phase that shows the member's skill; 0: none, or a leader
  std::vector<SkillBuffInfo> buffInfoList;
  // Indexed by the position that the skill reaches.
  std::array<int, 4> skillEffectParamToOwnCamp{}, skillEffectParamToRivalCamp{};
  std::vector<Action> actionList;
  std::array<BuffType, phases + 1> buffParticle{};  // indexed by phase; 0 is for the leader's skill

  int Power() const { return Sum(finalParams); }
  int EffectedPower() const { return Sum(effectedParams); }
  int SkillPower() const { return Sum(skillEffectParamToOwnCamp); }
  int GetAcitonNum(BattleActionType type) const;

 private:
  static int Sum(const auto& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
};

}  // namespace Mission
