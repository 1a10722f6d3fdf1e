// Waiting for other processes, which need seconds on a busy machine.
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

// Polls for up to five minutes.
inline testing::AssertionResult WaitFor(const std::function<bool()>& isDone) {
  constexpr int most = 30'000;  // only against a hang: a browser starts slowly on a crowded machine
  for (int i = 0; i < most; ++i) {
    if (isDone()) return testing::AssertionSuccess();
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  return testing::AssertionFailure() << "it took too long";
}
