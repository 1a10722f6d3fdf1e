/*
 * Converts a stored collection from an older binary format into MessagePack. Stream reads the
 * whole input into objects that are known by their ids; Converter then starts at the root, follows
 * the references and writes lists, dictionaries and plain values. Names and texts are views into
 * the input, which must outlive both. Whatever doesn't fit throws a Fault, and ReadFormerStream
 * turns that into an error. Input may be damaged, so sizes, counts and depth are checked on the
 * way.
 */
#include "util/storage/former_stream.h"

#include <cstring>
#include <deque>
#include <unordered_map>
#include <variant>

#include "core/formats/message_pack.h"

namespace {

struct Fault {
  std::string_view reason;
};

constexpr int deepest = 8;  // no collection was ever nested as deep

// ---- what a stream is made of

enum class RecordKind : uint8_t {
  Header = 0,
  ObjectOfKnownClass = 1,
  SystemObject = 4,
  Object = 5,
  Text = 6,
  List = 7,
  Reference = 9,
  Null = 10,
  End = 11,
  Library = 12,
  NumberList = 15,
};
// The values are the bytes of the format, so the order must stay. Number is 0 and thus the kind of
// a Member for which none is given, which the reading of number lists uses.
enum class MemberKind : uint8_t { Number, Text, Any, SystemClass, Class, AnyList, TextList, NumberList };
enum class NumberKind : uint8_t { Int32 = 8, Single = 11 };

struct Member {
  std::string_view name;
  MemberKind kind{};
  NumberKind number{};  // the type of the number, or of a list's numbers
};
using Members = std::vector<Member>;

struct StoredObject;
struct Reference {
  int32_t id;
};
using Value = std::variant<std::monostate, int32_t, float, std::string_view, Reference, const StoredObject*>;

struct StoredObject {
  // Shared, because later objects of the same class refer to it instead of repeating it.
  std::shared_ptr<const Members> type;  // null for a list
  // In the order of the type's members, so that an index into one fits the other.
  std::vector<Value> values;
};

// ---- reading

class Stream {
 public:
  explicit Stream(std::string_view data) : rest_(data) {
    if (Take<RecordKind>() != RecordKind::Header) throw Fault{"it has no header"};
    // The header gives only the root's id; its object is among the records that follow.
    root_ = Reference{Take<int32_t>()};
    Take(12);  // versions
    while (!rest_.starts_with(char(RecordKind::End))) TakeRecord(0);
  }

  const Value& Root() const { return root_; }
  // References may point to records that come later, so those in values are resolved after
  // reading. One step is enough, as known_ never holds a reference itself.
  const Value& Resolve(const Value& value) const {
    const auto* reference = std::get_if<Reference>(&value);
    if (!reference) return value;
    const auto found = known_.find(reference->id);
    return found == known_.end() ? throw Fault{"a reference leads nowhere"} : found->second;
  }

 private:
  std::string_view Take(size_t size) {
    // All reading passes through here, so this one check keeps it within the input.
    if (size > rest_.size()) throw Fault{"it ends too early"};
    const auto taken = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return taken;
  }
  template <class T>
  T Take() {
    T value;
    // Copied, because a number in the stream may lie at an address that isn't aligned for its
    // type.
    std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    return value;
  }
  std::string_view TakeText() {  // reads a text, which begins with its length, seven bits in each byte
    size_t length = 0;
    for (int shift = 0; shift < 32; shift += 7) {
      const auto byte = Take<uint8_t>();
      // The lowest seven bits come first, and a byte of 128 or more announces another: 172, 2
      // gives 44 + (2 << 7) = 300.
      length |= size_t(byte & 127) << shift;
      if (byte < 128) return Take(length);
    }
    throw Fault{"a text is too long"};
  }
  size_t TakeCount() {  // the number of following elements, each of which takes a byte or more
    const auto count = Take<uint32_t>();
    // Checked before anything is allocated, so that a damaged count can't ask for more elements
    // than there are bytes left.
    return count <= rest_.size() ? count : throw Fault{"it ends too early"};
  }

