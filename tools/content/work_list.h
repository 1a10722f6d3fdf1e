// What the builder has to make, on all processors: what takes longest begins first, so that no processor is left alone
// with it at the end.
#pragma once

#include <filesystem>

namespace Content {

class WorkList {
 public:
  // `seconds` is a rough guess: only the order counts.
  void Add(double seconds, std::function<void()> make) { parts_.emplace_back(seconds, std::move(make)); }

  // Writes a line for tools/progress into the file `progress` every second, until all is done.
  void Run(const std::filesystem::path& progress);

 private:
  std::vector<std::pair<double, std::function<void()>>> parts_;
};

}  // namespace Content
