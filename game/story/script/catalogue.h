// The catalogue of story commands: which types and classes there are, and how their fields are entered and converted.
#pragma once

#include <typeindex>
#include <variant>

#include "story/script/story_info.h"

namespace story {

// The fade types of images: the plain fade, then wipes.
constexpr std::string_view fade_type_str[] = {"通常", "左", "右", "中心", "外", "中心縦", "外縦"};
constexpr std::string_view anchoredInCentre = "真ん中", anchoredAtBottom = "下";
constexpr std::string_view show_option_str[] = {"Left", "Right", "ShowFront"};
constexpr std::string_view noIconName = "ない";

// ---- fields

using FieldValue = std::variant<std::string*, std::vector<std::string>*, float*, int*, bool*, Vec2*>;

// Stores the text's value, and returns whether the text could be read: a bad number is stored as 0.
bool ConvertStringToObject(std::string_view param, FieldValue value);
std::string ConvertObjectToString(FieldValue value);
Vec2 GetVector(std::string_view text);  // "0.25#0.75"; anything else warns and gives the centre

enum class ParamInputType { InputField, Dropdown, PosInput, Chat, InputArray, DropdownArray, Toggle };
enum class TitleType { MainTitle, SubTitle };

// How an author enters a field. The screenplay compiler checks by it; players don't read it.
struct CommandParam {
  static constexpr std::string_view systemName = "system_name";

  std::string Name;
  ParamInputType InputType = ParamInputType::InputField;
  bool IsToLower = false;
  std::span<const std::string_view> DropdownParam;
  int DropdownArrayCount = 0;
  bool isNullable = false;
  ParamResourceType resourceType = ParamResourceType::None;
  std::optional<TitleType> titleType;

  bool IsNameInUse() const { return InputType == ParamInputType::Dropdown && Name == systemName; }
  void Check() const;  // warns of settings that contradict each other
};

struct CommandField {
  std::string_view name;
  FieldValue (*locate)(std::any& object);
  CommandParam param;
};

// ---- classes and types

struct CommandClass {
  std::string_view name;  // "Show"
  std::string fullName;   // as in StoryInfo::CommandTypeDict
  std::type_index type;
  std::any (*create)();
  std::vector<CommandField> fields;  // in the order of the former format's parameters
  int NextCommandCount = 1;
};

const CommandClass* FindCommandClass(std::string_view fullName);

struct CommandType {
  std::string_view Name;
  std::vector<const CommandClass*> Commands;

  const CommandClass* GetCommandNameInfo(std::string_view commandName) const;
  void ReplaceCommand(const CommandClass* targetType, const CommandClass* newType);  // appends without a target
  std::vector<std::string_view> GetCommandNameList() const;
};

class MainCommandTypePool {
 public:
  MainCommandTypePool();

  const CommandType* GetCommandType(std::string_view commandTypeName) const;
  const CommandClass* GetCommand(std::string_view commandTypeName, std::string_view commandName) const;
  std::vector<std::string_view> GetCommandTypesName() const;
  OrderedMap<std::string, std::string> GetFullTypeNameCommandTypeDict() const;  // class -> the name of its type
  void MergeGameExtraCommandType(std::vector<CommandType> extraCommandTypes);

  std::vector<CommandType> CommandTypes;
};

// The main catalogue with the game's own commands.
class Z8CommandTypePool : public MainCommandTypePool {
 public:
  Z8CommandTypePool();
  static const Z8CommandTypePool& Shared();
};

}  // namespace story
