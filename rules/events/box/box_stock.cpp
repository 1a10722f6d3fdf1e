/*
 * Combines a box's prize rows with the player's draws into a stock, from which totals, the right
 * to reset and the possible number of draws follow. The stock is a snapshot: after further draws
 * it must be built again.
 */
#include "events/box/box_stock.h"

#include "data/master/lookups.h"

namespace BoxGacha {

using namespace Manager;

static int Sum(const std::vector<Prize>& prizes, int Prize::* count) {
  int sum = 0;
  for (const Prize& prize : prizes) sum += prize.*count;
  return sum;
}

int Stock::Total() const { return Sum(prizes, &Prize::total); }
int Stock::Left() const { return Sum(prizes, &Prize::left); }

bool Stock::CanReset() const {
  return std::ranges::any_of(prizes, [](const Prize& prize) { return prize.isFeatured && prize.left == 0; });
}

Stock StockOf(const EventGachaGroupTable& groups, const EventGachaRewardTable& rewards, int gachaId,
              const Drawn& drawn) {
  const std::vector<int>& ids = groups.GetGachaGroupIdList(gachaId);
  if (ids.empty()) return {};
  Stock stock{.group = ids.front()};
  for (const auto& row : rewards.GetRewardList(stock.group)) {
    // A prize not drawn yet should find an empty entry with count 0. Clamping keeps left from
    // going negative: 12 taken of 10 leaves 0.
    const int taken = FirstWith(drawn, &BoxGachaReward::reward_group_id, row.reward_group_id).count;
    stock.prizes.push_back({row.reward_group_id, row.pack_num, std::max(row.pack_num - taken, 0), row.special_flag});
  }
  return stock;
}

int DrawsAtOnce(int pieces, int piecesForOne, int left) {
  // Rejecting a price below 1 also guards the division. With 35 pieces at 10 each and 2 prizes
  // left, at most 2 draws are possible.
  if (pieces < piecesForOne || piecesForOne < 1) return 0;
  return std::min({pieces / piecesForOne, mostDrawsAtOnce, left});
}

}  // namespace BoxGacha
