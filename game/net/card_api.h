// Selling and growing training cards, and buying more slots for cards. Changed favourites and locks that haven't been
// sent yet stay pending.
#pragma once

#include "core/ordered_map.h"
#include "engine/callback.h"
#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

// The records' own callbacks run when the store has the reply, before the callback that was passed to Post.
struct TrainingCardSellApi : IAPI {
  using SoldCallback = Callback<const std::vector<int>&>;  // gets the row ids of the sold cards
  TrainingCardSellApi(const std::vector<int>& sell_ids, SoldCallback callback);
  void SetResponse(const Json& api_data) override;

 private:
  SoldCallback sold_ids_call_back;
};

struct TrainingCardPowerUpApi : IAPI {
  // Gets the row ids of the used-up cards, and whether it was a great success.
  using GrownCallback = Callback<const std::vector<int>&, bool>;
  // Strengthens a card with other cards, which are used up (sell_ids), and with items.
  TrainingCardPowerUpApi(int target_row_id, const std::vector<int>& sell_ids, const OrderedMap<ItemID, int>& items,
                         GrownCallback callback);
  void SetResponse(const Json& api_data) override;

 private:
  GrownCallback sold_ids_call_back;
};

// Buys more slots for training cards, or for mission characters. `count` is the number of extensions, each of which
// adds several slots.
struct TrainingCardSlotAddApi : IAPI {
  explicit TrainingCardSlotAddApi(int count);
  void SetResponse(const Json& api_data) override;
};

struct MissionCardSlotAddApi : IAPI {
  explicit MissionCardSlotAddApi(int count);
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
