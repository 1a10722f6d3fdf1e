// RunLog: the texts of the last turns, for the log window. It isn't saved.
#pragma once

#include <deque>

namespace Ikusei {

enum class LogType : int32_t {
  None,
  CharaSpeak,
  PlayerSpeak,
  CharaAndPlayerSpeak,
  CharaDoubleSpeak,
  Monologue,
  Description,
  Separator,
  EpisodeTitle,
};

// One message of an episode.
struct EpisodeInfo {
  std::vector<std::string> text;  // the pieces of the message, which together are its text
  std::string name;               // the speaker's name
  std::vector<int> charaId;       // the numbers of the speakers' icons in the log
  std::string voiceFile;
  std::vector<std::string> layered2dSystemName;  // the names of the models that speak
  bool isOwn = false, isDoubleSpeak = false;  // isOwn: the player speaks; isDoubleSpeak: two characters speak at once
};

struct LogInfo {
  LogType type{};
  std::string name;
  std::vector<int> iconId;
  std::string text, text2;  // for EpisodeTitle: the kind of episode, and its title in one line
  std::string voiceFileName;

  static LogInfo Of(const EpisodeInfo& info);
};

class RunLog {
 public:
  // turnSerial: returns the serial number of the current turn.
  explicit RunLog(std::function<int()> turnSerial) : turnSerial(std::move(turnSerial)) {}

  // System messages are collected in a box of up to three lines, which becomes one entry when it is finished. These
  // functions finish it, and then add an entry of their own.
  void AddLogCharaMessage(const EpisodeInfo& info);
  void AddLogCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                          std::string voiceFileName);
  void AddLogSystemMessageOneBox(std::string text);

  // Adds a system message to the box. color: as in a <color=...> tag, or empty. isIcon: the text is the tag of an icon,
  // which takes the place of one character.
  void AddLogSystemMessage(std::string_view text, std::string_view color, bool startNewLine, bool isIcon);
  void FixSystemMessageLogBox();  // finishes the box

  void AddLogSeparator();  // does nothing at the beginning of the log, or after another separator
  void AddLogEpisodeTitle(std::string episodeType, std::string_view episodeTitle);
  void AddLog(LogInfo info);

  std::vector<LogInfo> GetLogs() const;  // the oldest first
  void RemoveLogElapsedTurn();           // keeps the last four turns
  void RemoveLogElapsedPart();           // deletes all entries

 private:
  static constexpr int logOneLineCharMaxNum = 20, logMaxLineNum = 3;

  void AddLogSystemMessageOneLine(std::string_view text, std::string_view color, bool startNewLine, bool isIcon);
  void HandleNewLine(int textLength, int addTextLineNum);
  void HandleLastLine(int textLength, int addTextLineNum);

  std::function<int()> turnSerial;
  std::deque<std::vector<LogInfo>> logList;  // a list for each turn
  int lastLogSerialTurnNum = 0;
  LogType lastLogType{};

  std::string logStringBuilder;  // the text of the open box
  int systemMessageLogLineNum = 0, systemMessageLogLastLineCharNum = 0;
};

}  // namespace Ikusei
