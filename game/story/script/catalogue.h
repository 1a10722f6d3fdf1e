// The catalogue of story commands: their types and classes, and how their fields are entered and converted.
#pragma once

#include <typeindex>
#include <variant>

#include "story/script/story_info.h"

namespace story {

// The ways to fade an image: the plain fade, then different wipes.
constexpr std::string_view fade_type_str[] = {"通常", "左", "右", "中心", "外", "中心縦", "外縦"};
// Which point of an image its position means: its centre, or the middle of its lower edge.
constexpr std::string_view anchoredInCentre = "真ん中", anchoredAtBottom = "下";
// How a flat character picture comes or goes: it slides from or to the left or right, or else it fades.
constexpr std::string_view show_option_str[] = {"Left", "Right", "ShowFront"};
constexpr std::string_view noIconName = "ない";  // for a speaker without an icon

// ---- fields

using FieldValue = std::variant<std::string*, std::vector<std::string>*, float*, int*, bool*, Vec2*>;

// Converts the text and stores the value. Returns false if the text is invalid; an invalid number is stored as 0.
bool ConvertStringToObject(std::string_view param, FieldValue value);
std::string ConvertObjectToString(FieldValue value);
// For example "0.25#0.75"; for other texts, logs a warning and returns the centre.
Vec2 GetVector(std::string_view text);

enum class ParamInputType { InputField, Dropdown, PosInput, Chat, InputArray, DropdownArray, Toggle };
enum class TitleType { MainTitle, SubTitle };

// How an author enters a field. The compiler for screenplays checks fields with this; the story player doesn't use it.
struct CommandParam {
  static constexpr std::string_view systemName = "system_name";

  std::string Name;
  ParamInputType InputType = ParamInputType::InputField;
  bool IsToLower = false;                                    // the text is converted to lower case
  std::span<const std::string_view> DropdownParam;           // the values to choose from
  int DropdownArrayCount = 0;                                // for a DropdownArray: how many values the author chooses
  bool isNullable = false;                                   // the field may stay empty
  ParamResourceType resourceType = ParamResourceType::None;  // for the name of a file: its kind
  std::optional<TitleType> titleType;                        // the text also becomes this title of the story

  // Whether the field names something that an earlier command has shown.
  bool IsNameInUse() const { return InputType == ParamInputType::Dropdown && Name == systemName; }
  void Check() const;  // warns about settings that contradict each other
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
  std::vector<CommandField> fields;  // in the order of the parameters in the former file format
  int NextCommandCount = 1;          // the number of successors; 2 for a condition
};

const CommandClass* FindCommandClass(std::string_view fullName);

struct CommandType {
  std::string_view Name;
  std::vector<const CommandClass*> Commands;

  const CommandClass* GetCommandNameInfo(std::string_view commandName) const;
  // Adds newType if there is no targetType.
  void ReplaceCommand(const CommandClass* targetType, const CommandClass* newType);
  std::vector<std::string_view> GetCommandNameList() const;
};

class MainCommandTypePool {
 public:
  MainCommandTypePool();

  const CommandType* GetCommandType(std::string_view commandTypeName) const;
  const CommandClass* GetCommand(std::string_view commandTypeName, std::string_view commandName) const;
  std::vector<std::string_view> GetCommandTypesName() const;
  // The full names of all classes, each with the name of its type.
  OrderedMap<std::string, std::string> GetFullTypeNameCommandTypeDict() const;
  void MergeGameExtraCommandType(std::vector<CommandType> extraCommandTypes);

  std::vector<CommandType> CommandTypes;
};

// The main catalogue, extended with this game's own commands.
class Z8CommandTypePool : public MainCommandTypePool {
 public:
  Z8CommandTypePool();
  static const Z8CommandTypePool& Shared();
};

}  // namespace story
