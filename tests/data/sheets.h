// Sheets written in a test, as tables get them from the master data: rows such as {"1", "100", "0"}.
#pragma once

#include "data/master/sheet.h"
#include "data/record.h"

template <class T>
T TableOf(const Z8MasterData::Sheet& rows) {
  const auto container = Z8MasterData::GetRootAsMasterData(Z8MasterData::Build(std::array{rows}));
  return T(Sheet(*container->Master(0), 0, "test"));
}

template <class T>
void Fill(Table<T>& table, const Z8MasterData::Sheet& rows) {
  table.Replace(std::make_shared<T>(TableOf<T>(rows)));
}
