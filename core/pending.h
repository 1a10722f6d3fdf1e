#pragma once

// Something outside the frames that the program waits for: a reply, work on another thread, a web page. While there is
// any, who steps the clock by hand lets it pass no faster than the real one. For the main thread.
class Pending {
 public:
  Pending() { ++count_; }
  ~Pending() { --count_; }
  Pending(const Pending&) = delete;

  static bool Any() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};
