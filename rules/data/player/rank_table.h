// The player's ranks: how much experience each needs, and from when on it can be reached.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

class RankTable {
 public:
  struct RankInfo {
    int rank = 0;
    int next_rank_exp = 0;  // the experience from this rank to the next
    int sum_exp = 0;        // the total experience at which this rank begins
    DateTime start_date;
    int next_rank_exp_sum() const { return next_rank_exp + sum_exp; }
  };

  RankTable() = default;
  explicit RankTable(const Sheet& sheet);

  RankInfo GetInfoByExp(int exp) const;  // the highest released rank that this experience reaches
  // The progress to the next rank, 0 to 1; 0 at the highest.
  float GetExpPercentual(int exp, const RankInfo& info) const;
  int GetMaxUserRank() const;  // the highest rank that is released by now
  RankInfo GetInfoByRank(int rank) const;

 private:
  OrderedMap<int, RankInfo> dict;
};

}  // namespace Manager
