#pragma once

// Marks, while it lives, an operation that runs in real time: a request, work on another thread, a web page. Tests and
// walks, which step the clock by hand, slow down to real time while any is pending. For the main thread only.
class Pending {
 public:
  Pending() { ++count_; }
  ~Pending() { --count_; }
  Pending(const Pending&) = delete;

  static bool Any() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};