  Value TakeNumber(NumberKind kind) {
    if (kind == NumberKind::Int32) return Take<int32_t>();
    if (kind == NumberKind::Single) return Take<float>();
    throw Fault{"it has numbers of another kind"};
  }
  Value TakeMember(const Member& member, int depth) {
    return member.kind == MemberKind::Number ? TakeNumber(member.number) : TakeRecord(depth + 1);
  }

  void TakeDetails(Member& member) {
    using enum MemberKind;
    if (member.kind == Number || member.kind == NumberList) member.number = Take<NumberKind>();
    if (member.kind == SystemClass || member.kind == Class) TakeText();
    if (member.kind == Class) Take<int32_t>();  // the library of that class
  }
  std::shared_ptr<const Members> TakeClass() {
    TakeText();  // its name
    const auto type = std::make_shared<Members>(TakeCount());
    // The stream stores a class by columns: all the names, then all the kinds, then the details of
    // those kinds that have some. Hence three loops that can't be merged.
    for (Member& member : *type) member.name = TakeText();
    for (Member& member : *type) member.kind = Take<MemberKind>();
    for (Member& member : *type) TakeDetails(member);
    return type;
  }
  std::shared_ptr<const Members> ClassOf(int32_t id) const {
    // The id is that of an object read earlier, whose class is used again. Unlike other
    // references, it can't point forward.
    const auto* const* object = std::get_if<const StoredObject*>(&Resolve(Reference{id}));
    return object && (*object)->type ? (*object)->type : throw Fault{"a class is missing"};
  }

  Value TakeObject(int32_t id, std::shared_ptr<const Members> type, int depth) {
    StoredObject& object = objects_.emplace_back(std::move(type));
    // Entered before its members are read, because a nested object may already refer to this one's
    // class.
    known_[id] = &object;
    for (const Member& member : *object.type) object.values.push_back(TakeMember(member, depth));
    return &object;
  }
  Value TakeList(int32_t id, size_t count, const Member& item, int depth) {
    StoredObject& list = objects_.emplace_back();
    known_[id] = &list;
    for (size_t i = 0; i < count; ++i) list.values.push_back(TakeMember(item, depth));
    return &list;
  }

  Value TakeRecord(int depth) {
    // Reading is recursive, so the limit also keeps damaged input from exhausting the stack.
    if (depth > deepest) throw Fault{"it is nested too deeply"};
    auto kind = Take<RecordKind>();
    // Library records may precede any record; nothing in them is needed here.
    for (; kind == RecordKind::Library; kind = Take<RecordKind>()) {
      Take<int32_t>();
      TakeText();
    }
    // Null is the one kind handled below that has no id, so it must return before the id is read.
    if (kind == RecordKind::Null) return {};
    const auto id = Take<int32_t>();
    switch (kind) {
      case RecordKind::Reference:
        return Reference{id};
      case RecordKind::Text:
        return known_[id] = TakeText();
      case RecordKind::ObjectOfKnownClass:
        return TakeObject(id, ClassOf(Take<int32_t>()), depth);
      case RecordKind::SystemObject:
        return TakeObject(id, TakeClass(), depth);
      case RecordKind::Object: {
        // Taken in a statement of its own, because the library's id follows the class in the
        // stream and the order in which arguments are evaluated isn't fixed.
        auto type = TakeClass();
        Take<int32_t>();  // its library
        return TakeObject(id, std::move(type), depth);
      }
      case RecordKind::NumberList: {
        const size_t count = TakeCount();
        return TakeList(id, count, {.number = Take<NumberKind>()}, depth);
      }
      case RecordKind::List: {
        // Accepts only the plain kind of array, with a single dimension.
        if (Take<uint8_t>() != 0 || Take<int32_t>() != 1) throw Fault{"it has tables"};
        const size_t count = TakeCount();
        // Items are described like a member without a name, so TakeMember can read them as well.
        Member item{.kind = Take<MemberKind>()};
        TakeDetails(item);
        return TakeList(id, count, item, depth);
      }
      default:
        throw Fault{"it has records of another kind"};
    }
  }

