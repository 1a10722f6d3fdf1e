// DeparturePlan: the player's choice of partners, places and baskets for the next departure. A new one is made whenever
// the screen opens, and after each departure.
#pragma once

#include "core/ordered_map.h"
#include "data/training/run_values.h"

namespace Ikusei::LimitedSpot {

enum class LimitedSpotParamPlace : int32_t { Special, Passion, Happy, Relax, Cool, Pride };
constexpr int places = 6;
constexpr bool Suits(LimitedSpotParamPlace place, ParamType param) {  // the special place suits no parameter
  return place != LimitedSpotParamPlace::Special && int(place) == int(param);
}

constexpr int MaxLimitedSpotItemCount = 5;  // the most baskets that the player can hold, and that one partner can carry

class DeparturePlan {
 public:
  struct Entry {
    PartnerType partner{};
    int itemCount = 0;
  };

  DeparturePlan() = default;
  // `free`: the free places; `partners`: those who aren't away.
  DeparturePlan(const std::vector<LimitedSpotParamPlace>& free, std::vector<PartnerType> partners, int heldItems);

  LimitedSpotParamPlace currentSelectingPlace = LimitedSpotParamPlace::Passion;

  // Contains the free places only.
  const OrderedMap<LimitedSpotParamPlace, Entry>& SelectingInfoDic() const { return selectingInfoDic; }
  bool IsSelectable(LimitedSpotParamPlace place) const { return selectingInfoDic.contains(place); }
  bool IsAtHome(PartnerType partner) const;
  // The partner is part of the plan already, or there is a basket left.
  bool CanSelectPartner(PartnerType partner) const;
  bool IsPlanned(PartnerType partner) const;
  int GetAmountSelectingItem() const;
  int HeldItems() const { return heldItems; }
  Entry Current() const { return selectingInfoDic.Get(currentSelectingPlace); }
  bool CanAddItem() const;
  bool CanRemoveItem() const { return Current().itemCount > 1; }
  bool GetCanExecSpecialCommand() const { return GetAmountSelectingItem() > 0; }

  void SetSelectPlace(LimitedSpotParamPlace place);
  // Sends the partner to the current place, with the baskets that they have already. Calling it again takes them back.
  void SetSelectPartner(PartnerType partner);
  void SetSelectItem(int degree);  // 1 adds a basket at the current place, -1 removes one, if that is possible

 private:
  OrderedMap<LimitedSpotParamPlace, Entry> selectingInfoDic;
  std::vector<PartnerType> partners;
  int heldItems = 0;
};

}  // namespace Ikusei::LimitedSpot
