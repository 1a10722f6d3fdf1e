/*
 * Converts the fields of commands from and to text, and provides the lookups for command classes.
 * CommandFamilies is the single source: the index finds a class by its full name or C++ type,
 * while the pools group the classes into types by short name. The pools and the index keep
 * pointers into that list, so it must not change once it has been built.
 */
#include "story/script/catalogue.h"

#include <fmt/format.h>

#include "core/log.h"
#include "core/text.h"
#include "story/script/command_classes.h"

namespace story {

// ---- fields

namespace {

template <class Number>
bool Store(std::optional<Number> number, Number& value) {
  value = number.value_or(0);
  return number.has_value();
}

bool Parse(std::string_view text, float& value) { return Store(Strings::ToFloat(text), value); }
bool Parse(std::string_view text, int& value) { return Store(Strings::ToInt(text), value); }
bool Parse(std::string_view text, std::string& value) { return value = text, true; }
bool Parse(std::string_view text, Vec2& value) { return value = GetVector(text), true; }
// Only an empty text and "False" give false; the comparison is exact, so "false" and "0" give
// true.
bool Parse(std::string_view text, bool& value) { return value = !text.empty() && text != "False", true; }
bool Parse(std::string_view text, std::vector<std::string>& value) {
  const std::vector<std::string_view> items = Strings::Split(text, StoryInfo::arrarySplitChar);
  value.assign(items.begin(), items.end());
  return true;
}

std::string Print(const auto& value) { return fmt::format("{}", value); }
// Without this overload fmt would print "false" in lower case, which Parse would read back as
// true.
std::string Print(bool value) { return value ? "True" : "False"; }
std::string Print(Vec2 value) { return fmt::format("{}{}{}", value.x, StoryInfo::splitCodeStr, value.y); }
std::string Print(const std::vector<std::string>& value) {
  return fmt::format("{}", fmt::join(value, StoryInfo::arrarySplitChar));
}

}  // namespace

// The type of the pointer in the variant selects the Parse overload. Only numbers can fail: an
// invalid position is replaced by the default one, and the other types accept every text.
bool ConvertStringToObject(std::string_view param, FieldValue value) {
  return std::visit([&](auto* field) { return Parse(param, *field); }, value);
}

std::string ConvertObjectToString(FieldValue value) {
  return std::visit([](const auto* field) { return Print(*field); }, value);
}

// Both coordinates must be valid: "0.25" alone has no second part, so it gives the default
// position. Parts after the second are ignored.
Vec2 GetVector(std::string_view text) {
  const std::vector<std::string_view> parts = Strings::Split(text, StoryInfo::splitCodeStr);
  const auto x = Strings::ToFloat(parts[0]), y = parts.size() > 1 ? Strings::ToFloat(parts[1]) : std::nullopt;
  if (x && y) return {*x, *y};
  Log::Warning("\"{}\" is no position", text);
  return StoryInfo::DefaultPos;
}

// Only logs, so a field with contradictory settings is still added to the catalogue.
void CommandParam::Check() const {
  const bool isArray = InputType == ParamInputType::DropdownArray;
  const bool isDropdown = isArray || InputType == ParamInputType::Dropdown;
  if (!DropdownParam.empty() && !isDropdown)
    Log::Warning("設定ミスかも？ DropdownParamがされているがタイプがDropdownではない{}", Name);
  // A name in use has no fixed list, because its values are the names that the script has
  // introduced so far.
  if (DropdownParam.empty() && isDropdown && !IsNameInUse())
    Log::Warning("設定ミスかも？ DropdownがされているがタイプがDropdownParamがない{}", Name);
  if (isArray && DropdownArrayCount < 2)
    Log::Warning("設定ミスかも？ DropdownArrayがされているがタイプがDropdownArrayCountが１以下{}", Name);
}

// ---- classes

namespace {

// Covers all families, including main classes that the game replaces in its pool. These can
// therefore still be found by full name or type.
struct CommandIndex {
  std::unordered_map<std::string_view, const CommandClass*> byName;
  std::unordered_map<std::type_index, const CommandClass*> byType;

