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

  Constraints(const Stage& stage, const Tables& tables);

  // ---- whether one character meets a condition; true if the stage doesn't set it
  bool CheckConstraintInfo(const Fighter& fighter) const;        // all conditions on a single character
  bool CheckFinalScoreConstraint(const Fighter& fighter) const;  // on its evaluation points, see Power
  bool CheckParameterConstraint(const Fighter& fighter) const;
  static bool CheckParameterConstraint(const Fighter& fighter, const Row& row);
  bool CheckScoreConstraint(const Fighter& fighter) const;  // on the score of the run that has awakened it
  bool CheckRarityConstraint(const Fighter& fighter) const;
  // Always true if only some members need the characteristics.
  bool CheckAttributeConstraint(const Fighter& fighter) const;

  // ---- whether a party meets a condition; true if the stage doesn't set it
  bool CheckChallengeConditions(const Team& team) const;  // all conditions on a party
  bool CheckKuniConstraint(const Team& team) const;
  bool CheckCharacterConstraint(const Team& team) const;         // certain characters, in any form
  bool CheckAwakingCharacterConstraint(const Team& team) const;  // certain awakened forms
  bool CheckAttributeRequest(const Team& team) const;            // enough members with the characteristics
  // Like CheckAttributeRequest, but true as long as a slot is empty, and if all members need the characteristics.
  bool CheckAttributeRequestForParty(const Team& team) const;

  // ---- the conditions
  const Row* Find(ConstraintGroupType type) const;  // the first row of this type, or null
  std::vector<Row> Parameters() const;  // all rows of type ParameterConstraint: each is a condition of its own
  int CountedAttributeMembers() const;  // how many members need the characteristics; 0: all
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
