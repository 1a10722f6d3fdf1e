/*
 * Reduces a list of products to the one event pass that has their combined effect.
 */
#include "data/shops/event_passes.h"

namespace Manager {

using enum ManaShopProductType;

ManaShopProductType EventPassAmong(const std::vector<ManaShopProductType>& products) {
  ManaShopProductType held = None;
  // EventPassAll, once reached, stays: a further pass either equals it or differs from it, and
  // both give EventPassAll.
  for (const ManaShopProductType type : products)
    if (type == EventPassYakusaiRateAndPtTokkou || type == EventPassAll || type == EventPassYakusaiBonus)
      held = held == None || held == type ? type : EventPassAll;
  return held;
}

}  // namespace Manager
