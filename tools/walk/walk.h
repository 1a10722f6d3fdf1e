// Walk: what a player does, written as a text, one command a line. tests/walks/README.md lists the commands.
#pragma once

#include <fstream>
#include <map>
#include <mutex>
#include <set>

#include "core/log.h"
#include "tools/walk/player.h"

namespace Walks {

class Walk {
 public:
  // Its pictures and its log go to files whose paths begin with results.
  Walk(std::string text, std::string results);

  using Words = std::span<const Target>;
  using Run = std::function<void(Words words)>;  // may throw
  void Add(std::string_view command, size_t fewestWords, size_t mostWords, Run run);
  void Add(std::string_view command, size_t words, Run run) { Add(command, words, words, std::move(run)); }
  static constexpr size_t anyNumber = -1;  // for mostWords
  void Forbid(std::string_view text);      // a line of the log with this text counts as an error

  void Play(int firstLine = 1);      // throws std::runtime_error for the first line that fails, with a full description
  void Do(const std::string& line);  // carries out one line
  void Do(Words words);              // carries out a command that is an argument of another one
  int Line() const { return line_; }
  const std::string& Results() const { return results_; }
  std::vector<std::string> Pictures() const;  // the names of all pictures that the text takes

  std::function<void()> afterFrame;
  std::function<void(const std::string& name)> afterPicture;  // runs after each `picture` command
  std::set<std::string> standIns;                             // names of sprites that the review of a picture reports
  Player player;

 private:
  void AddPlayersCommands();
  void AddGestures();
  void PlayRoutine(const std::string& name);
  void TakePicture(const std::string& name);
  void Review();  // throws std::runtime_error for flaws on the screen that no `allow` covers
  void TakeStrip(const std::string& name, float perSecond, double seconds, Words command);
  std::string Describe(const std::string& line, const std::string& problem);
  void AwaitLog(const std::string& text);
  void Hear(Log::Level level, std::string_view text);
  bool IsAllowed(std::string_view text) const;
  void ThrowError();

  struct Command {
    size_t fewestWords, mostWords;
    Run run;
  };
  const std::string text_, results_;
  std::map<std::string, Command, std::less<>> commands_;
  int line_ = 0;  // the number of the line that is being played
  double nextPatience_ = Player::usualPatience;

  std::mutex mutex_;  // guards the following
  std::vector<std::string> allowed_, forbidden_;
  std::string told_;   // the log since the command `log` last found something there
  std::string error_;  // the first logged error that isn't allowed
  std::ofstream log_;
  const Log::Listener listener_;
};

float ToNumber(std::string_view text);  // throws std::runtime_error for anything else

}  // namespace Walks
