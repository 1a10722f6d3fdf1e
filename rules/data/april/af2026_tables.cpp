/*
 * Reads ten constants by id into plain fields and answers from them which scores a rank spans,
 * which title goes with it and which rank a score earns. CalcRank and GetScoreRangeByRank share
 * the same two borders, so a change to how one treats a border must be made in the other too.
 */
#include "data/april/af2026_tables.h"

#include "data/april/constants_sheet.h"
#include "data/master/catalogue.h"

namespace Manager {

using AF2026::AF2026Util::RankType;

static const SheetOf<Seasonal<AF2026GlobalTable>> af2026Sheet(242);

AF2026GlobalTable::AF2026GlobalTable(const Sheet& sheet) {
  const ConstantsSheet constants(sheet);
  PublishStart = constants.GetDateTime(1);
  PublishForceEnd = constants.GetDateTime(2);
  PublishEnd = constants.GetDateTime(3);
  ScoreSSBorder = constants.GetValue(4);
  ScoreSBorder = constants.GetValue(5);
  ScoreMax = constants.GetValue(6);
  StickMaxCount = constants.GetValue(7);
  ScoreASyougouId = constants.GetValue(8);
  ScoreSSyougouId = constants.GetValue(9);
  ScoreSSSyougouId = constants.GetValue(10);
}

// With borders of 500 and 1000, A gives {0, 499}, S {500, 999} and SS {1000, 0}; None gives {0,
// 0}.
std::pair<int, int> AF2026GlobalTable::GetScoreRangeByRank(RankType rank) const {
  if (rank == RankType::A) return {0, ScoreSBorder - 1};
  if (rank == RankType::S) return {ScoreSBorder, ScoreSSBorder - 1};
  return {rank == RankType::SS ? ScoreSSBorder : 0, 0};
}

int AF2026GlobalTable::GetSyougouIdByRank(RankType rank) const {
  if (rank == RankType::A) return ScoreASyougouId;
  if (rank == RankType::S) return ScoreSSyougouId;
  return rank == RankType::SS ? ScoreSSSyougouId : 0;
}

}  // namespace Manager

namespace AF2026 {

using AF2026Util::RankType;

RankType CalcRank(const Manager::AF2026GlobalTable& borders, int score, bool isPlayed) {
  // The higher border is tested first, since a score that reaches it also reaches the lower one.
  if (score >= borders.ScoreSSBorder) return RankType::SS;
  if (score >= borders.ScoreSBorder) return RankType::S;
  return isPlayed ? RankType::A : RankType::None;
}

}  // namespace AF2026
