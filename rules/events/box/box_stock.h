// The rewards that are left in a box. The server draws from it, the screens show it.
#pragma once

#include "data/events/box_gacha.h"

namespace BoxGacha {

using Drawn = std::vector<Manager::BoxGachaReward>;

struct Prize {
  Manager::RewardGroupId rewards{};
  int total = 0, left = 0;
  bool isFeatured = false;
};

struct Stock {
  int group = 0;  // of the box's draw, which names its prizes
  std::vector<Prize> prizes;

  int Total() const;
  int Left() const;
  bool CanReset() const;  // a featured prize is drawn out
};

Stock StockOf(const Manager::EventGachaGroupTable& groups, const Manager::EventGachaRewardTable& rewards, int gachaId,
              const Drawn& drawn);

constexpr int mostDrawsAtOnce = 10;
// How many draws the button for several offers; 0 when not even one can be paid.
int DrawsAtOnce(int pieces, int piecesForOne, int left);

}  // namespace BoxGacha
