// The training skills of partner cards. Each level of a skill has a data row, effects and terms. A level that a skill
// lacks reads as its first one.
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager::IkuseiData {

enum class IkuSkillType : int32_t {
  none,
  stamina,
  parameter,
  tokusei,
  taicho,
  rest,
  comyu_effect,
  epi_show_per,
  success_perc,
  partecipate_per,
  other,
};
enum class IkuSkillActivateType : int32_t { active_skill = 1, passive_skill };  // only active ones have a cut-in

// The kinds of effects, which define the meaning of their two values.
enum class IkuEffectType : int32_t {
  Stamina = 1,             // amount
  Condition,               // from this one (0: any), to that one
  Param,                   // parameter (7: all), amount
  Characteristic,          // type to draw from, unless the second isn't -1 but an id
  CharacteristicUpToRank,  // rank, type
  CommuGain,               // commu, per cent
  JoinChance,              // commu, points
  ConditionCoeff,          // hundredths
  CommuStamina,            // amount; while the owner joins, as the next five
  CommuLove,               // amount
  GreatSuccess,            // chance
  MissChance,              // points less
  JoinedCommuGain,         // commu (7: all), per cent
  GiveChance,              // from whom (1: others, 2: the owner, 3: all), points
  SubEpisodeChance,        // episode type, points
  EpisodeWeight,           // episode, weight
  RestChance,              // points for the large rest
  ParamGain,               // parameter (7: all), per cent
  TurnStartStamina,        // amount
  StaminaByJoinNum = 23,   // amounts, by the index that a term of the type JoinNum has set
  SecondGiveChance = 27,   // as GiveChance
};

enum class IkuTermType : int32_t { Turn = 1, Match, NoMatch, Love, Spot, JoinNum = 7 };

class TrainingSkillDataTable {
 public:
  struct Info {
    IkuSkillId id{};
    int level = 0;
    std::string skill_name, description;  // see GetValueReplacedDescription
    IkuSkillType type{};
    IkuSkillActivateType activate_type{};
    IkuSkillTriggerTime trigger_time{};
    int probability = 0;                 // per cent, before the partner's love counts
    std::vector<int> probability_array;  // in its place, by how many partners have joined
    int turn = 0;                        // how long it stays in force
    int limit = 0;                       // how often in one run; 0: without limit
  };

  TrainingSkillDataTable() = default;
  explicit TrainingSkillDataTable(const Sheet& sheet);
  const std::vector<Info>& GetSkillinfo(IkuSkillId id) const { return dict.Get(id); }
  const Info& GetSkillinfoByLevelt(IkuSkillId id, int level) const;

 private:
  OrderedMap<IkuSkillId, std::vector<Info>> dict;
};

// Rows by skill and level, for any table whose rows have an id and a level.
template <class Id, class Row>
class RowsByLevel {
 public:
  void Add(Row row) {
    std::vector<Row>& rows = dict[row.id][row.level];
    rows.push_back(std::move(row));
  }
  const std::vector<Row>& Get(Id id, int level) const {
    const auto& levels = dict.Get(id);
    return levels.empty() || levels.contains(level) ? levels.Get(level) : levels.begin()->second;
  }

 private:
  OrderedMap<Id, OrderedMap<int, std::vector<Row>>> dict;
};

class TrainingSkillEffectTable {
 public:
  struct Info {
    IkuSkillId id{};
    int level = 0;
    IkuEffectType effect_type{};
    int value1 = 0;
    std::vector<int> value1_array;  // in its place
    int value2 = 0;
  };

  TrainingSkillEffectTable() = default;
  explicit TrainingSkillEffectTable(const Sheet& sheet);
  const std::vector<Info>& GetSkillinfoByLevelt(IkuSkillId id, int level) const { return rows.Get(id, level); }

  // "#1", "#2" ... become the effects' values, two for each. "<1=word>" is coloured, or loses its marks.
  static std::string GetValueReplacedDescription(std::string_view skill_description,
                                                 const std::vector<Info>& skill_effect, bool replaceColorText);

 private:
  RowsByLevel<IkuSkillId, Info> rows;
};

class TrainingSkillTermsTable {
 public:
  struct Info {
    IkuSkillId id{};
    int level = 0;
    IkuTermType term_type{};
    IkuKeyParamType param_type{};
    std::vector<int> code, value_min, value_max;  // read index by index
  };

  TrainingSkillTermsTable() = default;
  explicit TrainingSkillTermsTable(const Sheet& sheet);
  const std::vector<Info>& GetSkillinfoByLevelt(IkuSkillId id, int level) const { return rows.Get(id, level); }

 private:
  RowsByLevel<IkuSkillId, Info> rows;
};

}  // namespace Manager::IkuseiData
