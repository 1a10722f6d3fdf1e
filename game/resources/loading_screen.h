#pragma once

#include "engine/task.h"

namespace Manager {

class ResourceManager;

// While a LoadingScreen exists, the window 「読み込み中」 catches all taps, and becomes visible after a moment. One
// line shows that a tap loads something:
//
//   const LoadingScreen untilThere;  // to the end of the coroutine, or of a block
//   const Asset<Object> model = co_await WithLoadingScreen(resources.GetObjectAsync(name));  // for this wait only
//
// A screen under a TapBlock, and a tab of Home that is opening, don't need one: the window appears by itself while they
// wait for a download.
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
