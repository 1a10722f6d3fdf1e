/*
 * The calling thread and its helpers draw numbers from a shared counter until count is reached, so
 * quick threads take more. An exception doesn't stop the remaining runs; only the first is kept.
 */
#include "core/parallel.h"

#include <atomic>
#include <exception>
#include <mutex>
#include <thread>

void ParallelFor(int count, const std::function<void(int)>& run) {
  std::atomic<int> next = 0;
  std::exception_ptr error;
  std::once_flag failed;
  const auto work = [&] {
    for (int i = next++; i < count; i = next++) {
      try {
        run(i);
      } catch (...) {
        std::call_once(failed, [&] { error = std::current_exception(); });
      }
    }
  };
  {
    // The caller works too: 8 processors and 3 runs make 2 helpers. For count 0 this is -1, and no
    // thread starts.
    const int helpers = std::min(int(std::thread::hardware_concurrency()), count) - 1;
    std::vector<std::jthread> threads;
    for (int i = 0; i < helpers; ++i) threads.emplace_back(work);
    work();
  }
  // The block's end has joined all threads, so nobody writes error any more.
  if (error) std::rethrow_exception(error);
}
