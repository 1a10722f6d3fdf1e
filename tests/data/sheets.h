// Sheets written in a test, as tables get them from the master data.
#pragma once

#include "data/master/sheet.h"

// A table made from rows such as {"1", "100", "0"}.
template <class T>
T TableOf(const Z8MasterData::Sheet& rows) {
  const auto container = Z8MasterData::GetRootAsMasterData(Z8MasterData::Build(std::array{rows}));
  return T(Sheet(*container->Master(0), 0, "test"));
}
