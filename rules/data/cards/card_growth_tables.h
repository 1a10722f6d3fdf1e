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

  LevelInfo GetInfoByRank(int actual_rank, int rarity) const;  // a level that there isn't is a fatal error
  LevelInfo GetInfoByExp(int actual_exp, int rarity) const;
  float GetExpPercentual(int actual_exp, int rarity) const;  // 0 at a level's first point, 1 at its last
  int GetExpOfLevel(int level, int rarity) const;            // the total at which it begins; throws std::out_of_range

  int max_exp = 0;  // the highest experience of all rarities

 private:
  std::array<OrderedMap<int, LevelInfo>, 4> dict;
  std::array<std::vector<int>, 4> sum_Info;  // 0, then each level's next_lv_exp_sum
};

enum class CardGrownType : int32_t { commu_bairitsu = 1, commu_characteristic, skill };

class CardGrownListTable {
 public:
  struct Info {
    CardId id{};
    int level = 0;  // at which it unlocks
    CardGrownType type{};
    int type_id = 0;  // by the type: an attribute, a characteristic, a training skill
    float value = 0;  // by the type: the gain of the bonus rate, the chance, the skill's level
  };

  CardGrownListTable() = default;
  explicit CardGrownListTable(const Sheet& sheet);

  std::vector<Info> GetInfo(CardId id, int level) const;  // the gains that this level unlocks
  const std::vector<Info>& GetAllInfo(CardId id) const { return dict.Get(id); }
  std::vector<int> BonusRatesAt(int level, CardId id, std::vector<int> first) const;  // the card begins with the first

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

}  // namespace Manager
