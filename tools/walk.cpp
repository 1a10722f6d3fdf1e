// Usage: walk [--tall] FILE [RESULTS]. Plays a walk without a window; its pictures and its log go to the folder RESULTS.
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "core/files.h"
#include "tools/walk/session.h"

namespace fs = std::filesystem;

// Where a walk closes the game, this program begins anew, as the game would. These tell it where it was.
constexpr const char *homeVariable = "WALK_HOME", *lineVariable = "WALK_LINE";

static Walks::Place ReadPlace(std::span<char* const> arguments) {
  const bool isTall = arguments[0] == std::string_view("--tall");
  if (isTall) arguments = arguments.subspan(1);
  const char *home = std::getenv(homeVariable), *line = std::getenv(lineVariable);
  return {.walk = arguments[0],
          .results = arguments.size() > 1 ? arguments[1] : ".",
          .home = home ? home : fs::temp_directory_path() / ("walk" + std::to_string(getpid())),
          .line = line ? std::atoi(line) : 1,
          .isTall = isTall};
}

int main(int argc, char** argv) {
  const std::span arguments(argv + 1, size_t(argc - 1));
  if (arguments.empty() || arguments.back() == std::string_view("--tall"))
    return std::puts("usage: walk [--tall] FILE [RESULTS]"), 2;
  const Walks::Place place = ReadPlace(arguments);
  int status = 0;
  try {
    if (const int next = Walks::Session(place).Play()) {
      setenv(homeVariable, place.home.c_str(), 1);
      setenv(lineVariable, std::to_string(next).c_str(), 1);
      execv("/proc/self/exe", argv);
    }
  } catch (const std::exception& problem) {
    std::printf("%s: %s", place.walk.c_str(), problem.what());
    status = 1;
  }
  (void)Files::Delete(place.home);
  return status;
}
