// A story script: a graph of commands, and its file (".z8script").
#pragma once

#include "core/formats/bytes.h"
#include "core/ordered_map.h"
#include "story/script/commands.h"

namespace story {

using StoryCommandId = int32_t;
constexpr StoryCommandId noCommand = -1;  // a branch that leads here ends the story

constexpr std::string_view scriptExtension = ".z8script";

enum class ParamResourceType : int32_t { None, Layered2D, Image, BGM, SE, Voice, Effect };

struct CommandInfo {
  StoryCommandId Id = noCommand;
  std::vector<StoryCommandId> NextCommand{noCommand};  // the successor, then further branches
  std::string CommandType, CommandName;
  OrderedMap<std::string, std::string> prms;  // by the field names of the command's class

  StoryCommandId GetNextCommandId(int selectionNum) const;  // entry 0 for a number out of range

  bool operator==(const CommandInfo&) const = default;
};

struct StoryInfo {
  static constexpr std::string_view splitCodeStr = "#", arrarySplitChar = ":";
  static constexpr std::string_view LastnameCode = "<SelfLastName>", FirstnameCode = "<SelfFirstName>",
                                    NicknameCode = "<SelfNickName>";
  static constexpr std::string_view GenderCodeStart = "<gender>", GenderCodeEnd = "</gender>";
  static constexpr std::string_view ColorCodeEnd = "</color>";
  static constexpr Vec2 DefaultPos{0.5, 0.5};
  static constexpr float width_limit = 720, height_limit = 1280;

  std::vector<CommandInfo> Commands;
  StoryCommandId FirstCommandId = 0;
  std::string MainTitle, SubTitle;
  OrderedMap<ParamResourceType, std::vector<std::string>> ResourceDict;  // the files to preload
  OrderedMap<std::string, std::string> CommandTypeDict;                  // "ChatShow" -> the full name of its class
  OrderedMap<StoryCommandId, Vec2> toolCommandPos;                       // for authoring tools only

  // Reads the current file format; nothing for any other bytes. Players use StoryToolScriptImporter.
  static std::optional<StoryInfo> LoadStory(std::string_view bytes);
  Bytes Save() const;

  const std::vector<std::string>& GetResourceList(ParamResourceType kind) const { return ResourceDict.Get(kind); }

  // The typed object of a command; none, after an error log, when the story names no class for it.
  Command GetCommandClass(const CommandInfo& commandInfo) const;
  static std::optional<CommandInfo> GetCommandInfoFromClass(const Command& command, StoryCommandId id);

  // A script position as an offset from the screen's centre, in canvas units.
  static Vec2 GetPosbyInputVector(Vec2 inputVector, float refScreenWidth = width_limit,
                                  float refScreenHeight = height_limit);

  static std::string ReplaceNameCode(std::string_view text, std::string_view lastname, std::string_view firstname,
                                     std::string_view nickname);

  // One entry for each visible character, wrapped in the colour, size, bold and italic tags that are open there.
  static std::vector<std::string> SplitChatMessage(std::string_view message);
};

}  // namespace story
