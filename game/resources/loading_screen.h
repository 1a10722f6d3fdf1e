#pragma once

#include "engine/task.h"

namespace Manager {

class ResourceManager;

// While it lives, the window 「読み込み中」 takes all taps, and is seen after a moment. One line shows that a tap
// loads:
//
//   const LoadingScreen untilThere;  // to the end of the coroutine, or of a block
//   const Asset<Object> model = co_await WithLoadingScreen(resources.GetObjectAsync(name));  // for this wait only
//
// A screen that a TapBlock holds and a tab of Home that opens need none: the window comes while they await a file.
class LoadingScreen {
 public:
  LoadingScreen();
  ~LoadingScreen();
  LoadingScreen(const LoadingScreen&) = delete;

 private:
  const Ref<ResourceManager> manager;
};

template <class T>
Task<T> WithLoadingScreen(Task<T> load) {
  const LoadingScreen untilThere;
  co_return co_await load;
}

}  // namespace Manager
