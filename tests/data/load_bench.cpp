/*
 * Measures how long master data takes to load, for generated sheets and for the sample content.
 * Each kind is timed twice: the bare run unpacks the bytes and nothing more, and the other also
 * reads the sheets into tables on several threads. The difference between the two is the cost of
 * reading.
 */
#include <fmt/core.h>

#include <filesystem>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/parallel.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/master/catalogue.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

namespace {

// Rows are dealt out in turn, so a sheet gets 769 or 770 of them.
constexpr int sheetCount = 260, rowCount = 200'000;

// Sheets of items whose texts hardly repeat: about 8 MB packed.
Bytes PackedMasterData() {
  std::vector<Z8MasterData::Sheet> sheets(sheetCount);
  // A fixed seed gives the same bytes on each run, which keeps results comparable. The shift drops
  // the low bits, which repeat quickly in a generator of this kind.
  uint32_t seed = 1;
  const auto random = [&] { return (seed = seed * 1664525 + 1013904223) >> 8; };
  for (int i = 0; i < rowCount; ++i)
    sheets[size_t(i % sheetCount)].push_back({std::to_string(i), "1", fmt::format("{:x}{:x}", random(), random()),
                                              fmt::format("{:x}{:x}", random(), random()), "",
                                              std::to_string(random() % 11), std::to_string(random() % 4 + 1),
                                              "2024/3/1 4:00:00", "", std::to_string(random() % 5000), "",
                                              std::to_string(random() % 5000)});
  return Deflate::Pack(Z8MasterData::Build(sheets));
}

// The sample content, read by every table that there is.
void MeasureSample() {
  // On Linux this link names the running program, so the content is found beside it whatever the
  // working directory is.
  const auto built = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  const Bytes packed = Files::Read(built / "content/network/Tables/Z8MasterData").value();
  const World world;
  auto& store = Object::Create("Store").Add<Manager::DataManager>();
  const auto& tables = Manager::SheetCatalogue();
  Measure("bare-master-data-sample", int(tables.size()), [&] { Deflate::Unpack(packed); });
  Measure("master-data-sample", int(tables.size()), [&] {
    const auto data = Z8MasterData::GetRootAsMasterData(*Deflate::Unpack(packed));
    ParallelFor(int(tables.size()), [&](int i) {
      const Manager::SheetBinding& binding = tables[size_t(i)];
      // A table whose sheet is absent from the sample is skipped.
      if (const auto sheet = data->Master(size_t(binding.index)))
        Manager::Load(binding, Sheet(*sheet, binding.index, binding.table), store);
    });
  });
}

const Bench masterData("master-data", [] {
  const Bytes packed = PackedMasterData();
  fmt::print("master data: {:.1f} MB packed, {:.1f} MB unpacked\n", double(packed.size()) / 1e6,
             double(Deflate::Unpack(packed)->size()) / 1e6);
  Measure("bare-master-data", rowCount, [&] { Deflate::Unpack(packed); }, 15);
  // Sized before the threads start, so each of them writes to a slot of its own and the vector
  // never grows meanwhile.
  std::vector<std::unique_ptr<Manager::ItemTable>> tables(sheetCount);
  Measure(
      "master-data", rowCount,
      [&] {
        const auto data = Z8MasterData::GetRootAsMasterData(*Deflate::Unpack(packed));
        ParallelFor(sheetCount, [&](int i) {
          tables[size_t(i)] = std::make_unique<Manager::ItemTable>(Sheet(*data->Master(size_t(i)), i, "bench"));
        });
      },
      15);
  MeasureSample();
});

}  // namespace
