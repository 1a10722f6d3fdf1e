// DeparturePlan: who is to go where with how many baskets, as the player puts it together. It is made anew whenever the
// screen opens, and after each departure.
#pragma once

#include "core/ordered_map.h"
#include "data/training/run_values.h"

namespace Ikusei::LimitedSpot {

enum class LimitedSpotParamPlace : int32_t { Special, Passion, Happy, Relax, Cool, Pride };
constexpr int places = 6;
constexpr bool Suits(LimitedSpotParamPlace place, ParamType param) {  // nothing matches the special place
  return place != LimitedSpotParamPlace::Special && int(place) == int(param);
}

constexpr int MaxLimitedSpotItemCount = 5;  // baskets that are held; also what one partner can carry

class DeparturePlan {
 public:
  struct Entry {
    PartnerType partner{};
    int itemCount = 0;
  };

  DeparturePlan() = default;
  // For the places that are free, and the partners who are there.
  DeparturePlan(const std::vector<LimitedSpotParamPlace>& free, std::vector<PartnerType> partners, int heldItems);

  LimitedSpotParamPlace currentSelectingPlace = LimitedSpotParamPlace::Passion;

  const OrderedMap<LimitedSpotParamPlace, Entry>& SelectingInfoDic() const { return selectingInfoDic; }  // free places
  bool IsSelectable(LimitedSpotParamPlace place) const { return selectingInfoDic.contains(place); }
  bool IsAtHome(PartnerType partner) const;
  bool CanSelectPartner(PartnerType partner) const;  // planned already, or a basket is left
  bool IsPlanned(PartnerType partner) const;
  int GetAmountSelectingItem() const;
  int HeldItems() const { return heldItems; }
  Entry Current() const { return selectingInfoDic.Get(currentSelectingPlace); }
  bool CanAddItem() const;
  bool CanRemoveItem() const { return Current().itemCount > 1; }
  bool GetCanExecSpecialCommand() const { return GetAmountSelectingItem() > 0; }

  void SetSelectPlace(LimitedSpotParamPlace place);
  // To the current place, with the baskets that they have; a second tap takes them back.
  void SetSelectPartner(PartnerType partner);
  void SetSelectItem(int degree);  // 1 or -1

 private:
  OrderedMap<LimitedSpotParamPlace, Entry> selectingInfoDic;
  std::vector<PartnerType> partners;
  int heldItems = 0;
};

}  // namespace Ikusei::LimitedSpot
