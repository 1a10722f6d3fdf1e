// What is decided before the draw animation begins: which SSRs first appear with a lower rarity, and the colour of the
// stone board in the lift hall.
#pragma once

#include "util/ids.h"

class Random;

namespace GachaShow {

enum class Promotion {
  SRtoSSR,  // appears as an SR, then turns into an SSR
  TapSSR,   // appears as an R, then turns into an SSR when the player taps
  Normal,
};
enum class Board { white, gold, rainbow };  // the colour in which the stone board shines; it hints at the best card

struct Plan {
  std::vector<Promotion> promotions;  // one for each card
  bool isNight = false;
  Board board = Board::white;
};

Plan PlanShow(std::span<const Manager::Rarity> cards, bool mayPromote, Random& chance);

}  // namespace GachaShow
