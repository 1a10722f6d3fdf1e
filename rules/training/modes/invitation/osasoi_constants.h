// The constants of the invitation mode.
#pragma once

namespace Ikusei::Invitation {

enum Constant {
  RareCat_Probability,
  Grass_Probability,
  NormalCat_Bonus1,  // a normal cat's bonus if it is the only cat; then a rare one's, and both for two and three cats
  Max_Bonus = 8,
  JoinCommuRate,
  Favorite_Bonus1,  // how likely a partner lures a cat, by how much they like them
};

}  // namespace Ikusei::Invitation