  std::string_view rest_;
  Value root_;
  std::unordered_map<int32_t, Value> known_;  // objects and texts by their id
  // A deque keeps its elements in place as it grows. The pointers in known_ and in values, and the
  // references held while nested records are read, depend on that.
  std::deque<StoredObject> objects_;
};

// ---- writing

class Converter {
 public:
  Converter(const Stream& stream, size_t limit) : stream_(stream), limit_(limit) {}

  void Write(const Value& from, int depth = 0) {
    // The depth stops an object that leads back to itself. The size stops objects that are
    // referred to many times, since each reference writes them out in full and the output could
    // multiply.
    if (depth > deepest || to.bytes.size() > limit_) throw Fault{"it contains itself"};
    const Value& value = stream_.Resolve(from);
    if (const auto* number = std::get_if<int32_t>(&value)) return to.PutInteger(*number);
    if (const auto* number = std::get_if<float>(&value)) return to.PutFloat(*number);
    if (const auto* text = std::get_if<std::string_view>(&value)) return to.PutText(*text);
    if (const auto* object = std::get_if<const StoredObject*>(&value)) return WriteObject(**object, depth + 1);
    to.PutNil();
  }

  MessagePack::Writer to;

 private:
  void WriteObject(const StoredObject& object, int depth) {
    if (const Value* number = Find(object, "value__")) return Write(*number, depth);  // an enumeration holds its number
    // The sort of collection is recognised by the names of its members.
    if (const Value* items = Find(object, "_items")) return WriteList(ListIn(*items), Find(object, "_size"), depth);
    if (!Find(object, "HashSize")) throw Fault{"it is neither a list nor a dictionary"};
    const Value* pairs = Find(object, "KeyValuePairs");  // missing in a dictionary that was never filled
    WriteDictionary(pairs ? ListIn(*pairs) : std::span<const Value>(), depth);
  }

  // `room` is the list's whole capacity, of which the first `size` items are used.
  void WriteList(std::span<const Value> room, const Value* size, int depth) {
    const auto* count = size ? std::get_if<int32_t>(size) : nullptr;
    // Of a capacity of 8 with a size of 3, only the first 3 items are written. A size beyond the
    // capacity would read past the end.
    if (!count || *count < 0 || size_t(*count) > room.size()) throw Fault{"a list has a wrong size"};
    to.PutArray(*count);
    for (const Value& item : room.first(*count)) Write(item, depth);
  }

  void WriteDictionary(std::span<const Value> pairs, int depth) {
    to.PutMap(pairs.size());
    for (const Value& pair : pairs)
      for (const std::string_view part : {"key", "value"}) {
        // A pair is an object with these two members; a MessagePack map wants each key directly
        // before its value.
        const Value* value = Find(ObjectIn(pair), part);
        value ? Write(*value, depth) : throw Fault{"an entry is incomplete"};
      }
  }

  const StoredObject& ObjectIn(const Value& value) const {
    const auto* object = std::get_if<const StoredObject*>(&stream_.Resolve(value));
    return object ? **object : throw Fault{"an object is missing"};
  }
  std::span<const Value> ListIn(const Value& value) const { return ObjectIn(value).values; }
  static const Value* Find(const StoredObject& object, std::string_view member) {
    if (!object.type) return nullptr;
    const auto found = std::ranges::find(*object.type, member, &Member::name);
    // The position among the type's members is also the position of the value.
    return found == object.type->end() ? nullptr : &object.values[found - object.type->begin()];
  }

  const Stream& stream_;
  const size_t limit_;
};

}  // namespace

// No MessagePack collection begins with 0.
bool IsFormerStream(std::string_view data) { return data.starts_with('\0'); }

OrError<Bytes> ReadFormerStream(std::string_view data) try {
  const Stream stream(data);
  // A large int32 takes 4 bytes in the stream but 5 in MessagePack, so 100 of them grow from 400
  // to 500 bytes, well within twice the size.
  Converter converter(stream, 2 * data.size());  // MessagePack is shorter, but for lists of large numbers
  converter.Write(stream.Root());
  return std::move(converter.to.bytes);
} catch (const Fault& fault) {
  return std::unexpected(fmt::format("the former stream can't be read: {}", fault.reason));
}
