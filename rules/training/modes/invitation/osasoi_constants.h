// The constants of the invitation mode.
#pragma once

namespace Ikusei::Invitation {

enum Constant {
  RareCat_Probability,  // the chance that a cat is a rare one
  Grass_Probability,    // the chance that a successful interaction finds grass, which lures cats
  // The bonus of a normal cat, then of a rare one, if there is one cat; then both for two and for three cats.
  NormalCat_Bonus1,
  Max_Bonus = 8,    // the most that one partner can collect
  JoinCommuRate,    // the chance that a partner with a cat joins an interaction
  Favorite_Bonus1,  // the chances that a partner attracts a cat: for those who like cats much, somewhat, little
  Favorite_Bonus3 = 12,
};

}  // namespace Ikusei::Invitation
