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
enum class BattleActionType : int32_t { None, Attack, Defense, Offset };
enum class BuffType : int32_t { None, ParameterUp, SKillUp, ItemDrop, ScoreUp, Disabled };  // as the log numbers them

constexpr PositionType positions[] = {PositionType::Sky, PositionType::Land, PositionType::Marine};
constexpr int places = 10, phases = 3;
constexpr PositionType PositionOf(int place) { return PositionType(place == 0 ? 0 : (place - 1) / 3 + 1); }
constexpr int OrderOf(int place) { return place == 0 ? 0 : (place - 1) % 3 + 1; }
constexpr int FirstPlaceOf(PositionType position) { return int(position) * 3 - 2; }

BuffType JudgePriorityBuff(BuffType one, BuffType other);  // the one that is shown

struct SkillBuffInfo {
  BuffType type{};
  std::vector<int> targetIdxList;  // places of the own camp
};

struct MissionCharacterInfo {
  struct Action {
    double time = 0;  // from the beginning of the battle
    BattleActionType action{};
    int phase = 0;
  };
  using Params = std::array<int, 5>;

  int place = 0;
  MissionCharaId missionCharaId{};  // none: nobody stands here
  CharaId charaId{};
  std::string skillName, skillName2Line;
  Params baseParams{}, effectedParams{}, finalParams{};  // effected: without what the own party's skills add
  bool isActivateSkill = false;
  int skillActivePhase = 0;
  std::vector<SkillBuffInfo> buffInfoList;
  std::array<int, 4> skillEffectParamToOwnCamp{}, skillEffectParamToRivalCamp{};  // by the position that it reaches
  std::vector<Action> actionList;
  std::array<BuffType, phases + 1> buffParticle{};  // by phase; 0: from the leader's skill

  int Power() const { return Sum(finalParams); }
  int EffectedPower() const { return Sum(effectedParams); }
  int SkillPower() const { return Sum(skillEffectParamToOwnCamp); }
  int GetAcitonNum(BattleActionType type) const;

 private:
  static int Sum(const auto& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
};

}  // namespace Mission
