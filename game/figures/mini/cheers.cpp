/*
 * Spreads one win animation per figure over each eight-second round, so four figures cheer two
 * seconds apart; a null figure still uses up its slot.
 */
#include "figures/mini/cheers.h"

#include "figures/mini/z8_mini_kyara.h"

Task<> CheerInTurn(std::vector<Ref<Z8MiniKyara>> figures) {
  constexpr double firstCheer = 2, round = 8;  // in seconds; in each round everybody cheers once
  co_await Seconds(firstCheer);
  while (!figures.empty())
    for (const Ref<Z8MiniKyara>& figure : figures) {
      co_await Seconds(round / double(figures.size()));
      if (figure) figure->PlayAnimation(MiniKyaraAnimation::win);
    }
}
