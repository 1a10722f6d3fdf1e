#pragma once

#include "engine/ref.h"

namespace Manager {

class ResourceManager;

// While it lives, the window 「読み込み中」 takes all taps, and is seen after a moment:
//
//   const LoadingScreen untilThere;  // local to the coroutine that loads, or to a block around the load
//
// A screen that a TapBlock holds or a tab of Home that opens needs none: what they await shows the window by itself.
class LoadingScreen {
 public:
  LoadingScreen();
  ~LoadingScreen();
  LoadingScreen(const LoadingScreen&) = delete;

 private:
  const Ref<ResourceManager> manager;
};

}  // namespace Manager
