#pragma once

#include <atomic>
#include <thread>

#include "core/pending.h"
#include "engine/task.h"

namespace Manager {

// Runs `work` on a new thread and returns its result. The game goes on meanwhile, and eachFrame runs in each frame on
// the calling thread. An exception from `work` is rethrown here.
template <class Work>
Task<std::invoke_result_t<Work>> OnThread(Work work, std::function<void()> eachFrame = {}) {
  std::optional<std::invoke_result_t<Work>> result;
  std::exception_ptr error;
  std::atomic<bool> isDone = false;
  const Pending pending;
  const std::jthread thread([&] {
    try {
      result.emplace(work());
    } catch (...) {
      error = std::current_exception();
    }
    isDone = true;
  });
  while (!isDone) {
    if (eachFrame) eachFrame();
    co_await NextFrame();
  }
  if (error) std::rethrow_exception(error);
  co_return std::move(*result);
}

}  // namespace Manager
