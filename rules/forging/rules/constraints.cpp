/*
 * Checks characters and parties against the constraint rows of one stage. The constructor fetches
 * the rows once, and the checks look up their type with Find or Parameters; a missing row means
 * that the condition is met. CheckConstraintInfo combines the checks on one character and
 * CheckChallengeConditions those on a party. The condition on characteristics belongs to both
 * sides: CountedAttributeMembers decides whether each character must meet it or only a number of
 * members.
 */
#include "forging/rules/constraints.h"

#include <numeric>

#include "core/contains.h"
#include "data/master/rows.h"

namespace Forging {

using enum ConstraintGroupType;
using Row = Constraints::Row;

namespace {

// Empty slots are skipped before the test runs. The test is called once for each member who is
// there, which HasAll uses to visit them.
template <class Test>
int CountMembers(const Team& team, Test test) {
  int count = 0;
  for (const Team::Members& members : team.positions)
    count += int(std::ranges::count_if(members, [&](const Fighter& one) { return one.IsThere() && test(one); }));
  return count;
}

// Each listed id needs a member of its own.
template <class IdOf>
bool HasAll(const Row* row, const Team& team, IdOf idOf) {
  if (!row) return true;
  // A copy, because each match is crossed off. An id that is listed twice thus needs two members:
  // with {5, 5} and a single member of id 5, one 5 remains and the party fails. An empty list is
  // met by any party.
  std::vector<int> missing = row->value4;
  CountMembers(team, [&](const Fighter& one) {
    const auto found = std::ranges::find(missing, int(idOf(one)));
    if (found != missing.end()) missing.erase(found);
    return true;
  });
  return missing.empty();
}

int ValueFor(const Row& row, const Fighter& fighter) {
  const std::vector<int>& values = fighter.parameters;
  // value3 selects what is compared: 0 the sum of all parameters, otherwise one parameter counted
  // from 1. A number beyond the list gives 0 instead of reading past its end.
  if (row.value3 == 0) return std::reduce(values.begin(), values.end());
  const size_t index = size_t(row.value3) - 1;
  return index < values.size() ? values[index] : 0;
}

}  // namespace

Constraints::Constraints(const Stage& stage, const Tables& tables)
    : stage(stage), tables(tables), rows(tables.groups.GetConstraintList(stage.constraint_group_id)) {}

const Row* Constraints::Find(ConstraintGroupType type) const { return Manager::FindRow(rows, &Row::type, type); }

const Awakened::Form& Constraints::FormOf(const Fighter& fighter) const {
  return tables.rating.forms.AllRows().Get(fighter.form);
}

std::vector<Row> Constraints::Parameters() const { return Manager::RowsWith(rows, &Row::type, ParameterConstraint); }

int Constraints::Power(const Fighter& fighter) const {
  return ForgingEvaluationPoints::Calculate(fighter, stage.environment, tables.rating);
}

// ---- one character

bool Constraints::CheckConstraintInfo(const Fighter& fighter) const {
  return CheckFinalScoreConstraint(fighter) && CheckParameterConstraint(fighter) && CheckScoreConstraint(fighter) &&
         CheckRarityConstraint(fighter) && CheckAttributeConstraint(fighter);
}

bool Constraints::CheckFinalScoreConstraint(const Fighter& fighter) const {
  const Row* row = Find(FinalScoreConstraint);
  return !row || row->IsWithin(Power(fighter));
}

bool Constraints::CheckParameterConstraint(const Fighter& fighter) const {
  // Each row must hold, unlike the other conditions, of which only the first row counts. Without
  // rows the result is true.
  return std::ranges::all_of(Parameters(), [&](const Row& row) { return CheckParameterConstraint(fighter, row); });
}

bool Constraints::CheckParameterConstraint(const Fighter& fighter, const Row& row) {
  return row.IsWithin(ValueFor(row, fighter));
}

bool Constraints::CheckScoreConstraint(const Fighter& fighter) const {
  const Row* row = Find(ScoreConstraint);
  return !row || row->IsWithin(fighter.score);
}

bool Constraints::CheckRarityConstraint(const Fighter& fighter) const {
  const Row* row = Find(RarityConstraint);
  // The rarity must be one of those listed; it isn't a minimum.
  return !row || Contains(row->value4, int(FormOf(fighter).rarity));
}

bool Constraints::CheckAttributeConstraint(const Fighter& fighter) const {
  // If only some members need the characteristics, one character can't break the condition, so it
  // passes here and the party checks decide.
  return !Find(AttributeConstraint) || CountedAttributeMembers() > 0 || HasAttributes(fighter);
}

int Constraints::CountedAttributeMembers() const {
  const Row* row = Find(AttributeConstraint);
  // Only a number from 1 to one below the stage's member count is a partial requirement. On a
  // stage for five, 3 gives 3, while 5 and 9 give 0, which means all.
  return row && row->value2 >= 1 && row->value2 < stage.GetMaxMemberCount() ? row->value2 : 0;
}

bool Constraints::HasAttributes(const Fighter& fighter) const {
  const Row* row = Find(AttributeConstraint);
  if (!row) return false;
  // value1 tells whether the characteristics are required or forbidden, value3 whether all listed
  // ones count or any. If all of {3, 7} count, a character with only 3 doesn't have them: it fails
  // when they are required and passes when they are forbidden.
  const bool shallHave = row->value1 == 1, needsAll = row->value3 == 1;
  const auto has = [&](int id) { return Contains(fighter.characteristics, Manager::CharacteristicId(id)); };
  // A character without characteristics never has them, even if the row's list is empty, for which
  // all_of alone would be true.
  const bool hasThem = !fighter.characteristics.empty() &&
                       (needsAll ? std::ranges::all_of(row->value4, has) : std::ranges::any_of(row->value4, has));
  return hasThem == shallHave;
}

// ---- a party

bool Constraints::CheckChallengeConditions(const Team& team) const {
  return CheckKuniConstraint(team) && CheckCharacterConstraint(team) && CheckAwakingCharacterConstraint(team) &&
         CheckAttributeRequest(team);
}

bool Constraints::CheckKuniConstraint(const Team& team) const {
  const Row* row = Find(KuniRequest);
  if (!row) return true;
  const int count = CountMembers(team, [&](const Fighter& one) { return int(FormOf(one).kuni) == row->value1; });
  // value2 is the least number of members and value3 the greatest; a value3 below 1 sets no upper
  // bound.
  return count >= row->value2 && (row->value3 < 1 || count <= row->value3);
}

bool Constraints::CheckCharacterConstraint(const Team& team) const {
  return HasAll(Find(CharacterRequest), team, [this](const Fighter& one) { return FormOf(one).chara_id; });
}

bool Constraints::CheckAwakingCharacterConstraint(const Team& team) const {
  return HasAll(Find(AwakeningCharacterRequest), team, [](const Fighter& one) { return one.form; });
}

bool Constraints::CheckAttributeRequest(const Team& team) const {
  const Row* row = Find(AttributeConstraint);
  if (!row) return true;
  // 9 means all members, also on stages for fewer.
  const int needed = std::min(row->value2, stage.GetMaxMemberCount());
  // Only members who are there count, so a party with an empty slot fails when all slots are
  // needed.
  return CountMembers(team, [this](const Fighter& one) { return HasAttributes(one); }) >= needed;
}

bool Constraints::CheckAttributeRequestForParty(const Team& team) const {
  const int members = CountMembers(team, [](const Fighter&) { return true; });
  // A party with a free slot may still gain the members it needs, so it is judged only once it is
  // full. If all members need the characteristics, CheckAttributeConstraint already judges each
  // character.
  return CountedAttributeMembers() == 0 || members < stage.GetMaxMemberCount() || CheckAttributeRequest(team);
}

}  // namespace Forging
