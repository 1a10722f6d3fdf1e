// MessagePack, as the game's files use it: a record is an array whose elements have fixed places.
//
// A record type names its fields once, in order, and can then be read and written:
//   struct Info {
//     std::string name;
//     int32_t version = 0;
//     static constexpr auto places = std::tuple(&Info::name, &Info::version);
//   };
// Reading skips elements beyond the last place and leaves fields without an element at their defaults.
#pragma once

#include <concepts>
#include <cstring>
#include <limits>
#include <tuple>

#include "core/date_time.h"
#include "core/formats/bytes.h"
#include "core/ordered_map.h"

namespace MessagePack {

struct Extension {
  int8_t type = 0;
  std::string_view data;
};

// Data that is written as bytes, not as text.
struct Binary {
  std::string_view data;
};

// Stands in a record's places for an element that is written as nil and skipped when read.
constexpr struct Unused {
} unused;

// Reads one value after the other. After a fault every value reads as empty, so callers check Fault only once, at the
// end.
class Reader {
 public:
  explicit Reader(std::string_view data) : begin_(data.data()), rest_(data) {}

  bool TakeNil();  // whether a nil stood here
  bool TakeBool();
  int64_t TakeInteger(int64_t lowest, int64_t highest);
  double TakeNumber();
  std::string_view TakeText();  // text or binary; nil is empty
  size_t TakeArray();           // the number of elements that follow; nil is an empty array
  size_t TakeMap();             // the number of pairs that follow
  Extension TakeExtension();
  DateTime TakeDate();
  void Skip();

  std::string_view Rest() const { return rest_; }

  void Fail(std::string_view reason);
  const std::string& Fault() const { return fault_; }  // empty while all is well

 private:
  struct Head;
  Head TakeHead();
  std::string_view TakeBytes(size_t count);
  uint64_t TakeBigEndian(size_t width);
  size_t TakeCount(size_t count, size_t bytesEach);

  const char* begin_;
  std::string_view rest_;
  std::string fault_;
};

class Writer {
 public:
  void PutNil();
  void PutBool(bool value);
  void PutInteger(int64_t value);
  void PutFloat(float value);
  void PutText(std::string_view text);
  void PutBinary(std::string_view data);
  void PutArray(size_t count);
  void PutMap(size_t pairs);
  void PutExtension(Extension extension);
  void PutDate(DateTime date);

  Bytes bytes;

 private:
  void PutBigEndian(uint64_t value, size_t width);
  void PutHead(uint8_t firstByte, uint64_t value, size_t width);
};

template <class T>
concept Record = requires { T::places; };

inline void Read(Reader& reader, bool& value) { value = reader.TakeBool(); }
inline void Read(Reader& reader, float& value) { value = float(reader.TakeNumber()); }
inline void Read(Reader& reader, std::string& value) { value = reader.TakeText(); }
inline void Read(Reader& reader, std::string_view& value) { value = reader.TakeText(); }
inline void Read(Reader& reader, Binary& value) { value.data = reader.TakeText(); }
inline void Read(Reader& reader, DateTime& value) { value = reader.TakeDate(); }
inline void Read(Reader& reader, Unused) { reader.Skip(); }

inline void Write(Writer& writer, bool value) { writer.PutBool(value); }
inline void Write(Writer& writer, float value) { writer.PutFloat(value); }
inline void Write(Writer& writer, const std::string& value) { writer.PutText(value); }
inline void Write(Writer& writer, std::string_view value) { writer.PutText(value); }
inline void Write(Writer& writer, Binary value) { writer.PutBinary(value.data); }
inline void Write(Writer& writer, DateTime value) { writer.PutDate(value); }
inline void Write(Writer& writer, Unused) { writer.PutNil(); }

template <class T>
concept Integer = std::integral<T> && (std::is_signed_v<T> || sizeof(T) < sizeof(int64_t));

template <Integer T>
void Read(Reader& reader, T& value) {
  value = T(reader.TakeInteger(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
}
template <Integer T>
void Write(Writer& writer, T value) {
  writer.PutInteger(value);
}

template <class T>
  requires std::is_enum_v<T>
void Read(Reader& reader, T& value) {
  std::underlying_type_t<T> number;
  Read(reader, number);
  value = T(number);
}
template <class T>
  requires std::is_enum_v<T>
void Write(Writer& writer, T value) {
  writer.PutInteger(int64_t(value));
}

template <class T>
void Read(Reader& reader, std::optional<T>& value) {
  value.reset();
  if (!reader.TakeNil()) Read(reader, value.emplace());
}
template <class T>
void Write(Writer& writer, const std::optional<T>& value) {
  value ? Write(writer, *value) : writer.PutNil();
}

template <class T>
void Read(Reader& reader, std::vector<T>& values) {
  const size_t count = reader.TakeArray();
  values.clear();
  values.reserve(count);
  for (size_t i = 0; i < count && reader.Fault().empty(); ++i) {
    T value{};
    Read(reader, value);
    values.push_back(std::move(value));
  }
}
template <class T>
void Write(Writer& writer, const std::vector<T>& values) {
  writer.PutArray(values.size());
  for (const auto& value : values) Write(writer, value);
}

template <class K, class V>
void Read(Reader& reader, OrderedMap<K, V>& values) {
  values.clear();
  for (size_t left = reader.TakeMap(); left > 0 && reader.Fault().empty(); --left) {
    K key{};
    V value{};
    Read(reader, key);
    Read(reader, value);
    if (!values.Add(key, std::move(value))) reader.Fail("a key occurs twice");
  }
}
template <class K, class V>
void Write(Writer& writer, const OrderedMap<K, V>& values) {
  writer.PutMap(values.size());
  for (const auto& [key, value] : values) {
    Write(writer, key);
    Write(writer, value);
  }
}

template <Record T>
void Read(Reader& reader, T& record) {
  if (reader.TakeNil()) return reader.Fail("a record is missing");
  size_t left = reader.TakeArray();
  const auto take = [&](auto place) {
    if (left == 0) return;
    --left;
    if constexpr (std::is_same_v<decltype(place), Unused>)
      reader.Skip();
    else
      Read(reader, record.*place);
  };
  std::apply([&](auto... places) { (take(places), ...); }, T::places);
  while (left-- > 0) reader.Skip();
}
template <Record T>
void Write(Writer& writer, const T& record) {
  const auto put = [&](auto place) {
    if constexpr (std::is_same_v<decltype(place), Unused>)
      writer.PutNil();
    else
      Write(writer, record.*place);
  };
  writer.PutArray(std::tuple_size_v<decltype(T::places)>);
  std::apply([&](auto... places) { (put(places), ...); }, T::places);
}

// Reads a file that holds one value. Bytes after it are ignored.
template <class T>
OrError<T> Unpack(std::string_view data) {
  Reader reader(data);
  T value{};
  Read(reader, value);
  if (!reader.Fault().empty()) return std::unexpected(reader.Fault());
  return value;
}
template <class T>
Bytes Pack(const T& value) {
  Writer writer;
  Write(writer, value);
  return std::move(writer.bytes);
}

// Compress packs data with LZ4, unless it is too short to gain from it. Decompress returns uncompressed data unchanged.
Bytes Compress(std::string_view data);
OrError<Bytes> Decompress(std::string_view data);

}  // namespace MessagePack
