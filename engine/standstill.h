#pragma once

// While a Standstill exists, the game's time stands still, whatever its speed. Unscaled time goes on.
class Standstill {
 public:
  Standstill() { ++count_; }
  ~Standstill() { --count_; }
  Standstill(const Standstill&) = delete;

  static bool Any() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};
