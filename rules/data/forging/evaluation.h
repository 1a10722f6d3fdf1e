// Evaluation points, which players see as "総合パワー": how strong a character is on a stage. Nothing is stored, and
// the server rates with the same functions and its own tables.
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
Tables StoredTables();  // the client's

// An environment that isn't drawn yet changes nothing. An empty slot rates emptySlot.
constexpr int emptySlot = -1;
int Calculate(const Fighter& fighter, const Environment& environment, const Tables& tables = StoredTables());

// What they are made of, before the country counts: parameters, score, rarity, leader's and member's skill.
std::array<int, 5> PointsOf(const Fighter& fighter, const Environment& environment, const Tables& tables);

struct Powers {
  std::array<std::array<int, Awakened::slotsPerPosition>, 3> positions{
      {{emptySlot, emptySlot, emptySlot}, {emptySlot, emptySlot, emptySlot}, {emptySlot, emptySlot, emptySlot}}};

  const std::array<int, Awakened::slotsPerPosition>& At(MissionCharaPosition position) const {
    return positions.at(Awakened::IndexOf(position));
  }
  int Average() const;                           // of the members; 0 without any
  MissionCharaPosition LeadingPosition() const;  // whose leader is the strongest; of equals the first
  bool operator==(const Powers&) const = default;
};
Powers Calculate(const Team& team, const Environment& environment, const Tables& tables = StoredTables());

}  // namespace Forging::ForgingEvaluationPoints
