// The growth of training cards: the experience for each level, and the gains at each level.
#pragma once

#include <array>

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

// One curve for each rarity, which is given by its number, 1 to 4.
class CardLevelTable {
 public:
  struct LevelInfo {
    int level = 0;
    int next_lv_exp_sum = 0;   // the total experience at which the next level begins
    int this_lv_exp_diff = 0;  // the experience from this level to the next; 0 at the last
  };

  CardLevelTable() = default;
  explicit CardLevelTable(const Sheet& sheet);

  LevelInfo GetInfoByRank(int actual_rank, int rarity) const;  // an unknown level is a fatal error
  LevelInfo GetInfoByExp(int actual_exp, int rarity) const;
  float GetExpPercentual(int actual_exp, int rarity) const;  // 0 at a level's first point, 1 at its last
  // The total at which the level begins; throws std::out_of_range for an unknown one.
  int GetExpOfLevel(int level, int rarity) const;

  int max_exp = 0;  // the highest experience of all rarities

 private:
  std::array<OrderedMap<int, LevelInfo>, 4> dict;
  std::array<std::vector<int>, 4> sum_Info;  // 0, then each level's next_lv_exp_sum
};

// The kinds of gains: a higher bonus rate as a partner, a characteristic that the card gives, a training skill.
enum class CardGrownType : int32_t { commu_bairitsu = 1, commu_characteristic, skill };

class CardGrownListTable {
 public:
  struct Info {
    CardId id{};
    int level = 0;  // the card's level that unlocks the gain
    CardGrownType type{};
    int type_id = 0;  // depends on the type: a parameter's number from 1, a characteristic's id, a training skill's id
    float value = 0;  // depends on the type: the addition to the bonus rate, the chance, the skill's level
  };

  CardGrownListTable() = default;
  explicit CardGrownListTable(const Sheet& sheet);

  std::vector<Info> GetInfo(CardId id, int level) const;  // the gains that this level unlocks
  const std::vector<Info>& GetAllInfo(CardId id) const { return dict.Get(id); }
  // The card's bonus rates as a partner, in per cent for each parameter. `first`: its rates at level 1.
  std::vector<int> BonusRatesAt(int level, CardId id, std::vector<int> first) const;

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

}  // namespace Manager
