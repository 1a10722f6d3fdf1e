#pragma once

#include "engine/task.h"

// The state that a source shares with its tokens and with the waits that these can cancel.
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
