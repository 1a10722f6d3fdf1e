#include "server/items/paid.h"

#include <algorithm>

namespace Server {

using Steps = std::vector<Paid::Step>;

// Removes the steps that were paid. Each payment counts for one of them: the same one, or else one with the same
// reward, which has moved, or else one at the same place, which gives something else now.
static void RemovePaid(Steps& table, Steps payments) {
  using IsSame = bool (*)(const Paid::Step&, const Paid::Step&);
  constexpr IsSame waysToMatch[] = {[](const auto& a, const auto& b) { return a == b; },
                                    [](const auto& a, const auto& b) { return a.group == b.group; },
                                    [](const auto& a, const auto& b) { return a.need == b.need; }};
  for (const IsSame isSame : waysToMatch)
    std::erase_if(table, [&](const Paid::Step& step) {
      const auto payment = std::ranges::find_if(payments, [&](const auto& paid) { return isSame(paid, step); });
      if (payment == payments.end()) return false;
      payments.erase(payment);
      return true;
    });
}

Steps Paid::Take(Steps table, int64_t before, int64_t now) {
  std::erase_if(table, [=](const Step& step) { return step.need > now || step.group == RewardGroupId::none; });
  std::ranges::sort(table, {}, &Step::need);
  RemovePaid(table, steps);
  steps.insert(steps.end(), table.begin(), table.end());
  std::erase_if(table, [&](const Step& step) { return step.need > upTo && step.need <= before; });
  upTo = std::max(upTo, now);
  return table;
}

}  // namespace Server
