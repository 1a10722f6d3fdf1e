// The stages' conditions for the parties that fight there. forging/rules/constraints.h has the tests.
#pragma once

class Sheet;

namespace Forging {

// The kinds of conditions, with the meaning of a row's values. Of each kind, only a group's first row counts; of
// ParameterConstraint, all do.
enum class ConstraintGroupType : int32_t {
  // ---- conditions on the party as a whole
  KuniRequest = 1,            // at least value2 and at most value3 members of country value1
  CharacterRequest,           // the characters in value4; one that is listed twice is needed twice
  AwakeningCharacterRequest,  // the forms in value4, in the same way
  // ---- conditions on each member: a value between value1 and value2
  FinalScoreConstraint,  // evaluation points
  ParameterConstraint,   // the parameter with the number value3; 0: the sum of all
  ScoreConstraint,
  RarityConstraint,  // a rarity in value4
  // ---- a condition on value2 members; 0: on all
  // The characteristics in value4. value1: 1 if members must have them, else they must not. value3: 1 if all of them
  // count together, else any one is enough.
  AttributeConstraint,
};

class ForgingConstraintGroupTable {
 public:
  struct Info {
    int constraint_group_id = 0;
    ConstraintGroupType type{};
    int no = 0;
    int value1 = 0, value2 = 0, value3 = 0;  // for value2 and value3 as a maximum, less than 1 means no limit
    std::vector<int> value4;                 // ids; see ConstraintGroupType

    bool IsWithin(int value) const { return value >= value1 && (value2 < 1 || value <= value2); }
  };

  ForgingConstraintGroupTable() = default;
  explicit ForgingConstraintGroupTable(const Sheet& sheet);

  std::vector<Info> GetConstraintList(int constraint_group_id) const;                  // sorted by kind
  const Info* GetConstraint(int constraint_group_id, ConstraintGroupType type) const;  // or null
  std::vector<Info> GetConstraints(int constraint_group_id, ConstraintGroupType type) const;

 private:
  std::vector<Info> infos;
};

}  // namespace Forging
