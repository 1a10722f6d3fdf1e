// Walk: what a player does, told by a text, one command a line. tests/walks/README.md lists the commands.
#pragma once

#include <fstream>
#include <map>
#include <mutex>

#include "core/log.h"
#include "tools/walk/player.h"

namespace Walks {

class Walk {
 public:
  // Its pictures and its log go to files whose paths begin with results.
  Walk(std::string text, std::string results);

  using Words = std::span<const Target>;
  using Run = std::function<void(Words words)>;  // may throw
  void Add(std::string_view command, size_t fewestWords, Run run);

  // From that line to the end. Where a command has called Stop, the next line is returned, else 0. What goes wrong is
  // thrown with all that helps to understand it.
  int Play(int firstLine = 1);
  void Stop() { isStopped_ = true; }

 private:
  void AddPlayersCommands();
  void Do(const std::string& line);
  void TakePicture(const std::string& name);
  std::string Describe(const std::string& line, const std::string& problem);
  void AwaitLog(const std::string& text);
  void Hear(Log::Level level, std::string_view text);
  void ThrowError();

  struct Command {
    size_t fewestWords;
    Run run;
  };
  const std::string text_, results_;
  std::map<std::string, Command, std::less<>> commands_;
  Player player_;
  int line_ = 0;  // the one that is played
  bool isStopped_ = false;

  std::mutex mutex_;  // guards these
  std::vector<std::string> allowed_;
  std::string told_;   // by the log, since a walk asked for it last
  std::string error_;  // what the log told and nobody expected
  std::ofstream log_;
  const Log::Listener listener_;
};

}  // namespace Walks
