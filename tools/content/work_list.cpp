/*
 * Runs the collected jobs in parallel, the longest guess first, and keeps a file with the
 * percentage done. Each job adds its guessed seconds to one shared Progress when it is finished.
 * Progress writes the file as soon as it is made and deletes it when Run ends.
 */
#include "tools/content/work_list.h"

#include <fmt/core.h>

#include <chrono>
#include <mutex>

#include "core/files.h"
#include "core/parallel.h"

namespace Content {

namespace {

class Progress {
 public:
  Progress(std::filesystem::path file, double all) : file_(std::move(file)), all_(all) { Show(); }
  ~Progress() { std::ignore = Files::Delete(file_); }

  void Add(double seconds) {
    // Jobs end on several threads; the lock guards done_, shown_ and the writing of the file.
    const std::lock_guard lock(mutex_);
    done_ += seconds;
    if (std::chrono::steady_clock::now() - shown_ > std::chrono::seconds(1)) Show();
  }

 private:
  void Show() {
    shown_ = std::chrono::steady_clock::now();
    const std::string line =
        fmt::format("progress {:.0f} 100 Making pictures, music and voices:\n", 100 * done_ / all_);
    std::ignore = Files::WriteUnflushed(file_, line);
  }

  const std::filesystem::path file_;
  const double all_;
  std::mutex mutex_;
  double done_ = 0;
  std::chrono::steady_clock::time_point shown_;
};

}  // namespace

void WorkList::Run(const std::filesystem::path& progress) {
  // Jobs with equal guesses keep the order in which they were added.
  std::ranges::stable_sort(parts_, std::greater(), [](const auto& part) { return part.first; });
  double all = 0;
  for (const auto& [seconds, make] : parts_) all += seconds;
  Progress made(progress, all);
  ParallelFor(int(parts_.size()), [&](int index) {
    const auto& [seconds, make] = parts_[size_t(index)];
    make();
    made.Add(seconds);
  });
}

}  // namespace Content
