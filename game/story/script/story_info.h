// A story script: a graph of commands, with functions for its file format (".z8script").
#pragma once

#include "core/formats/bytes.h"
#include "core/ordered_map.h"
#include "story/script/commands.h"

namespace story {

using StoryCommandId = int32_t;
constexpr StoryCommandId noCommand = -1;  // a branch to this id ends the story

constexpr std::string_view scriptExtension = ".z8script";

enum class ParamResourceType : int32_t { None, Layered2D, Image, BGM, SE, Voice, Effect };

struct CommandInfo {
  StoryCommandId Id = noCommand;
  std::vector<StoryCommandId> NextCommand{noCommand};  // the usual successor, then those of further branches
  std::string CommandType, CommandName;                // for example "Chat" and "Show"
  OrderedMap<std::string, std::string> prms;  // the parameters, by the names of the fields in the command's class

  StoryCommandId GetNextCommandId(int selectionNum) const;  // returns the first successor if the number is out of range

  bool operator==(const CommandInfo&) const = default;
};

struct StoryInfo {
  static constexpr std::string_view splitCodeStr = "#", arrarySplitChar = ":";  // between coordinates; between items
  static constexpr std::string_view LastnameCode = "<SelfLastName>", FirstnameCode = "<SelfFirstName>",
                                    NicknameCode = "<SelfNickName>";
  static constexpr std::string_view GenderCodeStart = "<gender>", GenderCodeEnd = "</gender>";
  static constexpr std::string_view ColorCodeEnd = "</color>";
  static constexpr Vec2 DefaultPos{0.5, 0.5};
  static constexpr float width_limit = 720, height_limit = 1280;  // the size of the screen in canvas units

  std::vector<CommandInfo> Commands;
  StoryCommandId FirstCommandId = 0;
  std::string MainTitle, SubTitle;
  OrderedMap<ParamResourceType, std::vector<std::string>> ResourceDict;  // the files to load before the story begins
  OrderedMap<std::string, std::string> CommandTypeDict;  // for example, from "ChatShow" to the full name of its class
  OrderedMap<StoryCommandId, Vec2> toolCommandPos;       // positions for authoring tools; players ignore them

  // Reads only the current file format; returns none for anything else. Use StoryToolScriptImporter to read both
  // formats.
  static std::optional<StoryInfo> LoadStory(std::string_view bytes);
  Bytes Save() const;

  const std::vector<std::string>& GetResourceList(ParamResourceType kind) const { return ResourceDict.Get(kind); }

  // Returns the command as an object of its class. If the story names no class for it, logs an error and returns an
  // empty one.
  Command GetCommandClass(const CommandInfo& commandInfo) const;
  static std::optional<CommandInfo> GetCommandInfoFromClass(const Command& command, StoryCommandId id);

  // Converts a position in a script to an offset from the screen's centre, in canvas units.
  static Vec2 GetPosbyInputVector(Vec2 inputVector, float refScreenWidth = width_limit,
                                  float refScreenHeight = height_limit);

  static std::string ReplaceNameCode(std::string_view text, std::string_view lastname, std::string_view firstname,
                                     std::string_view nickname);

  // Returns one text for each visible character, with the colour, size, bold and italic tags that apply to it.
  static std::vector<std::string> SplitChatMessage(std::string_view message);
};

}  // namespace story
