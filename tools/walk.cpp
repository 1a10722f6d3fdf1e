// Plays a walk, without a window unless one is asked for; its pictures and its log go to the folder RESULTS.
#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "core/files.h"
#include "core/keep_thrown.h"
#include "engine/draw/gpu.h"
#include "tools/walk/session.h"

namespace fs = std::filesystem;

// Where a walk closes the game, this program begins anew, as the game would. This passes on where its files are.
constexpr const char* homeVariable = "WALK_HOME";

static void Restart(char** argv) {
  std::fflush(nullptr);
  constexpr int mostFiles = 4096;
  for (int file = STDERR_FILENO + 1; file < mostFiles; ++file) fcntl(file, F_SETFD, FD_CLOEXEC);
  execv("/proc/self/exe", argv);  // this very program, also when a build has replaced its file meanwhile
  throw std::runtime_error(fmt::format("the program can't begin anew: {}", std::strerror(errno)));
}

int main(int argc, char** argv) {
  TuneHeap();
  std::vector<std::string_view> arguments(argv + 1, argv + argc);
  const bool isTall = std::erase(arguments, "--tall"), wantsSheet = std::erase(arguments, "--sheet");
  const bool isInWindow = std::erase(arguments, "--window"), tellsHitch = std::erase(arguments, "--hitch");
  const bool readsNumbers = std::erase(arguments, "--numbers");
  const bool losesReplies = std::erase(arguments, "--lose"), tellsCosts = std::erase(arguments, "--costs");
  if (arguments.empty())
    return std::puts("usage: walk [--tall] [--sheet] [--window] [--lose] [--hitch] [--costs] FILE [RESULTS]"), 2;
  const bool isAnew = !std::getenv(homeVariable);
  if (isAnew) setenv(homeVariable, (fs::temp_directory_path() / ("walk" + std::to_string(getpid()))).c_str(), 1);
  const fs::path home = std::getenv(homeVariable);
  if (isAnew) (void)Files::Delete(home);  // of a run that was ended by force

  bool isDone = false;
  try {
    isDone = Walks::Session({.walk = arguments[0],
                             .results = arguments.size() > 1 ? arguments[1] : "build/pictures/walks",
                             .home = home,
                             .isTall = isTall,
                             .wantsSheet = wantsSheet,
                             .isInWindow = isInWindow,
                             .losesReplies = losesReplies,
                             .tellsHitch = tellsHitch,
                             .tellsCosts = tellsCosts,
                             .readsNumbers = readsNumbers,
                             .restart = [argv] { Restart(argv); }})
                 .Play();
  } catch (const std::exception& problem) {
    std::printf("%s: %s\n", arguments[0].data(), problem.what());
  }
  (void)Files::Delete(home);
  return isDone ? 0 : 1;
}
