/*
 * Parses, holds, changes and writes JSON values. A Json is a variant whose lists and objects lie
 * behind shared pointers, so copies are cheap and Own separates them before a change. Parse lets
 * the library's parser send events to a Builder, which fills the tree in place; Write visits the
 * tree with a Writer. The getters are strict about types and throw errors that carry the value
 * where they arose, and the getters by name go through Read, which adds the member's name and
 * handles fallbacks. A value that was never set counts as an empty object when read, and becomes
 * an object or a list at the first Set or Add.
 */
#include "core/json.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "core/json_place.h"
#include "core/text.h"

namespace {

constexpr size_t maxDepth = 100;

// The names of the value's types for messages, in the order of the variant's alternatives.
constexpr const char* kinds[] = {"nothing",  "null",   "a flag", "an integer", "an integer beyond 64 bits",
                                 "a number", "a text", "a list", "an object"};

// Returns the content for writing. If other values share it, this one gets a copy first.
template <class T>
T& Own(std::shared_ptr<T>& content) {
  // The copy is shallow: nested lists and objects remain shared until they are changed themselves.
  if (content.use_count() > 1) content = std::make_shared<T>(*content);
  return *content;
}

}  // namespace

// Builds the value from the parser's events.
struct Json::Builder : nlohmann::json_sax<nlohmann::json> {
  explicit Builder(Json& root) : member_(&root) {}

  bool null() override { return Put(nullptr); }
  bool boolean(bool value) override { return Put(value); }
  bool number_integer(int64_t value) override { return Put(value); }
  bool number_unsigned(uint64_t value) override {
    // 9223372036854775807 still fits; one more is kept as its digits, so that writing it loses
    // nothing.
    return value <= INT64_MAX ? Put(int64_t(value)) : Put(Huge{std::to_string(value)});
  }
  bool number_float(double value, const std::string& text) override {
    // The parser also reports integers too large for 64 bits here. Without a point or an exponent
    // in the text, the digits are kept instead of a rounded double.
    return text.find_first_of(".eE") == text.npos ? Put(Huge{text}) : Put(value);
  }
  bool string(std::string& value) override { return Put(std::move(value)); }
  bool binary(binary_t&) override { return false; }

  bool start_array(size_t) override {
    auto items = std::make_shared<ItemList>();
    return Open({.items = items.get()}, items);
  }
  bool start_object(size_t) override {
    auto members = std::make_shared<MemberMap>();
    return Open({.members = members.get()}, members);
  }
  bool key(std::string& name) override {
    // The pointer is used by the very next value, before another key can be added and move the
    // members.
    member_ = &(*open_.back().members)[name];
    return true;
  }
  bool end_array() override { return Close(); }
  bool end_object() override { return Close(); }

  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& exception) override {
    error = exception.what();
    // If the marker isn't found, the position is the largest size_t, and min keeps the whole
    // message.
    error.resize(std::min(error.find("; last read"), error.size()));  // a reply's content belongs in no log
    return false;
  }

  // Stands unless parse_error replaces it: when Open returns false, the parser stops without
  // reporting an error.
  std::string error = "nested too deeply";

 private:
  struct Container {
    ItemList* items = nullptr;
    MemberMap* members = nullptr;
  };

  template <class T>
  bool Put(T&& value) {
    // An open list takes the value at its end; otherwise it goes to the member named last or, with
    // nothing open, to the root.
    Json& place = !open_.empty() && open_.back().items ? open_.back().items->emplace_back() : *member_;
    place.value_ = std::forward<T>(value);
    return true;
  }
  bool Open(Container container, auto value) {
    // 100 containers may be open at once; the 101st ends the parsing.
    if (open_.size() == maxDepth) return false;
    // Must come before the push, so that the container lands in its parent and not in itself.
    // `open_` points to the shared content, which stays in place when a parent list grows and
    // moves its items.
    Put(std::move(value));
    open_.push_back(container);
    return true;
  }
  bool Close() {
    open_.pop_back();
    return true;
  }

  std::vector<Container> open_;
  Json* member_;  // where the next value goes, unless a list is open
};

// Appends a value's text, with one overload for each alternative of the variant; lists and objects
// visit their items with the same writer.
struct Json::Writer {
  std::string text;

