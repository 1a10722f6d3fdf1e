/*
 * Collects messages as entries in one list per turn, but gathers system messages in an open text
 * box first. The box counts its lines and characters as text arrives, and becomes an entry when
 * the next text doesn't fit or when a speech or a one-box message comes in. AddLog itself doesn't
 * finish the box, so a separator or title is filed ahead of text that is still open unless
 * FixSystemMessageLogBox is called first. GetLogs leaves out the open box, too.
 */
#include "training/rules/run_log.h"

#include <fmt/core.h>

#include "core/text.h"

namespace Ikusei {

static LogType TypeOf(const EpisodeInfo& info) {
  // An empty name decides before both flags are looked at.
  if (info.name.empty()) return LogType::Monologue;
  if (info.isDoubleSpeak) return info.isOwn ? LogType::CharaAndPlayerSpeak : LogType::CharaDoubleSpeak;
  return info.isOwn ? LogType::PlayerSpeak : LogType::CharaSpeak;
}

LogInfo LogInfo::Of(const EpisodeInfo& info) {
  LogInfo entry{.type = TypeOf(info), .name = info.name, .iconId = info.charaId, .voiceFileName = info.voiceFile};
  for (const std::string& piece : info.text) entry.text += piece;
  return entry;
}

void RunLog::AddLog(LogInfo info) {
  // Returns before a list is made, so a dropped separator doesn't open a turn.
  if (info.type == LogType::Separator && (lastLogType == LogType::Separator || lastLogType == LogType::None)) return;
  const int serial = turnSerial();
  // The serial alone isn't enough: it could equal the stored 0 while there is no list yet, and
  // back() needs one.
  if (logList.empty() || serial != lastLogSerialTurnNum) logList.emplace_back();
  lastLogSerialTurnNum = serial;
  lastLogType = info.type;
  logList.back().push_back(std::move(info));
}

void RunLog::AddLogCharaMessage(const EpisodeInfo& info) {
  FixSystemMessageLogBox();
  AddLog(LogInfo::Of(info));
}

void RunLog::AddLogCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                                std::string voiceFileName) {
  FixSystemMessageLogBox();
  AddLog({.type = isOwn ? LogType::PlayerSpeak : LogType::CharaSpeak,
          .name = std::move(name),
          .iconId = std::move(iconIdx),
          .text = std::move(text),
          .voiceFileName = std::move(voiceFileName)});
}

void RunLog::AddLogSystemMessageOneBox(std::string text) {
  FixSystemMessageLogBox();
  AddLog({.type = LogType::Description, .text = std::move(text)});
}

void RunLog::AddLogSeparator() { AddLog({.type = LogType::Separator}); }

void RunLog::AddLogEpisodeTitle(std::string episodeType, std::string_view episodeTitle) {
  AddLog({.type = LogType::EpisodeTitle,
          .text = std::move(episodeType),
          .text2 = Strings::Replace(episodeTitle, "\n", "")});
}

void RunLog::FixSystemMessageLogBox() {
  if (logStringBuilder.empty()) return;
  AddLog({.type = LogType::Description, .text = std::exchange(logStringBuilder, "")});
  systemMessageLogLineNum = systemMessageLogLastLineCharNum = 0;
}

void RunLog::AddLogSystemMessage(std::string_view text, std::string_view color, bool startNewLine, bool isIcon) {
  // startNewLine holds for the first piece only, then exchange makes it true. With false, "a\nb"
  // puts a on the current line and b on a new one.
  for (const std::string_view line : Strings::Split(text, "\n"))
    AddLogSystemMessageOneLine(line, color, std::exchange(startNewLine, true), isIcon);
}

void RunLog::AddLogSystemMessageOneLine(std::string_view text, std::string_view color, bool startNewLine, bool isIcon) {
  if (text.empty()) return;
  const int length = isIcon ? 1 : int(Strings::Length(text));
  // Rounds up: 20 characters take one line, 21 take two. The colour tag isn't counted, as it is
  // added later.
  const int lines = (length - 1) / logOneLineCharMaxNum + 1;
  if (startNewLine || logStringBuilder.empty())
    HandleNewLine(length, lines);
  else
    HandleLastLine(length, lines);
  logStringBuilder += color.empty() ? std::string(text) : fmt::format("<color={}>{}</color>", color, text);
}

// In these functions, a text that exactly fills the last line has already begun the next one.
void RunLog::HandleNewLine(int textLength, int addTextLineNum) {
  // With two lines in the box, a text of 21 characters needs two more, and 4 is over the limit of
  // 3: the box is finished, and the text opens the next one without a leading line break.
  if (systemMessageLogLineNum + addTextLineNum > logMaxLineNum) FixSystemMessageLogBox();
  if (!logStringBuilder.empty()) logStringBuilder += '\n';
  systemMessageLogLineNum += textLength / logOneLineCharMaxNum + 1;
  systemMessageLogLastLineCharNum = textLength % logOneLineCharMaxNum;
}

void RunLog::HandleLastLine(int textLength, int addTextLineNum) {
  const int joined = systemMessageLogLastLineCharNum + textLength;
  const bool fits = systemMessageLogLineNum + (joined - 1) / logOneLineCharMaxNum <= logMaxLineNum;
  if (!fits) FixSystemMessageLogBox();
  systemMessageLogLineNum += fits ? joined / logOneLineCharMaxNum : addTextLineNum;
  systemMessageLogLastLineCharNum = (fits ? joined : textLength) % logOneLineCharMaxNum;
}

std::vector<LogInfo> RunLog::GetLogs() const {
  std::vector<LogInfo> entries;
  for (const auto& turn : logList) entries.insert(entries.end(), turn.begin(), turn.end());
  return entries;
}

void RunLog::RemoveLogElapsedTurn() {
  // Counts lists, and a turn gets a list only with its first entry, so turns without messages
  // don't use up the four.
  constexpr size_t keptTurns = 4;
  while (logList.size() > keptTurns) logList.pop_front();
}

void RunLog::RemoveLogElapsedPart() {
  logList.clear();
  lastLogSerialTurnNum = 0;
}

}  // namespace Ikusei
