#include "tests/bench/bench.h"

#include <chrono>
#include <cstdio>

namespace {

struct Entry {
  std::string name;
  std::function<void()> run;
};

std::vector<Entry>& Entries() {
  static std::vector<Entry> entries;
  return entries;
}

double Milliseconds(const std::function<void()>& frame) {
  const auto start = std::chrono::steady_clock::now();
  frame();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

Bench::Bench(const char* name, std::function<void()> run) { Entries().push_back({name, std::move(run)}); }

void Measure(std::string_view name, int n, const std::function<void()>& frame, int rounds) {
  for (int i = 0; i < rounds / 10 + 1; ++i) frame();
  std::vector<double> times;
  for (int i = 0; i < rounds; ++i) times.push_back(Milliseconds(frame));
  std::ranges::sort(times);
  std::printf("%.*s n=%d frame ms %.3f\n", int(name.size()), name.data(), n, times[times.size() / 2]);
  std::fflush(stdout);
}

// Usage: bench [NAME...]
int main(int argc, char** argv) {
  const std::vector<std::string_view> wanted(argv + 1, argv + argc);
  for (const Entry& entry : Entries())
    if (wanted.empty() || std::ranges::find(wanted, entry.name) != wanted.end()) entry.run();
}
