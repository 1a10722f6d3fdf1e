/*
 * Distributes cats to partners by sorting the guests into six groups by urgency and letting the
 * remaining cats draw from one group after another.
 */
#include "training/modes/invitation/cats.h"

#include "data/training/random_manager.h"

namespace Ikusei::Invitation {

using Guests = std::vector<CatGuest>;

// Removes and returns the guest who takes the cat; None if nobody is left.
static PartnerType SetCatWithPartner(Cat cat, Guests& group) {
  if (group.empty()) return PartnerType::None;
  Guests alike;
  std::ranges::copy_if(group, std::back_inserter(alike),
                       [cat](const CatGuest& guest) { return guest.attribute == cat.param; });
  // The preference for a parameter holds only within the group: a guest of another parameter here
  // goes before a matching one in a later group.
  const PartnerType partner = RandomManager::OneOf(alike.empty() ? group : alike).partner;
  std::erase_if(group, [partner](const CatGuest& guest) { return guest.partner == partner; });
  return partner;
}

static int JoinGrade(int joinProb) { return joinProb < 50 ? 0 : joinProb < 75 ? 1 : 2; }

CatHolders HandOutCats(const Guests& guests, const std::vector<Cat>& cats) {
  std::array<Guests, 6> groups;
  // Groups 0 to 2 can still gain, 3 to 5 are at the maximum. A chance of 60 gives group 1, or 4 at
  // the maximum.
  for (const CatGuest& guest : guests) groups[size_t(3 * guest.isMax + JoinGrade(guest.joinProb))].push_back(guest);

  CatHolders holders;
  std::vector<Cat> free = cats;
  for (Guests& group : groups)
    for (const CatType type : {CatType::R, CatType::N})
      std::erase_if(free, [&](Cat cat) {
        // Empty slots match neither type and are passed over. A cat that finds the group empty
        // stays in free for the next one.
        const PartnerType partner = cat.type == type ? SetCatWithPartner(cat, group) : PartnerType::None;
        return partner != PartnerType::None && holders.Add(partner, type);
      });
  return holders;
}

}  // namespace Ikusei::Invitation
