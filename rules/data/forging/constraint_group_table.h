// The stages' conditions for the parties that fight there. forging/rules/constraints.h has the tests.
#pragma once

class Sheet;

namespace Forging {

// Only a group's first row of each kind counts; of ParameterConstraint, all rows do.
enum class ConstraintGroupType : int32_t {
  // ---- of the party
  KuniRequest = 1,            // members of country value1: at least value2, at most value3
  CharacterRequest,           // these characters; one that is listed twice is needed twice
  AwakeningCharacterRequest,  // these forms, likewise
  // ---- of each member: value1 to value2
  FinalScoreConstraint,  // evaluation points
  ParameterConstraint,   // parameter value3; 0: the sum of all
  ScoreConstraint,
  RarityConstraint,  // one of these
  // ---- of value2 members, or of each
  AttributeConstraint,  // characteristics: value1 1: held, else not held; value3 1: all of them, else any
};

class ForgingConstraintGroupTable {
 public:
  struct Info {
    int constraint_group_id = 0;
    ConstraintGroupType type{};
    int no = 0;
    int value1 = 0, value2 = 0, value3 = 0;  // a maximum below 1: none
    std::vector<int> value4;                 // ids

    bool IsWithin(int value) const { return value >= value1 && (value2 < 1 || value <= value2); }
  };

  ForgingConstraintGroupTable() = default;
  explicit ForgingConstraintGroupTable(const Sheet& sheet);

  std::vector<Info> GetConstraintList(int constraint_group_id) const;                  // by kind
  const Info* GetConstraint(int constraint_group_id, ConstraintGroupType type) const;  // or null
  std::vector<Info> GetConstraints(int constraint_group_id, ConstraintGroupType type) const;

 private:
  std::vector<Info> infos;
};

}  // namespace Forging
