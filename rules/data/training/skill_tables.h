// The training skills of partner cards. Each level of a skill has a data row, effects and conditions ("terms"). For a
// level that a skill lacks, lookups return its first level.
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager::IkuseiData {

// What a skill is about, for the filter of training cards.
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
// Only active skills have a cut-in animation.
enum class IkuSkillActivateType : int32_t { active_skill = 1, passive_skill };

// The kinds of effects. The comments tell the meaning of value1 and value2.
enum class IkuEffectType : int32_t {
  Stamina = 1,             // amount
  Condition,               // the condition before (0: any), the condition after
  Param,                   // the parameter (7: all), the amount
  Characteristic,          // the type from which one is drawn; or, if value2 isn't -1, the characteristic with this id
  CharacteristicUpToRank,  // the highest rank, the type
  CommuGain,               // the commu, per cent
  JoinChance,              // the commu, percentage points
  ConditionCoeff,          // the coefficient in hundredths
  CommuStamina,            // the amount. This and the next five have an effect while the skill's owner joins a commu
  CommuLove,               // amount
  GreatSuccess,            // chance
  MissChance,              // percentage points by which the chance of a failure falls
  JoinedCommuGain,         // commu (7: all), per cent
  GiveChance,        // the chance to give characteristics: whose (1: others, 2: the owner, 3: all), percentage points
  SubEpisodeChance,  // the type of episode, percentage points
  EpisodeWeight,     // the episode, its weight
  RestChance,        // percentage points for the large rest
  ParamGain,         // the parameter (7: all), per cent
  TurnStartStamina,  // amount
  StaminaByJoinNum = 23,  // the amounts in value1_array; the condition JoinNum chooses the index
  SecondGiveChance = 27,  // like GiveChance
};

// The kinds of conditions. Turn: in every code-th turn from value_max to value_min (despite the names); Match, NoMatch:
// the value that param_type names is, or isn't, in the range; Love: the love of the skill's owner is; Spot: the codes
// are ResinIds; JoinNum: at least `code` partners have joined.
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
    int probability = 0;  // the chance in per cent, before the partner's love is taken into account
    // If not empty, replaces `probability`: the chances by the number of partners who have joined.
    std::vector<int> probability_array;
    int turn = 0;   // the number of turns for which it stays in force
    int limit = 0;  // how often it can take effect in one run; 0: any number of times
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
    std::vector<int> value1_array;  // if not empty, replaces value1
    int value2 = 0;
  };

  TrainingSkillEffectTable() = default;
  explicit TrainingSkillEffectTable(const Sheet& sheet);
  const std::vector<Info>& GetSkillinfoByLevelt(IkuSkillId id, int level) const { return rows.Get(id, level); }

  // Fills in a description: "#1", "#2" ... become the effects' values, two for each effect. "<1=word>" gets a colour
  // tag, or without replaceColorText just loses its marks.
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
    std::vector<int> code, value_min, value_max;  // parallel lists: one condition for each index
  };

  TrainingSkillTermsTable() = default;
  explicit TrainingSkillTermsTable(const Sheet& sheet);
  const std::vector<Info>& GetSkillinfoByLevelt(IkuSkillId id, int level) const { return rows.Get(id, level); }

 private:
  RowsByLevel<IkuSkillId, Info> rows;
};

}  // namespace Manager::IkuseiData
