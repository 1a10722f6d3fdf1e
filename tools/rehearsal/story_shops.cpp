// Special voices, and the stories of past events: whoever buys one has it.
#include "data/shops/archive_shop_tables.h"
#include "data/voices/special_voice_tables.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

// Each voice is bought once, in a scene of its own, with just its cost in hand.
const Kind specialVoices([](Stage& stage) {
  for (const SpecialVoiceShopTable::Info& product : stage.Master<SpecialVoiceShopTable>().GetInfos()) {
    // A product without an end is never over.
    if (product.end_time && stage.IsOver(*product.end_time)) continue;
    // The minute is added with or without a start time, so the purchase comes after the opening
    // and not on its very second.
    const DateTime start = product.start_time.value_or(stage.now).AddSeconds(60);
    stage.Play({180, std::to_string(product.id)}, start, [&](Scene& scene) {
      scene.deed = "buying it";
      scene.call.State<Items>().counts = {{ItemID(product.cost_item_id), product.cost_count}};
      const Goods before = GoodsOf(scene.call);
      scene.Ask("game/specialVoiceBuy", Json::Object({{"special_voice_shop_id", product.id}}));
      RequireGain(scene.call, before, GoodsIn(scene.call, RewardGroupId(product.reward_group_id)));
    });
  }
});

const Kind archives([](Stage& stage) {
  const auto& shops = stage.Master<ArchiveShopTable>();
  for (const auto& [id, product] : stage.Master<ArchiveShopItemTable>().AllRows()) {
    // The times stand in the shop, not in the product, so all products of one shop open and end
    // together.
    const ArchiveShopTable::Info& shop = shops.GetShopInfo(product.ArchiveShopId);
    if (stage.IsOver(shop.endTime)) continue;
    stage.Play({115, std::to_string(int(id))}, shop.startTime, [&](Scene& scene) {
      scene.deed = "buying its stories";
      // Grants as many as one can hold, not the exact cost. It has to come before GoodsOf, or the
      // grant would count as a gain.
      scene.call.Grant(product.ConsumeItemId, scene.call.Master<ItemTable>(product.ConsumeItemId).max_num);
      const Goods before = GoodsOf(scene.call);
      scene.Ask("game/archiveItemBuy", Json::Object({{"archive_shop_item_id", id}, {"count", 1}}));
      RequireGain(scene.call, before, GoodsIn(scene.call, product.RewardGroupId));
    });
  }
});

}  // namespace

}  // namespace Rehearsal
