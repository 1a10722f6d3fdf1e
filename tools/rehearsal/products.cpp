// Products of the item shops: whoever pays gets what they give, as often as the shop offers it.
#include "data/shops/item_shop_tables.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

// Gives the player exactly the price in the product's first currency, buys, and lets RequireGain
// compare what came with what the group promises.
void BuyProduct(Scene& scene, const ItemShopTable::Info& product, int count) {
  Call& call = scene.call;
  call.State<Profile>().play_start_day = call.now;  // some are for new players only
  Require(!product.cost_item.empty(), "it costs nothing that players have");
  const ItemID currency = product.cost_item.front();
  const int64_t price = int64_t(product.price) * count;
  // Must be reckoned before the purchase: GoodsIn adds what a title brings only while the player
  // lacks that title.
  const Goods promised = GoodsIn(call, product.reward_groupId, count);
  call.State<Items>().counts = {{currency, int(price)}};
  Goods before = GoodsOf(call);
  // With a price of 30 and a count of 2 it held 60. A product that gives 5 of its own currency
  // then shows a gain of 5, not a loss of 55.
  before[{RewardType::item, int(currency)}] = 0;  // it is all spent
  scene.Ask("game/itemBuy", Json::Object({{"shop_item_id", product.id},
                                          {"count", count},
                                          {"use_item_ids", Json::Object({{std::to_string(int(currency)), price}})}}));
  RequireGain(call, before, promised);
}

const Kind products([](Stage& stage) {
  for (const auto& [id, product] : stage.Master<ItemShopTable>().AllRows()) {
    if (stage.IsOver(product.endTime)) continue;
    const bool isSoldOnce = product.limit == 1;
    const Place place{46, std::to_string(int(id))};
    const bool isSold = stage.Play(place, product.startTime, [&](Scene& scene) {
      scene.deed = "buying one";
      BuyProduct(scene, product, 1);
      // The second purchase belongs to the same scene, so that it meets what the first has left.
      if (isSoldOnce) return;
      scene.deed = "buying another";
      BuyProduct(scene, product, 1);
    });
    // Play keeps nothing, so this scene starts with the whole limit again.
    if (isSold && !isSoldOnce)
      stage.Play(place, product.startTime, [&](Scene& scene) {
        scene.deed = "buying two";
        BuyProduct(scene, product, 2);
      });
  }
});

}  // namespace

}  // namespace Rehearsal
