/*
 * Converts a script in the old text format into a StoryInfo. ReadFormerScript cuts the text into
 * records and ReadRecord parses each one. AddRecord then lists the file it needs, personalises
 * chat lines and hands it to LoadOldCommand. There, a matching entry of `adjustments` rearranges
 * the parameters to fit the fields of the command's class, and they are stored under the names of
 * those fields. Malformed input raises exceptions derived from std::logic_error, which
 * ReadFormerScript turns into an error result.
 */
#include "story/script/former_script.h"

#include <fmt/format.h>

#include "core/log.h"
#include "core/text.h"
#include "story/script/catalogue.h"
#include "story/script/effect_names.h"

namespace story {

namespace {

using Strings::Replace;
using Texts = std::vector<std::string>;
using File = ParamResourceType;

// The file is split into sections at ",", into records at "{", fields at "}" and parameters at "|". These stand for
// such characters within texts:
constexpr std::string_view escapedComma = "к$Jк5л<NщMщ$", escapedOpening = "5afsdщ82", escapedClosing = "あsdy7щ2";

constexpr std::string_view OldNickNameCode = "#NN#", OldFirstNameCode = "#FN#", OldLastNameCode = "#LN#";
constexpr std::string_view OldGenderCodeStart = "#G/", OldGenderCodeEnd = "#";
constexpr std::string_view gender_word[] = {"私", "姉"};
constexpr std::string_view red_color_format = "<color=#ff1568>", blue_grey_color_format = "<color=#6375ae>",
                           yellow_color_format = "<color=#f8b20c>";
// The parameters from this index on are the lines of the message. AdjustChat joins them into this
// one, which matches the position of `chat` in Z8ChatCommandType::Show.
constexpr size_t chatMessageIndex = 4;

// Returns copies instead of views, because ReadFormerScript passes a temporary string and the
// adjustments edit the parameters.
Texts Cut(std::string_view text, std::string_view separator) {
  const std::vector<std::string_view> parts = Strings::Split(text, separator);
  return {parts.begin(), parts.end()};
}

template <class Number>
Number Required(std::optional<Number> number, std::string_view text) {
  return number ? *number : throw std::invalid_argument(fmt::format("\"{}\" is no number", text));
}
int IntOf(std::string_view text) { return Required(Strings::ToInt(text), text); }
float FloatOf(std::string_view text) { return Required(Strings::ToFloat(text), text); }

// A command as it is in the file. A missing parameter makes at() throw, which ends the loading.
struct Record {
  StoryCommandId id = 0;
  std::vector<StoryCommandId> nextFunc;
  std::string commandType, commandName;
  Texts param;
};

// For the successors at the end of a record, which may be absent: a missing field or one that is
// no number means noCommand. The first three successors are required, so ReadRecord uses IntOf for
// them.
StoryCommandId GetNextFunc(const Texts& fields, size_t index) {
  return index < fields.size() ? Strings::ToInt(fields[index]).value_or(noCommand) : noCommand;
}

Record ReadRecord(std::string_view text) {
  const Texts fields = Cut(text, "}");
  Log::Info("旧型式スクリプト。1つのコマンド全文。zenbun2:{}", fmt::join(fields, ""));
  // The braces are restored only after the record has been cut at "}"; otherwise a brace within a
  // text would end a field. at(6) also rejects a record with fewer than seven fields, so the plain
  // indices below are in range.
  const std::string parameters = Replace(Replace(fields.at(6), escapedOpening, "{"), escapedClosing, "}");
  const std::string& type = fields[4];
  const std::string_view currentType = type == "Kyara"  ? MainCommandTypes::Layered2D
                                       : type == "Wait" ? MainCommandTypes::Other
                                                        : std::string_view(type);
  return {IntOf(fields[0]),
          {IntOf(fields[1]), IntOf(fields[2]), IntOf(fields[3]), GetNextFunc(fields, 7), GetNextFunc(fields, 8)},
          std::string(currentType),
          fields[5],
          Cut(parameters, "|")};
}

// ---- texts

// Converts only the first gender word that occurs in the text.
std::string ReplaceStringCode(const std::string& text) {
  // The order of gender_word decides, not the position in the text: if both words occur, the code
  // with 私 is converted and the other stays.
  for (const std::string_view word : gender_word) {
    const std::string old = fmt::format("{}{}{}", OldGenderCodeStart, word, OldGenderCodeEnd);
    if (text.contains(old))
      return Replace(text, old, fmt::format("{}{}{}", StoryInfo::GenderCodeStart, word, StoryInfo::GenderCodeEnd));
  }
  return text;
}

bool OpensColour(const std::string& line) {
  return line.contains(red_color_format) || line.contains(blue_grey_color_format);
}

// Joins the lines. In the old format, each line has its own colour tags; adjacent ones are merged.
std::string JoinLines(std::span<const std::string> lines) {
  // Two adjacent red lines A and B become one red AB: A loses its end tag because B opens a
  // colour, and B loses its start tag because A did. The neighbours are looked up in `lines`,
  // which stays unchanged, so tags already removed from the copy don't affect the decision.
  std::string text;
  for (size_t i = 0; i < lines.size(); ++i) {
    std::string line = lines[i];
    if (i > 0 && OpensColour(lines[i - 1]))
      line = Replace(Replace(line, red_color_format, ""), blue_grey_color_format, "");
    if (i + 1 < lines.size() && OpensColour(lines[i + 1])) line = Replace(line, StoryInfo::ColorCodeEnd, "");
    text += line;
  }
  return ReplaceStringCode(text);
}

// Changes only the lines of the message. It runs before AdjustChat joins them, and putNames may be
// empty, in which case the names stay as they are.
void PersonaliseLines(Texts& param, const FormerScriptOptions& options) {
  for (size_t i = chatMessageIndex; i < param.size(); ++i) {
    if (options.putNames) param[i] = options.putNames(param[i]);
    if (options.is_mission) param[i] = Replace(param[i], blue_grey_color_format, yellow_color_format);
  }
}

// ---- parameters whose order differs from that of the fields

void AdjustChat(Record& record) {
  Texts& p = record.param;
  if (p.size() < chatMessageIndex) throw std::out_of_range("a chat command lacks parameters");
  // Keeps the first two icons and joins them with a colon, so 12 and 34 become "12:34"; further
  // ones are dropped. A single icon stays unchanged.
  if (const Texts icons = Cut(p[1], StoryInfo::arrarySplitChar); icons.size() > 1) p[1] = icons[0] + ":" + icons[1];
  // With exactly four parameters there are no lines, the joined text is empty and p[4] doesn't
  // exist, so it must not be written.
  if (std::string text = JoinLines(std::span(p).subspan(chatMessageIndex)); !text.empty())
    p[chatMessageIndex] = std::move(text);
}

void AdjustEffect(Record& record) {
  Texts& p = record.param;
  // An index of the old format becomes a name: "3" turns into "head_kiduki_ec". Names, and numbers
  // from oldEffectCount on, stay as they are.
  if (const auto number = Strings::ToInt(p[0]); number && *number < oldEffectCount) {
    if (*number < 0) throw std::out_of_range(fmt::format("there is no effect {}", *number));
    p[0] = effect_names[*number];
  }
  if (p.at(4).empty()) p[4] = p.at(5);
}

// Splits the old BGM command in two and drops its first word: "play|theme|2" becomes BGMPlay with
// "theme" and "2", while "stop||2" becomes BGMStop with "2".
void AdjustMusic(Record& record) {
  Texts& p = record.param;
  const bool stops = p[0] == "stop";
  record.commandName = stops ? "BGMStop" : "BGMPlay";
  p = stops ? Texts{p.at(2)} : Texts{p.at(1), p.at(2)};
}

void AdjustAnswers(Record& record) {
  // The first parameter is skipped, as it is the name under which the answer is stored and not a
  // text for the player.
  for (std::string& answer : std::span(record.param).subspan(1)) {
    answer = Replace(answer, OldNickNameCode, StoryInfo::NicknameCode);
    answer = Replace(answer, OldFirstNameCode, StoryInfo::FirstnameCode);
    answer = ReplaceStringCode(Replace(answer, OldLastNameCode, StoryInfo::LastnameCode));
  }
}

void AdjustGain(Record& record) {
  const auto& kinds = IkuGetCommandType::OldParamTypeOrder;
  // The old numbers count from 1, so "2" becomes kinds[1], 気分. Text that is no number gives 0 and,
  // like a number out of range, leaves the parameter unchanged.
  const int number = Strings::ToInt(record.param[0]).value_or(0);
  if (number >= 1 && number <= std::ssize(kinds)) record.param[0] = kinds[number - 1];
}

// Looked up by the type that ReadRecord has already translated and by the name in the old file. An
// adjustment may rename the command, as AdjustMusic does, so the new name must not match a later
// entry.
const struct {
  std::string_view type, name;
  void (*adjust)(Record&);
} adjustments[] = {
    {"Chat", "Show", AdjustChat},
    {"Effect", "Show", AdjustEffect},
    {"Effect", "Stop", [](Record& r) { r.param[1] = Strings::Trim(r.param.at(1)).empty() ? "False" : "True"; }},
    {"Chara", "Show", [](Record& r) { r.param.at(1) = r.param[0]; }},
    {"Chara", "Close", [](Record& r) { r.param[1] = r.param.at(2); }},
    {"Music", "BGM", AdjustMusic},
    {"Selection", "Show", AdjustAnswers},
    {"IkuGet", "Status", AdjustGain}};

// ---- the story

void LoadOldCommand(Record record, StoryInfo& story) {
  for (const auto& [type, name, adjust] : adjustments)
    if (record.commandType == type && record.commandName == name) adjust(record);
  // Needs the adjusted name, since BGM is only found as BGMPlay or BGMStop. MissionShow is refused
  // like an unknown command.
  const CommandClass* type = Z8CommandTypePool::Shared().GetCommand(record.commandType, record.commandName);
  if (!type || type->type == typeid(Z8TitleCommandType::MissionShow))
    throw std::invalid_argument(fmt::format("there is no command {} {}", record.commandType, record.commandName));
  story.CommandTypeDict.Add(record.commandType + record.commandName, type->fullName);

  CommandInfo command{record.id, std::move(record.nextFunc), record.commandType, record.commandName};
  // Parameters are matched to fields by position alone. Missing ones at the end become empty
  // strings and surplus ones are dropped, such as chat lines that have already been joined.
  record.param.resize(type->fields.size());
  for (size_t i = 0; i < type->fields.size(); ++i) command.prms.Add(type->fields[i].name, std::move(record.param[i]));
  story.Commands.push_back(std::move(command));
}

// Adds the command's file to the list of files to load. Sound effects are listed with the music, as this format has
// always done.
void ListFile(const Record& record, StoryInfo& story) {
  const auto& [id, next, type, name, p] = record;
  const auto add = [&](File kind, size_t index) { story.ResourceDict[kind].push_back(p.at(index)); };
  const bool isPicture = type == "Chara" || type == "Image";
  if (isPicture && name == "Show") return add(File::Image, 0);
  if (isPicture && name == "Change") return add(File::Image, 1);
  if (type == "Layered2D" && name == "Show") return add(File::Layered2D, 0);
  if (type == "Effect" && name == "Show") return add(File::Effect, 0);
  if (type == "Chat" && p.size() > 2 && !p[2].empty()) return add(File::Voice, 2);
  // From here on only music is left. SE and Voice have their file at index 0, whereas BGM starts
  // with "play" or "stop" and has it at index 1; stopping needs no file.
  if (type != "Music" || name == "StopSE") return;
  if (name != "BGM") return add(name == "Voice" ? File::Voice : File::BGM, 0);
  if (p[0] == "play") add(File::BGM, 1);
}

void AddRecord(Record record, const FormerScriptOptions& options, StoryInfo& story) {
  if (!Z8CommandTypePool::Shared().GetCommandType(record.commandType))
    Log::Error("Unregistered Command : {} id {}", record.commandType,
               record.id == noCommand ? "none" : std::to_string(record.id));
  // Must come before LoadOldCommand, whose adjustments rename BGM and remove the "play" that
  // ListFile looks for.
  ListFile(record, story);
  if (record.commandType == MainCommandTypes::Chat) PersonaliseLines(record.param, options);
  if (record.commandType == MainCommandTypes::Title) {
    story.MainTitle = record.param[0];
    story.SubTitle = record.param.size() > 1 ? record.param[1] : "";
  }
  // The first record in the file is the start of the story, whatever its id. This has to be
  // checked before LoadOldCommand adds the command.
  if (story.Commands.empty()) story.FirstCommandId = record.id;
  LoadOldCommand(std::move(record), story);
}

// Reads records of the form id|x|y: "{12|30|40" puts command 12 at (30, 40). Whatever precedes the
// first "{" is skipped.
void ReadPositions(std::string_view section, StoryInfo& story) {
  const Texts pieces = Cut(section, "{");
  for (const std::string& piece : std::span(pieces).subspan(1)) {
    const Texts values = Cut(piece, "|");
    if (!story.toolCommandPos.Add(IntOf(values[0]), {FloatOf(values.at(1)), FloatOf(values.at(2))}))
      throw std::invalid_argument(fmt::format("command {} has two positions", values[0]));
  }
}

}  // namespace

OrError<StoryInfo> ReadFormerScript(std::string_view text, const FormerScriptOptions& options) try {
  const Texts sections = Cut(text, ",");
  // Commas within texts are restored only now that the sections are separated, or they would split
  // the script in the wrong places.
  const Texts pieces = Cut(Replace(sections[0], escapedComma, ","), "{");
  Log::Info("旧型式スクリプト。テスト。test1:{}", fmt::join(sections, ""));
  Log::Info("旧型式スクリプト。g.Length:{}, comm.Length:{}, 全文。zenbunn1:", sections.size(), pieces.size());

  StoryInfo story;
  // Gives each of these kinds a list even if the script needs no such file. The one for SE stays
  // empty, because ListFile puts sound effects under BGM.
  for (const File kind : {File::Layered2D, File::Image, File::BGM, File::SE, File::Voice, File::Effect})
    story.ResourceDict.Add(kind, {});
  for (const std::string& piece : std::span(pieces).subspan(1)) AddRecord(ReadRecord(piece), options, story);
  // The section with the positions is optional; without it, toolCommandPos gets no entries.
  if (sections.size() > 1) ReadPositions(sections[1], story);
  return story;
} catch (const std::logic_error& error) {
  return std::unexpected(error.what());
}

}  // namespace story
