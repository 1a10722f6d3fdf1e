#pragma once

#include "engine/task.h"

// What a source, its tokens and the waits under them share.
class CancelState {
 public:
  void Add(Wait& wait) { waits.push_back(&wait); }
  void Remove(Wait& wait) { std::erase(waits, &wait); }
  void Cancel();

  bool cancelled = false;
  std::vector<std::weak_ptr<CancelState>> linked;  // cancelled with this one

 private:
  std::vector<Wait*> waits;
};
