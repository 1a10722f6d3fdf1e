/*
 * Reads and builds a FlatBuffers buffer three tables deep, in which each table holds one vector of
 * the next level and each row a vector of strings. GetRootAsMasterData lets Checker follow the
 * offsets first and only then sets the root, so the views test just for absent vectors and indexes
 * past the end. Build writes the same layout from the innermost level outward.
 */
#include "core/formats/master_data.h"

#include <flatbuffers/flatbuffers.h>

#include <unordered_map>

namespace Z8MasterData {

namespace {

using Cell = flatbuffers::String;
using flatbuffers::Offset;
using flatbuffers::Table;
using flatbuffers::Vector;

// The three table types (master data, sheet and row) have one field each, a vector. This is its offset in the vtable.
constexpr flatbuffers::voffset_t onlyField = 4;

template <class Element>
const Vector<Offset<Element>>* Elements(const void* table) {
  return static_cast<const Table*>(table)->GetPointer<const Vector<Offset<Element>>*>(onlyField);
}

template <class Element>
size_t Count(const void* table) {
  const auto* elements = Elements<Element>(table);
  return elements ? elements->size() : 0;
}

template <class Element>
const Element* ElementAt(const void* table, size_t index) {
  const auto* elements = Elements<Element>(table);
  // The index is compared before it is narrowed to 32 bits, so a huge one gives null instead of
  // wrapping round to an existing element.
  return elements && index < elements->size() ? elements->Get(flatbuffers::uoffset_t(index)) : nullptr;
}

// Checks all offsets of a file. Tables may be shared, so a small file could cause endless work: the number of visits is
// limited.
class Checker {
 public:
  explicit Checker(const Bytes& buffer)
      : verifier_(reinterpret_cast<const uint8_t*>(buffer.data()), buffer.size(), depth, mostElements),
        root_(verifier_.VerifyOffset(0) ? flatbuffers::GetRoot<Table>(buffer.data()) : nullptr) {}

  bool IsSound() {
    return root_ && Has<Table>(root_, [this](const Table* sheet) {
             return Has<Table>(sheet, [this](const Table* row) {
               return Has<Cell>(row, [this](const Cell* cell) { return verifier_.VerifyString(cell); });
             });
           });
  }

 private:
  static constexpr flatbuffers::uoffset_t depth = 8, mostElements = 50'000'000;

  // Each check makes the next read possible: the table start before its field, the field's offset
  // before the vector, the vector before its size. A null vector passes and counts as empty.
  template <class Element, class Check>
  bool Has(const Table* table, const Check& elementIsSound) {
    if (!table->VerifyTableStart(verifier_) || !table->VerifyOffset(verifier_, onlyField)) return false;
    const auto* elements = Elements<Element>(table);
    if (!verifier_.VerifyVector(elements)) return false;
    const size_t count = elements ? elements->size() : 0;
    // The budget spans all levels and repeats. With 1,000 sheets of 1,000 rows of 100 cells, each
    // sheet costs 101,000, so the 496th exhausts the 50,000,000 and the file is refused.
    if (count > left_) return false;
    left_ -= count;
    for (flatbuffers::uoffset_t i = 0; i < count; ++i)
      if (!elementIsSound(elements->Get(i))) return false;
    // Lowers the nesting depth that VerifyTableStart raised; otherwise sibling tables would add up
    // to the depth limit.
    return verifier_.EndTable();
  }

  // Must stay declared before root_, whose initializer already uses it.
  flatbuffers::Verifier verifier_;
  const Table* root_;
  size_t left_ = mostElements;
};

}  // namespace

size_t SingleRow::RowsLength() const { return Count<Cell>(table_); }
size_t CSV::DataLength() const { return Count<Table>(table_); }
// A default-constructed MasterData has no table and reads as empty.
size_t MasterData::MasterLength() const { return table_ ? Count<Table>(table_) : 0; }

std::optional<std::string_view> SingleRow::Rows(size_t column) const {
  const Cell* cell = ElementAt<Cell>(table_, column);
  return cell ? std::optional(std::string_view(cell->c_str(), cell->size())) : std::nullopt;
}

std::optional<SingleRow> CSV::Data(size_t row) const {
  const Table* table = ElementAt<Table>(table_, row);
  return table ? std::optional(SingleRow(table)) : std::nullopt;
}

std::optional<CSV> MasterData::Master(size_t sheet) const {
  const Table* table = table_ ? ElementAt<Table>(table_, sheet) : nullptr;
  return table ? std::optional(CSV(table)) : std::nullopt;
}

OrError<MasterData> GetRootAsMasterData(Bytes buffer) {
  MasterData data;
  // Moved to its final place before a pointer into it is taken. Copies of the MasterData share it,
  // so table_ holds for them too.
  data.buffer_ = std::make_shared<const Bytes>(std::move(buffer));
  if (!Checker(*data.buffer_).IsSound()) return std::unexpected("not a master-data container, or a damaged one");
  data.table_ = flatbuffers::GetRoot<Table>(data.buffer_->data());
  return data;
}

Bytes Build(std::span<const Sheet> sheets) {
  flatbuffers::FlatBufferBuilder builder;
  std::unordered_map<std::string_view, Offset<Cell>> cells;
  const auto addCell = [&](const std::string& text) {
    const auto [known, isNew] = cells.try_emplace(text);
    if (isNew) known->second = builder.CreateString(text);
    return known->second;
  };
  // FlatBuffers can't nest objects under construction, so the elements are finished and their
  // offsets collected before the table starts.
  const auto addTable = [&](const auto& elements, const auto& addElement) {
    std::vector<decltype(addElement(elements[0]))> offsets;
    for (const auto& element : elements) offsets.push_back(addElement(element));
    const auto vector = builder.CreateVector(offsets);
    const auto start = builder.StartTable();
    builder.AddOffset(onlyField, vector);
    return Offset<Table>(builder.EndTable(start));
  };
  const auto addRow = [&](const Row& row) { return addTable(row, addCell); };
  const auto addSheet = [&](const Sheet& sheet) { return addTable(sheet, addRow); };
  builder.Finish(addTable(sheets, addSheet));
  return Bytes(reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize());
}

}  // namespace Z8MasterData
