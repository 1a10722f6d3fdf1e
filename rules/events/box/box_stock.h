// The rewards that are left in a box. The server draws from it, the screens show it.
#pragma once

#include "data/events/box_gacha_tables.h"

namespace BoxGacha {

using Drawn = std::vector<Manager::BoxGachaReward>;

struct Prize {
  Manager::RewardGroupId rewards{};
  int total = 0, left = 0;
  bool isFeatured = false;
};

struct Stock {
  int group = 0;  // the id of the group that lists the box's prizes
  std::vector<Prize> prizes;

  int Total() const;
  int Left() const;
  bool CanReset() const;  // whether all of a featured prize have been drawn: the player may then reset the box
};

// drawn: how many of each prize the player has drawn from the box.
Stock StockOf(const Manager::EventGachaGroupTable& groups, const Manager::EventGachaRewardTable& rewards, int gachaId,
              const Drawn& drawn);

constexpr int mostDrawsAtOnce = 10;
// The number of draws that the button for several draws offers; 0 if the player can't even pay one. pieces: the event's
// currency that the player holds; left: the prizes that are left.
int DrawsAtOnce(int pieces, int piecesForOne, int left);

}  // namespace BoxGacha
