/*
 * Collects the measurements that Bench constants register before main begins, and runs the wanted
 * ones one after another. Names from the command line are checked first, so a misspelt one ends
 * the program with code 2 before anything is measured. Each measurement then runs in a forked
 * child, which calls Measure to print its line. The parent waits for each child, and one failure
 * makes the exit code 1 without stopping the rest.
 */
#include "tests/bench/bench.h"

#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>

#include "core/keep_thrown.h"
#include "engine/draw/gpu.h"

namespace {

struct Entry {
  std::string name;
  std::function<void()> run;
};

// A static inside a function is made at its first use. Bench constants in other files can thus
// register themselves in whatever order the files are initialised.
std::vector<Entry>& Entries() {
  static std::vector<Entry> entries;
  return entries;
}

double Milliseconds(const std::function<void()>& frame) {
  const auto start = std::chrono::steady_clock::now();
  frame();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// "sprites" also asks for "bare-sprites", the measure that it is held against.
bool IsWanted(const Entry& entry, const std::vector<std::string_view>& names) {
  const auto asks = [&](std::string_view name) {
    return entry.name == name || entry.name == "bare-" + std::string(name);
  };
  return names.empty() || std::ranges::any_of(names, asks);
}

// In a process of its own, since a game can be started only once in each.
bool Run(const Entry& entry) {
  // The child leaves through exit on both paths and so never returns to main's loop.
  if (fork() == 0) {
    try {
      entry.run();
    } catch (const std::exception& problem) {
      std::fprintf(stderr, "%s\n", problem.what());
      std::exit(1);
    }
    std::exit(0);
  }
  int status = 0;
  // A status of 0 means a normal exit with code 0; a crash by a signal gives another value. If
  // fork fails, there is no child to wait for, and that counts as a failure too.
  if (wait(&status) > 0 && status == 0) return true;
  std::fprintf(stderr, "%s has failed\n", entry.name.c_str());
  return false;
}

}  // namespace

Bench::Bench(const char* name, std::function<void()> run) { Entries().push_back({name, std::move(run)}); }

// The list must not be empty. For an even count this is the upper of the two middle values: of 60,
// the one at index 30.
double Median(std::vector<double> values) {
  std::ranges::sort(values);
  return values[values.size() / 2];
}

void Measure(std::string_view name, int n, const std::function<void()>& frame, int rounds) {
  // Untimed rounds come first, so that first-time work stays out of the median: 7 of them for 60
  // rounds, and at least one for fewer than ten.
  for (int i = 0; i < rounds / 10 + 1; ++i) frame();
  std::vector<double> times;
  for (int i = 0; i < rounds; ++i) times.push_back(Milliseconds(frame));
  std::printf("%.*s n=%d frame ms %.3f\n", int(name.size()), name.data(), n, Median(times));
  std::fflush(stdout);
}

// Usage: bench [NAME...]
int main(int argc, char** argv) {
  TuneHeap();
  const std::vector<std::string_view> wanted(argv + 1, argv + argc);
  std::set<std::string, std::less<>> names;
  for (const Entry& entry : Entries()) names.insert(entry.name);
  for (const std::string_view name : wanted)
    if (!names.contains(name))
      return fmt::print(stderr, "There is no measurement called {}, but {}\n", name, fmt::join(names, ", ")), 2;
  bool hasFailed = false;
  for (const Entry& entry : Entries())
    if (IsWanted(entry, wanted) && !Run(entry)) hasFailed = true;
  return hasFailed;
}