  CommandIndex() {
    for (const CommandFamily& family : CommandFamilies())
      for (const CommandClass& one : family.classes) byName[one.fullName] = byType[one.type] = &one;
  }
};

// Built on the first lookup, so it doesn't depend on the order in which static objects are
// initialised.
const CommandIndex& Classes() {
  static const CommandIndex index;
  return index;
}

}  // namespace

const CommandClass* FindCommandClass(std::string_view fullName) {
  const auto found = Classes().byName.find(fullName);
  return found == Classes().byName.end() ? nullptr : found->second;
}

// Gives an empty name if the command's type belongs to no family.
std::string_view Command::TypeName() const {
  const auto found = Classes().byType.find(object_.type());
  return found == Classes().byType.end() ? std::string_view() : found->second->fullName;
}

void Command::LogUnregistered() const { Log::Error("Unregistered Command name : {}", TypeName()); }

// ---- types

const CommandClass* CommandType::GetCommandNameInfo(std::string_view commandName) const {
  const auto found = std::ranges::find(Commands, commandName, &CommandClass::name);
  return found == Commands.end() ? nullptr : *found;
}

// A replaced class keeps its place in the list. A null targetType, the result of a failed search
// by name, matches nothing, so newType is added at the end.
void CommandType::ReplaceCommand(const CommandClass* targetType, const CommandClass* newType) {
  const auto found = std::ranges::find(Commands, targetType);
  (found == Commands.end() ? Commands.emplace_back() : *found) = newType;
}

std::vector<std::string_view> CommandType::GetCommandNameList() const {
  std::vector<std::string_view> names;
  for (const CommandClass* command : Commands) names.push_back(command->name);
  return names;
}

// ---- pools

// Returns the base type with the family's classes. A class replaces the base type's class with the same name, or is
// added at the end.
static CommandType Derive(const CommandType* base, const CommandFamily& family) {
  // Works on a copy, so the base type stays as it is. For Chat, the game's Show takes the place of
  // the main Show, while On and Off remain; for Effect, ForceChangeLayer is new and comes last.
  CommandType type = base ? *base : CommandType{family.typeName};
  for (const CommandClass& one : family.classes) type.ReplaceCommand(type.GetCommandNameInfo(one.name), &one);
  return type;
}

MainCommandTypePool::MainCommandTypePool() {
  for (const CommandFamily& family : CommandFamilies())
    if (!family.isGameOwn) CommandTypes.push_back(Derive(nullptr, family));
}

// The pointer refers into CommandTypes and becomes invalid when types are added to it.
const CommandType* MainCommandTypePool::GetCommandType(std::string_view commandTypeName) const {
  const auto found = std::ranges::find(CommandTypes, commandTypeName, &CommandType::Name);
  return found == CommandTypes.end() ? nullptr : &*found;
}

const CommandClass* MainCommandTypePool::GetCommand(std::string_view commandTypeName,
                                                    std::string_view commandName) const {
  const CommandType* type = GetCommandType(commandTypeName);
  return type ? type->GetCommandNameInfo(commandName) : nullptr;
}

std::vector<std::string_view> MainCommandTypePool::GetCommandTypesName() const {
  std::vector<std::string_view> names;
  for (const CommandType& type : CommandTypes) names.push_back(type.Name);
  return names;
}

// Lists only the classes in this pool, so a main class that the game has replaced is absent from
// the game's dictionary.
OrderedMap<std::string, std::string> MainCommandTypePool::GetFullTypeNameCommandTypeDict() const {
  OrderedMap<std::string, std::string> typeNames;
  for (const CommandType& type : CommandTypes)
    for (const CommandClass* command : type.Commands) typeNames.Add(command->fullName, std::string(type.Name));
  return typeNames;
}

// Replaces a type of the same name as a whole and doesn't combine the classes. An extra type must
// therefore already contain the main classes that it wants to keep, as those from Derive do.
void MainCommandTypePool::MergeGameExtraCommandType(std::vector<CommandType> extraCommandTypes) {
  for (CommandType& extra : extraCommandTypes) {
    const auto found = std::ranges::find(CommandTypes, extra.Name, &CommandType::Name);
    (found == CommandTypes.end() ? CommandTypes.emplace_back() : *found) = std::move(extra);
  }
}

// The base constructor has already added the main types, so Derive can extend them. For a type
// that exists only in this game, GetCommandType returns null and Derive starts with an empty one.
Z8CommandTypePool::Z8CommandTypePool() {
  std::vector<CommandType> extras;
  for (const CommandFamily& family : CommandFamilies())
    if (family.isGameOwn) extras.push_back(Derive(GetCommandType(family.typeName), family));
  MergeGameExtraCommandType(std::move(extras));
}

const Z8CommandTypePool& Z8CommandTypePool::Shared() {
  static const Z8CommandTypePool pool;
  return pool;
}

}  // namespace story
