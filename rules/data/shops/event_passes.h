// Event passes: products of the mana-stone shop that raise an event's bonuses for some time.
#pragma once

#include "data/shops/mana_shop_tables.h"

namespace Manager {

// The combined effect of event passes: two different ones are as good as the one with both effects.
ManaShopProductType EventPassAmong(const std::vector<ManaShopProductType>& products);  // None without any
constexpr bool RaisesCardBonuses(ManaShopProductType eventPass) {
  return eventPass == ManaShopProductType::EventPassYakusaiRateAndPtTokkou ||
         eventPass == ManaShopProductType::EventPassAll;
}

}  // namespace Manager
