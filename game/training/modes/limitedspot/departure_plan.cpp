/*
 * Keeps a draft of who goes where with how many baskets, and touches no game state. The
 * constructor enters the free places, and that map is then the test for what can be selected. The
 * setters ignore a request that the rules forbid, so the total of planned baskets stays within
 * heldItems. LimitedSpotDataManager makes the plan and later carries it out.
 */
#include "training/modes/limitedspot/departure_plan.h"

#include "core/contains.h"

namespace Ikusei::LimitedSpot {

using Place = LimitedSpotParamPlace;

// Selects the first free place; the special one comes last.
DeparturePlan::DeparturePlan(const std::vector<Place>& free, std::vector<PartnerType> partners, int heldItems)
    : partners(std::move(partners)), heldItems(heldItems) {
  // Without baskets the map stays empty, so no place is selectable and no partner can be planned.
  if (heldItems == 0) return;
  for (const Place place : free) selectingInfoDic.Add(place, {});
  for (const Place place : {Place::Passion, Place::Happy, Place::Relax, Place::Cool, Place::Pride, Place::Special})
    if (IsSelectable(place)) {
      currentSelectingPlace = place;
      return;
    }
}

bool DeparturePlan::IsAtHome(PartnerType partner) const { return Contains(partners, partner); }

bool DeparturePlan::IsPlanned(PartnerType partner) const {
  return std::ranges::any_of(selectingInfoDic,
                             [partner](const auto& entry) { return entry.second.partner == partner; });
}

bool DeparturePlan::CanSelectPartner(PartnerType partner) const {
  return IsAtHome(partner) && (IsPlanned(partner) || GetAmountSelectingItem() < heldItems);
}

int DeparturePlan::GetAmountSelectingItem() const {
  int amount = 0;
  for (const auto& [place, entry] : selectingInfoDic) amount += entry.itemCount;
  return amount;
}

bool DeparturePlan::CanAddItem() const {
  // A basket needs a partner to carry it, and choosing the partner brings the first one.
  return Current().itemCount > 0 && Current().itemCount < MaxLimitedSpotItemCount &&
         GetAmountSelectingItem() < heldItems;
}

void DeparturePlan::SetSelectPlace(Place place) {
  if (IsSelectable(place)) currentSelectingPlace = place;
}

void DeparturePlan::SetSelectPartner(PartnerType partner) {
  Entry* current = selectingInfoDic.Find(currentSelectingPlace);
  if (!current || !CanSelectPartner(partner)) return;
  if (current->partner == partner) {
    *current = {};
    return;
  }
  Entry chosen{partner, 1};
  // A partner planned elsewhere moves with all their baskets, say three, and the old place is
  // emptied. Whoever stood at the current place drops out, which frees their baskets.
  for (auto& [place, entry] : selectingInfoDic)
    if (entry.partner == partner) chosen = std::exchange(entry, {});
  *current = chosen;
}

void DeparturePlan::SetSelectItem(int degree) {
  if (degree > 0 ? CanAddItem() : CanRemoveItem()) selectingInfoDic[currentSelectingPlace].itemCount += degree;
}

}  // namespace Ikusei::LimitedSpot
