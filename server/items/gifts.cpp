/*
 * Reads gifts from their sheet's rows and finds one by its id, with an empty gift where there is
 * no row.
 */
#include "server/items/gifts.h"

#include "data/master/rows.h"
#include "server/base/sheet_rows.h"

namespace Server {

Gift Gift::Read(const Row& row) { return {row[0], row[2], row[3]}; }

// With seven groups, day 7 takes index 6, while days 0 and 8 give none.
RewardGroupId Gift::OnDay(int day) const {
  return day >= 1 && day <= std::ssize(groups) ? groups[size_t(day - 1)] : RewardGroupId::none;
}

const Gift& GiftOf(const Call& call, GiftId id) { return OrEmpty(FindRow(RowsOf<Gift>(call), &Gift::id, id)); }

}  // namespace Server
