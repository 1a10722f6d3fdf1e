// What the client knows of the April game of 2026 while that is on. GameData::AF2026Data holds it.
#pragma once

#include "core/date_time.h"
#include "data/record.h"

class Sheet;

namespace AF2026::AF2026Util {
enum class RankType : int32_t { None = -1, A, S, SS };
}

namespace Manager {

struct AF2026GlobalTable {
  AF2026GlobalTable() = default;
  explicit AF2026GlobalTable(const Sheet& sheet);

  std::pair<int, int> GetScoreRangeByRank(AF2026::AF2026Util::RankType rank) const;  // both included; 0: no end
  int GetSyougouIdByRank(AF2026::AF2026Util::RankType rank) const;                   // the title that it earns

  DateTime PublishStart, PublishForceEnd, PublishEnd;
  int ScoreSSBorder = 0, ScoreSBorder = 0, ScoreMax = 0;
  int StickMaxCount = 0;
  int ScoreASyougouId = 0, ScoreSSyougouId = 0, ScoreSSSyougouId = 0;
};

}  // namespace Manager

namespace AF2026 {

struct Info {
  bool IsOpenTop = false;  // its top screen is open
};

struct Data {
  AF2026::Info Info;
  Table<Manager::AF2026GlobalTable> GlobalTable;  // filled only if this exists when the master data is loaded
};

}  // namespace AF2026
