// The rows of a sheet that only the server reads:
//
//   struct Banner {
//     static constexpr int sheet = 338;
//     static Banner Read(const Row& row) { return {row[0], row[2]}; }
//
//     int id;
//     std::string picture;
//   };
//   for (const Banner& banner : RowsOf<Banner>(call)) ...
#pragma once

#include "data/master/sheet.h"
#include "server/base/call.h"

namespace Server {

template <class T>
struct SheetRows {
  static constexpr int sheet = T::sheet;
  SheetRows() = default;
  explicit SheetRows(const Sheet& all) {
    for (const Row& row : all.EnabledRows()) rows.push_back(T::Read(row));
  }

  std::vector<T> rows;
};

template <class T>
const std::vector<T>& RowsOf(const Call& call) {
  return call.Master<SheetRows<T>>().rows;
}

}  // namespace Server
