// The constants of the invitation mode.
#pragma once

namespace Ikusei::Invitation {

enum Constant {
  RareCat_Probability,
  Grass_Probability,
  // The bonus of a normal cat, then of a rare one, if there is one cat; then both for two and for three cats.
  NormalCat_Bonus1,
  Max_Bonus = 8,
  JoinCommuRate,
  Favorite_Bonus1,  // the chances that a partner attracts a cat: for those who like cats much, somewhat, little
};

}  // namespace Ikusei::Invitation
