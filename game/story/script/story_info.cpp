/*
 * Turns story scripts from compressed MessagePack into a StoryInfo and back, and single commands
 * from text parameters into typed objects and back. LoadStory decompresses and unpacks a
 * StoryRecord, which FromRecord converts; Save goes the other way. The command conversions look up
 * the class in the catalogue and match its fields to parameters by name. SplitChatMessage walks a
 * chat line while Formatting remembers which tags are in force.
 */
#include "story/script/story_info.h"

#include "core/formats/message_pack.h"
#include "core/log.h"
#include "core/text.h"
#include "story/script/catalogue.h"

namespace story {

namespace {

using NamedTexts = OrderedMap<std::string, std::string>;

struct CommandRecord {
  StoryCommandId id = 0;
  std::optional<std::vector<StoryCommandId>> next;
  std::string type, name;
  NamedTexts prms;
  static constexpr auto places = std::tuple(&CommandRecord::id, &CommandRecord::next, &CommandRecord::type,
                                            &CommandRecord::name, &CommandRecord::prms);
};

struct PositionRecord {
  float x = 0, y = 0;
  static constexpr auto places = std::tuple(&PositionRecord::x, &PositionRecord::y);
};

// Null entries in commands are dropped by FromRecord. Save fills this struct by position, so a
// change in the order of the members must be made there too.
struct StoryRecord {
  std::vector<std::optional<CommandRecord>> commands;
  StoryCommandId first = 0;
  std::string mainTitle, subTitle;
  std::optional<decltype(StoryInfo::ResourceDict)> resources;
  std::optional<NamedTexts> classes;
  OrderedMap<StoryCommandId, PositionRecord> positions;
  static constexpr auto places =
      std::tuple(&StoryRecord::commands, &StoryRecord::first, &StoryRecord::mainTitle, &StoryRecord::subTitle,
                 &StoryRecord::resources, &StoryRecord::classes, &StoryRecord::positions);
};

StoryInfo FromRecord(StoryRecord record) {
  StoryInfo story{.FirstCommandId = record.first, .MainTitle = record.mainTitle, .SubTitle = record.subTitle};
  for (std::optional<CommandRecord>& command : record.commands)
    if (command)
      story.Commands.push_back({command->id, std::move(command->next).value_or(std::vector{noCommand}),
                                std::move(command->type), std::move(command->name), std::move(command->prms)});
  if (record.resources)
    story.ResourceDict = std::move(*record.resources);
  else
    Log::Info("ResourceDict がない。ResourceDict: ");
  if (record.classes)
    story.CommandTypeDict = std::move(*record.classes);
  else
    Log::Info("CommandTypeDict がない。CommandTypeDict: ");
  for (const auto& [id, position] : record.positions) story.toolCommandPos.Add(id, {position.x, position.y});
  return story;
}

// The rich text tags that apply to a character.
class Formatting {
 public:
  // Returns false if this isn't a formatting tag.
  bool Take(std::string_view tag) {
    // The value needs at least one character: a size tag without one has 7 characters instead of
    // 8, is refused and ends up as visible text.
    constexpr size_t shortestValue = 2;  // including the closing bracket
    const auto opens = [&](std::string_view start) {
      return tag.starts_with(start) && tag.size() >= start.size() + shortestValue;
    };
    if (opens("<color=")) return Open(styles_[0], tag);
    if (opens("<size=")) return Open(styles_[1], tag);
    for (Style& style : styles_) {
      // The comma switches the style off, then returns true. Styles have one flag each and don't
      // nest: after two colour tags, a single closing tag ends the colour.
      if (tag == style.closing) return style.isOn = false, true;
      if (tag == style.bare) return style.isOn = true;
    }
    return false;
  }

  // Closing tags go in at the front so that they mirror the opening ones: colour, bold, character,
  // end of bold, end of colour. The order is that of styles_, not of the message.
  std::string Wrap(std::string_view character) const {
    std::string before, after;
    for (const Style& style : styles_) {
      if (!style.isOn) continue;
      before += style.opening;
      after.insert(0, style.closing);
    }
    return fmt::format("{}{}{}", before, character, after);
  }

 private:
  struct Style {
    std::string_view bare, opening, closing;  // bare: a tag that switches the style on without changing its opening tag
    bool isOn = false;
  };

  static bool Open(Style& style, std::string_view tag) {
    style.opening = tag;
    return style.isOn = true;
  }

