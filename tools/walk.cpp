// Usage: walk FILE [RESULTS]. Plays a walk without a window; its pictures and its log go to the folder RESULTS.
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "tools/walk/session.h"

int main(int argc, char** argv) try {
  if (argc < 2) return std::puts("usage: walk FILE [RESULTS]"), 2;
  Walks::Place place{.walk = argv[1], .results = argc > 2 ? argv[2] : "."};
  place.home = std::filesystem::temp_directory_path() / ("walk" + std::to_string(getpid()));
  if (argc > 4) place.home = argv[3], place.line = std::atoi(argv[4]);  // the walk has closed the game and goes on
  Walks::Session(place).Play();
} catch (const std::exception& problem) {
  std::printf("%s: %s", argv[1], problem.what());
  return 1;
}
