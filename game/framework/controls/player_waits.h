#pragma once

// While one lives, the player waits for a screen that can't be used yet. If it still lacks a file of the network, the
// loading window says so.
class PlayerWaits {
 public:
  PlayerWaits() { ++count; }
  ~PlayerWaits() { --count; }
  PlayerWaits(const PlayerWaits&) = delete;
  static bool IsAny() { return count > 0; }

 private:
  // Outlives accounts: its objects end with their screens.
  inline static int count = 0;
};
