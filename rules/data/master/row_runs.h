// Reads sheets in which the rows with the same key follow each other.
#pragma once

#include "data/master/sheet.h"

namespace Manager {

// The enabled rows, split wherever the id in column 0 changes. No run is empty.
inline std::vector<std::vector<Row>> RunsOf(const Sheet& sheet) {
  std::vector<std::vector<Row>> runs;
  for (const Row& row : sheet.EnabledRows()) {
    if (runs.empty() || int(runs.back().front()[0]) != int(row[0])) runs.emplace_back();
    runs.back().push_back(row);
  }
  return runs;
}

}  // namespace Manager
