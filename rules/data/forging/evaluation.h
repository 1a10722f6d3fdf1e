// Evaluation points, which players see as "総合パワー": how strong a character is on a stage. They are always computed
// anew.
#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"

namespace Manager {
class ForgingCountryCoefficientTable;
class ForgingEvaluationPointTable;
class ForgingGlobalTable;
class MissionCharacterTable;
}  // namespace Manager

namespace Forging::ForgingEvaluationPoints {

struct Tables {
  const Manager::MissionCharacterTable& forms;
  const Manager::ForgingGlobalTable& numbers;
  const Manager::ForgingEvaluationPointTable& points;
  const Manager::ForgingCountryCoefficientTable& countries;
};

// The evaluation points of an empty slot.
constexpr int emptySlot = -1;
// Returns a fighter's evaluation points. An environment that isn't drawn yet has no effect on them.
int Calculate(const Fighter& fighter, const Environment& environment, const Tables& tables);

// The five parts of the evaluation points, before the country's factor: for parameters, score, rarity, leader skill and
// member skill.
std::array<int, 5> PointsOf(const Fighter& fighter, const Environment& environment, const Tables& tables);

struct Powers {
  std::array<std::array<int, Awakened::slotsPerPosition>, 3> positions{
      {{emptySlot, emptySlot, emptySlot}, {emptySlot, emptySlot, emptySlot}, {emptySlot, emptySlot, emptySlot}}};

  const std::array<int, Awakened::slotsPerPosition>& At(MissionCharaPosition position) const {
    return positions.at(Awakened::IndexOf(position));
  }
  int Average() const;                           // the members' average; 0 without members
  MissionCharaPosition LeadingPosition() const;  // the position with the strongest leader; of equals the first
  bool operator==(const Powers&) const = default;
};
Powers Calculate(const Team& team, const Environment& environment, const Tables& tables);

}  // namespace Forging::ForgingEvaluationPoints
