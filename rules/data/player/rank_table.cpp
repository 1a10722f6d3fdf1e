/*
 * Finds the rank that an amount of experience reaches and the progress within it. The searches
 * walk through dict in its order and stop at the first rank whose start date is still to come, so
 * the result can change with the server's time alone.
 */
#include "data/player/rank_table.h"

#include "data/master/catalogue.h"
#include "data/master/server_now.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::rank_table> rankSheet(1);

RankTable::RankTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict.Add(row[1], {.rank = row[1], .next_rank_exp = row[2], .sum_exp = row[3], .start_date = row[4].Optional()});
}

RankTable::RankInfo RankTable::GetInfoByExp(int exp) const {
  const DateTime now = ServerNow();
  int reached = int(dict.size()) - 1;
  for (const auto& [rank, info] : dict) {
    if (info.start_date > now) break;
    // The last match wins: if ranks begin at 0, 100 and 250, an exp of 180 gives the second.
    if (info.sum_exp <= exp) reached = rank;
  }
  return GetInfoByRank(reached);
}

float RankTable::GetExpPercentual(int exp, const RankInfo& info) const {
  // The second test also prevents a division by zero.
  if (info.rank == GetMaxUserRank() || info.next_rank_exp == 0) return 0;
  return float(exp - info.sum_exp) / float(info.next_rank_exp);
}

int RankTable::GetMaxUserRank() const {
  const DateTime now = ServerNow();
  int highest = 0;
  for (const auto& [rank, info] : dict) {
    if (info.start_date > now) break;
    highest = rank;
  }
  return highest;
}

RankTable::RankInfo RankTable::GetInfoByRank(int rank) const {
  if (const RankInfo* info = dict.Find(rank)) return *info;
  // An unknown rank is logged and gives a record of zeros, for which GetExpPercentual returns 0.
  Debug::LogErrorFormat("NO RANK INFO {}", rank);
  return {};
}

}  // namespace Manager
