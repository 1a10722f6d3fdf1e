/*
 * Computes a fighter's evaluation points and collects them for a whole team. Calculate adds the
 * five parts from PointsOf and scales the sum by the country's factor, while the environment's
 * favoured and hindered parameters already act inside the first part. The team's overload repeats
 * this for each slot and keeps the layout of positions and slots, on which the methods of Powers
 * rely. Empty slots hold emptySlot, which must not be mistaken for zero points.
 */
#include "data/forging/evaluation.h"

#include <numeric>

#include "data/forging/forging_tables.h"
#include "data/master/rows.h"
#include "data/mission/mission_character_table.h"

namespace Forging::ForgingEvaluationPoints {

using namespace Manager;
using PointType = ForgingEvaluationPointTable::PointType;

namespace {

constexpr int factorsId = 4;  // the row with the factors of the favoured and the hindered parameter, in thousandths
constexpr int COUNTRY_DEFAULT_VALUE = 100;  // percent

// Single precision and ties to even, so that client and server agree to the point.
int Scaled(float factor, int value) { return int(std::nearbyint(factor * float(value))); }

// Parameters are numbered from 1 by their place in the list. The loop's value is a copy, so
// scaling leaves the fighter as it is. With Value1 at 1200, a favoured parameter of 500 counts as
// 600.
int ParameterPoints(const Fighter& fighter, const Environment& environment, const Tables& tables) {
  const ForgingGlobalTable::Info& factors = OrEmpty(tables.numbers.GetInfo(factorsId));
  int sum = 0;
  for (int id = 1; int value : fighter.parameters) {
    if (id == environment.positive_param_id)
      value = Scaled(float(factors.Value1) * 0.001f, value);
    else if (id == environment.negative_param_id)
      value = Scaled(float(factors.Value2) * 0.001f, value);
    // Each parameter is looked up by itself after scaling. Looking up the sum instead would reach
    // other thresholds.
    sum += tables.points.PointsReached(PointType::Parameter, value);
    ++id;
  }
  return sum;
}

float CountryFactor(CharaId character, const Environment& environment, const Tables& tables) {
  // This stays at 100, a factor of 1, if the environment isn't drawn or the character has no row
  // for its country.
  int percent = COUNTRY_DEFAULT_VALUE;
  if (environment.IsDrawn())
    for (const auto& row : tables.countries.GetInfos(int(character)))
      if (row.CountryId == environment.country_id) {
        percent = row.Value;
        break;
      }
  return float(percent) * 0.01f;
}

}  // namespace

std::array<int, 5> PointsOf(const Fighter& fighter, const Environment& environment, const Tables& tables) {
  // Parameters and score earn the points of the highest threshold reached, but rarity and skill
  // levels need a row with exactly their value.
  return {ParameterPoints(fighter, environment, tables), tables.points.PointsReached(PointType::Score, fighter.score),
          tables.points.PointsOf(PointType::Rarity, int(tables.forms.AllRows().Get(fighter.form).rarity)),
          tables.points.PointsOf(PointType::LeaderSkill, fighter.leaderSkillLevel),
          tables.points.PointsOf(PointType::MemberSkill, fighter.memberSkillLevel)};
}

int Calculate(const Fighter& fighter, const Environment& environment, const Tables& tables) {
  if (!fighter.IsThere()) return emptySlot;
  const std::array<int, 5> points = PointsOf(fighter, environment, tables);
  // The factor applies to the sum, so this step rounds once and not for each part: 1000 points at
  // 110 percent become 1100.
  return Scaled(CountryFactor(tables.forms.AllRows().Get(fighter.form).chara_id, environment, tables),
                std::accumulate(points.begin(), points.end(), 0));
}

Powers Calculate(const Team& team, const Environment& environment, const Tables& tables) {
  Powers powers;
  for (size_t position = 0; position < team.positions.size(); ++position)
    for (size_t slot = 0; slot < team.positions[position].size(); ++slot)
      powers.positions[position][slot] = Calculate(team.positions[position][slot], environment, tables);
  return powers;
}

int Powers::Average() const {
  int sum = 0, count = 0;
  for (const auto& members : positions)
    for (const int power : members)
      if (power != emptySlot) {
        sum += power;
        ++count;
      }
  // The division drops the fraction: powers of 100 and 101 average 100. The check for 0 avoids a
  // division by zero for an empty team.
  return count == 0 ? 0 : sum / count;
}

MissionCharaPosition Powers::LeadingPosition() const {
  // Only slot 0 of each position is compared. An empty one counts as -1 and so loses to any leader
  // with 0 points or more; if all three are empty, the first position is returned.
  const auto leader = std::ranges::max_element(positions, {}, [](const auto& members) { return members[0]; });
  return Awakened::memberPositions[size_t(leader - positions.begin())];
}

}  // namespace Forging::ForgingEvaluationPoints
