/*
 * Stores numbered slots as a FlatBuffers table without a schema, and reads them back through the
 * same kind of visitor. The Writer gathers the slots of a table on a stack and builds inner tables
 * before outer ones. The Reader checks a value just before it uses it, so slots that the visitor
 * doesn't ask for are neither checked nor reported. A missing slot reads as zero, false or empty,
 * which lets the Writer leave out such values.
 */
#include "training/saves/save_archive.h"

#include <flatbuffers/flatbuffers.h>

namespace Ikusei {

namespace {

using flatbuffers::Offset, flatbuffers::uoffset_t, flatbuffers::Vector, flatbuffers::voffset_t;

// The position of a slot's entry in the vtable, after a header of four bytes: slot 0 is at 4, slot
// 220 at 444.
voffset_t FieldOf(int slot) { return flatbuffers::FieldIndexToOffset(voffset_t(slot)); }

// FlatBuffers can only start a table when everything that it refers to is complete, so its slots wait on a stack until
// it ends.
class Writer final : public SaveArchive {
 public:
  Bytes Run(const Visit& fields) {
    builder_.Finish(Build([&] { fields(*this); }));
    return Bytes(reinterpret_cast<const char*>(builder_.GetBufferPointer()), builder_.GetSize());
  }

  bool IsReading() const override { return false; }
  void operator()(int slot, int& value) override { slots_.push_back({slot, Kind::Int, uint32_t(value)}); }
  void operator()(int slot, bool& value) override { slots_.push_back({slot, Kind::Bool, value}); }
  void operator()(int slot, std::string& value) override {
    // An empty text takes no slot; Text() turns the missing one back into "".
    if (!value.empty()) Refer(slot, builder_.CreateString(value));
  }
  void operator()(int slot, std::vector<int>& values) override { Refer(slot, builder_.CreateVector(values)); }
  void operator()(int slot, std::vector<bool>& values) override { Refer(slot, builder_.CreateVector(values)); }
  void operator()(int slot, std::vector<std::string>& values) override {
    std::vector<Offset<flatbuffers::String>> texts;
    for (const std::string& text : values) texts.push_back(builder_.CreateString(text));
    Refer(slot, builder_.CreateVector(texts));
  }

 private:
  enum class Kind { Int, Bool, Offset };
  // `value` holds a number, a flag or an offset, as `kind` tells. Negative numbers survive the
  // cast to unsigned and back.
  struct Slot {
    int number;
    Kind kind;
    uint32_t value;
  };

  void Table(int slot, const std::function<void()>& fields) override { Refer(slot, Build(fields)); }

  void Tables(int slot, size_t count, const std::function<void(size_t)>& fields) override {
    std::vector<Offset<void>> tables(count);
    for (size_t i = 0; i < count; ++i) tables[i] = Build([&] { fields(i); });
    Refer(slot, builder_.CreateVector(tables));
  }

  template <class T>
  void Refer(int slot, Offset<T> offset) {
    slots_.push_back({slot, Kind::Offset, offset.o});
  }

  Offset<void> Build(const auto& fields) {
    // Slots below `first` belong to outer tables that are still waiting. Inner calls of Build
    // during fields() remove their own slots before they return, so what lies above `first`
    // afterwards is this table's. An index is kept because the vector may move as it grows.
    const size_t first = slots_.size();
    fields();
    const uoffset_t start = builder_.StartTable();
    for (const auto [number, kind, value] : std::span(slots_).subspan(first)) {
      // Values equal to the default, 0, aren't stored. Scalar() passes the same default when
      // reading, so the two must agree.
      if (kind == Kind::Int) builder_.AddElement<int32_t>(FieldOf(number), int32_t(value), 0);
      if (kind == Kind::Bool) builder_.AddElement<uint8_t>(FieldOf(number), uint8_t(value), 0);
      if (kind == Kind::Offset) builder_.AddOffset(FieldOf(number), Offset<void>(value));
    }
    slots_.resize(first);
    return builder_.EndTable(start);
  }

  flatbuffers::FlatBufferBuilder builder_{1024};
  std::vector<Slot> slots_;
};

class Reader final : public SaveArchive {
 public:
  // The verifier points into bytes_ and left_ takes its size, so bytes_ must stay declared before
  // both.
  explicit Reader(std::string_view bytes)
      : bytes_(Sized(bytes)), verifier_(reinterpret_cast<const uint8_t*>(bytes_.data()), bytes_.size()) {}

  void Run(const Visit& fields) {
    Check(verifier_.VerifyOffset(0) != 0);
    Enter(flatbuffers::GetRoot<flatbuffers::Table>(bytes_.data()), [&] { fields(*this); });
  }

