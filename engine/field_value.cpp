/*
 * Fills fields from template text, finds references left empty and copies values between
 * components, all by way of descriptions. A path is eaten from the left: FillMember takes a name,
 * TakeIndex an index, and what remains goes on to the field's own fill. The ReadValue functions
 * turn the text that arrives at the end of a path into a value; what they can't accept throws
 * BadValue.
 */
#include "engine/field_value.h"

#include <fmt/format.h>
#include <map>

#include "engine/description.h"
#include "engine/object.h"

const Description& DescriptionBy(void (*describe)(Description&)) {
  static std::map<void (*)(Description&), Description> made;
  // A map's entries never move, so callers may keep the reference for good.
  const auto [entry, isNew] = made.try_emplace(describe);
  if (isNew) describe(entry->second);
  return entry->second;
}

void FillMember(const Description& description, void* value, std::string_view path, const FieldInput& input) {
  if (path.starts_with('.')) path.remove_prefix(1);
  // ".size.x" gives the name "size" and leaves ".x" for the field; without a dot or bracket the
  // whole path is the name.
  const size_t end = std::min(path.find_first_of(".["), path.size());
  const auto* field = description.FindField(path.substr(0, end));
  if (!field) throw BadValue("no field " + std::string(path.substr(0, end)));
  field->fill(value, path.substr(end), input);
}

std::optional<std::string> FindEmptyMember(const Description& description, const void* value) {
  for (const auto& field : description.Fields()) {
    // A field without this function counts as filled. Inner paths are appended, so ".label" inside
    // "row" becomes ".row.label".
    const auto empty = field.findEmptyRef ? field.findEmptyRef(value) : std::nullopt;
    if (empty) return fmt::format(".{}{}", field.name, *empty);
  }
  return std::nullopt;
}

void CopyMembers(const Description& description, const void* from, void* to, const Copying& copying) {
  for (const auto& field : description.Fields()) field.copy(from, to, copying);
}

size_t TakeIndex(std::string_view& path, size_t size) {
  const size_t end = path.find(']');
  if (!path.starts_with('[') || end == path.npos) throw BadValue("a list takes [] or [INDEX]");
  const std::string_view digits = path.substr(1, end - 1);
  path.remove_prefix(end + 1);
  // "[2].x" gives 2 and leaves ".x". "[]" gives the size passed in, which for a list is the index
  // just past its end.
  if (digits.empty()) return size;
  int index = 0;
  ReadValue(digits, index);
  // So that no file can create huge lists.
  if (index < 0 || index > 999) throw BadValue("an index lies between 0 and 999");
  return size_t(index);
}

void CheckCall(const BoundCall& call, bool givesValue) {
  const auto* entry = call.target->Type().Members().FindOperation(call.operation);
  if (!entry) throw BadValue("no operation " + call.operation);
  // The constant is text or an object. Only with neither does it matter whether the event brings a
  // value.
  const bool hasConstant = call.argument || call.object;
  if (hasConstant && !entry->takesArgument) throw BadValue(call.operation + " takes no argument");
  if (!hasConstant && !givesValue && entry->takesArgument) throw BadValue(call.operation + " needs an argument");
  if (hasConstant) entry->check({call.argument.value_or(""), call.object.Get()});
}

Component* FindComponent(Object& object, const std::function<bool(Component&)>& matches) {
  for (Component* one : object.Components())
    if (matches(*one)) return one;
  return nullptr;
}

// ---- copies

Object* Copying::Find(Object* original) const { return original && original->copy_ ? original->copy_ : original; }

Component* Copying::Find(Component* original) const {
  if (!original || !original->object.copy_) return original;
  const auto& all = original->object.components_;
  // The copy's component is found by position, so both objects must list their components in the
  // same order while copying: the third of the original maps to the third of the copy.
  return original->object.copy_->components_[std::ranges::find(all, original) - all.begin()];
}

// ---- plain values

template <class Number>
static void ReadNumber(std::string_view text, Number& value) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The number must fill the whole text: "12px", " 12" and "" all fail, as does a value too large
  // for the type.
  if (error != std::errc() || end != text.data() + text.size() || text.empty())
    throw BadValue("not a number: " + std::string(text));
}

void ReadValue(std::string_view text, int& value) { ReadNumber(text, value); }
void ReadValue(std::string_view text, float& value) { ReadNumber(text, value); }
void ReadValue(std::string_view text, double& value) { ReadNumber(text, value); }
void ReadValue(std::string_view text, std::string& value) { value = text; }

void ReadValue(std::string_view text, bool& value) {
  if (text != "true" && text != "false" && text != "1" && text != "0") throw BadValue("not true or false");
  value = text == "true" || text == "1";
}

std::vector<float> ReadNumbers(std::string_view text, size_t least, size_t most) {
  std::vector<float> numbers;
  while (true) {
    const size_t end = std::min(text.find(','), text.size());
    // An empty piece isn't a number, so "3," and "3,,4" throw.
    ReadNumber(text.substr(0, end), numbers.emplace_back());
    if (end == text.size()) break;
    text.remove_prefix(end + 1);
  }
  if (numbers.size() < least || numbers.size() > most) throw BadValue("wrong count of numbers");
  return numbers;
}

void ReadValue(std::string_view text, Vec2& value) {
  const auto numbers = ReadNumbers(text, 2, 2);
  value = {numbers[0], numbers[1]};
}

void ReadValue(std::string_view text, Vec3& value) {
  const auto numbers = ReadNumbers(text, 2, 3);
  value = {numbers[0], numbers[1], numbers.size() > 2 ? numbers[2] : 0};
}

Vec3 ReadAxes(std::string_view text, Vec3 each) {
  Vec3 axes;
  // With a comma, `each` plays no part, and "3,4" leaves z at 0. Otherwise "2" with `each` (1, 1,
  // 0) becomes (2, 2, 0).
  if (text.contains(',')) return ReadValue(text, axes), axes;
  float number = 0;
  ReadValue(text, number);
  return each * number;
}

void ReadValue(std::string_view text, Edges& value) {
  // Two or three numbers pass this check and are refused below.
  const auto numbers = ReadNumbers(text, 1, 4);
  if (numbers.size() == 1)
    value = {numbers[0], numbers[0], numbers[0], numbers[0]};
  else if (numbers.size() == 4)
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
  else
    throw BadValue("edges are one number or four");
}

void ReadValue(std::string_view text, Colour& value) {
  static constexpr std::pair<std::string_view, std::string_view> names[] = {
      {"white", "#ffffff"}, {"black", "#000000"},  {"clear", "#ffffff00"}, {"red", "#ff0000"},    {"green", "#008000"},
      {"blue", "#0000ff"},  {"yellow", "#ffff00"}, {"orange", "#ffa500"},  {"purple", "#800080"}, {"grey", "#808080"}};
  for (const auto& [name, code] : names)
    if (text == name) text = code;
  uint32_t bits = 0;
  const bool hasForm = text.starts_with('#') && (text.size() == 7 || text.size() == 9);
  // hasForm counts as 1 here and skips the '#'.
  const auto [end, error] = std::from_chars(text.data() + hasForm, text.data() + text.size(), bits, 16);
  if (!hasForm || error != std::errc() || end != text.data() + text.size())
    throw BadValue("not a colour: " + std::string(text));
  // Without an alpha part the colour is opaque: "#ff8000" becomes ff8000ff, which gives 1, about
  // 0.5, 0 and 1.
  if (text.size() == 7) bits = bits << 8 | 0xff;
  const auto part = [&](int shift) { return float(bits >> shift & 0xff) / 255; };
  value = {part(24), part(16), part(8), part(0)};
}
