// The five training actions ("commus", one for each parameter) of each training spot, the characteristics that they and
// partners give, and the scores for sets of characteristics.
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager {
enum class CharacteristicType : int32_t;
}

namespace Manager::IkuseiData {

class IkuCommuTable {
 public:
  struct Info {
    CommuId id{};
    ResinId resinId{};
    Ikusei::ParamType type{};
    std::string subject;  // its title
    int stamina = 0;      // the change of the stamina; negative: a cost
    int love = 0;         // no rule reads it
    // The gains of the five parameters, Passion to Pride.
    int param1 = 0, param2 = 0, param3 = 0, param4 = 0, param5 = 0;
    // From this stamina on, a failure (in normal condition) or an injury can't happen.
    int miss_factor = 0, injury_factor = 0;
    int support_love = 0;  // the gain of love for each partner who joins
    std::string success_report, big_success_report, failure_report;
  };

  IkuCommuTable() = default;
  explicit IkuCommuTable(const Sheet& sheet);
  const std::vector<Info>& GetList(ResinId id) const { return dict.Get(id); }

 private:
  OrderedMap<ResinId, std::vector<Info>> dict;
};

// The possible rewards for a commu's great success.
class IkuCommuCharacteristicTable {
 public:
  struct Info {
    CommuId commu_id{};
    CharacteristicId tokusei_id{};
    int grant_rate = 0;  // its weight in the draw
  };

  IkuCommuCharacteristicTable() = default;
  explicit IkuCommuCharacteristicTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(CommuId id) const { return dict.Get(id); }

 private:
  OrderedMap<CommuId, std::vector<Info>> dict;
};

// The possible rewards from a partner who joins a commu.
class CardGiveCharacteristicTable {
 public:
  struct Info {
    CardId id{};
    CharacteristicId tokusei_id{};
    float probability = 0;  // the chance in per cent, before the partner's love is taken into account
  };

  CardGiveCharacteristicTable() = default;
  explicit CardGiveCharacteristicTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(CardId id) const { return dict.Get(id); }

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

// The score for having a whole set of characteristics.
class CharacteristicBonus {
 public:
  struct Info {
    std::vector<CharacteristicId> tokusei_ids;
    int score = 0;
  };

  CharacteristicBonus() = default;
  explicit CharacteristicBonus(const Sheet& sheet);
  const std::vector<Info>& GetList() const { return list; }

 private:
  std::vector<Info> list;
};

// A score for every way to choose characteristics of these ranks and types from those held.
class CharacteristicBonusRule {
 public:
  struct Info {
    std::vector<int> ranks;
    std::vector<CharacteristicType> types;  // parallel to `ranks`
    int score = 0;
  };

  CharacteristicBonusRule() = default;
  explicit CharacteristicBonusRule(const Sheet& sheet);
  const std::vector<Info>& GetList() const { return list; }

 private:
  std::vector<Info> list;
};

}  // namespace Manager::IkuseiData
