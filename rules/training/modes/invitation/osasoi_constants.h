// The constants of the invitation mode.
#pragma once

namespace Ikusei::Invitation {

enum Constant {
  RareCat_Probability,
  Grass_Probability,
  NormalCat_Bonus1,  // with one cat out; then that of a rare one, and both for two and three
  Max_Bonus = 8,
  JoinCommuRate,
  Favorite_Bonus1,  // how likely a partner lures a cat, by how much they like them
};

}  // namespace Ikusei::Invitation
