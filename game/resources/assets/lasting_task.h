#pragma once

#include "engine/answer.h"
#include "engine/component.h"
#include "util/debug.h"

namespace Manager {

template <class T>
Task<> GiveResult(Task<T> task, Answer<T> answer) {
  T result{};
  try {
    result = co_await task;
  } catch (const std::exception& error) {
    Debug::LogException(error);
  }
  answer.Give(std::move(result));
}

// Runs the task as one of the owner's, so that it finishes even if the awaiting task is stopped. An exception is logged
// and gives an empty result.
template <class T>
Task<T> LastingTask(Ref<Component> owner, Task<T> task) {
  const Answer<T> answer;
  owner->StartTask(GiveResult(std::move(task), answer));
  co_return co_await answer;
}

}  // namespace Manager
