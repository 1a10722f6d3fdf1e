// The master-data container: sheets of rows of text cells in one buffer.
#pragma once

#include "core/formats/bytes.h"

namespace Z8MasterData {

// Views into a container. They cost nothing to copy and are good for as long as its MasterData lives.
class SingleRow {
 public:
  explicit SingleRow(const void* table) : table_(table) {}
  size_t RowsLength() const;
  std::optional<std::string_view> Rows(size_t column) const;  // nothing beyond the last cell

 private:
  const void* table_;
};

class CSV {
 public:
  explicit CSV(const void* table) : table_(table) {}
  size_t DataLength() const;
  std::optional<SingleRow> Data(size_t row) const;

 private:
  const void* table_;
};

class MasterData {
 public:
  size_t MasterLength() const;
  std::optional<CSV> Master(size_t sheet) const;

 private:
  friend OrError<MasterData> GetRootAsMasterData(Bytes);
  std::shared_ptr<const Bytes> buffer_;
  const void* table_ = nullptr;
};

// Takes the decompressed file and checks every offset in it once, so that the views needn't.
OrError<MasterData> GetRootAsMasterData(Bytes buffer);

using Row = std::vector<std::string>;
using Sheet = std::vector<Row>;
Bytes Build(std::span<const Sheet> sheets);  // equal texts are stored once

}  // namespace Z8MasterData