  // An unset value inside a list or object is written as an empty object; Write handles an unset
  // root itself.
  void operator()(std::monostate) { text += "{}"; }
  void operator()(std::nullptr_t) { text += "null"; }
  void operator()(bool value) { text += value ? "true" : "false"; }
  void operator()(int64_t value) { text += fmt::format_int(value).c_str(); }
  void operator()(const Huge& value) { text += value.digits; }
  void operator()(double value) {
    // JSON has no infinity or NaN.
    if (!std::isfinite(value)) return (*this)(nullptr);
    const std::string number = fmt::format("{}", value);
    text += number;
    // Keeps 2.0 from being written as "2", which would be read back as an integer.
    if (number.find_first_of(".e") == number.npos) text += ".0";
  }
  void operator()(const std::string& value) {
    text += '"';
    // Text of plain ASCII is copied whole; only other text is taken apart into characters.
    if (std::ranges::all_of(value, IsPlain))
      text += value;
    else
      for (std::string_view character : Strings::Characters(value)) Character(character);
    text += '"';
  }
  void operator()(const std::shared_ptr<ItemList>& items) {
    text += '[';
    for (const Json& item : *items) Next('['), std::visit(*this, item.value_);
    text += ']';
  }
  void operator()(const std::shared_ptr<MemberMap>& members) {
    text += '{';
    for (const auto& [name, value] : *members) Next('{'), (*this)(name), text += ':', std::visit(*this, value.value_);
    text += '}';
  }

 private:
  void Next(char opening) {
    // The last character is the opening bracket only before the first item, because no written
    // value ends in one.
    if (text.back() != opening) text += ',';
  }
  static bool IsPlain(uint8_t byte) { return byte >= ' ' && byte < 0x80 && byte != '"' && byte != '\\'; }

  void Character(std::string_view character) {
    const uint8_t first = uint8_t(character[0]);
    if (character.size() > 1 || IsPlain(first))
      text += character;
    else if (first >= 0x80)
      text += "\uFFFD";  // a broken byte
    else if (first >= ' ')
      text.append("\\").append(character);
    else
      text += first == '\n' ? "\\n" : fmt::format("\\u{:04x}", first);
  }
};

template class OrderedMap<std::string, Json>;

Json::Json() = default;
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

Json::Json(std::nullptr_t) : value_(nullptr) {}
Json::Json(bool value) : value_(value) {}
Json::Json(int64_t value) : value_(value) {}
Json::Json(double value) : value_(value) {}
Json::Json(std::string value) : value_(std::move(value)) {}
Json::Json(ItemList items) : value_(std::make_shared<ItemList>(std::move(items))) {}

// 0.1f stays 0.1 and doesn't become 0.10000000149.
Json::Json(float value) : value_(0.0) {
  // The shortest text that identifies the float is read back as a double. `value_` starts as 0.0
  // so that it already holds a double to write into.
  const std::string text = fmt::format("{}", value);
  std::from_chars(text.data(), text.data() + text.size(), std::get<double>(value_));
}

Json Json::Object(MemberMap members) {
  Json object;
  object.value_ = std::make_shared<MemberMap>(std::move(members));
  return object;
}

OrError<Json> Json::Parse(std::string_view text) {
  Json json;
  Builder builder(json);
  // On failure, the partly filled value is dropped and only the message is returned.
  if (nlohmann::json::sax_parse(text, &builder)) return json;
  return std::unexpected(std::move(builder.error));
}

std::string Json::Write() const {
  if (std::holds_alternative<std::monostate>(value_)) return "";
  Writer writer;
  std::visit(writer, value_);
  return std::move(writer.text);
}

Json& Json::Set(std::string_view name, Json value) {
  if (std::holds_alternative<std::monostate>(value_)) *this = Object();
  // As `value` is a copy, adding an object to itself works: both share the content, so Own copies
  // it first and no cycle arises.
  Own(Get<std::shared_ptr<MemberMap>>("an object"))[name] = std::move(value);
  return *this;
}

Json& Json::Add(Json item) {
  if (std::holds_alternative<std::monostate>(value_)) *this = ItemList();
  Own(Get<std::shared_ptr<ItemList>>("a list")).push_back(std::move(item));
  return *this;
}

