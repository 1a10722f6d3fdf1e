// The April game of 2026: the table of its constants, and the rank that a score earns.
#pragma once

#include "core/date_time.h"

class Sheet;

namespace AF2026::AF2026Util {
enum class RankType : int32_t { None = -1, A, S, SS };
}  // namespace AF2026::AF2026Util

namespace Manager {

struct AF2026GlobalTable {
  AF2026GlobalTable() = default;
  explicit AF2026GlobalTable(const Sheet& sheet);

  // Both included; an end of 0: no limit.
  std::pair<int, int> GetScoreRangeByRank(AF2026::AF2026Util::RankType rank) const;
  int GetSyougouIdByRank(AF2026::AF2026Util::RankType rank) const;  // the player's title for the rank

  DateTime PublishStart, PublishForceEnd, PublishEnd;  // not used: the server announces the season
  int ScoreSSBorder = 0, ScoreSBorder = 0, ScoreMax = 0;
  int StickMaxCount = 0;  // the largest jewels that a player makes are counted up to this number
  int ScoreASyougouId = 0, ScoreSSyougouId = 0, ScoreSSSyougouId = 0;
};

}  // namespace Manager

namespace AF2026 {

// The rank for the best score. Everybody who has played has at least A.
AF2026Util::RankType CalcRank(const Manager::AF2026GlobalTable& borders, int score, bool isPlayed);

}  // namespace AF2026
