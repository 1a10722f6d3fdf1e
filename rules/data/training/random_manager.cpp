/*
 * Turns rolls of a die into chances and weighted draws. Every roll goes through one replaceable
 * provider, which uses secure random numbers unless a Source has taken its place.
 */
#include "data/training/random_manager.h"

#include <numeric>
#include <stdexcept>

#include "core/random.h"

static int RollSecurely(int numberSides) {
  // Repeats until the number lies below a multiple of numberSides; otherwise the remainder would
  // favour low sides.
  for (;;)
    if (const uint32_t roll = SecureNumber(); RandomManager::IsFairRoll(roll, uint32_t(numberSides)))
      return int(roll % uint32_t(numberSides));
}

// Outlives accounts: tests replace it.
static RandomManager::Source::Roll provider = RollSecurely;

int RandomManager::RollDice(int numberSides) {
  if (numberSides < 1) throw std::out_of_range("numberSlides");
  return provider(numberSides);
}

// 12.5 per cent wins on rolls below 1,250,000. The strict comparison makes 0 never win and 100
// always.
bool RandomManager::Judge(float percent) { return percent * 100'000 > float(RollDice(10'000'000)); }

std::optional<size_t> RandomManager::Lottery(std::span<const int> weights) {
  const int total = std::reduce(weights.begin(), weights.end());
  if (total < 1) return {};
  size_t index = 0;
  // With weights 2, 0 and 3, a roll of 2 leaves 0, skips the zero weight and gives index 2.
  for (int left = RollDice(total); left >= weights[index]; ++index) left -= weights[index];
  return index;
}

// Each Source keeps the provider it replaced, so nested ones must end in reverse order.
RandomManager::Source::Source(Roll roll) : former_(std::exchange(provider, std::move(roll))) {}
RandomManager::Source::Source(int seed)
    : Source([random = Random(seed)](int numberSides) mutable { return random.Int(0, numberSides); }) {}
RandomManager::Source::~Source() { provider = std::move(former_); }
