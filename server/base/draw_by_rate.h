// Draws one of several rows, each as likely as its lottery_rate says.
#pragma once

#include "core/random.h"

namespace Server {

template <class Row>
const Row* DrawByRate(Random& chance, const std::vector<Row>& rows) {  // null if there are no rows
  int sum = 0;
  for (const Row& row : rows) sum += row.lottery_rate;
  int drawn = chance.Int(0, sum);
  for (const Row& row : rows)
    if ((drawn -= row.lottery_rate) < 0) return &row;
  return nullptr;
}

}  // namespace Server