  // Take opens colour and size by the indices 0 and 1, so these must stay in front. The empty bare
  // tag of colour would match an empty tag, which SplitChatMessage never passes.
  Style styles_[4] = {
      {"", "", StoryInfo::ColorCodeEnd}, {"<size>", "", "</size>"}, {"<b>", "<b>", "</b>"}, {"<i>", "<i>", "</i>"}};
};

}  // namespace

StoryCommandId CommandInfo::GetNextCommandId(int selectionNum) const {
  // A negative number becomes huge as a size_t and so counts as out of range: with the successors
  // 5 and 8, 1 gives 8, while 2 and -1 give 5.
  if (NextCommand.empty()) return noCommand;
  return NextCommand[size_t(selectionNum) < NextCommand.size() ? size_t(selectionNum) : 0];
}

std::optional<StoryInfo> StoryInfo::LoadStory(std::string_view bytes) {
  Log::Info("新形式スクリプトの Deserialize を試す。data.Length: {}", bytes.size());
  const OrError<Bytes> plain = MessagePack::Decompress(bytes);
  // A failed decompression passes its error on, so the message below serves both steps. A packed
  // null is no error but also returns none.
  auto record = plain ? MessagePack::Unpack<std::optional<StoryRecord>>(*plain) : std::unexpected(plain.error());
  if (!record) Log::Info("旧型式スクリプトの場合 Desirialize できないエラーが出ます。ex: {}", record.error());
  if (!record || !*record) return std::nullopt;
  return FromRecord(std::move(**record));
}

// Writes both dictionaries even if the loaded file had none; they are then present but empty.
Bytes StoryInfo::Save() const {
  StoryRecord record{{}, FirstCommandId, MainTitle, SubTitle, ResourceDict, CommandTypeDict, {}};
  for (const CommandInfo& command : Commands)
    record.commands.emplace_back(
        CommandRecord{command.Id, command.NextCommand, command.CommandType, command.CommandName, command.prms});
  for (const auto& [id, position] : toolCommandPos) record.positions.Add(id, {position.x, position.y});
  return MessagePack::Compress(MessagePack::Pack(record));
}

// Looks up the joined type and name, such as "ChatShow", in the story's own dictionary. Fields
// without a parameter keep the value from create, and parameters that match no field are ignored.
Command StoryInfo::GetCommandClass(const CommandInfo& commandInfo) const {
  const std::string key = commandInfo.CommandType + commandInfo.CommandName;
  const CommandClass* type = FindCommandClass(CommandTypeDict.Get(key));
  if (!type) {
    Log::Error("the story names no known class for \"{}\" (command {})", key, commandInfo.Id);
    return {};
  }
  std::any object = type->create();
  for (const CommandField& field : type->fields)
    if (const std::string* text = commandInfo.prms.Find(field.name)) ConvertStringToObject(*text, field.locate(object));
  return Command(std::move(object));
}

// Takes the names from the catalogue, not from a story. NextCommand keeps its default, a single
// noCommand, so the caller must set any successors.
std::optional<CommandInfo> StoryInfo::GetCommandInfoFromClass(const Command& command, StoryCommandId id) {
  static const auto typeNames = Z8CommandTypePool::Shared().GetFullTypeNameCommandTypeDict();
  const std::string* typeName = typeNames.Find(command.TypeName());
  if (!typeName) {
    Log::Error("\"{}\" is no command of the game's catalogue", command.TypeName());
    return std::nullopt;
  }
  const CommandClass& type = *FindCommandClass(command.TypeName());
  CommandInfo info{.Id = id, .CommandType = *typeName, .CommandName = std::string(type.name)};
  std::any object = command.Object();
  for (const CommandField& field : type.fields) info.prms.Add(field.name, ConvertObjectToString(field.locate(object)));
  return info;
}

// Positions are fractions of the screen: with the default size, (0.75, 0.5) gives (180, 0) and (1,
// 0) gives (360, -640).
Vec2 StoryInfo::GetPosbyInputVector(Vec2 inputVector, float refScreenWidth, float refScreenHeight) {
  return (inputVector - DefaultPos) * Vec2{refScreenWidth, refScreenHeight};
}

std::string StoryInfo::ReplaceNameCode(std::string_view text, std::string_view lastname, std::string_view firstname,
                                       std::string_view nickname) {
  using Strings::Replace;
  return Replace(Replace(Replace(text, LastnameCode, lastname), FirstnameCode, firstname), NicknameCode, nickname);
}

std::vector<std::string> StoryInfo::SplitChatMessage(std::string_view message) {
  std::vector<std::string> entries;
  Formatting formatting;
  while (!message.empty()) {
    // If there is no closing bracket, find returns npos and adding 1 wraps it to 0, so the piece
    // is empty and the opening bracket counts as a character.
    std::string_view piece = message.substr(0, message.starts_with('<') ? message.find('>') + 1 : 0);
    if (piece.empty() || !formatting.Take(piece)) {
      piece = *Strings::Characters(message).begin();
      entries.push_back(formatting.Wrap(piece));
    }
    message.remove_prefix(piece.size());
  }
  return entries;
}

}  // namespace story
