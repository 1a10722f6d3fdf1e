// The numbers by which awakened characters are rated and ranked in the training ground ("forging" in names).
#pragma once

#include "util/ids.h"

class Sheet;

namespace Manager {

class ForgingGlobalTable {
 public:
  struct Info {
    int Id = 0, No = 0;
    std::string Description;  // the designers' note
    int Value1 = 0, Value2 = 0;
  };

  ForgingGlobalTable() = default;
  explicit ForgingGlobalTable(const Sheet& sheet);
  const Info* GetInfo(int id) const;  // or null
  // Value1 and Value2 are the first and last turn in which a leader skill of this TurnType acts. Null if there are
  // none.
  const Info* TurnsOfLeaderSkill(int turnType) const;

 private:
  std::vector<Info> infos;
};

// The factor on a character's evaluation points on the stages of each country.
class ForgingCountryCoefficientTable {
 public:
  struct Info {
    CharaId CharacterId{};
    int CountryId = 0;
    int Value = 0;  // percent
  };

  ForgingCountryCoefficientTable() = default;
  explicit ForgingCountryCoefficientTable(const Sheet& sheet);
  std::vector<Info> GetInfos(int characterId) const;

 private:
  std::vector<Info> infos;
};

class ForgingEvaluationPointTable {
 public:
  enum class PointType : int32_t { Parameter = 1, Score, Rarity, MemberSkill, LeaderSkill };
  struct Info {
    PointType Type{};
    int No = 0;
    int ReferenceType = 0;  // for Parameter and Score a lower bound, otherwise the exact value
    int EvaluationPoint = 0;
  };

  ForgingEvaluationPointTable() = default;
  explicit ForgingEvaluationPointTable(const Sheet& sheet);
  // Both return 0 without a row.
  // The points for the highest bound that the value reaches; of equal bounds the last row counts.
  int PointsReached(PointType type, int value) const;
  int PointsOf(PointType type, int value) const;  // the points for exactly this value

 private:
  std::vector<Info> infos;
};

// The parameter that a stage favours, and the one that it hinders.
class ForgingParamGroupTable {
 public:
  enum class ParamType : int32_t { Positive, Negative };
  struct Info {
    int Id = 0;
    int PositiveParamId = 0, NegativeParamId = 0;  // from 1
  };

  ForgingParamGroupTable() = default;
  explicit ForgingParamGroupTable(const Sheet& sheet);
  const Info* GetInfo(int id) const;  // or null
  // The parameters that the rows with these ids favour (Positive) or hinder (Negative).
  std::vector<int> GetLotteryParamIds(std::span<const int> ids, ParamType type) const;

 private:
  std::vector<Info> infos;
};

}  // namespace Manager

namespace Forging {

// ---- letter ranks. The value's rank is that of the last row whose minimum it reaches, or else C

enum class PowerRank : int32_t { C = 1, B, A, S, SPlus, SS, SSPlus, SSS, X };
enum class ScoreRank : int32_t { C = 1, B, A, S, SPlus, SS, SSPlus, SSS, X };

class MissionCharacterPowerRankTable {
 public:
  struct Info {
    PowerRank rank{};
    int evaluation_point_min = 0;
  };

  MissionCharacterPowerRankTable() = default;
  explicit MissionCharacterPowerRankTable(const Sheet& sheet);
  PowerRank GetPowerRank(int power) const;

 private:
  std::vector<Info> infos;
};

class MissionCharacterScoreRankTable {
 public:
  struct Info {
    ScoreRank rank{};
    int score_point_min = 0;
  };

  MissionCharacterScoreRankTable() = default;
  explicit MissionCharacterScoreRankTable(const Sheet& sheet);
  ScoreRank GetScoreRank(int score) const;

 private:
  std::vector<Info> infos;
};

}  // namespace Forging
