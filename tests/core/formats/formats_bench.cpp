/*
 * Measures how long it takes to unpack a large master data file and to read each of its cells. The
 * data is built and packed once, outside the measured parts. One measurement only unpacks and the
 * other unpacks and reads, so their difference is the cost of the reading.
 */
#include <fmt/core.h>

#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "tests/bench/bench.h"

namespace {

constexpr int sheetCount = 260, rowCount = 200'000;

// 200,000 rows of ids, numbers and dates, with texts that hardly repeat: about 8 MB packed.
Bytes PackedMasterData() {
  std::vector<Z8MasterData::Sheet> sheets(sheetCount);
  uint32_t seed = 1;
  // The fixed seed gives the same data in each run. The lowest eight bits are dropped because they
  // vary least in such a generator.
  const auto random = [&] { return (seed = seed * 1664525 + 1013904223) >> 8; };
  for (int i = 0; i < rowCount; ++i) {
    Z8MasterData::Row row = {std::to_string(i), "1", std::to_string(random() % 100), "2024/3/1 4:00:00"};
    for (int cell = 0; cell < 4; ++cell) row.push_back(std::to_string(random() % 5000));
    row.push_back(fmt::format("{:x}{:x}{:x}", random(), random(), random()));
    // Rows are dealt out in turn, so each sheet gets about 769 of them.
    sheets[size_t(i % sheetCount)].push_back(std::move(row));
  }
  return Deflate::Pack(Z8MasterData::Build(sheets));
}

const Bench masterData("master-data", [] {
  const Bytes packed = PackedMasterData();
  fmt::print("master data: {:.1f} MB packed, {:.1f} MB unpacked\n", double(packed.size()) / 1e6,
             double(Deflate::Unpack(packed)->size()) / 1e6);
  Measure("bare-master-data", rowCount, [&] { Deflate::Unpack(packed); }, 15);
  Measure(
      "master-data", rowCount,
      [&] {
        const auto data = Z8MasterData::GetRootAsMasterData(*Deflate::Unpack(packed));
        // The sum touches each cell, and the check after the loops uses it, so the compiler can't
        // drop the reading.
        size_t letters = 0;
        for (size_t sheet = 0; sheet < data->MasterLength(); ++sheet)
          for (size_t row = 0; row < data->Master(sheet)->DataLength(); ++row)
            for (size_t cell = 0; cell < data->Master(sheet)->Data(row)->RowsLength(); ++cell)
              letters += data->Master(sheet)->Data(row)->Rows(cell)->size();
        if (letters == 0) fmt::print("nothing was read\n");
      },
      15);
});

}  // namespace
