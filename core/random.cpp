/*
 * Draws whole numbers for both the seeded generator and the system's secure source through Within,
 * which differs only in the source passed to it. The seeded series depends on state alone, so
 * changing a constant, the order of steps or the number of draws changes what a saved seed yields.
 */
#include "core/random.h"

#include <unistd.h>

#include <bit>
#include <system_error>

namespace {

// Draws again where a plain remainder would favour low numbers.
template <class Source>
int Within(int min, int max, Source next) {
  // Returns without drawing, so an empty range doesn't advance the series.
  if (max <= min) return min;
  const uint32_t count = uint32_t(max) - uint32_t(min);
  // This is 2^32 % count, in unsigned arithmetic: 6 for count 10. Redrawing when the low half is
  // below it leaves each result equally many draws.
  const uint32_t surplus = -count % count;
  uint64_t product;
  do product = uint64_t(next()) * count;
  while (uint32_t(product) < surplus);
  // The high half is below count: with min 5 and count 10, a draw of 3000000000 gives 6, thus 11.
  return int(uint32_t(min) + uint32_t(product >> 32));
}

}  // namespace

// Spreads the seed over the state (SplitMix32).
Random::Random(int seed) {
  uint32_t step = uint32_t(seed);
  // The mixing is reversible and each step differs, so the four words differ too; xoshiro would be
  // stuck at zero if all were 0.
  for (uint32_t& word : state) {
    uint32_t mixed = step += 0x9E3779B9;
    mixed = (mixed ^ mixed >> 16) * 0x21F0AAAD;
    mixed = (mixed ^ mixed >> 15) * 0x735A2D97;
    word = mixed ^ mixed >> 15;
  }
}

Random& Random::Shared() {
  static Random random{int(SecureNumber())};
  return random;
}

// xoshiro128**
uint32_t Random::Next() {
  const uint32_t result = std::rotl(state[1] * 5, 7) * 9;
  const uint32_t shifted = state[1] << 9;
  state[2] ^= state[0];
  state[3] ^= state[1];
  state[1] ^= state[2];
  state[0] ^= state[3];
  state[2] ^= shifted;
  state[3] = std::rotl(state[3], 11);
  return result;
}

int Random::Int(int min, int max) {
  return Within(min, max, [this] { return Next(); });
}

// A float holds 24 bits exactly, so the fraction stays below 1.
float Random::Float(float min, float max) { return min + (max - min) * (float(Next() >> 8) / float(1 << 24)); }

uint32_t SecureNumber() {
  uint32_t number;
  if (getentropy(&number, sizeof number) != 0) throw std::system_error(errno, std::generic_category(), "getentropy");
  return number;
}

int SecureInt(int min, int max) { return Within(min, max, SecureNumber); }
