// Random numbers. A Random gives the same series for the same seed, in every version of the game; secure numbers can't
// be predicted.
#pragma once

#include <array>

class Random {
 public:
  explicit Random(int seed);
  static Random& Shared();  // the main thread's general generator, seeded anew at every start

  int Int(int min, int max);  // max excluded; an empty range gives min
  float Float(float min, float max);

  std::array<uint32_t, 4> state;  // can be saved, and restored to continue the series

 private:
  uint32_t Next();
};

uint32_t SecureNumber();          // every value is equally likely
int SecureInt(int min, int max);  // max excluded; an empty range gives min
