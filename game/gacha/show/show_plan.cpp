/*
 * Draws lots for the course of the animation. PlanShow first decides for each card whether it is
 * promoted, then picks the board from weights that depend on those promotions and on the best
 * rarity.
 */
#include "gacha/show/show_plan.h"

#include "core/weighted_pick.h"
#include "util/debug.h"

using Manager::Rarity;

namespace GachaShow {

using Weights = std::array<float, 3>;  // one weight for each value of an enumeration

// The weights follow the order of the enumeration's values: of 100 SSRs, about 3 start as an SR
// and 1 as an R.
constexpr Weights promotionPerDict{3, 1, 96};
constexpr Weights onlyWhite{100, 0, 0}, upToGold{40, 60, 0}, forOneSsr{5, 40, 55}, forSeveralSsrs{0, 5, 95};

// If nothing can be picked, it logs an error and returns the value numbered 0.
template <class T>
static T DetermineFromDict(const Weights& weights, Random& chance) {
  const std::optional<size_t> index = PickByWeight(weights, chance);
  if (!index) Debug::LogError("抽選ができませんでした");
  return T(index.value_or(0));
}

Plan PlanShow(std::span<const Rarity> cards, bool mayPromote, Random& chance) {
  Plan plan;
  for (const Rarity rarity : cards)
    plan.promotions.push_back(mayPromote && rarity == Rarity::ssr
                                  ? DetermineFromDict<Promotion>(promotionPerDict, chance)
                                  : Promotion::Normal);

  // The board's colour must not reveal an SSR that first appears with a lower rarity.
  const auto ssrCount = std::ranges::count(cards, Rarity::ssr);
  Weights boards = std::ranges::count(cards, Rarity::sr) > 0 ? upToGold : onlyWhite;
  // The lowest first appearance decides: one TapSSR keeps the board white, even beside an
  // unpromoted SSR. Any promotion also leaves isNight false.
  if (std::ranges::count(plan.promotions, Promotion::TapSSR) > 0) {
    boards = onlyWhite;
  } else if (std::ranges::count(plan.promotions, Promotion::SRtoSSR) > 0) {
    boards = upToGold;
  } else if (ssrCount > 0) {
    plan.isNight = ssrCount > 1;
    boards = plan.isNight ? forSeveralSsrs : forOneSsr;
  }
  plan.board = DetermineFromDict<Board>(boards, chance);
  return plan;
}

}  // namespace GachaShow
