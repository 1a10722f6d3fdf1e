// Constraints: the conditions that a stage of the training ground sets for parties. The formation screen uses them to
// mark members, the server to refuse parties.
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
  static Tables StoredTables();  // the tables in the client's data store

  explicit Constraints(const Stage& stage, const Tables& tables = StoredTables());

  // ---- one character
  bool CheckConstraintInfo(const Fighter& fighter) const;  // whether the character meets all of the next five
  bool CheckFinalScoreConstraint(const Fighter& fighter) const;
  bool CheckParameterConstraint(const Fighter& fighter) const;
  static bool CheckParameterConstraint(const Fighter& fighter, const Row& row);
  bool CheckScoreConstraint(const Fighter& fighter) const;
  bool CheckRarityConstraint(const Fighter& fighter) const;
  // Always true if only some members need the characteristics.
  bool CheckAttributeConstraint(const Fighter& fighter) const;

  // ---- a party
  bool CheckChallengeConditions(const Team& team) const;  // whether the party meets all of the next four
  bool CheckKuniConstraint(const Team& team) const;
  bool CheckCharacterConstraint(const Team& team) const;
  bool CheckAwakingCharacterConstraint(const Team& team) const;
  bool CheckAttributeRequest(const Team& team) const;
  bool CheckAttributeRequestForParty(const Team& team) const;  // the same, but true as long as a slot is empty

  // ---- the conditions
  const Row* Find(ConstraintGroupType type) const;  // the first row of this type, or null
  std::vector<Row> Parameters() const;              // the rows of ParameterConstraint, all of which count
  int CountedAttributeMembers() const;              // how many members need the characteristics; 0: all
  // Whether the character meets the condition on characteristics; false if there is none.
  bool HasAttributes(const Fighter& fighter) const;
  const Awakened::Form& FormOf(const Fighter& fighter) const;
  int Power(const Fighter& fighter) const;  // the character's evaluation points on this stage
  const Stage& GetStage() const { return stage; }

 private:
  Stage stage;
  Tables tables;
  std::vector<Row> rows;
};

}  // namespace Forging
