/*
 * Turns MessagePack bytes into values and back, and wraps whole messages in LZ4. The Take methods
 * read a head, check its kind and cut the payload off rest_; the first fault empties rest_, so
 * later reads find nothing. Writer appends heads and payloads to bytes, and after an array or map
 * head the caller has to put exactly as many values as it announced. Compress writes a single
 * block, while Decompress also takes a list of blocks.
 */
#include "core/formats/message_pack.h"

#include <fmt/core.h>

#include <bit>

#include "core/formats/compression.h"

namespace MessagePack {

namespace {

constexpr size_t mostElements = 1 << 20;  // of one array or map; no file of the game comes near
// Type 99 holds an unpacked length and one LZ4 block. Type 98 holds the unpacked lengths of the
// blocks that follow it in an array.
constexpr int8_t timestampType = -1, blockType = 99, blockListType = 98;

constexpr DateTime epoch(621'355'968'000'000'000);  // 1970
constexpr int64_t tick = 100;                       // nanoseconds

// Both sides are divided before subtracting, so a date before 1970 rounds down: half a second
// before it gives -1, and PutDate adds the other half second as nanoseconds.
int64_t Seconds(DateTime date) {
  return date.Ticks() / TimeSpan::ticksPerSecond - epoch.Ticks() / TimeSpan::ticksPerSecond;
}

// The types of values. Each covers several first bytes, which differ in the length of the number that follows.
enum class Kind { Nil, Bool, Signed, Unsigned, Float, Text, Array, Map, Extension, Invalid };

}  // namespace

// A value's type, and the number that its first bytes hold: the value itself, a length or a count.
struct Reader::Head {
  Kind kind = Kind::Invalid;
  // For Signed these are the bits of an int64_t, for Float those of a double, whatever width the
  // input had.
  uint64_t number = 0;
};

// Only the first fault is kept, since later ones merely follow from it. The position has to be
// computed before rest_ is cleared, and it counts the bytes already taken: a wrong type in the
// very first byte is reported at byte 1.
void Reader::Fail(std::string_view reason) {
  if (!fault_.empty()) return;
  fault_ = fmt::format("byte {}: {}", rest_.data() - begin_, reason);
  rest_ = {};
}

std::string_view Reader::TakeBytes(size_t count) {
  if (count > rest_.size()) {
    Fail("the data ends too early");
    return {};
  }
  const std::string_view bytes = rest_.substr(0, count);
  rest_.remove_prefix(count);
  return bytes;
}

// Gives 0 if the bytes run out, with the fault set by TakeBytes.
uint64_t Reader::TakeBigEndian(size_t width) {
  uint64_t value = 0;
  for (const char byte : TakeBytes(width)) value = value << 8 | uint8_t(byte);
  return value;
}

Reader::Head Reader::TakeHead() {
  const std::string_view first = TakeBytes(1);
  if (first.empty()) return {};
  const uint8_t byte = uint8_t(first[0]);
  // Up to 0xbf and from 0xe0 on, the type and a small number share one byte: 0x93 is an array of
  // 3, 0xa5 a text of 5 bytes, 0xff the number -1.
  if (byte < 0x80) return {Kind::Unsigned, byte};
  if (byte < 0x90) return {Kind::Map, uint64_t(byte & 0x0f)};
  if (byte < 0xa0) return {Kind::Array, uint64_t(byte & 0x0f)};
  if (byte < 0xc0) return {Kind::Text, uint64_t(byte & 0x1f)};
  if (byte >= 0xe0) return {Kind::Signed, uint64_t(int64_t(int8_t(byte)))};

  struct Family {
    Kind kind;
    uint8_t width;  // of the number that follows
  };
  // Indexed by the first byte minus 0xc0, so the order matters. Binary data (0xc4 to 0xc6) counts
  // as Text, which lets TakeText read both.
  static constexpr Family families[] = {
      {Kind::Nil, 0},       {Kind::Invalid, 0},   {Kind::Bool, 0},      {Kind::Bool, 0},      {Kind::Text, 1},
      {Kind::Text, 2},      {Kind::Text, 4},      {Kind::Extension, 1}, {Kind::Extension, 2}, {Kind::Extension, 4},
      {Kind::Float, 4},     {Kind::Float, 8},     {Kind::Unsigned, 1},  {Kind::Unsigned, 2},  {Kind::Unsigned, 4},
      {Kind::Unsigned, 8},  {Kind::Signed, 1},    {Kind::Signed, 2},    {Kind::Signed, 4},    {Kind::Signed, 8},
      {Kind::Extension, 0}, {Kind::Extension, 0}, {Kind::Extension, 0}, {Kind::Extension, 0}, {Kind::Extension, 0},
      {Kind::Text, 1},      {Kind::Text, 2},      {Kind::Text, 4},      {Kind::Array, 2},     {Kind::Array, 4},
      {Kind::Map, 2},       {Kind::Map, 4}};
  const auto [kind, width] = families[byte - 0xc0];
  const uint64_t number = TakeBigEndian(width);
  switch (kind) {
    case Kind::Bool:
      return {kind, byte == 0xc3};
    case Kind::Signed:
      // Moves the sign bit to the top and back down to extend it: 0xfe of width 1 becomes -2.
      // Signed entries need a width above 0, or the shift would be by 64.
      return {kind, uint64_t(int64_t(number << (64 - width * 8)) >> (64 - width * 8))};
    case Kind::Float:
      return {kind, width == 8 ? number : std::bit_cast<uint64_t>(double(std::bit_cast<float>(uint32_t(number))))};
    case Kind::Extension:
      // The five fixed sizes are powers of two: 0xd4 means 1 byte, 0xd6 means 4 and 0xd8 means 16.
      return {kind, width == 0 ? 1ull << (byte - 0xd4) : number};
    default:
      return {kind, number};
  }
}

// Returns the count, or fails if so many elements don't fit into the remaining bytes. So a few bytes never allocate
// much.
size_t Reader::TakeCount(size_t count, size_t bytesEach) {
  // An element takes at least one byte and a pair two, so a count of 1,000,000 with 10 bytes left
  // fails before the caller reserves memory.
  if (count <= std::min(mostElements, rest_.size() / bytesEach)) return count;
  Fail(fmt::format("a count of {} is too much", count));
  return 0;
}

// Takes nothing if another value stands here, so the caller can go on to read that value.
bool Reader::TakeNil() {
  if (!rest_.starts_with('\xc0')) return false;
  rest_.remove_prefix(1);
  return true;
}

bool Reader::TakeBool() {
  const Head head = TakeHead();
  if (head.kind != Kind::Bool) Fail("not a flag");
  return head.kind == Kind::Bool && head.number != 0;
}

int64_t Reader::TakeInteger(int64_t lowest, int64_t highest) {
  const Head head = TakeHead();
  const int64_t value = int64_t(head.number);
  // An unsigned number of 2^63 or more turns negative in the cast and is refused here.
  const bool fits = head.kind == Kind::Signed || (head.kind == Kind::Unsigned && value >= 0);
  if (fits && value >= lowest && value <= highest) return value;
  Fail("not an integer in range");
  return 0;
}

double Reader::TakeNumber() {
  const Head head = TakeHead();
  if (head.kind == Kind::Float) return std::bit_cast<double>(head.number);
  if (head.kind == Kind::Signed) return double(int64_t(head.number));
  if (head.kind == Kind::Unsigned) return double(head.number);
  Fail("not a number");
  return 0;
}

// The result points into the input and lives no longer than it.
std::string_view Reader::TakeText() {
  const Head head = TakeHead();
  if (head.kind == Kind::Text) return TakeBytes(head.number);
  if (head.kind != Kind::Nil) Fail("not a text");
  return {};
}

size_t Reader::TakeArray() {
  const Head head = TakeHead();
  if (head.kind == Kind::Array) return TakeCount(head.number, 1);
  if (head.kind != Kind::Nil) Fail("not an array");
  return 0;
}

size_t Reader::TakeMap() {
  const Head head = TakeHead();
  if (head.kind == Kind::Map) return TakeCount(head.number, 2);
  if (head.kind != Kind::Nil) Fail("not a map");
  return 0;
}

Extension Reader::TakeExtension() {
  const Head head = TakeHead();
  if (head.kind != Kind::Extension) {
    Fail("not an extension value");
    return {};
  }
  // The type byte stands between the length and the data, and the length doesn't count it.
  const auto type = int8_t(TakeBigEndian(1));
  return {type, TakeBytes(head.number)};
}

DateTime Reader::TakeDate() {
  const auto [type, data] = TakeExtension();
  Reader fields(data);
  int64_t seconds = 0;
  uint64_t nanoseconds = 0;
  if (data.size() == 4) {
    seconds = int64_t(fields.TakeBigEndian(4));
  } else if (data.size() == 8) {
    // The upper 30 bits are nanoseconds, the lower 34 seconds. 30 bits can hold more than a
    // second's worth, hence the check below 1,000,000,000.
    const uint64_t both = fields.TakeBigEndian(8);
    seconds = int64_t(both & ((1ull << 34) - 1));
    nanoseconds = both >> 34;
  } else if (data.size() == 12) {
    nanoseconds = fields.TakeBigEndian(4);
    seconds = int64_t(fields.TakeBigEndian(8));
  }
  // The range is checked before the seconds are multiplied into ticks, which could overflow
  // otherwise. After a failed TakeExtension the type is 0, so this fails as well.
  const bool isDate = type == timestampType && nanoseconds < 1'000'000'000 &&
                      (data.size() == 4 || data.size() == 8 || data.size() == 12) &&
                      seconds >= Seconds(DateTime::Min) && seconds <= Seconds(DateTime::Max);
  if (isDate) return DateTime(epoch.Ticks() + seconds * TimeSpan::ticksPerSecond + int64_t(nanoseconds) / tick);
  Fail("not a date");
  return {};
}

// For [1, [2, 3]] the count after each head is 2, 1, 2, 1, 0. Counts needn't pass TakeCount, as
// nothing is allocated and a false one ends in a fault when the bytes run out.
void Reader::Skip() {
  // A running count instead of recursion: no nesting is too deep.
  for (uint64_t left = 1; left > 0 && fault_.empty(); --left) {
    const Head head = TakeHead();
    if (head.kind == Kind::Text) TakeBytes(head.number);
    if (head.kind == Kind::Extension) TakeBytes(head.number + 1);
    if (head.kind == Kind::Array) left += head.number;
    if (head.kind == Kind::Map) left += head.number * 2;
    if (head.kind == Kind::Invalid) Fail("not a MessagePack value");
  }
}

void Writer::PutBigEndian(uint64_t value, size_t width) {
  while (width-- > 0) bytes.push_back(char(value >> (width * 8)));
}

void Writer::PutHead(uint8_t firstByte, uint64_t value, size_t width) {
  bytes.push_back(char(firstByte));
  PutBigEndian(value, width);
}

void Writer::PutNil() { PutHead(0xc0, 0, 0); }
void Writer::PutBool(bool value) { PutHead(value ? 0xc3 : 0xc2, 0, 0); }
void Writer::PutFloat(float value) { PutHead(0xca, std::bit_cast<uint32_t>(value), 4); }

void Writer::PutInteger(int64_t value) {
  if (value >= -32 && value < 128) return PutHead(uint8_t(value), 0, 0);
  const bool negative = value < 0;
  // The power selects 1, 2 or 4 bytes and the matching first byte: 200 becomes 0xcc 0xc8, and -200
  // needs two bytes, 0xd1 0xff 0x38.
  for (const int power : {0, 1, 2}) {
    const int bits = 8 << power;
    if (negative ? value >= -(1ll << (bits - 1)) : value < 1ll << bits)
      return PutHead(uint8_t((negative ? 0xd0 : 0xcc) + power), uint64_t(value), size_t(bits / 8));
  }
  PutHead(negative ? 0xd3 : 0xcf, uint64_t(value), 8);
}

void Writer::PutText(std::string_view text) {
  const size_t size = text.size();
  if (size < 32)
    PutHead(uint8_t(0xa0 | size), 0, 0);
  else if (size <= UINT8_MAX)
    PutHead(0xd9, size, 1);
  else if (size <= UINT16_MAX)
    PutHead(0xda, size, 2);
  else
    PutHead(0xdb, size, 4);
  bytes += text;
}

// Unlike text, binary data has no form with the length inside the first byte.
void Writer::PutBinary(std::string_view data) {
  const size_t size = data.size();
  if (size <= UINT8_MAX)
    PutHead(0xc4, size, 1);
  else if (size <= UINT16_MAX)
    PutHead(0xc5, size, 2);
  else
    PutHead(0xc6, size, 4);
  bytes += data;
}

void Writer::PutArray(size_t count) {
  if (count < 16)
    PutHead(uint8_t(0x90 | count), 0, 0);
  else
    count <= UINT16_MAX ? PutHead(0xdc, count, 2) : PutHead(0xdd, count, 4);
}

void Writer::PutMap(size_t pairs) {
  if (pairs < 16)
    PutHead(uint8_t(0x80 | pairs), 0, 0);
  else
    pairs <= UINT16_MAX ? PutHead(0xde, pairs, 2) : PutHead(0xdf, pairs, 4);
}

void Writer::PutExtension(Extension extension) {
  const size_t size = extension.data.size();
  // Sizes 1, 2, 4, 8 and 16 need no length: 4 has two trailing zero bits and gives 0xd6. An empty
  // extension isn't a power of two and takes the form with a length.
  if (size <= 16 && std::has_single_bit(size))
    PutHead(uint8_t(0xd4 + std::countr_zero(size)), 0, 0);
  else if (size <= UINT8_MAX)
    PutHead(0xc7, size, 1);
  else
    size <= UINT16_MAX ? PutHead(0xc8, size, 2) : PutHead(0xc9, size, 4);
  bytes.push_back(char(extension.type));
  bytes += extension.data;
}

void Writer::PutDate(DateTime date) {
  const int64_t seconds = Seconds(date);
  const auto nanoseconds = uint64_t(date.Ticks() % TimeSpan::ticksPerSecond * tick);
  Writer fields;
  // The shorter forms have 34 unsigned bits for seconds; earlier and later dates need the 12 bytes
  // with signed seconds.
  if (seconds < 0 || seconds >> 34 != 0) {
    fields.PutBigEndian(nanoseconds, 4);
    fields.PutBigEndian(uint64_t(seconds), 8);
  } else {
    const uint64_t both = nanoseconds << 34 | uint64_t(seconds);
    // Four bytes suffice only if the nanoseconds are 0, as they begin at bit 34, and the seconds
    // fit into 32 bits.
    fields.PutBigEndian(both, both <= UINT32_MAX ? 4 : 8);
  }
  PutExtension({timestampType, fields.bytes});
}

namespace {

constexpr size_t leastCompressed = 64;

// The block has no end mark of its own here: whatever follows the length is LZ4 data.
OrError<Bytes> DecompressBlock(std::string_view payload) {
  Reader length(payload);
  const auto size = size_t(length.TakeInteger(0, INT32_MAX));
  return length.Fault().empty() ? Lz4::Unpack(length.Rest(), size) : std::unexpected(length.Fault());
}

OrError<Bytes> DecompressBlocks(Reader& blocks, size_t count, std::string_view lengths) {
  Bytes data;
  for (Reader length(lengths); count > 0; --count) {
    const OrError<Bytes> part = Lz4::Unpack(blocks.TakeText(), size_t(length.TakeInteger(0, INT32_MAX)));
    if (!part) return part;
    if (!blocks.Fault().empty()) return std::unexpected(blocks.Fault());
    data += *part;
    // Lz4::Unpack limits each part alone, this limits their sum.
    if (data.size() > defaultUnpackLimit) return std::unexpected("longer than allowed");
  }
  return data;
}

}  // namespace

Bytes Compress(std::string_view data) {
  if (data.size() < leastCompressed) return Bytes(data);
  Writer payload, whole;
  // The length is written as a 32-bit integer even if it is small: 300 bytes give 0xd2 0x00 0x00
  // 0x01 0x2c.
  payload.bytes = {'\xd2', char(data.size() >> 24), char(data.size() >> 16), char(data.size() >> 8), char(data.size())};
  payload.bytes += Lz4::Pack(data);
  whole.PutExtension({blockType, payload.bytes});
  return std::move(whole.bytes);
}

OrError<Bytes> Decompress(std::string_view data) {
  Reader reader(data);
  const Extension block = reader.TakeExtension();
  if (reader.Fault().empty() && block.type == blockType) return DecompressBlock(block.data);

  // Begins again at the first byte, since the attempt above has consumed some. Faults of either
  // reader don't reach the caller; they just mean that the data isn't in that form.
  Reader list(data);
  const size_t blocks = list.TakeArray();
  const Extension lengths = list.TakeExtension();
  if (!list.Fault().empty() || blocks == 0 || lengths.type != blockListType) return Bytes(data);
  // The lengths are themselves an element of the array, so one block fewer follows. The test for 0
  // above keeps this subtraction from wrapping.
  return DecompressBlocks(list, blocks - 1, lengths.data);
}

}  // namespace MessagePack
