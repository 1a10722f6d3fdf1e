#pragma once

#include <queue>

#include "engine/ref.h"

class Layout;

// The layouts that have to run before the next frame is drawn.
class LayoutQueue {
 public:
  void Add(Layout& layout);
  void Run();  // runs the innermost layouts first; layouts that change meanwhile run again

 private:
  struct Entry {
    int depth;
    Ref<Layout> layout;
    bool operator<(const Entry& other) const { return depth < other.depth; }
  };
  std::priority_queue<Entry> waiting_;
};
