#pragma once

#include <future>
#include <map>
#include <mutex>

namespace Content {

// Returns make(text), but calls it only once for each text: some lines are said on several occasions. Threads that want
// the same result wait for the first of them.
template <auto make>
auto Once(const std::string& text) {
  static std::mutex mutex;
  static std::map<std::string, std::shared_future<decltype(make(text))>> results;
  std::unique_lock lock(mutex);
  const auto result = results.try_emplace(text, std::async(std::launch::deferred, make, text)).first->second;
  lock.unlock();
  return result.get();
}

}  // namespace Content
