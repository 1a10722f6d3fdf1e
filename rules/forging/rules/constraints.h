// Constraints: a stage's conditions for its party. The server refuses parties by the same tests by which the formation
// screen marks members.
#pragma once

#include "data/forging/constraint_group_table.h"
#include "data/forging/evaluation.h"

namespace Forging {

class Constraints {
 public:
  using Row = ForgingConstraintGroupTable::Info;
  struct Tables {
    const ForgingConstraintGroupTable& groups;
    ForgingEvaluationPoints::Tables rating;
  };
  static Tables StoredTables();  // the client's

  explicit Constraints(const Stage& stage, const Tables& tables = StoredTables());

  // ---- one character
  bool CheckConstraintInfo(const Fighter& fighter) const;  // all of these
  bool CheckFinalScoreConstraint(const Fighter& fighter) const;
  bool CheckParameterConstraint(const Fighter& fighter) const;
  static bool CheckParameterConstraint(const Fighter& fighter, const Row& row);
  bool CheckScoreConstraint(const Fighter& fighter) const;
  bool CheckRarityConstraint(const Fighter& fighter) const;
  bool CheckAttributeConstraint(const Fighter& fighter) const;  // only if all members need the characteristics

  // ---- a party
  bool CheckChallengeConditions(const Team& team) const;  // all of the next four
  bool CheckKuniConstraint(const Team& team) const;
  bool CheckCharacterConstraint(const Team& team) const;
  bool CheckAwakingCharacterConstraint(const Team& team) const;
  bool CheckAttributeRequest(const Team& team) const;
  bool CheckAttributeRequestForParty(const Team& team) const;  // true while a place is empty

  // ---- the conditions
  const Row* Find(ConstraintGroupType type) const;   // the first row of a kind, or null
  std::vector<Row> Parameters() const;               // the one kind of which every row counts
  int CountedAttributeMembers() const;               // members that need the characteristics; 0: all do
  bool HasAttributes(const Fighter& fighter) const;  // passes the row of characteristics; without one nobody does
  const Awakened::Form& FormOf(const Fighter& fighter) const;
  int Power(const Fighter& fighter) const;  // on this stage
  const Stage& GetStage() const { return stage; }

 private:
  Stage stage;
  Tables tables;
  std::vector<Row> rows;
};

}  // namespace Forging
