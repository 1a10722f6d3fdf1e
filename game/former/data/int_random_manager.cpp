/*
 * Draws numbers without replacement from a shrinking pool, so none can repeat; zero or a negative
 * n gives an empty list.
 */
#include "former/data/int_random_manager.h"

#include "core/random.h"

std::vector<int> IntRandomManager::GetRandom(int n) {
  std::vector<int> pool(size_t(std::max(n, 0))), order;
  std::ranges::generate(pool, [i = 0]() mutable { return i++; });
  while (!pool.empty()) {
    const auto next = pool.begin() + Random::Shared().Int(0, int(pool.size()));
    order.push_back(*next);
    pool.erase(next);
  }
  return order;
}