template <class T>
T& Json::Get(const char* wanted) {
  // The message takes its words from `kinds` by the variant's index, so both must change together.
  if (T* value = std::get_if<T>(&value_)) return *value;
  throw PlacedJsonError(fmt::format("{} instead of {}", kinds[value_.index()], wanted), *this);
}

template <class T>
const T& Json::Get(const char* wanted) const {
  return const_cast<Json*>(this)->Get<T>(wanted);
}

bool Json::IsNull() const { return std::holds_alternative<std::nullptr_t>(value_); }

bool Json::IsObject() const { return std::holds_alternative<std::shared_ptr<MemberMap>>(value_); }
bool Json::IsList() const { return std::holds_alternative<std::shared_ptr<ItemList>>(value_); }

// A member that is null counts as absent here, whereas operator[] returns it.
bool Json::Has(std::string_view name) const {
  const Json* member = Members().Find(name);
  return member && !member->IsNull();
}

const Json& Json::operator[](std::string_view name) const {
  if (const Json* member = Members().Find(name)) return *member;
  throw PlacedJsonError(fmt::format("no member \"{}\"", name), *this);
}

const Json::MemberMap& Json::Members() const {
  static const MemberMap none;
  const auto* items = std::get_if<std::shared_ptr<ItemList>>(&value_);
  // An empty list passes for an object without members; a list with items throws.
  const bool isEmptyList = items && (*items)->empty();
  if (isEmptyList || std::holds_alternative<std::monostate>(value_)) return none;
  return *Get<std::shared_ptr<MemberMap>>("an object");
}

const Json::ItemList& Json::Items() const { return *Get<std::shared_ptr<ItemList>>("a list"); }

int64_t Json::Long() const { return Get<int64_t>("an integer"); }
bool Json::Bool() const { return Get<bool>("a flag"); }
std::string Json::String() const { return Get<std::string>("a text"); }

int Json::Int() const {
  const int64_t value = Long();
  // Converting there and back reveals a loss: 3000000000 becomes -1294967296 as an int, which
  // differs.
  if (int(value) == value) return int(value);
  throw JsonError(fmt::format("{} is beyond 32 bits", value));
}

double Json::Number() const {
  // Integers count as numbers too, but those beyond 64 bits throw.
  if (const auto* integer = std::get_if<int64_t>(&value_)) return double(*integer);
  return Get<double>("a number");
}

template <class T>
T Json::Read(std::string_view name, std::optional<T>& missing, T (Json::*exact)() const) const {
  // The fallback serves for absent and null members, but not for one of the wrong type. Without a
  // fallback, an absent member throws in operator[] and a null one in the getter.
  if (missing && !Has(name)) return std::move(*missing);
  const Json& member = (*this)[name];
  try {
    return (member.*exact)();
  } catch (const JsonError& error) {
    // The getter knows only the value, so the error is thrown anew with the member's name and this
    // object as its place.
    throw PlacedJsonError(fmt::format("member \"{}\": {}", name, error.what()), *this);
  }
}

int Json::Int(std::string_view name, std::optional<int> missing) const { return Read(name, missing, &Json::Int); }
int64_t Json::Long(std::string_view name, std::optional<int64_t> missing) const {
  return Read(name, missing, &Json::Long);
}
double Json::Number(std::string_view name, std::optional<double> missing) const {
  return Read(name, missing, &Json::Number);
}
bool Json::Bool(std::string_view name, std::optional<bool> missing) const { return Read(name, missing, &Json::Bool); }
std::string Json::String(std::string_view name, std::optional<std::string> missing) const {
  return Read(name, missing, &Json::String);
}

// Gives text for display rather than JSON: strings without quotes or escapes, 2.0 as "2", flags
// capitalised. Integers, lists and objects come out as Write gives them, and an unset value as
// empty text.
std::string Json::ToText() const {
  if (const auto* text = std::get_if<std::string>(&value_)) return *text;
  if (const auto* number = std::get_if<double>(&value_)) return fmt::format("{}", *number);
  if (const auto* flag = std::get_if<bool>(&value_)) return *flag ? "True" : "False";
  if (IsNull()) throw JsonError("null has no text");
  return Write();
}
