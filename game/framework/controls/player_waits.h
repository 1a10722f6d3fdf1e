#pragma once

// While a PlayerWaits exists, the player waits for a screen that can't be used yet. If files are still being downloaded
// for it, the loading window appears.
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