  bool IsReading() const override { return true; }
  void operator()(int slot, int& value) override { value = Scalar<int32_t>(slot); }
  void operator()(int slot, bool& value) override { value = Scalar<uint8_t>(slot) != 0; }
  void operator()(int slot, std::string& value) override { value = Text(Pointer<flatbuffers::String>(slot)); }
  void operator()(int slot, std::vector<int>& values) override { Numbers<int32_t>(slot, values); }
  void operator()(int slot, std::vector<bool>& values) override { Numbers<uint8_t>(slot, values); }
  void operator()(int slot, std::vector<std::string>& values) override {
    values.clear();
    if (const auto* texts = List<Offset<flatbuffers::String>>(slot))
      for (const flatbuffers::String* text : *texts) values.push_back(Text(text));
  }

 private:
  // Four bytes for the offset of the root, four for an empty vtable and four for the table's link
  // to it.
  static constexpr size_t leastBytes = 12;      // the size of a table without slots
  static constexpr size_t mostBytes = 1 << 20;  // a long run needs a hundredth of this

  static std::string_view Sized(std::string_view bytes) {
    if (bytes.size() < leastBytes || bytes.size() > mostBytes) throw BadSave("no save has this size");
    return bytes;
  }

  static void Check(bool isSound) {
    if (!isSound) throw BadSave("the save is damaged");
  }

  // Tables and lists may be shared, so a small file could describe endless work.
  void Spend(size_t elements) {
    // The budget starts at the size of the file. An element takes at least one byte, so a save
    // that shares nothing stays within it. Checking before subtracting keeps the unsigned number
    // from wrapping.
    Check(elements <= left_);
    left_ -= elements;
  }

  template <class T>
  T Scalar(int slot) {
    if (!table_) return 0;
    Check(table_->VerifyField<T>(verifier_, FieldOf(slot), sizeof(T)));
    return table_->GetField<T>(FieldOf(slot), 0);
  }

  template <class T>
  const T* Pointer(int slot) {
    if (!table_) return nullptr;
    Check(table_->VerifyOffset(verifier_, FieldOf(slot)));
    return table_->GetPointer<const T*>(FieldOf(slot));
  }

  template <class Element>
  const Vector<Element>* List(int slot) {
    const auto* list = Pointer<Vector<Element>>(slot);
    // The verifier accepts null, so a missing list passes and costs nothing.
    Check(verifier_.VerifyVector(list));
    Spend(list ? list->size() : 0);
    return list;
  }

  template <class Stored, class T>
  void Numbers(int slot, std::vector<T>& values) {
    values.clear();
    if (const auto* list = List<Stored>(slot)) values.assign(list->data(), list->data() + list->size());
  }

  std::string Text(const flatbuffers::String* text) {
    Check(verifier_.VerifyString(text));
    Spend(text ? text->size() : 0);
    return text ? text->str() : "";
  }

  // Makes `table` the one that slots refer to while `fields` runs, then returns to the outer one.
  // With null, for a missing sub-table, `fields` still runs and sets its values to zero or empty.
  // After an exception table_ isn't restored, but Read then discards the Reader.
  void Enter(const flatbuffers::Table* table, const auto& fields) {
    Check(!table || table->VerifyTableStart(verifier_));
    const flatbuffers::Table* outer = std::exchange(table_, table);
    fields();
    table_ = outer;
    // Undoes the nesting depth counted by VerifyTableStart, which wasn't called for null. Without
    // it, tables side by side would add up to the depth limit.
    if (table) verifier_.EndTable();
  }

  void Table(int slot, const std::function<void()>& fields) override {
    Enter(Pointer<flatbuffers::Table>(slot), fields);
  }

  // The count passed in is ignored, as the stored list decides. `fields` must therefore make room
  // for element `i` itself.
  void Tables(int slot, size_t, const std::function<void(size_t)>& fields) override {
    if (const auto* tables = List<Offset<flatbuffers::Table>>(slot))
      for (uoffset_t i = 0; i < tables->size(); ++i) Enter(tables->Get(i), [&] { fields(i); });
  }

  const Bytes bytes_;  // a copy, since it must be aligned
  flatbuffers::Verifier verifier_;
  const flatbuffers::Table* table_ = nullptr;
  size_t left_ = bytes_.size();
};

}  // namespace

Bytes SaveArchive::Write(const Visit& fields) { return Writer().Run(fields); }
// BadSave can come after some values were already assigned, so a caller should read into a fresh
// record and drop it on failure.
void SaveArchive::Read(std::string_view bytes, const Visit& fields) { Reader(bytes).Run(fields); }

}  // namespace Ikusei
